/*
 * Keeps the time, spin and flash of a sigil and draws its ring, glow and runes from them in each
 * tick. A subclass calls Draw once when it is made, before the first tick, since the tick uses the
 * look and the renderers set there. OnTick advances the values, shows the ring, hands the same
 * pulse to ShowAbove for what floats, and ticks the sparks last. TryFlare raises flash and spin,
 * which then run down by themselves; Spend is final.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A ring on the floor with a star in it, circled by runes. It flares when it is used, and is grey once it is spent.</summary>
public abstract class Sigil : Component
{
    private const int Runes = 8;
    private const float FlareSpin = 5f;
    /// <summary>
    /// The extra spin of a flare is gone after 5 / 3, about 1.7 seconds, and its flash after 1 /
    /// 1.6, about 0.6 seconds.
    /// </summary>
    private const float SpinLossPerSecond = 3f;
    private const float FlashLossPerSecond = 1.6f;

    private static readonly Vector2 s_GlowSize = new(4.2f, 2.5f);

    private readonly SpriteRenderer[] m_Runes = new SpriteRenderer[Runes];
    private SigilLook m_Look = null!;
    private SpriteRenderer m_Ring = null!;
    private SpriteRenderer m_Glow = null!;
    private SigilSparks? m_Sparks;
    private float m_SpinBoost;

    /// <summary>The radii of the runes' way, in units.</summary>
    internal static Vector2 RuneOrbit { get; } = new(23.5f / Sprite.ArtPixelsPerUnit, 13f / Sprite.ArtPixelsPerUnit);

    public bool IsSpent { get; private set; }

    protected float Seconds { get; set; }

    /// <summary>How far the runes have gone round, in radians.</summary>
    protected float Spin { get; set; }

    /// <summary>1 when it has just flared, then falling to 0.</summary>
    protected float Flash { get; private set; }

    /// <summary>The share of the runes that shine.</summary>
    protected float Lit { get; set; } = 1f;

    internal static SpriteRenderer Part(
        SceneObject sigil, string name, Sprite? sprite, Material? material, SortingLayer layer, int order)
    {
        var part = new SceneObject(name, sigil).Add<SpriteRenderer>();
        part.Sprite = sprite;
        part.SortingLayer = layer;
        part.SortingOrder = order;
        // Without a material the renderer keeps the one it has.
        if (material.Exists())
            part.Material = material;
        return part;
    }

    public virtual void Spend()
    {
        // Nothing sets this back. The grey look appears with the next tick, which reads it.
        IsSpent = true;
        Flash = 0f;
    }

    private protected void Draw(SigilLook look)
    {
        m_Look = look;
        // The look's sorting order is the lowest of three: glow, then ring, then runes on top.
        m_Glow = Part(SceneObject, "Glow", FxTextures.SoftGlow, FxMaterials.Additive, DrawLayers.FloorDecal, look.SortingOrder);
        // Both axes are divided by the picture's width, so the glow is 4.2 units wide, and 2.5
        // high if the picture is square.
        m_Glow.Transform.LocalScale = s_GlowSize / FxTextures.SoftGlow.Bounds.Size.X;
        m_Ring = Part(SceneObject, "Ring", SigilArt.Ring, FxMaterials.Unlit, DrawLayers.FloorDecal, look.SortingOrder + 1);
        for (int i = 0; i < Runes; i++)
        {
            // Eight places share four kinds, so runes opposite each other are alike.
            var sprite = SigilArt.Rune(i % SigilArt.RuneKinds);
            m_Runes[i] = Part(SceneObject, $"Rune{i}", sprite, FxMaterials.Unlit, DrawLayers.FloorDecal, look.SortingOrder + 2);
        }
    }

    /// <summary>Flares, and returns false once the sigil is spent.</summary>
    protected bool TryFlare()
    {
        if (IsSpent)
            return false;

        // Both are set, not added to, so quick flares one after another do not pile up.
        m_SpinBoost = FlareSpin;
        Flash = 1f;
        return true;
    }

    protected void RenewSparks(float withinSeconds) => m_Sparks?.Renew(withinSeconds);

    protected override void OnTick(float deltaTime)
    {
        Seconds += deltaTime;
        m_SpinBoost = Maths.MoveTowards(m_SpinBoost, 0f, SpinLossPerSecond * deltaTime);
        Flash = Maths.MoveTowards(Flash, 0f, FlashLossPerSecond * deltaTime);
        // A spent sigil stands still, though Seconds goes on.
        if (!IsSpent)
            Spin += (m_SpinBoost + m_Look.SpinSpeed) * deltaTime;

        float pulse = 0.5f + 0.5f * MathF.Sin(m_Look.PulseSpeed * Seconds);
        ShowRing(pulse);
        ShowAbove(pulse);
        m_Sparks ??= new SigilSparks(SceneObject, m_Look.Sparks, m_Look.Spark);
        m_Sparks.Tick(deltaTime, Seconds, Flash, IsSpent);
    }

    /// <summary>What floats above the ring.</summary>
    /// <param name="pulse">It goes from 0 to 1 and back again and again.</param>
    protected abstract void ShowAbove(float pulse);

    private void ShowRing(float pulse)
    {
        float alpha = IsSpent ? m_Look.Grey.A : m_Look.RingAlpha + 0.2f * pulse;
        m_Ring.Color = IsSpent ? m_Look.Grey : Color.Lerp(m_Look.Ink, m_Look.Bright, 0.25f * pulse + 0.6f * Flash).WithAlpha(alpha);
        m_Glow.Color = IsSpent ? Color.Clear : m_Look.Glow.WithAlpha(m_Look.GlowAlpha + m_Look.GlowPulse * pulse + 0.3f * Flash);

        // Rounded up, so even a small share lights one rune: 0.51 gives 4.08 and thus 5. Taking
        // off 0.001 keeps a tiny rounding error above a whole number from lighting one more; 0.5
        // gives 4.
        int shining = IsSpent ? 0 : Maths.CeilToInt(Lit * Runes - 0.001f);
        for (int i = 0; i < Runes; i++)
        {
            float angle = MathF.Tau * i / Runes + Spin;
            // The orbit is an ellipse, and each place is moved to the nearest pixel of the art.
            m_Runes[i].Transform.LocalPosition = PixelGrid.Nearest(RuneOrbit * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
            // Adding the index shifts the phase, so the runes twinkle one after another and not
            // all at once.
            float shine = m_Look.RuneShine + 0.3f * (0.5f + 0.5f * MathF.Sin(5f * Seconds + i)) + 0.4f * Flash;
            m_Runes[i].Color = i < shining
                ? Color.Lerp(m_Look.Bright, Color.White, shine).WithAlpha(alpha)
                : m_Look.Grey.WithAlpha(alpha * m_Look.DarkRuneShare);
        }
    }
}
