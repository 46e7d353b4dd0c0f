/*
 * Turns a boon or a general option into the texts, colours and light effects that a card displays.
 * Both Of methods first build a normal face around one accent colour, then return it or a changed
 * copy: cursed boons get a stronger, stranger look, disabled options a faded one. Since the
 * setters are private, a finished face cannot be altered by the card that reads it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>What a <see cref="ChoiceCard"/> says, and in which colours.</summary>
internal sealed record CardFace
{
    /// <summary>
    /// How far the tag's colour moves from the accent to the dim text colour, so that it stands
    /// back behind the name.
    /// </summary>
    private const float TagTowardsDim = 0.35f;
    private const string StandInIcon = "ui.icon_star";

    private static readonly Color s_Pact      = Color.FromRgb(0xD63C5C);
    private static readonly Color s_PactTag   = new(0.85f, 0.45f, 0.95f);
    private static readonly Color s_PactPanel = new(0.8f, 0.62f, 0.9f);

    private static readonly Color s_Disabled      = new(0.4f, 0.4f, 0.45f);
    private static readonly Color s_DisabledPanel = new(0.7f, 0.7f, 0.75f);

    public string? Name { get; private init; }
    public string? Tag { get; private init; }
    public string? Description { get; private init; }
    public string? Footer { get; private init; }
    public Sprite? Icon { get; private init; }

    /// <summary>The colour of the frame, the band and the light behind the card.</summary>
    public Color Accent { get; private init; }
    public Color NameColor { get; private init; }
    public Color TagColor { get; private init; }
    public Color TextColor { get; private init; } = UITheme.Text;
    public Color PanelTint { get; private init; } = Color.White;
    public Color IconTint { get; private init; } = Color.White;

    /// <summary>
    /// These three defaults are the calm glow of an ordinary card; cursed boons override all three,
    /// disabled options only the strength.
    /// </summary>
    public float GlowAlpha { get; private init; } = 0.18f;
    public float PulseSpeed { get; private init; } = 0.5f;
    public float PulseAlphaMin { get; private init; } = 0.7f;

    /// <summary>The strength of the streak of light that crosses the card now and then.</summary>
    public float ShineAlpha { get; private init; }

    /// <param name="owned">The stacks that the hero has already.</param>
    public static CardFace Of(BlessingDef boon, int owned)
    {
        var rarity = RarityColors.Of(boon.Rarity);
        // The footer counts the stack that this pick would give: with 1 owned of 3 it receives 2
        // and 3. A boon with a single stack says that it is new, or nothing if it is owned
        // already. The icon falls back from the boon's own to the hearth fire and then to the
        // star. Shine grows with the rarity's number, from 0.08 at 0 through 0.16 at 2 to 0.24 at
        // 4 and above.
        var face = new CardFace
        {
            Name = CoreText.Name(boon),
            Tag = CoreText.Upper(Loc.T($"ui.core.boon.{boon.Rarity.ToString().ToLowerInvariant()}")),
            Description = CorePauseScreen.BoonDescription(boon),
            Footer = boon.MaxStacks > 1 ? Loc.T("ui.core.boon.stack", owned + 1, boon.MaxStacks) : owned > 0 ? "" : Loc.T("ui.core.boon.new"),
            Icon = CoreSprites.Try(boon.IconKey).OrNone() ?? CoreSprites.FirstFrame("prop.hearth_fire").OrNone() ?? CoreSprites.Try(StandInIcon),
            Accent = rarity,
            NameColor = rarity,
            TagColor = Color.Lerp(rarity, UITheme.TextDim, TagTowardsDim),
            ShineAlpha = 0.08f + 0.16f * Maths.Clamp01(0.25f * (int)boon.Rarity),
        };
        // Only the listed values change; name, description, footer and icon stay those of the
        // boon.
        return !boon.Cursed ? face : face with
        {
            Tag = Loc.T("ui.core.boon.cursed"),
            Accent = UITheme.Veyl,
            NameColor = s_Pact,
            TagColor = s_PactTag,
            PanelTint = s_PactPanel,
            GlowAlpha = 0.4f,
            PulseSpeed = 0.9f,
            PulseAlphaMin = 0.5f,
            ShineAlpha = 0.16f,
        };
    }

    public static CardFace Of(ChoiceOption? option)
    {
        // A missing option, or a colour with zero alpha, falls back to ember. Any other colour is
        // made opaque, as the accent is the base for the rest.
        var accent = option is { Color.A: > 0f } ? option.Color.WithAlpha(1f) : UITheme.Ember;
        bool hasIcon = (option?.Icon).Exists();
        // A picture of its own keeps its colours under a white tint, while the star takes the
        // accent.
        var face = new CardFace
        {
            Name = option?.Title,
            Tag = option?.Tag,
            Description = option?.Desc,
            Footer = option?.Footer,
            Icon = hasIcon ? option!.Icon : CoreSprites.Try(StandInIcon),
            IconTint = hasIcon ? Color.White : accent,
            Accent = accent,
            NameColor = accent,
            TagColor = Color.Lerp(accent, UITheme.TextDim, TagTowardsDim),
            ShineAlpha = 0.12f,
        };
        // The pattern also fails for null, so a missing option gets the disabled look.
        if (option is { Disabled: false })
            return face;

        // The copy keeps colours already worked out from the old accent, so those that should
        // follow the greyer one are set again below.
        accent = Color.Lerp(accent, s_Disabled, 0.7f);
        return face with
        {
            Accent = accent,
            NameColor = UITheme.TextDim,
            TagColor = Color.Lerp(accent, UITheme.TextDim, TagTowardsDim),
            TextColor = UITheme.TextDim,
            PanelTint = s_DisabledPanel,
            IconTint = face.IconTint.WithAlpha(0.45f),
            GlowAlpha = 0.05f,
            ShineAlpha = 0f,
        };
    }
}
