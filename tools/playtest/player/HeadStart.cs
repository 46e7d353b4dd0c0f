using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>What the options give the tester beyond a new player's means.</summary>
internal static class HeadStart
{
    // Falls and the like take a share of the health, however much there is, so that it must also come back.
    private static readonly StatMod[] s_Strength =
    [
        StatMod.Mult(StatType.MaxHealth, 99f), StatMod.Flat(StatType.HealthRegenPerSec, 150f), StatMod.Flat(StatType.Damage, 9f),
    ];

    private static void Strengthen(IPlayer hero) => hero.Stats.SetMods("playtest", s_Strength);

    public static void StrengthenParty()
    {
        foreach (var hero in new[] { Party.Own.Hero.OrNone(), Party.Friend.Hero.OrNone() })
        {
            if (hero.Exists())
                Strengthen(hero);
        }
    }

    public static void Give(PlayOptions options)
    {
        if (options.Strong)
        {
            if (options.Weak != "host")
                EventBus.Subscribe<PlayerSpawnedEvent>(static spawned => Strengthen(spawned.Player));
            if (options.Weak != "friend")
                Party.FriendSpawned += Strengthen;
        }

        if (options.Sigils > 0)
            EventBus.Subscribe<RunStartedEvent>(_ => GameServices.Get<IRunService>()!.HostRun!.Sigils = options.Sigils);

        // Two players want two heroes to choose from.
        foreach (var playable in options.IsLocal ? ContentDB.Classes.All : [])
            Profile.Data.GetClass(playable.Id).Unlocked = true;

        if (options.ClassId is { } id)
        {
            Profile.Data.GetClass(id).Unlocked = true;
            Profile.Data.SelectedClass = id;
        }

        // The run's setup proposes the highest that is open.
        var hero = Profile.Data.GetClass(Profile.Data.SelectedClass);
        hero.MaxGloomUnlocked = Math.Max(hero.MaxGloomUnlocked, options.Gloom);
        Profile.MarkDirty();
    }
}
