/*
 * Plans, opens and enters rifts, and hands out the gear that is exclusive to them. Each rift
 * command first goes through PlanRift, which writes the plan into the current run, or shows why it
 * can't and returns null, upon which the command stops. GrantRiftExclusives needs no plan: it
 * rolls mythic items with one shared random source, puts gear into the inventory, and drops
 * weapons around the hero, these only during a run.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Flow;

// The rifts, and the gear that is only found there.
public sealed partial class DebugTools
{
    private const int ItemLevelOutsideRun = 20;
    private const float DropDistance = 1.6f;
    /// <summary>
    /// About 60 degrees, so six drops nearly close the circle and a seventh lands almost on the
    /// first.
    /// </summary>
    private const float RadiansBetweenDrops = 1.05f;

    private static IEnumerable<BiomeDef> RiftBiomes => ContentDB.Biomes.All.Where(static biome => biome.IsRift);

    /// <summary>The next fight of this floor tears a rift open.</summary>
    public void ForceRiftHere()
    {
        if (PlanRift(null, floorsAhead: 0) is not { } run)
            return;

        // Set only once the plan stands, as the toast and the next room rely on the run's rift
        // fields.
        RoomSurprises.DebugForceRiftNextRoom = true;
        Toast($"Rift {run.RiftBiomeId}: after the first wave of the next fight");
    }

    public void ForceRiftNextFloor()
    {
        if (PlanRift(null, floorsAhead: 1) is { } run)
            Toast($"Rift {run.RiftBiomeId}: from the next floor on");
    }

    public bool OpenRiftPortalHere()
    {
        if (PlanRift(null, floorsAhead: 0) is null)
            return false;

        var room = GameServices.Get<IDungeonService>()?.CurrentRoom as RoomController;
        // Assigned inside the lambda; it stays null when there is no room or the call does not get
        // that far, and both cases end in the toast.
        Portal? portal = null;
        if (room.Exists())
            FlowLog.Safe(() => portal = RiftPortal.Open(room.Content as CombatContent), "RiftPortal.Open");
        if (!portal.Exists())
            Toast("A rift opens only in a room of fights, and once a floor");
        return portal.Exists();
    }

    /// <summary>Asks the player as a portal would.</summary>
    public bool EnterRift(string biomeId)
    {
        // The plan is written before the run is asked, so it remains in place when entry is then
        // refused.
        if (PlanRift(biomeId, floorsAhead: 0) is null || GameServices.Get<IRunService>() is not { } runs)
            return false;

        runs.NotifyRiftOpened();
        // Read after the notice above, so that whatever the notice changes is counted.
        bool canEnter = runs.RiftEnterable;
        if (canEnter)
            FlowLog.Safe(runs.RequestEnterRift, "RequestEnterRift");
        else
            Toast("The run cannot enter a rift now");
        // True means that entry was requested, not that the hero is inside yet.
        return canEnter;
    }

    /// <summary>Hands out every piece of gear and every weapon of the rifts. Returns how many there were.</summary>
    public int GrantRiftExclusives()
    {
        // Stays at this value outside a run; within one it becomes the run's own item level, but
        // at least 1.
        int itemLevel = ItemLevelOutsideRun;
        if (Run is not null)
            FlowLog.Safe(() => itemLevel = Math.Max(1, GameServices.Get<IRunService>()!.ItemLevel), "IRunService.ItemLevel");

        var rng = new Rng(Environment.TickCount);
        int items = GrantExclusiveGear(itemLevel, rng);
        int weapons = DropExclusiveWeapons(itemLevel, rng);
        Toast($"Rift exclusives: {items} gear to the inventory" + (weapons > 0 ? $", {weapons} weapons dropped" : ""));
        return items + weapons;
    }

    /// <summary>The run's rift leads there from that floor on; with no biome, it keeps its own. None when the run can have no rift now.</summary>
    private static RunState? PlanRift(string? biomeId, int floorsAhead)
    {
        if (Run is not { } run)
        {
            Toast("Not in a run");
            return null;
        }

        // Refused here because the lines below would set the stage back from Inside to Pending.
        if (run.RiftStage == RiftStage.Inside)
        {
            Toast("Already in a rift");
            return null;
        }

        run.RiftPlanned = true;
        // The named biome wins, then the one the run already has, then the first rift in the
        // content. It ends up null only if the content holds no rift.
        run.RiftBiomeId = biomeId ?? run.RiftBiomeId ?? RiftBiomes.FirstOrDefault()?.Id;
        run.RiftStage = RiftStage.Pending;
        // On global floor 7, an offset of 0 plans the rift for floor 7 and an offset of 1 for
        // floor 8.
        run.RiftFloor = run.GlobalFloor + floorsAhead;
        return run;
    }

    private static int GrantExclusiveGear(int itemLevel, Rng rng)
    {
        if (GameServices.Get<IInventoryService>() is not { } inventory)
            return 0;

        int granted = 0;
        foreach (var item in ContentDB.Items.All.Where(static item => item.IsExclusive))
        {
            // Reset for each item, so one that could not be made or added is neither counted nor
            // flagged as found.
            bool isAdded = false;
            FlowLog.Safe(
                () => isAdded = inventory.AddUnchecked(LootRoller.CreateItem(item, Rarity.Mythic, itemLevel, rng)), "grant " + item.Id);
            if (!isAdded)
                continue;

            granted++;
            if (Profile.IsLoaded && Profile.Data.SetFlag(RiftTuning.FlagFound(item.Id)))
                Profile.MarkDirty();
        }

        return granted;
    }

    /// <summary>They fan out around the hero.</summary>
    private static int DropExclusiveWeapons(int itemLevel, Rng rng)
    {
        // Weapons need a run, a hero to lie around, and a loot service that can also drop weapons;
        // lacking any of these, none are dropped.
        if (Run is null || Party.Own.Hero.OrNone() is not { } hero || GameServices.Get<ILootService>() is not IWeaponLootService loot)
            return 0;

        int dropped = 0;
        foreach (var (index, weapon) in ContentDB.Weapons.All.Where(static weapon => weapon.IsExclusive).Index())
        {
            // The first weapon lies 1.6 units to the right of the hero, the second at about (0.8,
            // 1.39) from them, and so on round the circle.
            float angle = RadiansBetweenDrops * index;
            var place = hero.Position + DropDistance * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            void Drop() => loot.DropWeaponInstance(place, WeaponRolls.Create(weapon, Rarity.Mythic, itemLevel, rng), burst: true);
            dropped += FlowLog.Safe(Drop, "drop " + weapon.Id) ? 1 : 0;
        }

        return dropped;
    }
}
