namespace Veyldrift.Engine;

/// <summary>The tints that a control gives its target graphic, and how long it fades from one to the next.</summary>
public sealed record StateTints
{
    public static StateTints Default { get; } = new();

    public Color Normal { get; init; } = Color.White;
    public Color Selected { get; init; } = Color.White;
    public Color Highlighted { get; init; } = new(1.08f, 1.08f, 1.08f);
    public Color Pressed { get; init; } = new(0.75f, 0.72f, 0.70f);
    public Color Disabled { get; init; } = new(0.45f, 0.45f, 0.45f, 0.8f);
    public float FadeSeconds { get; init; } = 0.05f;

    public Color this[ControlState state] => state switch
    {
        ControlState.Selected => Selected,
        ControlState.Highlighted => Highlighted,
        ControlState.Pressed => Pressed,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}
