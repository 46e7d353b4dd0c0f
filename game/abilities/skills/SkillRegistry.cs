/*
 * Finds the behaviour for a skill's row, builds the context of the cast and runs it. Cast returns
 * true only if the behaviour did something; a missing skill, dead caster, unknown key or exception
 * all give false.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>Casts the active skills. The compiler lists the classes with a <see cref="SkillAttribute"/>.</summary>
internal sealed partial class SkillRegistry : ISkillRegistry
{
    private static readonly Guard s_Guard = new("Abilities");

    /// <summary>
    /// One object is made per class and reused for every cast. ToDictionary throws on a duplicate
    /// key, so two skills must not share one.
    /// </summary>
    private readonly Dictionary<string, ISkillBehaviour> m_Behaviours =
        FindAll().ToDictionary(static it => it.Says.Key, static it => it.Make());

    public IReadOnlyCollection<string> Keys => m_Behaviours.Keys;

    /// <summary>
    /// ContainsKey throws on null, so null is looked up as an empty key.
    /// </summary>
    public bool Has(string? behaviourKey) => m_Behaviours.ContainsKey(behaviourKey ?? "");

    public bool Cast(SkillDef? skill, int rank, IPlayer? caster, Vector2 aimDirection)
    {
        if (skill is null || !PlayerUtil.Alive(caster))
            return false;

        if (BehaviourOf(skill) is not { } behaviour)
        {
            s_Guard.WarnOnce($"No skill behaviour for '{skill.Id}' (BehaviourKey '{skill.BehaviourKey}').");
            return false;
        }

        // A rank below 1 counts as 1, which keeps RankAbove1 from going negative and shrinking the
        // numbers.
        if (!TryCast(behaviour, new SkillContext(skill, Math.Max(1, rank), caster, PlayerUtil.AimOr(caster, aimDirection))))
            return false;

        // The common sound comes after the check, so a cast that did nothing stays silent here.
        Cue.Sfx("sfx.skill", caster.Position, volume: 0.6f);
        return true;
    }

    private static partial Registered<SkillAttribute, ISkillBehaviour>[] FindAll();

    private static bool TryCast(ISkillBehaviour behaviour, SkillContext cast)
    {
        // A failing behaviour is logged and counts as not cast. Whatever it did before it threw is
        // not undone.
        try
        {
            return behaviour.Cast(cast);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return false;
        }
    }

    /// <summary>A row without a key is served by its id, alone or behind its class.</summary>
    private ISkillBehaviour? BehaviourOf(SkillDef skill) =>
        m_Behaviours.GetValueOrDefault(skill.BehaviourKey)
        ?? m_Behaviours.GetValueOrDefault(skill.Id)
        ?? m_Behaviours.GetValueOrDefault($"{skill.ClassId}.{skill.Id}");
}
