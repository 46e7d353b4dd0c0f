/*
 * Gives a rift's portal its look: the tint and key of its frame, and the pair of flames beside it.
 * Open asks for the first two when it creates the portal and calls Flanks with the spot of the
 * portal's feet. Flanks takes key, tint, scale and offset from the table in FlameOf, so a biome
 * missing there gets no flames.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Each rift burns beside its portal. The portals of the hub's visions look the same.
internal static partial class RiftPortal
{
    private const float FlankDistance = 1.3f;

    /// <summary>
    /// The frame's tint lies between white and the bloom tint: a lifeline biome takes 90% of the
    /// bloom, others 55%, which keeps more of the frame's own colours.
    /// </summary>
    public static Color FrameTint(BiomeDef biome) => Color.Lerp(Color.White, biome.BloomTint, biome.Lifeline ? 0.9f : 0.55f);

    /// <summary>The key of the portal's frame; none stands for the usual frame.</summary>
    public static string? FrameKey(BiomeDef biome) => biome.Lifeline ? "prop.portal_pale" : null;

    public static void Flanks(SceneObject parent, BiomeDef biome, Vector2 feet)
    {
        // Without a table entry or a loaded sprite the portal simply stands without flames.
        if (FlameOf(biome.Id) is not { } flame || !Art.HasSprite(flame.Key))
            return;

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var at = feet + new Vector2(FlankDistance * side, 0f);
            // Flames with an offset are mirrored on the right, so that the pair is symmetrical;
            // the others look the same on both sides.
            bool isMirrored = side > 0 && flame.PixelOffset > 0f;
            var fire = PropFactory.StandingAnim(parent, "RiftFlank", flame.Key, null, at, flame.Tint, flipX: isMirrored);
            // The offset is in art pixels, hence the division; the sign of the side turns it
            // outwards, left for -1 and right for 1.
            fire.Transform.LocalPosition += new Vector2(side * flame.PixelOffset / Sprite.ArtPixelsPerUnit, 0f);
            PropFactory.RootOf(fire)!.Transform.LocalScale = Vector2.One * flame.Scale;
        }
    }

    private static Flame? FlameOf(string biomeId) => biomeId switch
    {
        "rift_veil"    => new("fx.quillon.blue_fire", Color.White,              0.7f),
        "rift_wound"   => new("prop.lava.torch",      Color.White,              1f),
        "rift_flesh"   => new("prop.ombrel.torch",    new(0.69f, 1f, 0.44f),    1.3f),
        "rift_rainbow" => new("fx.quillon.blue_fire", new(1f, 0.62f, 0.92f),    0.75f, PixelOffset: 13.5f),
        "rift_astral"  => new("fx.quillon.blue_fire", new(0.82f, 0.9f, 1f),     0.75f, PixelOffset: 13.5f),
        "rift_gilded"  => new("prop.ombrel.torch",    new(1f, 0.9f, 0.6f),      1.3f),
        _              => null,
    };

    /// <param name="PixelOffset">How far the flame is moved outwards.</param>
    private readonly record struct Flame(string Key, Color Tint, float Scale, float PixelOffset = 0f);
}
