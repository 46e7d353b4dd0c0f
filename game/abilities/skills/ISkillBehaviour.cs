namespace Veyldrift.Abilities;

/// <summary>What an active skill does. One object serves every cast, so all that belongs to a cast lives elsewhere.</summary>
internal interface ISkillBehaviour
{
    /// <summary>False when nothing happened, as without a target; such a cast is free.</summary>
    bool Cast(SkillContext cast);
}
