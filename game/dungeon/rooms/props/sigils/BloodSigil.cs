/*
 * Builds a sigil with a crystal and a red light above it, and drives both from the ticks of the
 * base class. Create must be used to make one, since it draws the look and sets the crystal that
 * each tick needs. The base then calls ShowAbove with the pulse, while Flare and Spend change the
 * state that it reads.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The sigil of sacrifices: a crystal of blood floats over it, and it bathes the room in red.</summary>
public sealed class BloodSigil : Sigil
{
    private const float CrystalHeight = 1.05f;

    private static readonly Vector2 s_Heart = new(0f, 0.9f);
    private static readonly Color s_LightColor = new(1f, 0.2f, 0.22f);
    private static readonly Color s_FlareColor = new(1f, 0.15f, 0.2f);
    private static readonly Color s_DeadCrystal = new(0.45f, 0.42f, 0.45f);

    private static readonly SigilLook s_Look = new()
    {
        Ink = new Color(0.95f, 0.16f, 0.2f),
        Bright = new Color(1f, 0.55f, 0.55f),
        Glow = new Color(1f, 0.12f, 0.15f),
        Spark = new Color(1f, 0.22f, 0.25f),
        Grey = new Color(0.4f, 0.38f, 0.4f, 0.45f),
        DarkRuneShare = 1f,
        RingAlpha = 0.8f,
        GlowAlpha = 0.16f,
        GlowPulse = 0.1f,
        RuneShine = 0.2f,
        SpinSpeed = 0.32f,
        PulseSpeed = 2.2f,
        SortingOrder = 13,
        Sparks = new SparkLook(
            Count: 14, Alpha: 0.9f, LeastReach: 0.15f, ShortestLife: 1.2f, LongestLife: 2.2f, Drift: 0.08f, Rise: 0.55f, FlareRise: 0.6f),
    };

    private SpriteRenderer m_Crystal = null!;
    private Light? m_Light;

    public static BloodSigil Create(SceneObject parent, Vector2 at)
    {
        var sigil = new SceneObject(nameof(BloodSigil), parent, at).Add<BloodSigil>();
        sigil.Draw(s_Look);
        sigil.m_Crystal = Part(sigil.SceneObject, "Crystal", SigilArt.BloodCrystal, FxMaterials.Unlit, DrawLayers.Entities, order: 0);

        var anchor = new SceneObject("Light", sigil.SceneObject);
        anchor.Transform.LocalPosition = s_Heart;
        // The light may be missing, so each later use checks for it. This starting intensity only
        // holds until the first tick sets its own.
        sigil.m_Light = DungeonLights.Find(DungeonLights.Attach(anchor, s_LightColor, intensity: 1.1f, radius: 4.2f, flicker: false));
        return sigil;
    }

    public void Flare()
    {
        // A spent sigil gives neither blood nor flash.
        if (!TryFlare())
            return;

        Cue.Fx("fx.blood", Transform.Position + s_Heart, scale: 1.1f);
        Cue.LightFlash(Transform.Position + s_Heart, s_FlareColor, intensity: 2.2f, radius: 5f, seconds: 0.45f);
    }

    public override void Spend()
    {
        base.Spend();
        if (m_Light.Exists())
            m_Light.Intensity = 0f;
    }

    protected override void ShowAbove(float pulse)
    {
        // Rounding before the division keeps the bob to whole art pixels, from 2 below to 2 above.
        float bob = IsSpent ? 0f : MathF.Round(2f * MathF.Sin(1.8f * Seconds)) / Sprite.ArtPixelsPerUnit;
        m_Crystal.Transform.LocalPosition = new Vector2(0f, CrystalHeight + bob);
        m_Crystal.Color = IsSpent ? s_DeadCrystal : new Color(1f, 1f - 0.25f * Flash, 1f - 0.25f * Flash);
        // It swings between 0.85 and 1.3, and a fresh flare adds up to 2. Without the check for
        // IsSpent, the next tick would light again what Spend has put out.
        if (m_Light.Exists() && !IsSpent)
            m_Light.Intensity = 0.85f + 0.45f * pulse + 2f * Flash;
    }
}
