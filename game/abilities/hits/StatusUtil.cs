using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

internal static class StatusUtil
{
    /// <summary>Takes every harmful status off the body, and returns how many there were.</summary>
    public static int Cleanse(SceneObject? body)
    {
        if (CombatUtil.StatusOf(body).OrNone() is not { } receiver)
            return 0;

        int cleansed = 0;
        foreach (var type in Enum.GetValues<StatusType>())
        {
            if (StatusRules.IsBeneficial(type) || !receiver.HasStatus(type))
                continue;

            receiver.ClearStatus(type);
            cleansed++;
        }
        return cleansed;
    }
}
