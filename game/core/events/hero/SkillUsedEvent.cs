using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Never published for the companion.</summary>
public readonly record struct SkillUsedEvent(SkillDef Skill);
