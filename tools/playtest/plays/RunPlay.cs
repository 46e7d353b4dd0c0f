using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>From the game's start, through the tutorial of a new profile, to the end of one run.</summary>
internal sealed class RunPlay(Session session, PlayOptions options)
{
    private const double PictureGapSeconds = 5;

    private static readonly StatMod[] s_Strength = [StatMod.Mult(StatType.MaxHealth, 99f), StatMod.Flat(StatType.Damage, 9f)];

    public string Play()
    {
        if (options.Strong)
            EventBus.Subscribe<PlayerSpawnedEvent>(static spawned => spawned.Player.Stats.SetMods("playtest", s_Strength));

        var tester = new Tester(session, options.Seed);
        using var table = new RunTable(session);
        session.Progress.Intent = () => tester.Intent;
        double nextPicture = 0;
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck)
        {
            tester.Step();
            if (session.State == GameState.Results && GameServices.Get<IRunService>()?.Current?.Config.Mode != RunMode.Tutorial)
                break;

            if (session.Seconds >= nextPicture)
            {
                nextPicture += PictureGapSeconds;
                session.TakePicture(session.State.ToString().ToLowerInvariant());
            }
        }

        return $"{table}\n{session.Costs}\n{session.Place}: {session.Findings.Count} findings";
    }
}
