/*
 * Lays flat, textured quads over rooms and lets their materials move. Of looks up a biome's
 * settings; Add then makes one mist and one veil material and puts a quad of each over every room
 * it is given. AddCaustics needs no biome and lays a single quad of water light. What a biome's
 * rooms share goes into the material, while what differs from room to room travels in the quad's
 * colour, which AddQuad fills with size, phase and strength instead of a tint.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Lays a biome's mist, veil and water light over rooms.</summary>
internal sealed record MistRig(uint Rgb, float Strength, float Center, float Cloud, float Wind, float Cover = 0f)
{
    private const float VeilShare = 0.4f;

    private static readonly Color s_WaterLight = new(0.45f, 0.85f, 1f, 0.22f);

    /// <summary>
    /// A biome that is not listed gets null from Of, so callers must allow for having no mist.
    /// Entries without braces keep the defaults of Shade, Cast, Fray and Swirl below.
    /// </summary>
    private static readonly Dictionary<string, MistRig> s_ByBiome = new()
    {
        ["crypts"]    = new(0xA3B8F0, 0.22f, 0.5f,  6f,   0.26f),
        ["cathedral"] = new(0xFFF5DB, 0.18f, 0.55f, 7f,   0.16f) { Shade = 0.7f, Cast = 0.3f },
        ["wood"]      = new(0xF0EBC2, 0.19f, 0.5f,  7f,   0.3f),
        ["mire"]      = new(0x9ED6C2, 0.25f, 0.6f,  7f,   0.22f, Cover: 0.06f),
        ["trench"]    = new(0x6BA3E6, 0.21f, 0.5f,  6f,   0.24f),
        ["cinder"]    = new(0xCCB2A3, 0.2f,  0.4f,  5f,   0.45f) { Shade = 0.4f, Fray = 0.3f, Swirl = 0.3f },
        ["frost"]     = new(0xDBEDFF, 0.23f, 0.45f, 5.5f, 0.55f) { Shade = 0.4f, Fray = 0.3f, Swirl = 0.3f },
        ["wastes"]    = new(0xFFF2DB, 0.2f,  0.45f, 5f,   0.65f) { Shade = 0.7f, Cast = 0.3f, Fray = 0.3f, Swirl = 0.3f },
    };

    private float Shade { get; init; } = 0.55f;

    private float Cast { get; init; } = 0.18f;

    private float Fray { get; init; } = 0.22f;

    private float Swirl { get; init; } = 0.24f;

    public static MistRig? Of(string biome) => s_ByBiome.GetValueOrDefault(biome);

    public static void AddCaustics(SceneObject parent, RectInt room)
    {
        // MaterialOf forces the alpha to 1, so the 0.22 of the water light counts only as the
        // strength handed to AddQuad.
        var material = MaterialOf("Atmosphere Caustics", s_WaterLight * 0.85f);
        material.Set("_Mode", 1f);
        material.Set("_DstBlend", (float)BlendFactor.One);
        material.Set("_CausticTex", AtmosphereArt.Caustic);
        material.Set("_Shape", new Vector4(0f, 0f, 0.7f, 1f));
        material.Set("_Scale", new Vector4(1f / 9, 0f, 1f / 24, 0f));
        material.Set("_Wind", new Vector4(
            AirClock.Scroll(0.05f), AirClock.Scroll(0.018f), AirClock.Scroll(-0.035f), AirClock.Scroll(0.042f)));
        material.Set("_Breath", AirClock.Angular(1f, 0f, 0.13f, 0.23f, 0.37f) with { X = 0.25f });
        AddQuad(parent, room, phase: 0f, s_WaterLight.A, material, DrawLayers.FloorDecal, order: -5);
    }

    public void Add(SceneObject parent, params IEnumerable<RectInt> rooms)
    {
        var (mist, veil) = (CloudMaterial("Atmosphere Mist"), CloudMaterial("Atmosphere Veil"));
        mist.Set("_Shape", new Vector4(Maths.Lerp(Center, 1f, 0.85f), 4f, 0.7f, 1.5f));
        // Cover lowers this first number, for the mire from 0.44 to 0.38; the veil takes half of
        // it, from 0.56 to 0.53.
        mist.Set("_Look", new Vector4(0.44f - Cover, 0.4f, Fray, 0f));
        mist.Set("_Light", new Vector4(0.95f, Shade, Cast, 0.75f));
        veil.Set("_Shape", new Vector4(1f, 4f, 0.7f, 2.6f));
        veil.Set("_Look", new Vector4(0.56f - 0.5f * Cover, 0.28f, 1.35f * Fray, 0f));
        veil.Set("_Light", new Vector4(0.95f, 0.6f * Shade, 0f, 1f));

        foreach (var (number, room) in rooms.Index())
        {
            // Steps of 0.618034 keep the phases of successive rooms apart: rooms 0 to 3 get 0,
            // 0.618, 0.236 and 0.854. The veil adds 0.37, so it does not share the phase of the
            // mist in its room.
            float phase = number * 0.618034f;
            AddQuad(parent, room, phase % 1f, Strength, mist, DrawLayers.FloorDecal, order: 6);
            AddQuad(parent, room, (phase + 0.37f) % 1f, Strength * VeilShare, veil, DrawLayers.Projectiles, order: -1000);
        }
    }

    private static Material MaterialOf(string name, Color color)
    {
        var material = Art.Registry!.AtmosphereMaterial!.Copy(name);
        material.Set("_NoiseTex", GodrayArt.Noise);
        material.Set("_Color", color.WithAlpha(1f));
        return material;
    }

    private static void AddQuad(
        SceneObject parent, RectInt room, float phase, float strength, Material material, SortingLayer layer, int order)
    {
        // Not a visible colour: a room of 16 by 12 gives 0.25 and 0.1875, then phase and strength.
        var data = new Color(room.Width / 64f, room.Height / 64f, phase, strength);
        var quad = PropFactory.Flat(parent, material.Name, AtmosphereArt.White, room.Center, data, layer, order, material);
        quad.Transform.LocalScale = ((Rect)room).Size;
    }

    private Material CloudMaterial(string name)
    {
        var material = MaterialOf(name, Color.FromRgb(Rgb));
        // A larger Cloud means smaller scales: 6 gives a span of 18, and 1 / span is about 0.056.
        // The fourth scale grows with the span instead.
        float span = 3f * Cloud;
        material.Set("_FogTex", FogArt.Texture);
        material.Set("_Scale", new Vector4(1f / span, 3.2f / span, 0.55f / span, 0.4f * span * Swirl));
        material.Set("_Wind", new Vector4(0.6f, 0.42f, 0f, 0f));
        // The lower limit of 0.6 holds for any Wind under 0.18: the cathedral's 0.16 would give
        // 0.53 and is raised, while the wastes' 0.65 gives 2.17.
        material.Set("_Sway", AirClock.Angular(MathF.Max(Wind / 0.3f, 0.6f), 0.28f, 0.22f, 0.12f, 0.095f));
        material.Set("_Flow", new Vector4(0f, 0f, 16f, 8f));
        material.Set("_Breath", AirClock.Angular(1f, 0f, 0.09f, 0.17f, 0.29f) with { X = 0.35f });
        return material;
    }
}
