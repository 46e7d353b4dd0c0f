using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>Somebody whom a hero can aim at.</summary>
/// <param name="Point">The middle of the body.</param>
internal readonly record struct AimTarget(Transform Foe, Vector2 Point)
{
    /// <summary>All there are, near and far. On a guest's screen they are the host's.</summary>
    public static Borrowed<AimTarget> FindAll()
    {
        var found = Borrowed<AimTarget>.Empty();
        if (PlayerServices.Enemies is { } enemies)
        {
            for (int i = 0; i < enemies.Alive.Count; i++)
            {
                if (enemies.Alive[i].OrNone() is { IsAlive: true } enemy)
                    Add(enemy.Transform);
            }
        }

        if (PlayerServices.Bosses?.Active.OrNone() is { IsAlive: true, IsIntroPlaying: false } boss)
            Add(boss.Transform);

        ExtraAimTargets.All.RemoveAll(static extra => !extra.Exists());
        foreach (var extra in ExtraAimTargets.All)
            Add(extra);

        foreach (var foe in GuestSeat.Foes)
        {
            if (foe.Transform.Exists())
                found.Items.Add(new(foe.Transform, foe.Centre));
        }

        return found;

        void Add(Transform foe) => found.Items.Add(new(foe, foe.Position + HeroBody.Middle));
    }
}
