/*
 * Builds the mirror's scene objects and shows a tinted copy of a hero's sprite in its glass. The
 * constructor stacks glass, image, cracks and frame, in that order. Reflect follows the hero and
 * is to be called each tick, Crack sets how clearly the cracks show, and Shatter ends it: it sets
 * m_IsBroken, after which Reflect does nothing.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>An oval glass on a stand. It shows the hero, wherever in the room that is, until it breaks.</summary>
internal sealed class CursedMirror
{
    /// <summary>
    /// This is 25 pixels at 16 to the unit, the height of the oval's middle in MirrorArt; change
    /// both together.
    /// </summary>
    private const float GlassHeight = 1.5625f;
    private const float ShiftPerUnit = 0.08f;
    private const float MostShift = 0.3f;
    private const float SmallestImage = 0.8f;
    private const float ImageGrowth = 0.5f;
    private const float FeetToMiddle = 0.6f;
    private const float PixelsPerUnit = 16f;

    private static readonly Color s_Glow = new(0.72f, 0.55f, 1f);
    private static readonly Color s_Image = new(0.72f, 0.64f, 1f, 0.9f);
    private static readonly Color s_BrokenGlass = new(0.25f, 0.22f, 0.3f);

    private readonly SpriteRenderer m_Glass;
    private readonly SpriteRenderer m_Image;
    private readonly SpriteRenderer m_Cracks;
    private bool m_IsBroken;

    public CursedMirror(SceneObject room, Vector2 feet)
    {
        Feet = feet;
        var root = new SceneObject(nameof(CursedMirror), room, feet);
        // The group makes the mirror sort as one thing among the entities, while the orders 0 to 3
        // count among its own parts.
        root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        PropFactory.Blocker(root, new Vector2(1.4f, 0.5f), new Vector2(0f, 0.25f));

        m_Glass = PropFactory.Part(root, "Glass", MirrorArt.Glass, DrawLayers.Entities, order: 0, PropFactory.Unlit);
        m_Image = PropFactory.Part(root, "Reflection", sprite: null, DrawLayers.Entities, order: 1, PropFactory.Unlit);
        m_Image.Color = s_Image;
        // Cuts the image off at the edge of the glass, which it could outgrow at full size.
        m_Image.IsMasked = true;
        new SceneObject("GlassMask", root).Add<SpriteMask>().Sprite = MirrorArt.Glass;
        m_Cracks = PropFactory.Part(root, "Cracks", MirrorArt.Cracks, DrawLayers.Entities, order: 2, PropFactory.Unlit);
        m_Cracks.Color = Color.White.WithAlpha(0f);
        PropFactory.Part(root, "Frame", MirrorArt.Frame, DrawLayers.Entities, order: 3);

        var lamp = new SceneObject("MirrorLight", root, feet + new Vector2(0f, 1.3f));
        DungeonLights.Attach(lamp, s_Glow, intensity: 0.9f, radius: 4f, flicker: true);
    }

    public Vector2 Feet { get; }

    /// <param name="growth">From 0 to 1, as the image comes closer to the glass.</param>
    public void Reflect(IPlayer? hero, float growth)
    {
        // With no hero or no sprite to copy, the last image stays in the glass.
        if (m_IsBroken || !hero.Exists() || !hero.BodyRenderer.Exists() || !hero.BodyRenderer.Sprite.Exists())
            return;

        var body = hero.BodyRenderer;
        m_Image.Sprite = body.Sprite;
        // Turned the other way round from the hero, as a mirror shows it.
        m_Image.FlipX = !body.FlipX;

        // From 0.8 of the hero's size up to 1.3.
        float size = SmallestImage + ImageGrowth * growth;
        // The image follows the hero sideways by 0.08 a unit and stops at 0.3, which is reached
        // 3.75 units away.
        float shift = Maths.Clamp(ShiftPerUnit * (hero.Position.X - Feet.X), -MostShift, MostShift);
        var frame = body.Sprite.Bounds;
        // Flipping turns the sprite about its pivot, so the middle of its frame changes sides too.
        float aside = m_Image.FlipX ? -frame.Center.X : frame.Center.X;
        // The point to hold in the middle of the glass, 0.6 above the lowest opaque pixels. The
        // image thus grows around the body and not up from the feet.
        var middle = new Vector2(aside, frame.Min.Y + PropFactory.OpaqueBottomPad(body.Sprite) + FeetToMiddle);
        m_Image.Transform.LocalScale = size * Vector2.One;
        // The offset is scaled like the image, then rounded to whole pixels. At size 1.3 and a
        // middle 0.6 high, 1.5625 - 0.78 = 0.7825 becomes 13 / 16 = 0.8125.
        m_Image.Transform.LocalPosition = ToPixels(new Vector2(shift, GlassHeight) - size * middle);
    }

    public void Crack(float share) => m_Cracks.Color = Color.White.WithAlpha(share);

    public void Shatter()
    {
        if (m_IsBroken)
            return;

        m_IsBroken = true;
        m_Image.Enabled = false;
        m_Cracks.Color = Color.White;
        m_Glass.Color = s_BrokenGlass;
        var middle = Feet + new Vector2(0f, 1.2f);
        Cue.Fx("fx.shadow", middle, scale: 1.8f);
        Cue.Fx("fx.sparkle", middle, scale: 1.4f, tint: s_Glow);
        Cue.LightFlash(middle, s_Glow, intensity: 2.2f, radius: 6f, seconds: 0.5f);
        Cue.Sfx("sfx.wall_break", Feet);
        Cue.Sfx("sfx.ice", Feet, volume: 0.8f);
    }

    private static Vector2 ToPixels(Vector2 point) =>
        new Vector2(MathF.Round(point.X * PixelsPerUnit), MathF.Round(point.Y * PixelsPerUnit)) / PixelsPerUnit;
}
