/*
 * Hones a held weapon by one level for gold, once per smith. HoneCard and HoneText go through the
 * same conditions in the same order, one to enable the card, the other to say why not, so a change
 * to one has to be made in both. Hone checks again, pays, improves the roll and puts the resolved
 * weapon back into its slot. m_Honed remembers the weapons this smith has served.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// Each smith hones a weapon once. How sharp it can get depends on the act.
internal sealed partial class SmithContent
{
    private const int DamagePercentPerLevel = 8;

    private static readonly Color s_HonedToast = new(1f, 0.75f, 0.4f);

    private readonly List<WeaponInstance> m_Honed = new(2);

    /// <summary>Those of the hero who is served.</summary>
    private static IWeaponHolder? Weapons => Party.Acting.Hero.OrNone()?.Weapons;

    /// <summary>
    /// The first picture found wins: the weapon's own, then that of its base, then a plain piece of
    /// metal.
    /// </summary>
    private static Sprite? LookOf(WeaponDef? weapon) =>
        Icon(weapon?.SpriteKey).OrNone() ?? Icon("weapon." + weapon?.Base.Id).OrNone() ?? Icon("icon.496.e_metal01");

    /// <summary>The next act in which a smith can do more, or the last.</summary>
    private static int ActBeyond(int level, int act)
    {
        // Skips acts whose cap the weapon has already reached. At level 4 in act 1, if act 2 also
        // caps at 4 and act 3 at 6, the answer is 3, as long as SecretAct is not below that.
        int next = Math.Max(1, act) + 1;
        while (next < RunMath.SecretAct && MetaTuning.WeaponImproveCap(next) <= level)
            next++;
        return Math.Min(next, RunMath.SecretAct);
    }

    /// <summary>
    /// The base grows by 1.72 per level: 50, then 86, then about 148, before RunPrice applies the
    /// floor. A missing roll counts as level 0.
    /// </summary>
    private int HonePrice(WeaponInstance? roll) =>
        MetaTuning.RunPrice(50f * MathF.Pow(1.72f, Math.Max(0, roll?.Upgrade ?? 0)), Floor.GlobalFloor);

    private ChoiceOption HoneCard(WeaponDef? weapon, int act, int price)
    {
        bool canHone = weapon?.Instance is { } roll && !m_Honed.Contains(roll) && WeaponRolls.CanImprove(roll)
            && roll.Upgrade < MetaTuning.WeaponImproveCap(act);
        // The price is shown even if the gold falls short; the card is then only disabled.
        return Opt(
            Loc.T("ui.slot.smith.improve"), HoneText(weapon, act), LookOf(weapon), s_HoneColor,
            canHone ? Cost(price) : null, disabled: !canHone || RoomKit.Gold < price);
    }

    private string HoneText(WeaponDef? weapon, int act)
    {
        if (weapon?.Instance is not { } roll)
            return Loc.T("ui.slot.smith.improve_none");

        string name = MetaText.Name(weapon.Base);
        int level = roll.Upgrade, cap = MetaTuning.WeaponImproveCap(act);
        if (m_Honed.Contains(roll))
            return Loc.T("ui.slot.smith.improve_used", name);
        if (!WeaponRolls.CanImprove(roll))
            return Loc.T("ui.slot.smith.improve_max", name, level);
        return level >= cap
            ? Loc.T("ui.slot.smith.improve_act_max", name, level, level + 1, RunMath.Roman(ActBeyond(level, act)))
            : Loc.T("ui.slot.smith.improve_desc", name, level, level + 1, DamagePercentPerLevel, cap);
    }

    private void Hone(WeaponInstance? roll, int price)
    {
        // The slot is looked up before PayGold, so a weapon put away in the meantime costs
        // nothing.
        if (Weapons is not { } weapons || roll is null || m_Honed.Contains(roll) || !WeaponRolls.CanImprove(roll)
            || SlotOf(weapons, roll) is not { } slot || !RoomKit.PayGold(price))
            return;

        WeaponRolls.Improve(roll);
        m_Honed.Add(roll);
        // Read after Improve, so that the slot receives the weapon at its new level.
        var honed = roll.Resolved;
        DRefs.Try((weapons, slot, honed), static it => it.weapons.SetSlot(it.slot, it.honed), "event.smith.improve");
        Profile.MarkDirty();
        if (honed is not null)
            Cue.Tell(Loc.T("ui.slot.smith.improved", WeaponText.Name(honed)), LookOf(honed), s_HonedToast);
        StrikeSparks();
    }

    /// <summary>None when the weapon was put away while the smith was asked.</summary>
    private static int? SlotOf(IWeaponHolder weapons, WeaponInstance roll)
    {
        // The slot in hand is tried first, then both by number.
        foreach (int slot in (ReadOnlySpan<int>)[weapons.ActiveSlot, 0, 1])
        {
            if (weapons.Get(slot)?.Instance == roll)
                return slot;
        }

        return null;
    }
}
