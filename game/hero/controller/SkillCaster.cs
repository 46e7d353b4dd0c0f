/*
 * Turns skill presses into casts, and holds the cooldown and the short press buffer that decide
 * when one may happen. Setup picks skill and rank; PressFromInput then casts at once, buffers the
 * press or refuses it, and Tick casts a buffered press once the cooldown is over. Both ways end in
 * TryCast, which takes energy and starts the cooldown only after the registry reports success.
 * Once SetMirrored has been called, the cooldown follows the host's numbers and TryCast refuses.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>A hero's one class skill: its rank, its cooldown and its price. What it does is the skill registry's affair.</summary>
public sealed class SkillCaster(PlayerController owner) : ISkillCaster
{
    private const float ShortestCooldown = 0.5f;
    private const float SmallestRankFactor = 0.2f;

    // A press shortly before the skill is ready still counts, and is kept a little longer than that.
    private const float EarlyPressSeconds = 0.15f;
    private const float BufferSeconds = 0.17f;

    // A mirrored cooldown runs on by itself, so that it looks smooth, until it has strayed this far from the host's.
    private const float MirrorSlack = 0.15f;
    private const float ShortestMirrored = 0.1f;
    private const float SmallestMirroredShare = 0.001f;

    private Countdown m_Cooldown;
    private Countdown m_Buffer;
    /// <summary>
    /// One warning per caster, whichever skill it was for; otherwise a buffered press would log
    /// again on each tick.
    /// </summary>
    private bool m_HasWarned;
    private bool m_IsMirrored;

    public SkillDef? Equipped { get; private set; }

    public int Rank { get; private set; } = 1;

    public float Cooldown01 => m_Cooldown.IsRunning ? 1f - m_Cooldown.Progress : 0f;

    public float CooldownRemaining => m_Cooldown.Left;

    public bool Ready => Equipped is not null && m_Cooldown.IsOver;

    /// <summary>
    /// A negative amount counts as zero, so this cannot lengthen the cooldown.
    /// </summary>
    public void ReduceCooldown(float seconds) => m_Cooldown.Tick(MathF.Max(0f, seconds));

    /// <summary>Takes the class's skill as the player has it now. One that is the same as before goes on cooling down.</summary>
    internal void Setup(string classId, ClassDef? heroClass)
    {
        // Only another skill clears the cooldown. A new rank of the same skill leaves the running
        // one as it is, and counts from the next cast.
        var before = Equipped;
        Equip(classId, heroClass);
        if (Equipped != before)
            m_Cooldown.Stop();
    }

    /// <summary>Takes the host's word, from now on for good: a mirrored caster never casts itself.</summary>
    internal void SetMirrored(SkillDef? skill, float cooldown01, float remaining)
    {
        m_IsMirrored = true;
        m_Buffer.Stop();
        float left = m_Cooldown.Left, length = m_Cooldown.Length;
        if (skill is not null && skill != Equipped)
        {
            Equipped = skill;
            length = CooldownOf(skill);
        }

        // With 2 s left here, a host's 1.9 is ignored and 1.8 is taken. If only one side is still
        // cooling down, the host's value wins however small the gap, so that both become ready
        // together.
        if (MathF.Abs(left - remaining) > MirrorSlack || left > 0f != remaining > 0f)
            left = MathF.Max(0f, remaining);
        // The share is what remains of the whole, so 2 s at 0.25 means a length of 8 s. A tiny
        // share would blow the length up, so the known length stays.
        if (cooldown01 > SmallestMirroredShare && remaining > 0f)
            length = MathF.Max(ShortestMirrored, remaining / cooldown01);
        m_Cooldown.Resume(left, length);
    }

    internal void Tick(float deltaTime)
    {
        // The cooldown runs first, so a buffered press can cast in the very tick that ends it.
        m_Cooldown.Tick(deltaTime);
        if (m_Buffer.IsOver)
            return;

        m_Buffer.Tick(deltaTime);
        // A refused cast leaves the buffer running, so later ticks try again until it runs out.
        // They stay silent, or one press would complain of missing energy several times.
        if (Ready)
            TryCast(saysNoEnergy: false);
    }

    internal void PressFromInput()
    {
        if (Equipped is null)
            return;

        // With 0.1 s left the press is buffered; with 0.4 s left it only sounds the error, and not
        // for a puppet.
        if (Ready)
            TryCast(saysNoEnergy: true);
        else if (m_Cooldown.Left <= EarlyPressSeconds)
            m_Buffer.Start(BufferSeconds);
        else if (!owner.Puppet)
            Cue.Sfx("sfx.ui_error", owner.Position, 0.35f, pitchVariance: 0f);
    }

    internal void ResetBuffer() => m_Buffer.Stop();

    private static SkillDef? SkillOf(ClassDef? heroClass)
    {
        // The first listed skill that the content knows wins; unknown ids are passed over.
        foreach (string id in heroClass?.SkillIds ?? [])
        {
            if (ContentDB.Skills.TryGet(id, out var skill))
                return skill;
        }

        return null;
    }

    private void Equip(string classId, ClassDef? heroClass)
    {
        // A guest's build goes before this device's progression, but only if its skill is known
        // here; otherwise the lookup below decides.
        if (owner.Remote is { } remote && ContentDB.Skills.TryGet(remote.SkillId, out var theirs))
        {
            Equipped = theirs;
            Rank = Math.Clamp(remote.SkillRank, 1, Math.Max(1, theirs.MaxRank));
            return;
        }

        var progression = PlayerServices.Progression;
        Equipped = PlayerServices.Ask(
            progression, progression => progression.EquippedSkill(classId), "progression.EquippedSkill", null) ?? SkillOf(heroClass);
        int rank = Equipped is not { } skill ? 1 : PlayerServices.Ask(
            progression, progression => progression.SkillRank(classId, skill.Id), "progression.SkillRank", 1);
        // The inner Max keeps the upper bound at 1 or more, since Clamp throws when its bounds are
        // crossed.
        Rank = Math.Clamp(rank, 1, Math.Max(1, Equipped?.MaxRank ?? 1));
    }

    private void TryCast(bool saysNoEnergy)
    {
        if (Equipped is not { } skill || m_IsMirrored || !owner.CanUseCombatActions)
            return;
        if (PlayerServices.Skills is not { } registry || !IsKnown(registry, skill))
            return;

        float cost = owner.EnergyCostOf(skill.EnergyCost);
        if (!owner.HasEnergy(cost))
        {
            if (saysNoEnergy)
                owner.SayNoEnergy();
            return;
        }

        if (!Cast(registry, skill))
            return;

        m_Buffer.Stop();
        owner.SpendEnergy(cost);
        m_Cooldown.Start(CooldownOf(skill));
        owner.OnSkillCast(skill);
    }

    private bool IsKnown(ISkillRegistry registry, SkillDef skill)
    {
        if (PlayerServices.Ask((registry, skill), static it => it.registry.Has(it.skill.BehaviourKey), "skills.Has", false))
            return true;

        if (!m_HasWarned)
            Log.Warning($"[Player] Skill '{skill.Id}' has no behaviour '{skill.BehaviourKey}' in ISkillRegistry.");
        m_HasWarned = true;
        return false;
    }

    private bool Cast(ISkillRegistry registry, SkillDef skill)
    {
        // A skill that throws counts as not cast, so it costs neither energy nor cooldown.
        try
        {
            return registry.Cast(skill, Rank, owner, owner.AimDirection);
        }
        catch (Exception exception)
        {
            PlayerServices.LogOnce(exception, "skills.Cast:" + skill.Id);
            return false;
        }
    }

    private float CooldownOf(SkillDef skill)
    {
        // At 10 s, 0.1 per rank, rank 3 and 0.2 reduction: 10 × 0.8 × 0.8 = 6.4 s. Rank alone
        // cannot go below a fifth, nor the result below half a second.
        float rankFactor = MathF.Max(SmallestRankFactor, 1f - skill.CooldownPerRank * (Rank - 1));
        return MathF.Max(ShortestCooldown, skill.Cooldown * rankFactor * (1f - owner.Stats.Get(StatType.CooldownReduction)));
    }
}
