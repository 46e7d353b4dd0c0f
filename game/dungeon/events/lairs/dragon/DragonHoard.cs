/*
 * Builds the heap out of parts and keeps it glittering. Create puts the mound and the treasure on
 * one object with a sorting group, and hangs the loose coins and the light on the room. OnTick
 * then sparkles at random and, once IsTaken is set, shrinks the heap's object; coins and light
 * keep their size because they are not its children.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A heap of gold with treasure in it, and coins all around.</summary>
internal sealed class DragonHoard : Component
{
    private const int LooseCoins = 26;
    private const int CoinOrder = 6;
    /// <summary>
    /// Doubles as a mark: whatever has this order in the treasure table is also drawn at JewelSize.
    /// Giving a piece order 4 therefore shrinks it to 0.6.
    /// </summary>
    private const int JewelOrder = 4;
    private const float JewelSize = 0.6f;
    private const float ShrinkRate = 4f;

    /// <summary>
    /// Wider than high, so the heap sinks more than it narrows.
    /// </summary>
    private static readonly Vector2 s_TakenSize = new(0.75f, 0.6f);
    private static readonly Color s_HeapColor = new(0.92f, 0.9f, 0.86f);
    private static readonly Color s_CoinColor = new(0.85f, 0.82f, 0.76f);
    private static readonly Color s_Light = new(1f, 0.78f, 0.38f);

    /// <summary>
    /// Offsets are from the foot of the heap, and a higher order lies in front. The mound has order
    /// 0, so all of these show before it.
    /// </summary>
    private static readonly (string Icon, float X, float Y, int Order)[] s_Treasure =
    [
        ("icon.hue32.sword_gold",              0.75f,  1.55f, 2),
        ("icon.hue32.shield_gold",             -1.35f, 0.85f, 3),
        ("icon.hue32.armor_helmet_gold_horns", 1.55f,  0.6f,  3),
        ("icon.brindle.wizard_crown_1",        -0.3f,  1.75f, 2),
        ("icon.hue32.item_gem_ruby",           -0.55f, 1.05f, 4),
        ("icon.hue32.item_gem_emerald",        0.25f,  0.45f, 4),
        ("icon.hue32.item_gem_sapphire",       -2.05f, 0.25f, 4),
        ("icon.hue32.item_gem_amethyst",       2.2f,   0.2f,  4),
        ("icon.hue32.item_gem_diamond_smooth", -0.95f, 0.3f,  4),
        ("icon.hue32.item_ring_gold_gem_red",  1.05f,  0.25f, 4),
    ];

    private Countdown m_NextGlint = new(0.4f);

    /// <summary>Somebody carries it off: it shrinks to what is left.</summary>
    public bool IsTaken { get; set; }

    /// <param name="rng">Strews the coins.</param>
    public static DragonHoard Create(SceneObject room, Vector2 at, Rng rng)
    {
        // Lowered by 0.6 because the mound's pivot is at its foot, while the given spot lies
        // inside the heap.
        var hoard = new SceneObject("Hoard", room, at + new Vector2(0f, -0.6f)).Add<DragonHoard>();

        // Heroes walk over it, and the wyrm lies on it: it is never before anybody.
        var group = hoard.SceneObject.Add<SortingGroup>();
        // The group is sorted as one thing against the rest of the layer; the orders of the parts
        // only count among themselves.
        group.SortingLayer = DrawLayers.Entities;
        group.SortingOrder = -1;
        hoard.Add("Heap", HoardArt.Mound, Vector2.Zero, order: 0, size: 1f);
        foreach (var (icon, x, y, order) in s_Treasure)
            hoard.Add(icon, Art.TrySprite(icon), new Vector2(x, y), order, order == JewelOrder ? JewelSize : 1f);

        StrewCoins(room, at, rng);
        var light = new SceneObject("HoardLight", room, at + new Vector2(0f, 1.2f));
        DungeonLights.Attach(light, s_Light, intensity: 0.95f, radius: 5.5f, flicker: false);
        return hoard;
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_NextGlint.Tick(deltaTime))
            Glint();
        // Covers the same share of the remaining way in equal time at any frame rate: about 63
        // percent in a quarter of a second, since 4 * 0.25 = 1 and 1 - 1/e is 0.63.
        if (IsTaken)
            Transform.LocalScale = Vector2.Lerp(Transform.LocalScale, s_TakenSize, 1f - MathF.Exp(-ShrinkRate * deltaTime));
    }

    private static void StrewCoins(SceneObject room, Vector2 around, Rng rng)
    {
        for (int i = 0; i < LooseCoins; i++)
        {
            // Each coin takes angle, radius and flip from rng in this order, so the same seed
            // strews the same coins. Adding or moving a draw changes the whole layout.
            float angle = rng.Range(0f, MathF.Tau), radius = rng.Range(2.4f, 4.6f);
            // A ring squeezed to 0.62 of its height, to look like a floor seen at a slant. At
            // radius 4, the farthest point up is 0.62 * 4 - 0.45 = 2.03.
            var at = around + new Vector2(radius * MathF.Cos(angle), 0.62f * radius * MathF.Sin(angle) - 0.45f);
            var coin = PropFactory.Flat(
                room, "Coin", HoardArt.Coin, PixelGrid.Nearest(at), s_CoinColor, DrawLayers.FloorDecal, CoinOrder, PropFactory.Unlit);
            coin.FlipX = rng.Chance(0.5f);
        }
    }

    private void Add(string name, Sprite? sprite, Vector2 at, int order, float size)
    {
        // A piece whose picture is missing is left out, and the rest of the heap stands without
        // it.
        if (!sprite.Exists())
            return;

        var piece = PropFactory.Part(SceneObject, name, sprite, DrawLayers.Entities, order, PropFactory.Unlit);
        piece.Transform.LocalPosition = at;
        piece.Transform.LocalScale = size * Vector2.One;
        piece.Color = s_HeapColor;
    }

    private void Glint()
    {
        // Uses the shared random source, as sparkles come for as long as the room is ticked and
        // need not repeat.
        m_NextGlint.Start(SharedRandom.Range(0.35f, 0.9f));
        var offset = new Vector2(SharedRandom.Range(-2.1f, 2.1f), SharedRandom.Range(0.2f, 1.5f));
        // The spread is narrowed once the heap is taken, so that sparkles do not hang in the air
        // beside what is left.
        Cue.Fx("fx.sparkle", Transform.Position + offset * (IsTaken ? 0.6f : 1f), scale: 0.3f);
    }
}
