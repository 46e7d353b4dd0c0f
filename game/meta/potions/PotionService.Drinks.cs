/*
 * Carries out a drink for the acting hero and tells beforehand whether it would be wasted. Drink
 * works out the hero's potion power, does what the kind calls for, then plays the feedback common
 * to all kinds and publishes the event. Lasting effects go through Buff to the one PotionBuff of
 * their kind, which also writes them into the acting run. RefusalOf only judges: Drink does not
 * ask it, so whoever wants a useless potion refused must do so first.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// What each kind of potion does.
public sealed partial class PotionService
{
    /// <summary>
    /// The least shield that an Ironskin gives, for heroes with little or none of their own. With a
    /// maximum of 10, plain power and the usual half it would be 5, and becomes 8.
    /// </summary>
    private const float LeastIronskin = 8f;

    /// <summary>
    /// Read both by the cure and by the check whether an Antidote is of use, so the two agree on
    /// what it heals.
    /// </summary>
    private static readonly StatusType[] s_Cured = [StatusType.Poison, StatusType.Burn, StatusType.Bleed];

    public void Drink(PotionDef? potion)
    {
        // Hero and run both come from Party.Acting, so the caller must have made the drinker the
        // acting one. Without a living hero nothing happens and no event goes out.
        var hero = Party.Acting.LivingHero;
        if (potion is null || !hero.Exists())
            return;

        float power = PowerOf(hero);
        var tint = PotionVisuals.Tint(potion.Kind);
        switch (potion.Kind)
        {
            case PotionKind.Heal:
                // With a PotionPower of 0.5, a full health of 100 and no Amount of its own, this
                // heals 1.5 * 100 * 0.3 = 45.
                hero.Health.Heal(power * hero.Health.Max * AmountOf(potion, 0.3f));
                Cue.Fx("fx.heal", hero.Position, follow: hero.Transform);
                Cue.Sfx("sfx.heal", hero.Position, volume: 0.7f);
                break;

            case PotionKind.Energy:
                float gain = power * hero.MaxEnergy * AmountOf(potion, 0.5f);
                hero.AddEnergy(gain);
                // Shows the whole gain, however little room was left for it.
                Cue.TextPopup(Above(hero, 1.1f), "+" + Loc.Num(Maths.RoundToInt(gain)), MetaColors.Energy, scale: 0.8f);
                Cue.Sfx("sfx.energy", hero.Position);
                break;

            case PotionKind.Rage:
                Buff(potion, hero, SecondsOf(potion, 10f), StatMod.Pct(StatType.Damage, power * AmountOf(potion, 0.3f)));
                break;

            case PotionKind.Swiftness:
                Buff(potion, hero, SecondsOf(potion, 10f), StatMod.Pct(StatType.MoveSpeed, power * AmountOf(potion, 0.25f)));
                break;

            case PotionKind.Ironskin:
                HardenSkin(potion, hero, power);
                break;

            case PotionKind.Antidote:
                CureStatuses(hero);
                // No usual amount stands in here: an Antidote without an Amount cures but heals
                // nothing.
                hero.Health.Heal(power * hero.Health.Max * potion.Amount);
                Cue.Fx("fx.heal", hero.Position, tint: tint, follow: hero.Transform);
                Cue.Sfx("sfx.heal", hero.Position, volume: 0.6f);
                break;

            case PotionKind.Fortune:
                float luck = power * AmountOf(potion, 0.25f);
                // Without a Duration it gets UntilNextFloor instead of a count of seconds.
                // PotionBuff does not count down a time below zero, and reports such a buff as
                // IsFloorBound.
                Buff(potion, hero, SecondsOf(potion, PotionEffect.UntilNextFloor),
                    StatMod.Pct(StatType.GoldFind, luck), StatMod.Pct(StatType.MagicFind, luck));
                break;

            case PotionKind.Elixir:
                // The Elixir leaves out both PotionPower and Amount, and asks for the full measure
                // of everything.
                hero.Health.Heal(2f * hero.Health.Max);
                hero.Health.RestoreShield(hero.Health.MaxShield);
                hero.AddEnergy(hero.MaxEnergy);
                Cue.Fx("fx.holy", hero.Position, scale: 1.2f, follow: hero.Transform);
                Cue.ScreenFlash(new Color(1f, 0.9f, 0.7f, 0.25f), seconds: 0.15f);
                Cue.Sfx("sfx.holy", hero.Position, volume: 0.8f);
                break;
        }

        Cue.Sfx("sfx.drink", hero.Position, pitchVariance: 0.06f);
        Cue.TextPopup(Above(hero, 1.6f), MetaText.Name(potion), tint, scale: 0.85f);
        Cue.LightFlash(Above(hero, 0.6f), tint, intensity: 1.2f, radius: 2.6f, seconds: 0.3f);
        EventBus.Publish(new PotionUsedEvent(potion, hero));
    }

    /// <summary>The text that says why the potion would do nothing; none when it is of use.</summary>
    private string? RefusalOf(PotionDef potion, IPlayer hero)
    {
        const string FullHealth = "ui.meta.potion.full_health";
        // FullEnough leaves a small margin, so that a bar which is full but for a sliver counts as
        // full.
        bool isRested = hero.Energy >= hero.MaxEnergy - FullEnough;
        return potion.Kind switch
        {
            PotionKind.Energy when isRested => "ui.meta.shop.full_energy",
            PotionKind.Heal when IsUnhurt(hero) => FullHealth,
            PotionKind.Antidote when IsUnhurt(hero) && !IsAiling(hero) => FullHealth,
            PotionKind.Elixir when IsUnhurt(hero) && isRested && hero.Health.Shield >= hero.Health.MaxShield - FullEnough => FullHealth,
            PotionKind.Ironskin when hero.Stats.IsForbidden(StatType.MaxShield) => "ui.meta.potion.no_shield",
            PotionKind.Fortune when BuffOf(potion.Kind).IsFloorBound => "ui.meta.potion.works_on",
            _ => null,
        };
    }

    private static bool IsAiling(IPlayer hero) =>
        hero.SceneObject.Get<IStatusReceiver>().OrNone() is { } body && Array.Exists(s_Cured, body.HasStatus);

    /// <summary>
    /// The floor of 0.1 keeps a heavy malus from turning a potion into nothing or into harm: a
    /// PotionPower of -1 still leaves a tenth.
    /// </summary>
    private static float PowerOf(IPlayer hero) => MathF.Max(0.1f, 1f + hero.Stats.Get(StatType.PotionPower));

    /// <summary>
    /// Zero or less in the definition means that the kind's usual amount applies; SecondsOf does
    /// the same for the duration.
    /// </summary>
    private static float AmountOf(PotionDef potion, float usual) => potion.Amount > 0f ? potion.Amount : usual;

    private static float SecondsOf(PotionDef potion, float usual) => potion.Duration > 0f ? potion.Duration : usual;

    private static void CureStatuses(IPlayer hero)
    {
        var body = hero.SceneObject.Get<IStatusReceiver>();
        if (!body.Exists())
            return;

        foreach (var status in s_Cured)
            body.ClearStatus(status);
    }

    /// <summary>
    /// Start ends the running buff of this kind first, so drinks of one kind do not add up, while
    /// different kinds work side by side.
    /// </summary>
    private void Buff(PotionDef potion, IPlayer hero, float seconds, params StatMod[] mods) =>
        BuffOf(potion.Kind).Start(hero, Party.Acting.Run, seconds, mods);

    /// <summary>
    /// The result is taken as present, so every kind that is passed in needs its entry in m_Buffs.
    /// </summary>
    private PotionBuff BuffOf(PotionKind kind) => Array.Find(m_Buffs, buff => buff.Kind == kind)!;

    /// <summary>A second skin replaces the first, and so is measured without it.</summary>
    private void HardenSkin(PotionDef potion, IPlayer hero, float power)
    {
        // Must come before MaxShield is read. With a shield of 40 and the usual half, the first
        // drink adds 20; measured on the resulting 60, a second would add 30 instead of 20 again.
        BuffOf(potion.Kind).End();
        float shield = MathF.Round(MathF.Max(LeastIronskin, power * hero.Health.MaxShield * AmountOf(potion, 0.5f)));
        Buff(potion, hero, SecondsOf(potion, 12f), StatMod.Flat(StatType.MaxShield, shield));
        // Comes after the buff, so that the shield is filled up to the raised maximum.
        hero.Health.RestoreShield(hero.Health.MaxShield);
    }
}
