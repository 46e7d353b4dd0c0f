namespace Veyldrift.UI;

/// <summary>All actions of a hero. A phone and a desktop make them differently, and then the same is shown on them.</summary>
internal sealed record ActionButtons(
    ActionButton Attack, ActionButton Swap, ActionButton Skill, ActionButton Dash, ActionButton Flask, ActionButton Potion)
{
    public const int MostDashes = 3;

    private readonly ActionButton[] m_All = [Attack, Swap, Skill, Dash, Flask, Potion];

    public static Sprite? FlaskIcon =>
        CoreSprites.FirstFrame("item.flask_big_red").OrNone() ?? CoreSprites.FirstFrame("item.flask_red").OrNone() ?? CoreSprites.Try("ui.btn_flask");

    /// <summary>Seen while an attack is being charged.</summary>
    public required UIRect Charge { get; init; }

    public required Image ChargeFill { get; init; }

    /// <summary>One for each dash that a hero can have ready.</summary>
    public required Pip[] DashPips { get; init; }

    /// <summary>The distance from one pip's middle to the next.</summary>
    public required float PipSpacing { get; init; }

    public void RefreshGlyphs()
    {
        foreach (var button in m_All)
            button.Glyph?.Refresh();
    }

    /// <summary>What is moved and hidden, and what is coloured.</summary>
    public readonly record struct Pip(UIRect Root, Image Face);
}
