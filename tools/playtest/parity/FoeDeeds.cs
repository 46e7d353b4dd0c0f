/*
 * Puts the hero in front of one enemy or boss at a time and counts the hits that hurt. Play names
 * a deed for each wanted entry of the content tables and hands Suffer the matching spawn call.
 * Suffer resets the scene, listens for damage during a fixed time, then clears the field for the
 * next one.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Playtest;

/// <summary>Every foe and every lord against a hero who stands still: none spares a friend.</summary>
internal sealed class FoeDeeds(Players players, PlayOptions options)
{
    private const double FoeSeconds = 10;
    private const double LordSeconds = 40;

    private static readonly Vector2 s_FromHero = new(2.5f, 0f);
    private static readonly Vector2 s_HostFromHero = new(-6f, 0f);
    private static readonly Vector2 s_Arena = new(14f, 10f);

    /// <summary>
    /// Kept from the first use, so that later spawns and teleports share one spot even if blows
    /// have pushed the hero away.
    /// </summary>
    private Vector2? m_Place;

    /// <summary>Where the hero stood before the first of them.</summary>
    private Vector2 Place => m_Place ??= players.Hero.Position;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        foreach (var foe in ContentDB.Enemies.All.Where(foe => ParityPlay.IsWanted(options, $"foe {foe.Id}")))
        {
            keep($"foe {foe.Id}", () => Suffer(FoeSeconds, () => GameServices.Get<IEnemyService>()!.Spawn(foe, Place + s_FromHero, default)));
        }

        foreach (var lord in ContentDB.Bosses.All.Where(lord => ParityPlay.IsWanted(options, $"lord {lord.Id}")))
        {
            // Centred on Place: it reaches 7 to either side, and the lord appears 5 to the right,
            // inside it.
            var arena = new Rect(Place - s_Arena / 2f, s_Arena);
            keep($"lord {lord.Id}", () => Suffer(LordSeconds, () => GameServices.Get<IBossService>()!.Spawn(lord, Place + 2f * s_FromHero, arena)));
        }
    }

    private Outcome Suffer(double seconds, Action summon)
    {
        int blows = 0;
        void Count(DamageTakenEvent hit) => blows += hit.Target == players.Hero.Health && hit.Result is { Ignored: false, Total: > 0f } ? 1 : 0;

        players.Do("strong");
        players.Hero.Health.InvulnerableLocks = 0;
        players.Hero.Teleport(Place);
        players.Idle.OrNone()?.Teleport(Place + s_HostFromHero);
        players.Wait(0.5);
        EventBus.Subscribe<DamageTakenEvent>(Count);
        summon();
        players.Wait(seconds);
        EventBus.Unsubscribe<DamageTakenEvent>(Count);
        GameServices.Get<IEnemyService>()!.DespawnAll();
        GameServices.Get<IBossService>()!.DespawnAll();
        // With an endless tolerance any two positive counts are alike: 3 against 40 passes, 0
        // against 3 is a difference.
        return new Outcome(new() { ["blows"] = blows }, [], SameWithin: double.PositiveInfinity);
    }
}
