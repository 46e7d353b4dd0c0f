using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>Counts over all runs how many of each enemy have fallen. The bosses are counted by the run.</summary>
public static class HubBestiaryTracker
{
    public static void Install() => EventBus.Subscribe<EnemyKilledEvent>(OnKill);

    public static long Kills(string? enemyId) => CountOf("kill.", enemyId);

    public static long BossKills(string? bossId) => CountOf("boss.", bossId);

    private static long CountOf(string kind, string? id) => string.IsNullOrEmpty(id) || !Profile.IsLoaded ? 0 : Profile.Data.Counter(kind + id);

    private static void OnKill(EnemyKilledEvent kill)
    {
        if (kill is { IsBoss: false, Def: { } enemy } && Profile.IsLoaded)
            Profile.Data.AddCounter("kill." + enemy.Id, 1);
    }
}
