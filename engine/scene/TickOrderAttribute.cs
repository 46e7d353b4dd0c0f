namespace Veyldrift.Engine;

/// <summary>The place of a component class inside each phase: lower runs first, equal numbers in order of creation.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TickOrderAttribute : Attribute
{
    public int FixedTick { get; init; }
    public int Tick { get; init; }
    public int LateTick { get; init; }
}
