/*
 * Fills a shaft of light with drifting particles whose look and motion follow the style's kind of
 * mote. Hang calls AddMotes once per shaft, above the lowest quality tier only. AddMotes builds
 * one system and lays it along the beam, then lets Fill set life, size, drift, noise and fading.
 * Fill hands back a base rate, which AddMotes scales by beam length and quality before playing.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeGodrays
{
    /// <summary>
    /// Fill gives sizes in art pixels; times this they become world units, so motes match the scale
    /// of the sprites.
    /// </summary>
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;

    private void AddMotes(Vector2 middle, float angle, float width, float length)
    {
        var texture = m_Style.Motes switch
        {
            Motes.Glitter or Motes.Sparkle or Motes.Rainbow => FxTextures.Plus,
            Motes.Ash                                       => FxTextures.Dot2,
            _                                               => FxTextures.Soft,
        };
        // Additive light can only brighten what lies behind it, so grey ash is blended by alpha to
        // be seen as flakes.
        var blend = m_Style.Motes == Motes.Ash ? FxMaterials.ParticleBlend.Alpha : FxMaterials.ParticleBlend.Additive;
        var motes = ParticleKit.Create("Motes", SceneObject, FxMaterials.Particle(texture, blend), DrawLayers.FX, order: -38);
        motes.Transform.Position = middle;
        motes.Transform.Rotation = angle;
        // Hang puts the middle at 0.55 of the beam, so a box 0.75 long covers it from 0.175 to
        // 0.925, clear of both the opening and the foot.
        motes.Shape = EmitterShape.Box(new Vector2(0.7f * width, 0.75f * length));
        // Rainbow ignores MoteColor and ranges from pink to pale blue; the others keep one colour
        // and vary in alpha alone.
        motes.StartColor = m_Style.Motes == Motes.Rainbow
            ? new(new Color(1f, 0.6f, 0.85f, 0.85f), new Color(0.55f, 0.9f, 1f, 0.85f))
            : new(m_Style.MoteColor.WithAlpha(0.85f), m_Style.MoteColor.WithAlpha(0.5f));

        // A beam of 7 units keeps the base rate. Shorter ones go down to 0.6 of it (from 4.2
        // units), longer ones up to 1.4 (from 9.8).
        float rate = Fill(motes) * Maths.Clamp(length / 7f, 0.6f, 1.4f);
        motes.Rate = QualityTier.Current == QualityTier.Highest ? rate : 0.6f * rate;
        // Room for seven seconds of motes, a little over the mean life of the longest-lived kinds,
        // 6.5 seconds. Pollen at 1.8 a second gets 13.
        motes.MaxParticles = Math.Max(4, Maths.RoundToInt(7f * motes.Rate));
        motes.Prewarms = true;
        MotePush.Subscribe(motes, strength: 1f, settle: true);
        motes.Play();
    }

    /// <summary>Makes them float in the way of their kind, and tells how many come in a second.</summary>
    private float Fill(ParticleSystem motes)
    {
        switch (m_Style.Motes)
        {
            case Motes.Pollen:
                Set(life: new(5f, 8f), pixels: new(1.5f, 2.5f), drift: new(new(-0.06f, -0.14f), new(0.06f, 0.02f)), new(0.18f, 0.35f, 0.12f));
                ParticleKit.FadeInOut(motes, 0.25f, 0.3f, peakAlpha: 1f);
                return 1.8f;
            case Motes.Embers:
                // Embers are the one kind whose vertical drift is wholly upward.
                Set(life: new(2.5f, 4.5f), pixels: new(1f, 2f), drift: new(new(-0.12f, 0.12f), new(0.12f, 0.5f)), new(0.3f, 0.6f, 0.3f));
                ParticleKit.Twinkle(motes, blinks: 2);
                return 2f;
            case Motes.Glitter:
                Set(life: new(3f, 5f), pixels: new(2f, 3f), drift: new(new(-0.04f, -0.12f), new(0.04f, -0.03f)), new(0.08f, 0.4f, 0.1f));
                ParticleKit.Twinkle(motes, blinks: 3);
                return 1.8f;
            case Motes.Sparkle or Motes.Rainbow:
                Set(life: new(4f, 7f), pixels: new(2f, 3f), drift: new(new(-0.04f, -0.06f), new(0.04f, 0.03f)), new(0.1f, 0.35f, 0.1f));
                ParticleKit.Twinkle(motes, blinks: 2);
                return 2f;
            case Motes.Ash:
                Set(life: new(5f, 8f), pixels: new(1f, 2f), drift: new(new(-0.08f, -0.25f), new(0.08f, -0.1f)), new(0.25f, 0.5f, 0.15f));
                ParticleKit.FadeInOut(motes, 0.2f, 0.3f, peakAlpha: 0.75f);
                return 1.8f;
            default:
                Set(life: new(5f, 8f), pixels: new(1.5f, 2.5f), drift: new(new(-0.05f, -0.08f), new(0.05f, 0.05f)), new(0.12f, 0.35f, 0.1f));
                ParticleKit.FadeInOut(motes, 0.25f, 0.3f, peakAlpha: 1f);
                return 1.6f;
        }

        void Set(Between<float> life, Between<float> pixels, Between<Vector2> drift, ParticleNoise noise)
        {
            motes.StartLife = life;
            motes.StartSize = new(pixels.From * Pixel, pixels.To * Pixel);
            motes.Drift = drift;
            motes.Noise = noise;
        }
    }
}
