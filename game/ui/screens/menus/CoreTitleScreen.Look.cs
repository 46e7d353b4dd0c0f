/*
 * Builds the title screen and plays its entrance. Build puts the layers together from back to
 * front: night and glows, a tap area over the whole screen, then logo, prompt, buttons and notice.
 * Animate derives every alpha and scale afresh from m_Age, so it keeps no progress of its own and
 * the entrance starts over when m_Age does. RefreshNotice stands apart from this and runs again
 * when the language changes.
 */
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What the title shows, where, and how it comes in.
public sealed partial class CoreTitleScreen
{
    private const string TapKey = "ui.core.title.tap";
    private const string TownKey = "ui.core.title.town";

    // In units from the middle of the screen upwards.
    private const float NightEnds = 53f;
    private const float NightfallHeight = 55f;
    private const float SubtitleY = 45f;
    private const float NightAlpha = 0.94f;

    // From its lower edge upwards.
    private const float DuskHeight = 92f;
    private const float TapY = 10f;
    /// <summary>
    /// The prompt, 20 high, takes up 10 to 30 and the continue button 34 to 62, so they do not
    /// touch, and both lie within the dusk.
    /// </summary>
    private const float ContinueY = 34f;

    private static readonly Color s_Night = new(0.025f, 0.015f, 0.04f);
    private static readonly Color s_Shadow = Color.Black.WithAlpha(0.9f);

    private Image m_HearthGlow = null!;
    private UIRect m_Logo = null!;
    private Image m_LogoGlow = null!;
    private Image m_Name = null!;
    private Image m_Rule = null!;
    private FadeGroup m_Subtitle = null!;
    private FadeGroup m_Tap = null!;
    private CanvasText m_TapText = null!;
    /// <summary>
    /// The key last given to the prompt. It is null at first, so the first Animate always attaches
    /// a text.
    /// </summary>
    private string? m_TapShown;
    private FadeGroup m_Buttons = null!;
    private ContinueButton m_Continue = null!;
    private Button m_Settings = null!;
    private UIRect m_Notice = null!;
    private CanvasText m_NoticeText = null!;

    /// <summary>The gamepad's button would open them, and not begin.</summary>
    private bool IsOnSettings => CorePadNav.Focused == m_Settings;

    protected override void Build()
    {
        BuildBackdrop();
        // Added before the buttons, which therefore lie above it and get their own presses; a
        // press anywhere else begins.
        UIKit.PlainButton(CoreWidgets.HitArea(Rt, "TapToStart")).Clicked += Begin;
        BuildLogo();
        BuildPrompt();
        // The notice is a child of m_Buttons, so the buttons must be built before it and the two
        // fade in together.
        BuildButtons();
        BuildNotice();
        // The notice is put together from finished strings, so it has to be written again in the
        // new language.
        Loc.Changed += RefreshNotice;
    }

    /// <summary>The town sinks into the night behind the name, and is warm only round the fire.</summary>
    private void BuildBackdrop()
    {
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.6f));
        var night = s_Night.WithAlpha(NightAlpha);
        CoreWidgets.Solid(Rt, night, "Night").Rect.Stretch(Anchor.Left, Anchor.TopRight, new Padding(Bottom: NightEnds));
        var nightfall = CoreWidgets.SpriteImage(Rt, CoreSprites.Gradient, night, "Nightfall", preserveAspect: false);
        // Both anchors lie on the middle line. The top edge goes up to 53, where the solid night
        // begins, and the lower one to 53 - 55 = -2. The flip turns the gradient the other way up
        // from the dusk, which uses the same sprite.
        nightfall.Rect.Stretch(Anchor.Left, Anchor.Right, new Padding(Top: -NightEnds, Bottom: NightEnds - NightfallHeight)).Scale = new(1f, -1f);
        var dusk = CoreWidgets.SpriteImage(Rt, CoreSprites.Gradient, night, "Dusk", preserveAspect: false);
        dusk.Rect.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Top: -DuskHeight));
        CoreWidgets.Glow(Rt, s_Night, new(470f, 36f), "Calm").Rect.AnchoredPosition = new(0f, SubtitleY);
        // Starts at alpha 0; Animate sets the alpha, here and on the logo's glow, and leaves the
        // colour as it is.
        m_HearthGlow = CoreWidgets.Glow(Rt, new Color(1f, 0.42f, 0.12f, 0f), default, "HearthGlow");
        m_HearthGlow.Rect.Place(new(0.5f, 0f), new(1100f, 420f), new(0f, -40f));
        CoreSparkField.Create(Rt, embers: 150, ash: 60, bokeh: 6);
    }

    private void BuildLogo()
    {
        m_Logo = Rt.AddChild("Logo").Place(Vector2.Half, new(520f, 110f), new(0f, 112f));
        m_LogoGlow = CoreWidgets.Glow(m_Logo, new Color(1f, 0.45f, 0.15f, 0.35f), new(520f, 150f));
        m_Name = CoreWidgets.SpriteImage(m_Logo, Resources.Load<Sprite>("Cinematics/logo_wordmark"), Color.White, "Name");
        m_Rule = CoreWidgets.Glow(Rt, UITheme.Ember.WithAlpha(0.85f), new(280f, 3f), "Rule");
        // The logo is centred at 112 and is 110 high, so it ends at 57 and the rule lies along its
        // lower edge.
        m_Rule.Rect.AnchoredPosition = new(0f, 58f);

        m_Subtitle = Rt.AddChild<FadeGroup>("Subtitle");
        m_Subtitle.Rect.Place(Vector2.Half, new(400f, 18f), new(0f, SubtitleY));
        var words = UIKit.LocText(m_Subtitle.Rect, "ui.core.title.subtitle", 16f, new Color(0.86f, 0.8f, 0.72f));
        words.Style = TextStyle.Italic;
        UIKit.FitLine(words, min: 10f);
        CoreTextFx.DropShadow(words, s_Shadow);
    }

    private void BuildPrompt()
    {
        m_Tap = Rt.AddChild<FadeGroup>("Tap");
        // The prompt lies over the tap area and would otherwise swallow the very tap it asks for.
        m_Tap.BlocksHits = false;
        m_Tap.Rect.Place(new(0.5f, 0f), new(300f, 20f), new(0f, TapY));
        m_TapText = UIKit.FitLine(UIKit.Text(m_Tap.Rect, null, 16f, UITheme.Gold), min: 10f);
        CoreTextFx.DropShadow(m_TapText, s_Shadow);
        CorePulse.Add(m_TapText, speed: 0.7f, alphaMin: 0.35f, alphaMax: 1f, scaleMin: 0.98f, scaleMax: 1.03f);
    }

    private void BuildButtons()
    {
        m_Buttons = UIKit.SafeArea(Rt).Add<FadeGroup>();
        m_Continue = ContinueButton.Create(m_Buttons.Rect, ContinueRun, ButtonStyle.Primary, 12f);
        m_Settings = UIKit.IconButton(m_Buttons.Rect, "ui.icon_settings", Ui.OpenSettings, name: "Settings");
        var settingsLabel = UIKit.LocText(m_Settings.Rect, "ui.core.title.settings", 6f, UITheme.TextDim, TextAlignment.Top, "Label");
        var version = CoreWidgets.Label(
            m_Buttons.Rect, null, 8f, new Color(0.6f, 0.56f, 0.52f, 0.8f), TextAlignment.BottomLeft, "Version");
        // SetArgs needs the LocalizedText that Localize puts on the label, so this order matters.
        UIKit.Localize(version, "ui.core.title.version").Rect.Get<LocalizedText>()!.SetArgs(Device.AppVersion);

        m_Continue.SceneObject.Add<UIPadDefault>();
        m_Continue.Rect.Place(new(0.5f, 0f), new(170f, 28f), new(0f, ContinueY));
        m_Settings.Rect.Place(Vector2.One, new(26f, 26f), new(-8f, -8f));
        settingsLabel.Rect.Place(new(0.5f, 0f), new(38f, 8f), new(0f, -12f));
        UIKit.FitLine(settingsLabel, min: 6f);
        version.Rect.Place(Vector2.Zero, new(120f, 10f), new(6f, 4f));
    }

    /// <summary>It is as high as what it has to say.</summary>
    private void BuildNotice()
    {
        // The height of 0 is only a start: the layout reports how much the text needs, and the
        // ContentFitter grows the panel to it.
        m_Notice = UIKit.Panel(m_Buttons.Rect, "Notice", dark: true).Rect.Place(Vector2.Up, new(580f, 0f), new(8f, -8f));
        m_NoticeText = UIKit.Text(m_Notice, null, 8f, align: TextAlignment.TopLeft);
        UIKit.VLayout(m_Notice, padding: 6f, controlHeight: true);
        m_Notice.Add<ContentFitter>().FitsHeight = true;
    }

    /// <summary>What has gone wrong with the player's files or fonts.</summary>
    private void RefreshNotice()
    {
        // File names are escaped so that characters in them are not read as markup.
        string files = RichText.Escape(string.Join('\n', Profile.ReplacedFiles));
        string?[] notices = [files.Length > 0 ? Loc.T("ui.core.title.progress_lost", files) : null, LanguageFonts.Notice];
        // Missing notices are dropped before joining, so a single one brings no blank line; with
        // none the text is empty and the panel is hidden.
        m_NoticeText.Text = string.Join('\n', notices.Where(static notice => notice is not null));
        m_Notice.Active = m_NoticeText.Text.Length > 0;
    }

    /// <summary>The name settles first, then come the line below it, the subtitle, the buttons and last the prompt.</summary>
    private void Animate()
    {
        // The name takes 1.2 seconds to shrink from 1.08 to its full size while it fades in.
        float settled = CoreTween.Evaluate(CoreEase.OutCubic, m_Age / 1.2f);
        m_Logo.Scale = Vector2.One * Maths.Lerp(1.08f, 1f, settled);
        m_Name.Color = Color.White.WithAlpha(settled);
        // Grows sideways from the middle between 0.5 and 1.4 seconds. At 0.95 the input is 0.5,
        // which the curve turns into 0.875 of the width.
        m_Rule.Rect.Scale = new(CoreTween.Evaluate(CoreEase.OutCubic, (m_Age - 0.5f) / 0.9f), 1f);
        m_Subtitle.Alpha = (m_Age - 0.6f) / 0.6f;
        // The buttons fade in from 1 to 1.5 seconds, the subtitle before them from 0.6 to 1.2.
        m_Buttons.Alpha = (m_Age - 1f) * 2f;
        // Until then the buttons cannot be pressed, though they may already be partly visible.
        m_Buttons.BlocksHits = m_Buttons.Interactable = m_Age > TakesInputAfterSeconds;
        // Hidden only if the settings have the focus and there is no run to continue; otherwise it
        // fades in from 1.1 to 1.6 seconds.
        m_Tap.Alpha = IsOnSettings && !m_Continue.Rect.Active ? 0f : (m_Age - 1.1f) * 2f;

        // Beside a run that could go on, it says which of the two it means.
        string tap = m_Continue.Rect.Active ? TownKey : TapKey;
        // Attached only when the key changes, not on each call.
        if (m_TapShown != tap)
            CorePadPrompt.Attach(m_TapText, static () => GamePlatform.IsDesktop ? Gamepads.Current : null, m_TapShown = tap);

        float time = Clock.RealTime;
        // Two waves of unrelated speed make the flicker look irregular. The logo's glow stays
        // between 0.22 and 0.42, the hearth's between 0.02 and 0.08.
        float logoFlicker = 0.32f + 0.06f * MathF.Sin(1.7f * time) + 0.04f * MathF.Sin(6.3f * time);
        float hearthFlicker = 0.05f + 0.02f * MathF.Sin(0.9f * time) + 0.01f * MathF.Sin(2.3f * time + 1f);
        // The clamped factor brings the glow in along with the name and then stays at 1, leaving
        // only the flicker.
        m_LogoGlow.Color = m_LogoGlow.Color.WithAlpha(logoFlicker * Maths.Clamp01(m_Age / 1.2f));
        m_HearthGlow.Color = m_HearthGlow.Color.WithAlpha(hearthFlicker * Maths.Clamp01(m_Age / 1.5f));
    }
}
