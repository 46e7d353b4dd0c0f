using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A hero's class skill and its cooldown.</summary>
public interface ISkillCaster
{
    SkillDef? Equipped { get; }

    int Rank { get; }

    /// <summary>1 right after a cast, 0 when ready.</summary>
    float Cooldown01 { get; }

    /// <summary>In seconds.</summary>
    float CooldownRemaining { get; }

    bool Ready { get; }

    void ReduceCooldown(float seconds);
}
