using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Opens the game, waits for the guest in the town, and then plays a run like anybody else.</summary>
internal sealed class CoopHostPlay(Session session, PlayOptions options)
{
    // After the run, for the guest to follow.
    private const double SecondsInTown = 5;

    // The guest's tester knows the floor only by its partner's footsteps, and does not find the way back to them everywhere.
    private const double PatienceWithGuest = 15;
    private const float OutOfSight = 10f;

    private double m_TogetherAt;
    private long m_LastPicture;
    private bool m_IsOpening;

    public string Play()
    {
        NetIdentity.SetName(options.HostName);
        var hands = new KeyboardHands();
        var lobby = new Lobby(session, hands);
        var tester = new Tester(session, options) { Shares = true };
        var table = new RunTable(session);
        var closings = new Closings(session, options, new Rng(options.Seed + 4));
        bool hasRun = false;
        double endsAt = double.PositiveInfinity;
        while (session.Seconds < Math.Min(options.Minutes * 60, endsAt) && !session.Progress.IsStuck)
        {
            LeadGuest();
            hasRun |= table.Result is not null;
            if (!hasRun && table.ReachedAct > options.Acts)
                FallTogether();

            if (hasRun && session.State == GameState.Hub)
            {
                endsAt = Math.Min(endsAt, session.Seconds + SecondsInTown);
                tester.Rest();
                session.Step();
            }
            else if (MustOpen())
            {
                lobby.Host();
                session.Step();
                hands.EndTaps();
            }
            else
            {
                tester.Step();
            }

            if (!hasRun)
                closings.CloseWhenDue(ref table);
            if (CoopPlay.IsPictureDue(ref m_LastPicture))
                session.TakePicture($"{m_LastPicture % 10_000:0000}-{session.State}");
        }

        CoopNetHost.Close();
        table.Dispose();
        return $"{table}\n{session.Costs}\nclosed {closings.Count} times\n{session.Place}";
    }

    /// <summary>
    /// In the town it waits for its guest, and closes the lobby before it does anything else there. In a run that it has continued it plays on,
    /// once the lobby and the menu are closed again. From cards nothing leads there: they are answered first.
    /// </summary>
    private bool MustOpen()
    {
        m_IsOpening = session.State == GameState.Run && InputFocus.Cover != Cover.Screen
            && (!CoopNetHost.Hosting || (m_IsOpening && !InputFocus.IsInWorld));
        return m_IsOpening || (session.State == GameState.Hub && (!CoopNetHost.HasOnlineGuest || InputFocus.Top is CoreNetLobby));
    }

    private void LeadGuest()
    {
        if (Party.Own.Hero.OrNone() is not { IsAlive: true } hero || CoopService.Friend.OrNone() is not { IsAlive: true } guest
            || session.State != GameState.Run || Vector2.Distance(hero.Position, guest.Position) < OutOfSight)
        {
            m_TogetherAt = session.Seconds;
        }
        else if (session.Seconds > m_TogetherAt + PatienceWithGuest)
        {
            session.Tell("leads its lost guest the way");
            guest.Teleport(hero.Position);
        }
    }

    /// <summary>So that a run which has gone far enough is paid out to both.</summary>
    private static void FallTogether()
    {
        foreach (var hero in new[] { Party.Own.Hero.OrNone(), Party.Friend.Hero.OrNone() })
        {
            if (hero.Exists() && hero.IsAlive)
                hero.Health.Kill(null);
        }
    }
}
