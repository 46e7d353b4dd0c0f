using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Data;

// The repair of the weapons that a run was saved with.
public static partial class WeaponRolls
{
    /// <summary>Gives a new or saved run two slots with weapons that exist, and at least the signature weapon.</summary>
    public static void SanitizeRun(RunState? run)
    {
        if (run is null)
            return;

        Array.Resize(ref run.WeaponIds, RunState.WeaponSlots);
        Array.Resize(ref run.WeaponInstances, RunState.WeaponSlots);
        for (int slot = 0; slot < RunState.WeaponSlots; slot++)
            Put(run, slot, Repaired(run, slot));

        if (run.WeaponIds.All(string.IsNullOrEmpty))
            Put(run, slot: 0, SignatureInstance(run.Config.ClassId));
        MeltRemovedLootBagItems(run);
    }

    /// <summary>Weapons were gear once. The run is paid for those that it found itself.</summary>
    public static void MeltRemovedLootBagItems(RunState run)
    {
        var removed = run.LootBag.FindAll(item => SaveMigrations.IsRemovedWeaponItem(item?.DefId));
        run.LootBag.RemoveAll(removed.Contains);
        run.Shards += removed.Where(item => item.Uid == 0).Sum(ItemMath.RefundValue);
    }

    private static WeaponInstance? Repaired(RunState run, int slot)
    {
        string? id = run.WeaponIds[slot];
        if (run.WeaponInstances[slot] is { } held && ContentDB.Weapons.Has(held.DefId) && (string.IsNullOrEmpty(id) || id == held.DefId))
            return held.SourceUid > 0 ? SignatureInstance(run.Config.ClassId) : held;
        if (!ContentDB.Weapons.TryGet(id, out var weapon))
            return null;
        return slot == 0 && SignatureInstance(run.Config.ClassId) is { } signature && signature.DefId == id
            ? signature
            : Plain(weapon, itemLevel: 1);
    }

    private static void Put(RunState run, int slot, WeaponInstance? weapon)
    {
        run.WeaponInstances[slot] = weapon;
        run.WeaponIds[slot] = weapon?.DefId;
        if (weapon is null)
            return;

        weapon.ItemLevel = Math.Max(1, weapon.ItemLevel);
        weapon.Upgrade = Math.Clamp(weapon.Upgrade, 0, MaxUpgrade);
        weapon.Invalidate();
    }
}
