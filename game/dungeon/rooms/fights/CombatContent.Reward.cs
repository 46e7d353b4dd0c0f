/*
 * Pays for a won fight and lays out the tutorial weapon. Finish calls Reward after opening the
 * doors; Reward reads from m_Hurt who was hit and asks ChestTier whether a chest is due.
 * DropTutorialWeapon belongs to the start of the fight instead, where BeginWaves calls it.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public partial class CombatContent
{
    private const int FirstIronFloor = 4;

    protected virtual void Reward()
    {
        if (DRefs.Loot is null)
            return;

        // Rolled once for all heroes: on floor 10 the base of 20 becomes 16 to 25, and whoever
        // stayed unhurt then gets a quarter more.
        float gold = (Floor.GlobalFloor * 1.6f + 4f) * Rng.Range(0.8f, 1.25f) * (IsTutorial ? 0.5f : 1f);
        bool paysEnergy = Rng.Chance(0.6f);
        foreach (var member in Party.Each)
        {
            var at = ClampInside(PlaceOf(member));
            RoomKit.DropGold(at, Math.Max(1, Maths.RoundToInt(gold * (m_Hurt.Has(member) ? 1f : 1.25f))));
            if (paysEnergy)
                RoomKit.Drop(at, PickupKind.Energy, 0);
        }

        if (ChestTier() is { } tier)
            PayChest(CellGrid.CellCenter(CenterCell), tier);
    }

    /// <summary>It comes to stand elsewhere in the room if the point is taken.</summary>
    protected void PayChest(Vector2 at, string tier)
    {
        var (x, y) = CellGrid.WorldToCell(at);
        RoomKit.Chest(Grid.IsSpawnable(x, y) ? at : Room.RandomFloorPoint(Rng, SpawnMargin), tier);
    }

    /// <summary>
    /// The order matters: elite rooms and a won hunt are settled before any roll. From floor 4,
    /// with at least one hero unhurt, iron comes in about 11 percent of fights (0.18 * 0.6).
    /// </summary>
    private string? ChestTier()
    {
        if (IsElitePack)
            return PaysEliteChest ? "gold" : null;
        if (m_HuntWon)
            return "gold";
        if (IsTutorial || !Rng.Chance(m_Hurt.HasEveryone ? 0.1f : 0.18f))
            return null;
        return Floor.GlobalFloor >= FirstIronFloor && Rng.Chance(0.6f) ? "iron" : "wood";
    }

    /// <summary>Drops a weapon on each hero's way into the room.</summary>
    private void DropTutorialWeapon()
    {
        foreach (var member in Party.Each)
        {
            var at = Vector2.Lerp(PlaceOf(member), Center, 0.35f);
            DRefs.Try(at, static at => DRefs.Loot?.Drop(at, new DropSpec(PickupKind.Weapon)), "loot.tutorial.weapon");
        }
    }
}
