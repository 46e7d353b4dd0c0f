using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

// What a hero holds is always a roll, be it the plainest.
public static partial class WeaponRolls
{
    private static readonly Guard s_Guard = new("Meta");

    /// <summary>A roll that adds nothing to the weapon.</summary>
    public static WeaponInstance Plain(WeaponDef weapon, int itemLevel) =>
        new() { DefId = weapon.Base.Id, Rarity = weapon.Base.Rarity, ItemLevel = Math.Max(1, itemLevel) };

    /// <summary>The weapon itself if it was rolled, else a plain roll of it.</summary>
    public static WeaponDef? Ensure(WeaponDef? weapon) =>
        weapon is null or { Instance: not null } ? weapon : Plain(weapon, itemLevel: 1).Resolved ?? weapon;

    /// <summary>A plain roll of the weapon that the class starts with.</summary>
    public static WeaponInstance? SignatureInstance(string? classId)
    {
        var weapon = s_Guard.Ask(
            GameServices.Get<IHeroBuilder>(), builder => builder.SignatureWeapon(classId), "IHeroBuilder.SignatureWeapon", null);
        if (weapon is null && ContentDB.Classes.TryGet(classId, out var heroClass))
            ContentDB.Weapons.TryGet(heroClass.StartingWeaponId, out weapon);
        if (weapon is null)
            return null;

        var roll = Plain(weapon, itemLevel: 1);
        roll.SourceUid = WeaponInstance.StartingMarker;
        return roll;
    }

    /// <summary>The roll that the run keeps in the slot, if it is one of the given weapon.</summary>
    public static WeaponInstance? FromRun(RunState? run, int slot, WeaponDef? weapon) =>
        run?.WeaponInstances.ElementAtOrDefault(slot) is { } roll && roll.DefId == weapon?.Base.Id ? roll : null;

    /// <summary>Appends what the weapon does for the stats of the hero who holds it; false when that is nothing.</summary>
    public static bool HeroMods(WeaponDef? weapon, List<StatMod> into)
    {
        int before = into.Count;
        foreach (var (affixId, value) in weapon?.Instance?.Affixes ?? [])
        {
            if (ContentDB.Affixes.TryGet(affixId, out var affix) && !FoldsIntoWeapon(affix, weapon!))
                into.Add(new StatMod(affix.Stat, value, affix.Op));
        }

        if (weapon?.Lifesteal > 0f)
            into.Add(StatMod.Flat(StatType.Lifesteal, weapon.Lifesteal));
        return into.Count > before;
    }
}
