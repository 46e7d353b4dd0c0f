/*
 * Puts a status on the body. Apply turns away what cannot land, fills in missing numbers, shortens
 * harmful statuses on a boss, then stores the status through Take or Freeze and last looks for a
 * combo. Set writes the record and the bit in m_Active, while poison doses and chill stacks are
 * counted beside it. Calls from outside come through ApplyStatus and may arc; a shock that arrives
 * by an arc enters Apply directly and may not.
 */
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

public sealed partial class StatusController
{
    private const int MostPoisonStacks = 5;
    private const int ChillsToFreeze = 3;
    /// <summary>
    /// A stun of 2 s holds a boss for 0.8 s.
    /// </summary>
    private const float BossDurationFactor = 0.4f;

    private float DurationFactor => Health.OrNone() is { IsBoss: true } ? BossDurationFactor : 1f;

    public void ApplyStatus(StatusType type, float power, float duration, SceneObject? source = null) =>
        Apply(type, power, duration, source, mayArc: true);

    private void Apply(StatusType type, float power, float duration, SceneObject? source, bool mayArc)
    {
        if (!IsKnown(type) || !IsActiveAndEnabled || IsDead || IsImmuneTo(type))
            return;

        // Written as a negation so that NaN gets the default too, as zero and less do.
        if (!(power > 0f))
            power = StatusRules.DefaultPower(type);
        if (!(duration > 0f))
            duration = StatusRules.DefaultDuration(type);
        if (!StatusRules.IsBeneficial(type))
            duration *= DurationFactor;

        // OnTick does not follow the position while nothing is active. Without this, a body that
        // walked since would count as moving in its first tick and bleed harder.
        if (m_Active == 0)
            m_LastPosition = Transform.Position;
        // The first damaging status waits a full interval. Later ones join the running rhythm, so
        // renewing them cannot put the damage off.
        if (!HasDamageOverTime)
            m_DamageTick.DueIn(TickSeconds);

        // A frozen body cannot grow colder, but the cold can still break it.
        if (type == StatusType.Freeze)
            Freeze(duration, source);
        else if (type != StatusType.Chill || !HasStatus(StatusType.Freeze))
            Take(type, power, duration, source, mayArc);
        CheckCombos(type, source);
    }

    /// <summary>
    /// Age sets these times when a stun or freeze runs out. One that is cleared early, as by a
    /// shatter, leaves no immunity.
    /// </summary>
    private bool IsImmuneTo(StatusType type) => type switch
    {
        StatusType.Freeze => Clock.PreciseTime < m_FreezeImmuneUntil,
        StatusType.Stun   => Clock.PreciseTime < m_StunImmuneUntil,
        _                 => false,
    };

    /// <summary>
    /// isNew has to be read before Set raises the bit. Types without a case are only stored.
    /// </summary>
    private void Take(StatusType type, float power, float duration, SceneObject? source, bool mayArc)
    {
        bool isNew = !HasStatus(type);
        Set(type, power, duration, source);
        switch (type)
        {
            case StatusType.Burn when isNew:
                CombatAudio.Play("sfx.fire", Transform.Position, volume: 0.5f, minInterval: 0.2f);
                break;

            case StatusType.Poison:
                AddDose(power);
                if (isNew)
                    CombatAudio.Play("sfx.poison", Transform.Position, volume: 0.5f, minInterval: 0.2f);
                break;

            case StatusType.Chill:
                if (isNew)
                    CombatAudio.Play("sfx.ice", Transform.Position, volume: 0.45f, minInterval: 0.15f);
                AddChill(source);
                break;

            case StatusType.Shock:
                CombatAudio.Play("sfx.lightning", Transform.Position, volume: 0.55f, minInterval: 0.12f);
                if (mayArc)
                    QueueArc(power, duration, source);
                break;

            case StatusType.Stun when isNew:
                CombatFx.Sparks(Center + new Vector2(0f, 0.3f), StatusRules.ColorOf(type), 5, speed: 1.8f, duration: 0.3f);
                break;

            case StatusType.Regen when isNew:
                m_RegenTick.DueIn(RegenSeconds);
                break;
        }
    }

    /// <summary>A weaker or shorter status never weakens or shortens the one that runs.</summary>
    private void Set(StatusType type, float power, float duration, SceneObject? source)
    {
        ref var ailment = ref m_Ailments[(int)type];
        // Time and power are raised separately: 3 s left at power 4, hit by 1 s at power 6,
        // becomes 3 s at power 6.
        ailment.SecondsLeft = MathF.Max(ailment.SecondsLeft, duration);
        ailment.Power = MathF.Max(ailment.Power, power);
        // The latest source that exists takes the credit, even for a weaker status. Without one
        // the earlier source stays.
        if (source.Exists())
        {
            ailment.Source = source;
            ailment.IsOfDungeon = !source.GetInParents<Health>().Exists();
        }

        m_Active |= 1 << (int)type;
    }

    /// <summary>The strongest five stay.</summary>
    private void AddDose(float power)
    {
        // With doses 2, 3, 3, 4, 5 a new 1 is dropped again, while a new 6 pushes out the 2.
        m_Doses.Add(power);
        if (m_Doses.Count > MostPoisonStacks)
            m_Doses.Remove(m_Doses.Min());
    }

    private void AddChill(SceneObject? source)
    {
        ChillStacks++;
        if (ChillStacks < ChillsToFreeze)
            return;

        // During the immunity the count is held at 2, so the first chill after it freezes at once.
        if (IsImmuneTo(StatusType.Freeze))
            ChillStacks = ChillsToFreeze - 1;
        else
            Freeze(StatusRules.DefaultDuration(StatusType.Freeze) * DurationFactor, source);
    }

    private void Freeze(float duration, SceneObject? source)
    {
        bool isNew = !HasStatus(StatusType.Freeze);
        // Has to come before ClearStatus, which wipes the source of the chill along with its
        // stacks.
        source = CreditFor(source, StatusType.Chill);
        ClearStatus(StatusType.Chill);
        Set(StatusType.Freeze, power: 1f, duration, source);
        // A renewed freeze can only last longer; it makes no new sound or sparks.
        if (!isNew)
            return;

        var color = StatusRules.ColorOf(StatusType.Freeze);
        CombatAudio.Play("sfx.ice", Center, volume: 0.9f, minInterval: 0.08f);
        CombatFx.Sparks(Center, color, 8, speed: 2.5f, duration: 0.35f);
        CombatFx.Pop(Center, color, fromSize: 0.4f, toSize: 1.4f, duration: 0.2f);
    }
}
