using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>What a player has learnt, put on and bought at home works in every run that they play.</summary>
internal sealed class HomeDeeds(Players players, PlayOptions options)
{
    private const string Name = "what is owned at home";
    private const double WaitSeconds = 2;
    private const float BadlyHurt = 0.1f;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        if (ParityPlay.IsWanted(options, Name))
            keep(Name, Compare);
    }

    private Outcome Compare()
    {
        var poor = Begin(static () => { });
        double poorSip = Drink();
        var rich = Begin(() => players.Enrich(players.Hero.ClassId));
        var changes = Account.Changes(poor, rich).Where(static change => !change.Key.StartsWith("profile.", StringComparison.Ordinal)).ToDictionary();
        changes["hero.sip"] = Math.Round(Drink() / Math.Max(poorSip, 0.01), 2);
        return new Outcome(changes, [], SameWithin: 1.1);
    }

    private Dictionary<string, double> Begin(Action prepare)
    {
        players.GoHome();
        prepare();
        players.Wait(WaitSeconds);
        players.Begin(options.Seed);
        return players.Account();
    }

    /// <summary>The share of the health that one charge of the flask gives back.</summary>
    private double Drink()
    {
        players.Seat.FlaskCharges = Math.Max(1, players.Seat.FlaskCharges);
        players.Hero.Health.SetShare(BadlyHurt);
        players.Wait(WaitSeconds);
        float before = players.Hero.Health.Normalized;
        players.Press(Deed.Flask);
        players.Wait(WaitSeconds);
        return players.Hero.Health.Normalized - before;
    }
}
