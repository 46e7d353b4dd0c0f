namespace Veyldrift.Engine;

/// <summary>What is printed on a gamepad's buttons, as a text shows it. Two pads with the same signs share them.</summary>
public sealed class PadSigns
{
    private const string Directions = "▲ ▼ ◀ ▶";

    private readonly string[] m_Signs;

    // In the order of PadButton: south, east, west, north; the upper and lower buttons at the shoulders; start and select.
    private PadSigns(string signs) => m_Signs = $"{signs} {Directions}".Split(' ');

    public static PadSigns Xbox { get; } = new("A B X Y LB RB LT RT ≡ ⧉");

    public static PadSigns Xbox360 { get; } = new("A B X Y LB RB LT RT Start Back");

    public static PadSigns Nintendo { get; } = new("B A Y X L R ZL ZR + −");

    public static PadSigns GameCube { get; } = new("A X B Y ZL Z L R Start Select");

    public static PadSigns PlayStation { get; } = new("✕ ○ □ △ L1 R1 L2 R2 Options Create");

    public static PadSigns PlayStation4 { get; } = new("✕ ○ □ △ L1 R1 L2 R2 Options Share");

    public static PadSigns PlayStation3 { get; } = new("✕ ○ □ △ L1 R1 L2 R2 Start Select");

    /// <summary>The button that presses what is chosen: the lower one, unless A is printed on the right one.</summary>
    public PadButton Confirm => this[PadButton.East] == "A" ? PadButton.East : PadButton.South;

    /// <summary>The button that leads out of a screen; the other one of the two.</summary>
    public PadButton Back => Confirm == PadButton.South ? PadButton.East : PadButton.South;

    public string this[PadButton button] => m_Signs[(int)button];
}
