using System.Text.Json;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>A weapon as it was rolled, on its way between the players; see <see cref="NetItem"/>.</summary>
public static class NetWeapon
{
    private const int LongestWeapon = 4096;

    /// <summary>Empty for a weapon that was not rolled.</summary>
    public static string Write(WeaponDef? weapon) => weapon?.Instance is { } roll ? Json.Write(roll) : "";

    /// <summary>None for no weapon and for one that this game does not know. Text that is no weapon throws a <see cref="JsonException"/>.</summary>
    public static WeaponDef? Read(string json)
    {
        var roll = json.Length == 0 ? null : Json.Read<WeaponInstance>(json, LongestWeapon);
        if (roll is null)
            return null;

        roll.ItemLevel = Math.Clamp(roll.ItemLevel, 1, NetItem.HighestLevel);
        roll.Upgrade = Math.Clamp(roll.Upgrade, 0, WeaponRolls.MaxUpgrade);
        roll.Affixes.RemoveAll(static affix => !float.IsFinite(affix.Value));
        return roll.Resolved;
    }
}
