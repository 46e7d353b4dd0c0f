using System.Text.Json;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>A weapon as it was rolled, on its way between the players; see <see cref="NetItem"/>.</summary>
public static class NetWeapon
{
    /// <summary>Empty for a weapon that was not rolled.</summary>
    public static string Write(WeaponDef? weapon) => weapon?.Instance is { } roll ? Json.Write(roll) : "";

    /// <summary>None for no weapon and for one that this game does not know. Text that is no weapon throws a <see cref="JsonException"/>.</summary>
    public static WeaponDef? Read(string json)
    {
        var roll = json.Length == 0 ? null : Json.Read<WeaponInstance>(json, NetReader.LongestText);
        if (roll is null)
            return null;

        roll.Rarity = (Rarity)Math.Clamp((int)roll.Rarity, (int)Rarity.Common, (int)Rarity.Mythic);
        roll.ItemLevel = Math.Clamp(roll.ItemLevel, 1, NetItem.HighestLevel);
        roll.Upgrade = Math.Clamp(roll.Upgrade, 0, WeaponRolls.MaxUpgrade);
        AffixRoller.Limit(roll.Affixes, roll.Rarity, roll.ItemLevel);
        return roll.Resolved;
    }
}
