namespace Veyldrift.Bench;

/// <summary>Marks a static method as a benchmark. It takes nothing, or the words after its name as a string array.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class BenchmarkAttribute(string name, string description) : Attribute
{
    public string Name { get; } = name;
    public string Description { get; } = description;
}
