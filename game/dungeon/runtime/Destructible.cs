/*
 * Turns a scene object into a breakable obstacle. Make adds the collider and the Health, blocks
 * the grid cell and subscribes to Health, whose events then drive everything: Damaged starts a
 * wobble that OnTick plays out, and Died leads to Break. Break runs once; it shows the effects,
 * frees the cell, rolls for loot, tells the listeners of Broken and destroys the object.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A crate or an urn: it wobbles when hit, bursts into dust, frees its cell and sometimes leaves something behind.</summary>
public sealed class Destructible : Component
{
    private const float FlashSeconds = 0.06f;
    private const float WobbleFadePerSecond = 6f;
    private const float WobbleRadians = 18f;
    private const float WobbleSquash = 0.12f;
    private const float GoldChance = 0.4f;
    private const float EnergyChance = 0.1f;
    private const float HeartChance = 0.035f;
    private const float GoldGainPerFloor = 0.15f;

    private static readonly Vector2 s_FeetToMiddle = new(0f, 0.45f);
    private static readonly Color s_Smoke = new(0.6f, 0.55f, 0.5f, 0.8f);

    private SpriteRenderer? m_Renderer;
    private CellGrid? m_Grid;
    private Vector2Int m_Cell;
    private float m_LootScale;
    private Color m_DebrisTint;
    private Vector2 m_BaseScale;
    private float m_Wobble;

    /// <summary>Raised once when it breaks, with the point where it stood.</summary>
    public event Action<Vector2>? Broken;

    public bool IsBroken { get; private set; }

    public static Destructible Make(
        SceneObject root, SpriteRenderer? renderer, CellGrid? grid, Vector2Int cell, float hp, float lootScale, Vector2 colliderSize,
        Color debrisTint)
    {
        root.Layer = Layers.Destructible;
        // The box is raised by half its height, so its lower edge lies at the object's position,
        // which Break takes as the feet.
        var box = root.Add<BoxCollider>();
        (box.Size, box.Offset) = (colliderSize, new Vector2(0f, colliderSize.Y / 2f));
        var health = root.Add<Health>();
        health.Setup(Team.Neutral, hp);

        var prop = root.Add<Destructible>();
        (prop.m_Renderer, prop.m_Grid, prop.m_Cell, prop.m_LootScale, prop.m_DebrisTint) = (renderer, grid, cell, lootScale, debrisTint);
        // The wobble multiplies this remembered scale instead of the current one, so repeated hits
        // cannot add up to a lasting distortion.
        prop.m_BaseScale = renderer.Exists() ? renderer.Transform.LocalScale : Vector2.One;
        health.Damaged += prop.TakeHit;
        health.Died += prop.Break;
        grid?.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
        return prop;
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Wobble <= 0f || !m_Renderer.Exists())
            return;

        m_Wobble = MathF.Max(0f, m_Wobble - WobbleFadePerSecond * deltaTime);
        // Width and height change in opposite ways: at a wobble of 0.5 the squash is about 0.025,
        // so 1.025 wide and 0.975 high. At zero the squash is zero too, so the last step restores
        // the base scale exactly.
        float squash = m_Wobble * MathF.Sin(m_Wobble * WobbleRadians) * WobbleSquash;
        m_Renderer.Transform.LocalScale = m_BaseScale * new Vector2(1f + squash, 1f - squash);
    }

    private void TakeHit(DamageInfo hit, DamageResult result)
    {
        if (IsBroken || result.Ignored)
            return;

        m_Wobble = 1f;
        Cue.Flash(m_Renderer, Color.White, FlashSeconds);
        Cue.Sfx("sfx.hit_armor", Transform.Position, volume: 0.55f);
    }

    private void Break(DamageInfo hit)
    {
        if (IsBroken)
            return;

        // Set before anything else, so that a listener of Broken that causes more damage cannot
        // bring about a second burst or more loot.
        IsBroken = true;
        Vector2 feet = Transform.Position, middle = feet + s_FeetToMiddle;
        Cue.Fx("fx.dust", middle, scale: 1.2f, tint: m_DebrisTint);
        Cue.Fx("fx.smoke", middle, scale: 0.8f, tint: s_Smoke);
        Cue.Sfx("sfx.wall_break", feet, volume: 0.7f);
        Cue.Shake(0.08f);
        // Freed before Broken is raised, so listeners that look at the grid find the cell without
        // this object's block.
        m_Grid?.RemoveFlags(m_Cell.X, m_Cell.Y, CellFlags.Blocked);
        DropLoot(middle);
        DRefs.Try(() => Broken?.Invoke(feet), "destructible.broken");

        // The blow that broke it still has to be seen and heard here.
        SceneObject.Destroy(0f);
    }

    private void DropLoot(Vector2 at)
    {
        // A loot scale of zero or less marks a prop that leaves nothing, and no random number is
        // drawn for it.
        if (DRefs.Loot is null || m_LootScale <= 0f)
            return;

        var rng = DRefs.LootRng;
        // Gold grows by 15% of the base a floor: on global floor 4 the richness is 1.6, so a draw
        // of 2 gives 3.2, rounded to 3. Without a run the floor counts as 0. The three rolls are
        // independent, so one prop may drop several things.
        float richness = 1f + GoldGainPerFloor * (Party.Run?.GlobalFloor ?? 0);
        if (rng.Chance(m_LootScale * GoldChance))
            RoomKit.DropGold(at, Math.Max(1, Maths.RoundToInt(richness * rng.Range(1, 4))));
        if (rng.Chance(m_LootScale * EnergyChance))
            RoomKit.Drop(at, PickupKind.Energy, 0);
        if (rng.Chance(m_LootScale * HeartChance))
            RoomKit.Drop(at, PickupKind.Health, 0);
    }
}
