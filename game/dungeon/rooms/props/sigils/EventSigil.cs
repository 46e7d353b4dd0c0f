/*
 * Draws a sigil in one given colour and can end it by itself. Create makes and draws it, then
 * SpendWhen and Float may be chained to give it an end and something that floats. Each tick first
 * checks for the end, then lets the base class advance the time and call ShowAbove, which moves
 * and colours the floater. The end takes two stages: a last flare, then Spend once its flash has
 * faded.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The sigil under the station of an event, in the event's own colour. Something can float over it.</summary>
public sealed class EventSigil : Sigil
{
    private const float SmallestScaling = 0.01f;
    private const float RenewSeconds = 0.15f;
    /// <summary>
    /// The flash falls from 1 to this in about 0.6 seconds, which is how long the last flare is
    /// seen before the grey.
    /// </summary>
    private const float EndingFlash = 0.05f;
    private const float FloaterGlowSize = 1.3f;
    private const float FlattestSprite = 0.001f;
    private const float NarrowestTurn = 0.15f;
    private const float TurnSteps = 8f;

    private static readonly Color s_DeadFloater = new(0.5f, 0.48f, 0.52f, 0.8f);

    private Color m_Ink;
    private Color m_Bright;
    private Func<bool>? m_SpendWhen;
    private bool m_IsEnding;
    private SpriteRenderer? m_Floater;
    private SpriteRenderer? m_FloaterGlow;
    private float m_FloatHeight;
    private bool m_SpinsFloater;

    public static EventSigil Create(SceneObject parent, Vector2 at, Color color, float scale)
    {
        var sigil = new SceneObject(nameof(EventSigil), parent, at).Add<EventSigil>();
        if (MathF.Abs(scale - 1f) > SmallestScaling)
            sigil.Transform.LocalScale = Vector2.One * scale;
        sigil.m_Ink = color.WithAlpha(1f);
        sigil.m_Bright = Color.Lerp(sigil.m_Ink, Color.White, 0.55f);
        sigil.Draw(LookIn(sigil.m_Ink, sigil.m_Bright));
        // Random turn and time keep sigils that are made together from turning and pulsing in
        // step.
        sigil.Spin = SharedRandom.Range(0f, MathF.Tau);
        sigil.Seconds = SharedRandom.Range(0f, 10f);
        return sigil;
    }

    /// <summary>Once this holds, the sigil flares a last time and is spent.</summary>
    public EventSigil SpendWhen(Func<bool>? when)
    {
        // One condition is kept, so a later call replaces the earlier one.
        m_SpendWhen = when;
        return this;
    }

    /// <param name="sprite">Without one, a crystal in the sigil's colour floats.</param>
    /// <param name="height">How far the foot of what floats is above the sigil.</param>
    /// <param name="size">How tall it is; at 0 it keeps its scale.</param>
    /// <param name="spin">It turns like a coin.</param>
    public EventSigil Float(Sprite? sprite, float height, float size, bool spin)
    {
        // A second call changes the picture on the same renderer instead of adding another
        // floater.
        if (!m_Floater.Exists())
            m_Floater = MakeFloater();
        m_Floater.Sprite = sprite.Exists() ? sprite : SigilArt.PaleCrystal;
        m_Floater.Color = sprite.Exists() ? Color.White : m_Bright;
        if (size > 0f)
        {
            // The scale brings the picture to the wanted height: one 2 units tall with a size of 1
            // is scaled by 0.5. A picture with almost no height keeps 1, as the division would
            // blow it up.
            float tall = m_Floater.Sprite.Bounds.Size.Y;
            m_Floater.Transform.LocalScale = Vector2.One * (tall > FlattestSprite ? size / tall : 1f);
        }

        m_FloatHeight = height;
        m_SpinsFloater = spin;
        return this;
    }

    public void Flare()
    {
        if (!TryFlare())
            return;

        Cue.LightFlash(Transform.Position + new Vector2(0f, 0.6f), m_Bright, intensity: 1.8f, radius: 4.5f, seconds: 0.4f);
        // The sparks are made in the first tick, so a flare before that renews none.
        RenewSparks(RenewSeconds);
    }

    /// <summary>Lets only a share of the runes shine.</summary>
    public void SetLit(float fraction) => Lit = Maths.Clamp01(fraction);

    protected override void OnTick(float deltaTime)
    {
        // This comes before the base tick, so that a flare or an end that starts here is already
        // shown in the same tick.
        if (!IsSpent)
            CheckEnd();
        base.OnTick(deltaTime);
    }

    protected override void ShowAbove(float pulse)
    {
        // Floating is optional; until Float has been called there is nothing to move.
        if (!m_Floater.Exists() || !m_FloaterGlow.Exists())
            return;

        float lift = IsSpent ? 0f : MathF.Round(2f * MathF.Sin(1.7f * Seconds)) / Sprite.ArtPixelsPerUnit + 0.25f * Flash;
        m_Floater.Transform.LocalPosition = new Vector2(0f, m_FloatHeight + lift);
        m_FloaterGlow.Transform.LocalPosition = new Vector2(0f, m_FloatHeight + lift + 0.25f);
        // Only the alpha is set while it lives, which keeps the tint chosen in Float.
        m_Floater.Color = IsSpent ? s_DeadFloater : m_Floater.Color.WithAlpha(1f);
        m_FloaterGlow.Color = IsSpent ? Color.Clear : m_Ink.WithAlpha(0.22f + 0.12f * pulse + 0.4f * Flash);
        if (m_SpinsFloater && !IsSpent)
            TurnFloater(m_Floater.Transform);
    }

    private static SigilLook LookIn(Color ink, Color bright) => new()
    {
        Ink = ink,
        Bright = bright,
        Glow = ink,
        Spark = bright,
        Grey = new Color(0.4f, 0.38f, 0.42f, 0.4f),
        DarkRuneShare = 0.6f,
        RingAlpha = 0.75f,
        GlowAlpha = 0.12f,
        GlowPulse = 0.08f,
        RuneShine = 0.15f,
        SpinSpeed = 0.3f,
        PulseSpeed = 2f,
        SortingOrder = 11,
        Sparks = new SparkLook(
            Count: 10, Alpha: 0.8f, LeastReach: 0.2f, ShortestLife: 1.3f, LongestLife: 2.4f, Drift: 0.07f, Rise: 0.45f, FlareRise: 0.7f),
    };

    private SpriteRenderer MakeFloater()
    {
        // It is made together with the floater, because ShowAbove needs both. Its scale makes it
        // 1.3 units wide, before the scale of the sigil itself.
        m_FloaterGlow = Part(SceneObject, "FloaterGlow", FxTextures.SoftGlow, FxMaterials.Additive, DrawLayers.FX, order: 1);
        m_FloaterGlow.Transform.LocalScale = Vector2.One * (FloaterGlowSize / FxTextures.SoftGlow.Bounds.Size.X);
        return Part(SceneObject, "Floater", null, null, DrawLayers.Entities, order: 0);
    }

    private void CheckEnd()
    {
        // Once the end has begun the condition is not asked again, so it cannot be called off or
        // restart the flare.
        if (!m_IsEnding && DRefs.Guard.Ask(m_SpendWhen, static when => when(), "sigil.spend_when", neutral: false))
        {
            m_IsEnding = true;
            Flare();
        }

        // Flash is 1 right after the last flare, so this waits for later ticks. Another Flare in
        // between sets it back to 1 and puts off the end.
        if (m_IsEnding && Flash <= EndingFlash)
            Spend();
    }

    private void TurnFloater(Transform floater)
    {
        // The height is never changed by the turn, so the width is worked out afresh from it and
        // does not shrink from tick to tick.
        float height = MathF.Abs(floater.LocalScale.Y);
        // The width goes in eighths: a cosine of 0.6 gives 4.8, rounded to 5, so 0.625. Edge-on it
        // stays at 0.15 and does not vanish.
        float width = MathF.Max(NarrowestTurn, MathF.Round(TurnSteps * MathF.Abs(MathF.Cos(2.2f * Seconds))) / TurnSteps);
        floater.LocalScale = new Vector2(height * width, height);
    }
}
