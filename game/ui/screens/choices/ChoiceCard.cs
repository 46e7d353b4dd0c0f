/*
 * Builds one upright card and animates its turning, its pulsing glow and the streak of light
 * across it. The constructor creates the widgets and leaves the card inactive. For each deal the
 * owner activates Root and calls LayDown, which paints a CardFace and hides the card, then runs
 * TurnOver to reveal it. TickStreak has to be called every frame, since the streak does not move
 * by itself.
 */
namespace Veyldrift.UI;

/// <summary>A card that can be dealt and picked: a picture, a name and what it does, lit in the colour of its worth.</summary>
internal sealed class ChoiceCard
{
    public const float Width = 150f;
    public const float Height = 196f;

    private const float FlipSeconds = 0.3f;
    /// <summary>
    /// Keeps the horizontal scale above zero when a turn starts.
    /// </summary>
    private const float ThinnestFlip = 0.001f;

    private const float StreakEverySeconds = 2.8f;
    /// <summary>
    /// The part of each period in which the streak is crossing: 0.35 of 2.8 seconds, so about one
    /// second of light and 1.8 of rest.
    /// </summary>
    private const float StreakShare = 0.35f;
    private const float StreakTravel = 255f;
    private static readonly Color s_Streak = new(1f, 0.95f, 0.85f);

    private readonly UIRect m_Flip;
    private readonly FadeGroup m_Fade;
    private readonly Image m_Glow;
    private readonly CorePulse m_GlowPulse;
    private readonly Image m_Panel;
    private readonly Button m_Button;
    private readonly Image m_Band;
    private readonly Image m_Streak;
    private readonly Image m_IconGlow;
    private readonly Image m_Icon;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Tag;
    private readonly CanvasText m_Description;
    private readonly CanvasText m_Footer;
    private readonly Image m_Frame;

    /// <summary>
    /// Both are set anew by Show and read by TickStreak.
    /// </summary>
    private float m_StreakAlpha;
    private float m_StreakPhase;

    public ChoiceCard(UIRect row, int index, Action onClick)
    {
        Root = row.AddChild($"Card{index}");
        m_Fade = Root.Add<FadeGroup>();
        // Turning scales this inner rect, which leaves the position and scale of Root to whoever
        // lays the card out.
        m_Flip = UIKit.Rect(Root, "Flip");
        m_Glow = CoreWidgets.Glow(m_Flip, Color.Clear, new(220f, 266f));
        m_GlowPulse = CorePulse.Add(m_Glow, speed: 0.5f, alphaMin: 0.7f, alphaMax: 1f, scaleMin: 0.97f, scaleMax: 1.04f);

        // The frame hangs over the edge, so it stands beside the clipped inside, and both move with the press.
        m_Panel = UIKit.Panel(m_Flip, dark: true);
        m_Button = UIKit.PlainButton(m_Panel);
        m_Button.Clicked += onClick;
        m_Panel.Rect.Add<UIPressFx>();
        var inside = UIKit.Rect(m_Panel.Rect, "Inside").Add<RectClip>().Rect;
        m_Frame = UIKit.Frame(m_Panel.Rect, Color.White);

        m_Band = CoreWidgets.SpriteImage(inside, CoreSprites.Gradient, Color.White, "Band", preserveAspect: false);
        m_Streak = CoreWidgets.Glow(inside, s_Streak.WithAlpha(0f), new(34f, 1.6f * Height), "Shine");
        m_IconGlow = CoreWidgets.Glow(inside, Color.White, new(86f, 86f), "IconBack");
        m_Icon = CoreWidgets.SpriteImage(inside, null, Color.White, "Icon");
        m_Name = UIKit.Text(inside, null, 12f, name: "Name", font: UIKit.TitleFont);
        m_Tag = CoreWidgets.Label(inside, null, 7f, UITheme.TextDim, name: "Tag");
        CoreWidgets.Divider(inside, new Color(1f, 0.8f, 0.6f, 0.25f), width: 120f, y: -10f);
        m_Description = UIKit.Text(inside, null, 10f, align: TextAlignment.Top, name: "Desc");
        m_Footer = CoreWidgets.Label(inside, null, 8f, UITheme.Ember, name: "Stack");
        Place();
    }

    public UIRect Root { get; }

    /// <summary>What is pressed to take it.</summary>
    public UIRect Face => m_Panel.Rect;

    /// <summary>By gamepad.</summary>
    public bool IsInReach { set => m_Button.Navigation = value ? default : Navigation.None; }

    /// <summary>The colour of its frame.</summary>
    public Color Color => m_Frame.Color;

    /// <summary>
    /// Turn writes the same fade, so a value set during a turn lasts only until its next step.
    /// </summary>
    public float Alpha { set => m_Fade.Alpha = value; }

    /// <summary>Lays it at its place, unseen until it is turned over.</summary>
    public void LayDown(CardFace face, float x)
    {
        // Paints first and hides last, and does not touch whether Root is active; that is up to
        // the caller.
        Show(face);
        Root.AnchoredPosition = new(x, 0f);
        Root.Scale = Vector2.One;
        Turn(0f);
    }

    /// <summary>
    /// The easing overshoots, so Turn receives values a little above 1 before it ends at 1.
    /// </summary>
    public IEnumerator<Wait> TurnOver() => CoreTween.Run(FlipSeconds, Turn, CoreEase.OutBack);

    /// <summary>Every card flashes in its own time.</summary>
    public void TickStreak()
    {
        // Whole numbers of turn are finished periods, and the fraction tells how far the present
        // one is. A fraction of 0.07 gives crossed 0.2: the streak has about 0.59 of its strength
        // and stands at -76.5. From 1 on it is transparent and waits at the far end, 127.5.
        float turn = Clock.RealTime / StreakEverySeconds + m_StreakPhase;
        float crossed = (turn - MathF.Floor(turn)) / StreakShare;
        m_Streak.Color = s_Streak.WithAlpha(crossed < 1f ? m_StreakAlpha * float.SinPi(crossed) : 0f);
        m_Streak.Rect.AnchoredPosition = new((MathF.Min(crossed, 1f) - 0.5f) * StreakTravel, 0f);
    }

    private void Show(CardFace face)
    {
        m_Frame.Color = face.Accent;
        m_Panel.Color = face.PanelTint;
        m_Band.Color = face.Accent.WithAlpha(0.35f);
        m_IconGlow.Color = face.Accent.WithAlpha(0.28f);
        // The glow's colour goes through its pulse, which works from a base colour, and not
        // straight to the image.
        m_GlowPulse.SetBaseColor(face.Accent.WithAlpha(face.GlowAlpha));
        m_GlowPulse.Speed = face.PulseSpeed;
        m_GlowPulse.AlphaMin = face.PulseAlphaMin;
        m_StreakAlpha = face.ShineAlpha;
        // A random offset for each showing keeps the cards of one row from flashing together.
        m_StreakPhase = SharedRandom.Value;

        CoreWidgets.SetIcon(m_Icon, face.Icon);
        m_Icon.Color = face.IconTint;
        Write(m_Name, face.Name, face.NameColor);
        Write(m_Tag, face.Tag, face.TagColor);
        Write(m_Description, face.Description, face.TextColor);
        m_Footer.Text = face.Footer;
    }

    private static void Write(CanvasText text, string? words, Color color)
    {
        text.Text = words;
        text.Color = color;
    }

    /// <summary>
    /// Fixed layout, measured from the card's edges. Fitting comes after placing, because the texts
    /// shrink to the boxes they are given here.
    /// </summary>
    private void Place()
    {
        Root.Place(Anchor.Middle, new(Width, Height));
        m_Frame.Rect.Stretch(-1f);
        // The negative vertical scale turns the gradient upside down. Placed by its middle, the
        // band stays where it is when flipped, from 3 to 73 units below the top.
        m_Band.Rect.Place(Anchor.Top, new(Width - 6f, 70f), new(0f, -38f), Anchor.Middle).Scale = new(1f, -1f);
        m_Streak.Rect.Rotation = -22f;
        m_IconGlow.Rect.Place(Anchor.Top, new(86f, 86f), new(0f, 2f));
        m_Icon.Rect.Place(Anchor.Top, new(48f, 48f), new(0f, -10f));
        m_Name.Rect.Place(Anchor.Top, new(138f, 28f), new(0f, -62f));
        m_Tag.Rect.Place(Anchor.Top, new(138f, 9f), new(0f, -95f));
        // Leaves the description 132 by 62 units, below the tag that ends at 104 and above the
        // footer that reaches up to 17.
        m_Description.Rect.Stretch(new Padding(9f, 9f, Top: 114f, Bottom: 20f));
        m_Footer.Rect.Place(Anchor.Bottom, new(138f, 10f), new(0f, 7f));

        UIKit.PixelFitInPlace(m_Icon);
        m_Name.LineSpacing = 10f;
        CoreTextFx.DropShadow(m_Name, Color.Black.WithAlpha(0.9f));
        UIKit.FitBlock(m_Name, min: 8f);
        UIKit.FitLine(m_Tag, min: 6f);
        UIKit.FitBlock(m_Description, min: 6f);
        UIKit.FitLine(m_Footer, min: 6f);
        Root.Active = false;
    }

    /// <summary>It swings a little beyond its full width before it lies still.</summary>
    private void Turn(float progress)
    {
        m_Flip.Scale = new(MathF.Max(progress, ThinnestFlip), 1f);
        // Opacity runs twice as fast as the width, so the card is fully opaque once it is half
        // open.
        m_Fade.Alpha = 2f * progress;
    }
}
