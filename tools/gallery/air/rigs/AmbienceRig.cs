/*
 * Sets up particle systems in code, from tiny pictures drawn pixel by pixel to their drift and
 * fading. Layer picks a recipe by kind, and ShaftDust has one of its own for the inside of a light
 * shaft. Both begin with Make and then pass the system through a chain of small methods, each of
 * which sets one group of values and returns the same system. The materials of PropFactory must
 * exist before either is called.
 */
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>The particles that float in a biome's air and in its light shafts.</summary>
internal static class AmbienceRig
{
    /// <summary>
    /// Turns sizes given in art pixels into world units.
    /// </summary>
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;

    /// <summary>
    /// This and the other pictures are drawn anew on each read, so each system gets a texture of
    /// its own.
    /// </summary>
    private static Texture Dot => Speck(1, _ => 255);

    /// <summary>
    /// In a 3 by 3 picture the pixels lie 0, 1 or 1.41 from the center, so the middle is full, its
    /// four neighbors are weaker and the corners stay empty.
    /// </summary>
    private static Texture Plus => Speck(3, distance => distance switch { < 0.5f => 255, < 1.2f => 200, _ => 0 });

    /// <summary>
    /// Falls off from 255 in the middle through 191 at distance 1 to 71 at up to 2; everything
    /// farther out is clear, which rounds the square.
    /// </summary>
    private static Texture Soft => Speck(5, distance => distance switch { < 0.5f => 255, < 1.2f => 191, < 2.1f => 71, _ => 0 });

    /// <summary>
    /// A faint inside up to distance 1, a strong ring from 1.41 to 2.24, and clear corners at 2.83.
    /// </summary>
    private static Texture Bubble => Speck(5, distance => distance switch { < 1.4f => 18, <= 2.3f => 230, _ => 0 });

    /// <summary>With the rate and the limit for a whole view.</summary>
    public static ParticleSystem Layer(SceneObject parent, AmbientKind kind)
    {
        var (lit, unlit, additive) = (PropFactory.Lit!, PropFactory.Unlit!, PropFactory.Additive!);
        // Rate times mean life gives the usual number alive, and the limit lies above it:
        // fireflies come to 2.6 times 7, about 18 of 24. Raising a rate or a life without the
        // limit would run into that cap. Dust, and any kind without an arm of its own, falls to
        // the last arm, the only one that uses the lit material.
        var system = kind switch
        {
            AmbientKind.Fireflies => Make(parent, Soft, additive).Emits(2.6f, 24, new(5f, 9f), 5f)
                .Colored(0xB8FF59, 0.95f, 0xFFED73, 0.85f)
                .Moves(new(-0.12f, -0.08f), new(0.12f, 0.12f), new(0.55f, 0.22f, 0.1f)).Twinkles(2),
            AmbientKind.Snow => Make(parent, Dot, unlit).Emits(10f, 110, new(7f, 11f), new(1f, 2f))
                .Colored(0xE0F0FF, 0.9f, 0xBFD9FF, 0.6f)
                .Moves(new(0.35f, -1.6f), new(1f, -0.85f), new(0.3f, 0.45f, 0.2f)).Fades(0.12f, 0.2f),
            AmbientKind.Embers => Make(parent, Dot, additive).Emits(6.5f, 48, new(3f, 6f), new(1f, 2f))
                .Colored(0xFF801F, 1f, 0xFFD152, 0.9f)
                .Moves(new(-0.25f, 0.35f), new(0.25f, 1.1f), new(0.45f, 0.65f, 0.3f)).Twinkles(3),
            AmbientKind.Spores => Make(parent, Soft, additive).Emits(3f, 30, new(7f, 11f), new(3f, 5f))
                .Colored(0x8CFF59, 0.65f, 0xBFF266, 0.45f)
                .Moves(new(-0.1f, 0.04f), new(0.1f, 0.25f), new(0.35f, 0.3f, 0.12f)).Fades(0.2f, 0.3f, peak: 0.7f),
            AmbientKind.Sand => Make(parent, Dot, unlit).Emits(14f, 64, new(2f, 4f), 1f)
                .Colored(0xDBB880, 0.65f, 0xB29466, 0.45f)
                .Moves(new(2.8f, -0.35f), new(5.5f, 0.25f), new(0.2f, 0.8f, 0.4f)).Fades(0.1f, 0.25f),
            AmbientKind.Rain => Make(parent, Dot, unlit).Emits(75f, 90, new(0.55f, 0.9f), 1f)
                .Colored(0x9EB8E0, 0.42f, 0x8099C7, 0.3f)
                .Moves(new(0.9f, -13f), new(1.4f, -10f)).Fades(0.1f, 0.15f),
            AmbientKind.Stars => Make(parent, Plus, additive).Emits(3.2f, 32, new(4f, 8f), 3f)
                .Colored(0xD9CCFF, 0.9f, 0xAD73FF, 0.8f)
                .Moves(new(-0.03f, -0.02f), new(0.03f, 0.04f)).Twinkles(2),
            AmbientKind.Bubbles => Make(parent, Bubble, unlit).Emits(3f, 20, new(2.5f, 4.2f), 5f)
                .Colored(0x9EE080, 0.75f, 0x80BF6B, 0.55f)
                .Moves(new(-0.06f, 0.2f), new(0.06f, 0.5f), new(0.1f, 0.6f, 0.2f)).Fades(0.15f, 0.12f, peak: 0.85f),
            _ => Make(parent, Dot, lit).Emits(5.5f, 52, new(6f, 10f), 1f)
                .Colored(0xF2E0BF, 0.75f, 0xCCC2B2, 0.45f)
                .Moves(new(-0.06f, -0.04f), new(0.06f, 0.09f), new(0.16f, 0.3f, 0.08f)).Fades(0.2f, 0.3f),
        };
        // Embers shrink to half their size as they burn out, and bubbles swell as they rise; the
        // rest keep theirs.
        system.SizeOverLife = kind switch { AmbientKind.Embers => (1f, 0.5f), AmbientKind.Bubbles => (0.6f, 1.1f), _ => (1f, 1f) };
        system.Stretch = kind switch { AmbientKind.Sand => new(0.045f, 1f), AmbientKind.Rain => new(0.03f, 1f), _ => null };
        (system.SortingOrder, system.RunsOffScreen) = (-20, true);
        return system;
    }

    public static ParticleSystem ShaftDust(SceneObject parent, Color color, Vector2 box)
    {
        // Skips Colored, as the color comes from the caller and only its alpha varies. About 13
        // specks are alive at a time, just under the limit of 14.
        var system = Make(parent, Soft, PropFactory.Additive!).Emits(2f, 14, new(5f, 8f), new(1.5f, 2.5f))
            .Moves(new(-0.05f, -0.08f), new(0.05f, 0.05f), new(0.12f, 0.35f, 0.1f)).Fades(0.25f, 0.3f);
        system.StartColor = new(color.WithAlpha(0.85f), color.WithAlpha(0.5f));
        (system.Shape, system.SortingOrder) = (EmitterShape.Box(box), -38);
        return system;
    }

    /// <summary>
    /// Draws a white square whose alpha depends only on the distance from its center, so the
    /// particle's own color tints it freely.
    /// </summary>
    private static Texture Speck(int side, Func<float, byte> alphaAt) => new PixelCanvas(side, side)
        .Fill((x, y) => new Color32(255, 255, 255, alphaAt(PixelCanvas.Offset(x, y, Vector2.Half * side).Length)))
        .ToTexture("speck");

    private static ParticleSystem Make(SceneObject parent, Texture picture, Material blend)
    {
        // The material is copied because the picture is set on it; a shared one would give all
        // systems the last picture. The system already plays when it is returned, with rate, life
        // and drift still to be set by the caller's chain.
        var system = new SceneObject("Particles", parent).Add<ParticleSystem>();
        (system.Material, system.SortingLayer, system.Prewarms) = (blend.Copy(), DrawLayers.FX, true);
        system.Material.Set(SpriteProperties.MainTexture, picture);
        system.Play();
        return system;
    }

    /// <summary>
    /// Takes life in seconds and size in art pixels; a single number stands for both ends of a
    /// range.
    /// </summary>
    private static ParticleSystem Emits(this ParticleSystem system, float rate, int limit, Between<float> life, Between<float> pixels)
    {
        (system.Rate, system.MaxParticles, system.StartLife) = (rate, limit, life);
        system.StartSize = new(pixels.From * Pixel, pixels.To * Pixel);
        return system;
    }

    private static ParticleSystem Colored(this ParticleSystem system, uint from, float fromAlpha, uint to, float toAlpha)
    {
        system.StartColor = new(Color.FromRgb(from).WithAlpha(fromAlpha), Color.FromRgb(to).WithAlpha(toAlpha));
        return system;
    }

    private static ParticleSystem Moves(this ParticleSystem system, Vector2 from, Vector2 to, ParticleNoise noise = default)
    {
        (system.Drift, system.Noise) = (new(from, to), noise);
        return system;
    }

    /// <summary>
    /// Adds four keys: clear, peak, peak, clear. With 0.2, 0.3 and a peak of 0.7 they lie at 0,
    /// 0.2, 0.7 and 1. The two fades may not add up to more than 1, or the keys fall out of order.
    /// Keys are appended, so a system takes either this or Twinkles.
    /// </summary>
    private static ParticleSystem Fades(this ParticleSystem system, float fadeIn, float fadeOut, float peak = 1f)
    {
        system.AlphaOverLife.AddRange(new(0f, 0f), new(fadeIn, peak), new(1f - fadeOut, peak), new(1f, 0f));
        return system;
    }

    private static ParticleSystem Twinkles(this ParticleSystem system, int blinks)
    {
        // Two blinks give five keys: 0, 1, 0.25, 1 and 0 at even distances. It dims only to a
        // quarter between blinks, and is clear at birth and death. Needs at least one blink, as
        // the count is divided by.
        for (int key = 0, last = 2 * blinks; key <= last; key++)
            system.AlphaOverLife.Add(new AlphaKey((float)key / last, key % last == 0 ? 0f : key % 2 == 1 ? 1f : 0.25f));
        return system;
    }
}
