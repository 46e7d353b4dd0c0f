using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Playtest;

/// <summary>Opens the game, waits for the guest in the town, and then plays a run like anybody else.</summary>
internal sealed class CoopHostPlay(Session session, PlayOptions options)
{
    private long m_LastPicture;

    public string Play()
    {
        NetIdentity.SetName(options.HostName);
        var hands = new KeyboardHands();
        var lobby = new Lobby(session, hands);
        var tester = new Tester(session, options);
        using var table = new RunTable(session);
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck && table.Result is null && !(table.ReachedAct > options.Acts))
        {
            if (session.State == GameState.Hub && !CoopNetHost.HasOnlineGuest)
            {
                lobby.Host();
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

        CoopNetHost.Close();
        return $"{table}\n{session.Costs}\n{session.Place}";
    }
}
