namespace Veyldrift.UI;

/// <summary>Marks a row of which one is chosen: a gamepad's focus enters it there, so that a press in passing changes nothing.</summary>
public sealed class UIPadRow : Component
{
    public Selectable? Chosen { get; set; }
}
