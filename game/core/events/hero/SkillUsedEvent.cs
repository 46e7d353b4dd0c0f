/*
 * Reports which skill was used; the hero may be none.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct SkillUsedEvent(SkillDef Skill, IPlayer? Player) : IHeroEvent;
