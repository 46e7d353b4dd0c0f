/*
 * Finds the localized name to show for a deadly hit. It searches from the hit's source up through
 * its parents, for an enemy first and then for a boss. When neither is found, the hit's Hazard
 * flag chooses between two general texts.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Player;

/// <summary>Who is to blame for a hero's death.</summary>
internal static class Killer
{
    public static string NameOf(in DamageInfo hit) =>
        PlayerServices.Ask(hit.Source.OrNone(), NameOf, "killer name", null) ??
        Loc.T(hit.Has(DamageFlags.Hazard) ? "ui.player.killer_hazard" : "ui.player.killer_unknown");

    private static string? NameOf(SceneObject source)
    {
        if (source.GetInParents<IEnemy>() is var enemy && enemy.Exists())
            return Loc.T(enemy.Def.NameKey);

        var boss = source.GetInParents<IBoss>();
        if (!boss.Exists())
            return null;

        // A hidden boss goes by the unknown name, so that a death does not reveal it.
        return SecretMinis.IsHidden(boss.Def) ? Loc.T("ui.bosses.unknown_name") : Loc.T(boss.Def.NameKey);
    }
}
