using Veyldrift.Contracts;

namespace Veyldrift.Gallery;

/// <summary>
/// Marks a static method that opens a screen, a popup or a panel for <c>screen --name NAME</c>. It takes the <see cref="VeteranGame"/>, which
/// has reached the state that the screen belongs to.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class ScreenAttribute(string name, GameState state) : Attribute
{
    public string Name { get; } = name;
    public GameState State { get; } = state;

    /// <summary>The name of the control for which the screen is mostly opened. A pad must need no more than two presses for it.</summary>
    public string? Act { get; init; }
}
