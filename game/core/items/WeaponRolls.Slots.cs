using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Data;

// The weapons that a run holds without any roll, and the repair of its two slots.
public static partial class WeaponRolls
{
    private static readonly Guard s_Guard = new("Run");

    /// <summary>The weapon as its row has it.</summary>
    public static WeaponInstance Plain(WeaponDef weapon, int itemLevel) =>
        new() { DefId = weapon.Base.Id, Rarity = weapon.Base.Rarity, ItemLevel = Math.Max(1, itemLevel) };

    /// <summary>The weapon itself if it comes from an instance, else one that does.</summary>
    public static WeaponDef? Ensure(WeaponDef? weapon) =>
        weapon is null or { Instance: not null } ? weapon : Resolve(Plain(weapon, itemLevel: 1)) ?? weapon;

    /// <summary>The weapon with which the class begins every run; none for an unknown class.</summary>
    public static WeaponInstance? SignatureInstance(string? classId)
    {
        var weapon = s_Guard.Ask(GameServices.Get<IHeroBuilder>(), builder => builder.SignatureWeapon(classId), "SignatureWeapon", null);
        if (weapon is null && ContentDB.Classes.TryGet(classId, out var hero))
            ContentDB.Weapons.TryGet(hero.StartingWeaponId, out weapon);
        if (weapon is null)
            return null;

        var signature = Plain(weapon, itemLevel: 1);
        signature.SourceUid = WeaponInstance.StartingMarker;
        return signature;
    }

    /// <summary>The run's own roll of the weapon in the slot, if it is that weapon.</summary>
    public static WeaponInstance? FromRun(RunState? run, int slot, WeaponDef? weapon) =>
        weapon is not null && run?.WeaponInstances.ElementAtOrDefault(slot) is { } held && held.DefId == weapon.Base.Id ? held : null;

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
