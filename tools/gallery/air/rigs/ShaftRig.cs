/*
 * Builds slanting shafts of light out of flat sprites, spread along the top edge of a room. Add
 * makes one material for each Piece, works out length and spacing, and calls Hang once per shaft;
 * Hang then places the beam, its rays, the pool at its foot, a source where the art has one, and
 * dust. The shafts of one call share these materials, so whatever differs between them goes
 * through Data into the sprite's colour.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Hangs a biome's light shafts from the north wall of a room.</summary>
internal sealed record ShaftRig(
    GodrayShape Shape, uint Rgb, float Alpha, float Width, float Breath, float Flicker, float FlickerSpeed, float Pace)
{
    private const float Lean = 20f;
    private const float PoolSpan = 1.45f;

    private static readonly Dictionary<string, ShaftRig> s_ByBiome = new()
    {
        ["crypts"]       = new(GodrayShape.Grate,  0xB8CCFF, 0.14f, 1.7f, 0.3f,  0.03f, 1f,   0.7f),
        ["cathedral"]    = new(GodrayShape.Holy,   0xFFE099, 0.21f, 3f,   0.3f,  0f,    1f,   0.6f),
        ["wood"]         = new(GodrayShape.Canopy, 0xFFED9E, 0.17f, 3f,   0.4f,  0.12f, 1.9f, 1f),
        ["cinder"]       = new(GodrayShape.Crack,  0xFF8538, 0.18f, 1.9f, 0.35f, 0.18f, 3.2f, 1.4f),
        ["frost"]        = new(GodrayShape.Crack,  0xA3E0FF, 0.18f, 2f,   0.3f,  0.06f, 1.1f, 0.7f),
        ["citadel"]      = new(GodrayShape.Slit,   0xD1DBFF, 0.15f, 1.2f, 0.3f,  0f,    1f,   0.6f),
        ["wastes"]       = new(GodrayShape.Sun,    0xFFDE99, 0.15f, 3.3f, 0.25f, 0.02f, 1f,   0.5f),
        ["rift_rainbow"] = new(GodrayShape.Prism,  0xFFFFFF, 0.17f, 2.6f, 0.4f,  0.06f, 1.4f, 1.1f),
    };

    /// <summary>
    /// The order matters: the value is both the index into the materials that Add builds and the
    /// _Mode handed to the shader, from 0 for Shaft to 3 for Source.
    /// </summary>
    private enum Piece { Shaft, Pool, Ray, Source }

    /// <summary>
    /// Depends on Shape alone; Prism has no line of its own and takes the last one.
    /// </summary>
    private (float Close, float CloseRate, float Lanes, float Shimmer) Motion => Shape switch
    {
        GodrayShape.Canopy => (0.36f, 1.3f,  0.5f,  0.35f),
        GodrayShape.Holy   => (0.34f, 0.95f, 0.3f,  0.1f),
        GodrayShape.Slit   => (0.36f, 1.2f,  0.3f,  0.1f),
        GodrayShape.Crack  => (0.38f, 1.2f,  0.38f, 0.12f),
        GodrayShape.Grate  => (0.38f, 1.15f, 0.3f,  0.12f),
        GodrayShape.Sun    => (0.34f, 1f,    0.32f, 0.12f),
        _                  => (0.36f, 1.2f,  0.38f, 0.2f),
    };

    public static ShaftRig? Of(string biome) => s_ByBiome.GetValueOrDefault(biome);

    public void Add(SceneObject parent, RectInt room, int count)
    {
        var materials = Array.ConvertAll(Enum.GetValues<Piece>(), MaterialOf);
        // The length follows the room's height between two limits: a height of 8 gives 7.6,
        // anything under 3.5 gives 4 and anything over 12.25 gives 11. The span is the room's
        // width less the sideways run of a leaning shaft, which leaves room for the foot.
        float length = Maths.Clamp(0.8f * room.Height + 1.2f, 4f, 11f), span = room.Width - (Vector2.Down.Rotated(Lean) * length).X;
        for (int i = 0; i < count; i++)
        {
            // Each shaft takes the middle of its share of the span, moved to the centre of a cell:
            // with room.X 3, span 10 and two shafts, x becomes 5.5 and 10.5. A count of 0 never
            // gets to this division.
            var top = new Vector2(MathF.Floor(room.X + span * (i + 0.5f) / count) + 0.5f, room.YMax + 0.95f);
            Hang(new SceneObject("Light shaft", parent, top), length, i % GodrayArt.Variants, phase: i * 0.618034f % 1f, materials);
        }
    }

    private void Hang(SceneObject root, float length, int variant, float phase, Material[] materials)
    {
        var down = Vector2.Down.Rotated(Lean);
        Put(Piece.Shaft, GodrayArt.Shaft(Shape, variant), Vector2.Zero, new(Width, 0.3f * length), Data(phase));
        for (int ray = 0, rays = Width > 2f ? 3 : 2; ray < rays; ray++)
        {
            // Keeps the rays off the edges of the beam: three rays stand at 0.3, 0.5 and 0.7 of
            // its width, two at 0.35 and 0.65. The same number sets the offset and goes into the
            // data, so both must change together.
            float across = 0.2f + 0.6f * (ray + 0.5f) / rays;
            var scale = new Vector2(Width * SharedRandom.Range(0.14f, 0.3f), -0.25f * length * SharedRandom.Range(0.65f, 1f));
            var offset = down.Perpendicular * (Width * (across - 0.5f));
            Put(Piece.Ray, GodrayArt.Ray(ray), offset, scale, Data(phase, 0.64f, across));
        }

        Vector2 foot = down * (length + 0.2f), poolScale = new Vector2(PoolSpan, 0.85f) * Width;
        Put(Piece.Pool, GodrayArt.Pool(Shape, variant), foot, poolScale, Data(phase));
        // Canopy gets a second, smaller pool from another variant, half a cycle away from the
        // first: a phase of 0.618 becomes 0.118.
        if (Shape == GodrayShape.Canopy)
            Put(Piece.Pool, GodrayArt.Pool(Shape, (variant + 1) % 3), foot, 0.9f * poolScale, Data((phase + 0.5f) % 1f, 0.7f));
        // The var pattern matches even null, so Exists alone decides whether this shape has a
        // source. The share of 4.2 lifts the low Alpha, for the cathedral from 0.21 to 0.88.
        if (GodrayArt.Source(Shape, variant) is var source && source.Exists())
            Put(Piece.Source, source, Vector2.Down * 0.4f, new(Shape == GodrayShape.Slit ? 0.7f : 1f, 0.95f), Data(phase, 4.2f));

        var motes = AmbienceRig.ShaftDust(root, Color.FromRgb(Rgb), new Vector2(0.7f * Width, 0.75f * length));
        (motes.Transform.LocalPosition, motes.Transform.Rotation) = (down * (0.55f * length), Lean);

        void Put(Piece piece, Sprite sprite, Vector2 offset, Vector2 scale, Color data)
        {
            var (layer, order, rotation) = piece switch
            {
                Piece.Shaft => (DrawLayers.FX, -40, Lean),
                Piece.Ray   => (DrawLayers.FX, -39, Lean),
                Piece.Pool  => (DrawLayers.FloorDecal, 8, 0f),
                _           => (DrawLayers.Entities, -29987, 0f),
            };
            // Offsets are counted from the shaft's top, but Flat is given a point in the world, so
            // the root's position is added.
            var center = root.Transform.Position + offset;
            var place = PropFactory.Flat(root, sprite.Name, sprite, center, data, layer, order, materials[(int)piece]).Transform;
            (place.LocalScale, place.Rotation) = (scale, rotation);
        }
    }

    /// <summary>
    /// Packs numbers for the shader into a colour; the alpha is the strength, so a ray with share
    /// 0.64 in the crypts gets about 0.09.
    /// </summary>
    private Color Data(float phase, float share = 1f, float across = 0.5f) => new(across, 0.5f, phase, share * Alpha);

    private Material MaterialOf(Piece piece)
    {
        var material = Art.Registry!.GodrayMaterial!.Copy($"Godray {piece}");
        material.Set("_NoiseTex", GodrayArt.Noise);
        material.Set("_Tint", Color.FromRgb(Rgb));
        material.Set("_Mode", (float)piece);
        material.Set("_Close", new Vector4(Motion.Close, 0.3f, PoolSpan, 0f));
        material.Set("_Lanes", new Vector4(Shape == GodrayShape.Canopy ? 0.26f : 0.22f, AirClock.Scroll(0.02f * Pace), Motion.Lanes, 0f));
        material.Set("_Rays", new Vector4(0.9f, 0.05f, 0.18f, 0f));
        material.Set("_Shimmer", new Vector4(0.6f, Motion.Shimmer, 0f, 0f));
        material.Set("_Twinkle", AirClock.Angular(Pace, 0.5f, 0.81f, 0.6f, 0.97f));
        material.Set("_Life", new Vector4(Breath, Flicker, 0f, 0f));
        // Averaging Pace with 1 halves its effect on the sides: the citadel's 0.6 slows them only
        // to 0.8 of their CloseRate.
        material.Set("_WaveSides", AirClock.Angular(Motion.CloseRate * (Pace + 1f) / 2f, 0.37f, 0.61f, 1.03f, 0.47f));
        material.Set("_WaveBreath", AirClock.Angular(Pace, 0.11f, 0.19f, 0.31f));
        material.Set("_WaveFlicker", AirClock.Angular(FlickerSpeed, 1f, 1.7f, 2.9f));
        return material;
    }
}
