namespace Veyldrift.Engine;

/// <summary>What a control tells whoever moves a focus between controls; the engine only stores it.</summary>
public readonly record struct Navigation(
    NavigationMode Mode, Selectable? Left = null, Selectable? Right = null, Selectable? Up = null, Selectable? Down = null)
{
    public static Navigation None => new(NavigationMode.None);
}
