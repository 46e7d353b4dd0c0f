/*
 * Shows a translated name, with an optional subtitle, as world text whose alpha follows the
 * nearest hero. Create builds the holder and text and must be used, since the other methods rely
 * on the text that it sets. Each late tick moves the current alpha towards WantedAlpha, and
 * ShowFade multiplies it into the plate's colour. A change of language rewrites the text through
 * Refresh and leaves the fade where it was.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A name that floats over someone or something and fades with the distance to the heroes.</summary>
public sealed class Nameplate : Component
{
    public const float UsualShowDistance = 5.5f;

    private const float FontSizePerSize = 1.6f;
    private const float FadeDistance = 1.5f;
    private const float FarAlpha = 0.3f;
    private const float FadePerSecond = 3f;
    private const float SmallestFadeStep = 0.004f;
    /// <summary>
    /// Below any real alpha, so it marks a plate that has not had its first late tick.
    /// </summary>
    private const float NotYetShown = -1f;
    private const float LineHeight = 0.5f;

    private static readonly Vector2 s_BoxSize = new(10f, 1.6f);
    private static readonly Color s_Outline = new Color32(10, 6, 12);

    private WorldText m_Text = null!;
    private string m_Key = "";
    private string? m_SubKey;
    private Color m_Color;
    private float m_ShowDistance;
    private float m_Alpha = NotYetShown;

    /// <summary>Hides every label.</summary>
    public static bool Suppressed { get; set; }

    /// <summary>Cinematics hide all names but those that belong to them.</summary>
    public bool BelongsToCinematic { get; set; }

    public Color Color
    {
        get => m_Color;
        set
        {
            m_Color = value;
            // Applied at once, because the tick writes the colour only when the alpha changes.
            ShowFade();
        }
    }

    /// <summary>The name fades away, wherever the heroes are.</summary>
    public bool IsLeaving { get; set; }

    /// <summary>Above the thing that it names.</summary>
    public float Top => Transform.LocalPosition.Y + (string.IsNullOrEmpty(m_SubKey) ? LineHeight : 1.5f * LineHeight);

    /// <param name="subtitleKey">A second, smaller line, such as the role of who is named.</param>
    public static Nameplate Create(
        SceneObject parent, string locKey, Vector2 localOffset, Color color, float size,
        string? subtitleKey = null, float showDistance = UsualShowDistance)
    {
        var holder = new SceneObject(nameof(Nameplate), parent);
        holder.Transform.LocalPosition = localOffset;

        var plate = holder.Add<Nameplate>();
        plate.m_Text = MakeText(holder, size);
        plate.m_Key = locKey;
        plate.m_SubKey = subtitleKey;
        plate.m_Color = color;
        plate.m_ShowDistance = showDistance;
        // Comes last: it needs the text, keys and colour set above.
        plate.Refresh();
        return plate;
    }

    /// <summary>Writes the text anew, in the current language.</summary>
    public void Refresh()
    {
        string subtitle = string.IsNullOrEmpty(m_SubKey) ? "" : $"\n<size=70%><color=#B8AFA4>{Loc.T(m_SubKey)}</color></size>";
        m_Text.Text = Loc.T(m_Key) + subtitle;
        ShowFade();
    }

    /// <summary>
    /// The switch is static and outlasts the plates, so it must be cleared explicitly.
    /// </summary>
    internal static void ResetStatics() => Suppressed = false;

    protected override void OnEnabled() => Loc.Changed += Refresh;

    /// <summary>
    /// The event is static and would otherwise keep calling, and holding on to, a plate that is
    /// gone.
    /// </summary>
    protected override void OnDisabled() => Loc.Changed -= Refresh;

    protected override void OnLateTick(float deltaTime)
    {
        // The first tick jumps straight to the wanted alpha, so a far name does not start bright
        // and fade. Later ones move by at most 3 per real second, a third of a second from clear
        // to full.
        float alpha = m_Alpha < 0f ? WantedAlpha() : Maths.MoveTowards(m_Alpha, WantedAlpha(), FadePerSecond * Clock.RealDeltaTime);
        // Spares a settled plate from rewriting its colour each frame. The first tick always
        // passes, as even a wanted 0 is 1 away from the marker.
        if (MathF.Abs(alpha - m_Alpha) <= SmallestFadeStep)
            return;

        m_Alpha = alpha;
        ShowFade();
    }

    private static WorldText MakeText(SceneObject holder, float size)
    {
        var text = holder.Add<WorldText>();
        text.Size = size * FontSizePerSize;
        text.Alignment = TextAlignment.Bottom;
        text.Wraps = false;
        text.BoxSize = s_BoxSize;
        // The pivot at the bottom centre makes a subtitle push the name up instead of growing down
        // into the figure.
        text.Pivot = new Vector2(0.5f, 0f);
        text.OutlineWidth = 0.22f;
        text.OutlineColor = s_Outline;
        WorldLayering.LiftToWorldUI(holder, order: 4);
        return text;
    }

    /// <summary>
    /// The order matters: suppressing and leaving hide even a plate that belongs to the cinematic,
    /// and during a cinematic distance plays no part.
    /// </summary>
    private float WantedAlpha()
    {
        if (Suppressed || IsLeaving)
            return 0f;
        if (CinematicState.Playing)
            return BelongsToCinematic ? 1f : 0f;

        var hero = Party.Nearest(Transform.Position).OrNone() ?? Party.Own.Hero;
        if (!hero.Exists())
            return 1f;

        float beyond = Vector2.Distance(hero.Position, Transform.Position) - m_ShowDistance;
        // Full up to the show distance, then down to 0.3 over 1.5 units. With 5.5, a hero at 6.25
        // is 0.75 beyond, which is halfway and gives 0.65.
        return Maths.Lerp(1f, FarAlpha, Maths.Clamp01(beyond / FadeDistance));
    }

    private void ShowFade() => m_Text.Color = m_Color.WithAlpha(m_Color.A * (m_Alpha < 0f ? 1f : m_Alpha));
}
