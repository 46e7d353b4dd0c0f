using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public partial class CombatContent
{
    private const int FirstIronFloor = 4;

    private static readonly Color s_ChestLight = new(1f, 0.85f, 0.5f);

    protected virtual void Reward()
    {
        if (DRefs.Loot is null)
            return;

        var at = ClampInside(HeroOrCenter());
        float gold = (Floor.GlobalFloor * 1.6f + 4f) * Rng.Range(0.8f, 1.25f) * (IsTutorial ? 0.5f : 1f) * (m_WasHit ? 1f : 1.25f);
        Drop(at, PickupKind.Gold, Math.Max(1, Maths.RoundToInt(gold)), "loot.room.gold");
        if (Rng.Chance(0.6f))
            Drop(at, PickupKind.Energy, 0, "loot.room.energy");
        if (ChestTier() is { } tier)
            SpawnChestAtCenter(tier);
    }

    protected void SpawnChestAtCenter(string tier)
    {
        bool isFree = Grid.IsSpawnable(CenterCell.X, CenterCell.Y);
        SpawnChest(isFree ? CellGrid.CellCenter(CenterCell) : Room.RandomFloorPoint(Rng, SpawnMargin), tier);
    }

    private protected static void Drop(Vector2 at, PickupKind kind, int amount, string tag) =>
        DRefs.Try((at, kind, amount), static it => DRefs.Loot?.Drop(it.at, new DropSpec(it.kind, it.amount, Burst: true)), tag);

    private protected static void SpawnChest(Vector2 at, string tier)
    {
        if (DRefs.Loot is null)
            return;

        Cue.Fx("fx.sparkle", at, scale: 1.2f);
        Cue.LightFlash(at, s_ChestLight, intensity: 1.2f, radius: 3.5f, seconds: 0.6f);
        DRefs.Try((at, tier), static it => DRefs.Loot?.SpawnChest(it.at, it.tier), $"loot.chest.{tier}");
    }

    private string? ChestTier()
    {
        if (IsElitePack)
            return PaysEliteChest ? "gold" : null;
        if (m_HuntWon)
            return "gold";
        if (IsTutorial || !Rng.Chance(m_WasHit ? 0.1f : 0.18f))
            return null;
        return Floor.GlobalFloor >= FirstIronFloor && Rng.Chance(0.6f) ? "iron" : "wood";
    }

    /// <summary>On the hero's way into the room.</summary>
    private void DropTutorialWeapon()
    {
        var at = Vector2.Lerp(HeroOrCenter(), Center, 0.35f);
        DRefs.Try(at, static at => DRefs.Loot?.Drop(at, new DropSpec(PickupKind.Weapon)), "loot.tutorial.weapon");
    }
}
