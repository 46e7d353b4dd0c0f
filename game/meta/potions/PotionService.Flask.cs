/*
 * Counts, drinks and refills the flask's charges. During a run the count lies in the run; without
 * one, the getter and RefillFlask both use m_HubCharges, which UseFlask never spends. The capacity
 * comes from the hero's stats or, with no hero, from a stat sheet built for the current class and
 * kept for a second.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// The flask: a few charges that heal, filled up between the acts.
public sealed partial class PotionService
{
    private const float MostFlaskHeal = 0.75f;
    private const float HubCapacityLifetime = 1f;

    private static readonly Color s_FlaskColor = new(1f, 0.55f, 0.3f);

    private int m_HubCharges = 1;

    // Without a hero the capacity has to be worked out from the profile, and the HUD asks for it in every frame.
    private int m_HubCapacity;
    /// <summary>
    /// Negative infinity makes the age of the kept capacity infinite, so the next question works it
    /// out anew. GoOn and EndBuffs set it back to this for the same reason.
    /// </summary>
    private double m_HubCapacityAt = double.NegativeInfinity;

    public int FlaskCharges => Party.Acting.Run is { } run ? Math.Max(0, run.FlaskCharges) : m_HubCharges;

    public int FlaskMaxCharges
    {
        get
        {
            int own = Party.Acting.Hero is var hero && hero.Exists() ? Maths.RoundToInt(hero.Stats.Get(StatType.FlaskCharges)) : HubCapacity();
            return Math.Max(1, own);
        }
    }

    public bool UseFlask()
    {
        var hero = Party.Acting.LivingHero;
        // The run pattern also demands a charge, so a flask is never drunk in the hub, when empty
        // or at full health, and no charge is lost on a refusal.
        if (Party.Acting.Run is not { FlaskCharges: > 0 } run || !hero.Exists() || IsUnhurt(hero))
            return false;

        run.FlaskCharges--;
        hero.Health.Heal(FlaskHealFor(hero));
        Cue.Sfx("sfx.drink", hero.Position, pitchVariance: 0.05f);
        Cue.Sfx("sfx.heal", hero.Position, volume: 0.7f);
        Cue.Fx("fx.heal", hero.Position, scale: 1.1f, follow: hero.Transform);
        Cue.LightFlash(Above(hero, 0.6f), s_FlaskColor, intensity: 1.4f, radius: 3f, seconds: 0.35f);
        EventBus.Publish(new FlaskUsedEvent(run.FlaskCharges, hero));
        return true;
    }

    public void RefillFlask()
    {
        int capacity = FlaskMaxCharges;
        // Must be read before the charges are written; afterwards the flask would look full every
        // time and the refill would stay silent.
        bool wasFull = FlaskCharges >= capacity;
        if (Party.Acting.Run is { } run)
            run.FlaskCharges = capacity;
        else
            m_HubCharges = capacity;

        var hero = Party.Acting.LivingHero;
        if (wasFull || !hero.Exists())
            return;

        Cue.Sfx("sfx.shrine", hero.Position, volume: 0.6f);
        Cue.Popup(Above(hero, 1.5f), "ui.meta.flask.refilled", s_FlaskColor, scale: 0.9f);
        Cue.LightFlash(Above(hero, 0.6f), s_FlaskColor, intensity: 1f, radius: 2.5f, seconds: 0.3f);
    }

    /// <summary>What healing the hero receives counts on top, and so takes part in the limit of one draught.</summary>
    private static float FlaskHealFor(IPlayer hero)
    {
        // The floor of 0.1 keeps the divisor below above zero, however much the stat takes away.
        float received = MathF.Max(0.1f, 1f + hero.Stats.Get(StatType.HealingReceived));
        float heal = FlaskUpgrade.HealAt(hero.Stats.Get(StatType.FlaskStrength));
        // The limit is divided by what the hero receives because that is counted on top: at 1.5
        // the draught stops at 0.5 of full health, which becomes 0.75 again.
        return hero.Health.Max * MathF.Min(heal * PowerOf(hero), MostFlaskHeal / received);
    }

    private int HubCapacity()
    {
        if (Clock.PreciseRealTime - m_HubCapacityAt < HubCapacityLifetime)
            return m_HubCapacity;

        // A null sheet gives a capacity of 1, and that answer is kept for the second as well, so a
        // failure isn't repeated in every frame.
        var stats = MetaRefs.Guard.Ask(
            GameServices.Get<IHeroBuilder>(), static builder => builder.BuildStats(MetaRefs.CurrentClassId), "flask capacity", null);
        m_HubCapacity = stats is null ? 1 : Maths.RoundToInt(stats.Get(StatType.FlaskCharges));
        m_HubCapacityAt = Clock.PreciseRealTime;
        return m_HubCapacity;
    }
}
