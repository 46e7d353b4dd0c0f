using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Playtest;

/// <summary>Looks for the host's game in the lobby, joins it and stays until it is over.</summary>
internal sealed class CoopGuestPlay(Session session, PlayOptions options)
{
    // So long a host who has closed the game needs at most to open it again.
    private const double PatienceWithHost = 45;

    private double m_LastTogether;
    private long m_LastPicture;

    public string Play()
    {
        var hands = new KeyboardHands();
        var lobby = new Lobby(session, hands);
        var follower = new Follower(session, hands, new Rng(options.Seed + 1));
        var tester = new Tester(session, options);
        session.Intent = () => follower.Intent;

        // Whether the two get on shows at the host.
        session.Patience = double.PositiveInfinity;
        bool hasPlayed = false;
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck && !(hasPlayed && IsOver()))
        {
            hasPlayed |= session.State == GameState.Remote;
            if (CoopNetGuest.Playing)
            {
                follower.Step();
            }
            else if (session.State == GameState.Hub)
            {
                lobby.Join(options.HostName, throughServer: options.Online is not null);
                session.Step();
                hands.EndTaps();
            }
            else
            {
                tester.Step();
            }

            if (CoopPlay.IsPictureDue(ref m_LastPicture))
                session.TakePicture($"{m_LastPicture % 10_000:0000}-{session.State}");
        }

        if (!hasPlayed)
            session.Findings.Add("The guest never got into the host's game");
        return $"{session.Costs}\n{session.Place}";
    }

    private bool IsOver()
    {
        if (CoopNetGuest.Active)
            m_LastTogether = session.Seconds;
        return session.Seconds - m_LastTogether > (options.CloseSeconds is null ? 0 : PatienceWithHost);
    }
}
