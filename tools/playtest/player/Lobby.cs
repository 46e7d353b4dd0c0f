using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Goes from the town or a run into an online game, through the lobby's own buttons.</summary>
internal sealed class Lobby(Session session, Hands hands)
{
    private const double PressGapSeconds = 0.8;
    private const string OnlineButton = "HubMenu/Btn ui.net.hud_button/Button";
    private const string PauseButton = "Panel/Actions/Btn ui.net.pause_button";
    private const string ResumeButton = "Panel/Actions/Btn ui.core.pause.resume";

    private double m_NextPress;
    private Task<OnlineLobby.ListResult>? m_Listing;

    /// <summary>Presses the next button on the way to a game of one's own.</summary>
    public void Host()
    {
        if (!CoopNetHost.Hosting)
            Press(static control => Screens.PathOf(control) is "Panel/Host/Host" or PauseButton);
        else if (!InputFocus.IsInWorld)
            Press(static control => control.SceneObject.Name == "Close" || Screens.PathOf(control) == ResumeButton);
    }

    /// <summary>Presses the next button on the way into the host's game.</summary>
    public void Join(string hostName, bool throughServer)
    {
        if (CoopNetGuest.Active || CoopNetGuest.JoiningCode)
            return;

        if (throughServer)
            JoinByCode(hostName);
        else
            Press(control => control.SceneObject.Name == "Join" && NameBeside(control).StartsWith(hostName, StringComparison.Ordinal));
    }

    /// <summary>The lobby itself would take the shorter way, since both games are on one machine.</summary>
    private void JoinByCode(string hostName)
    {
        if (m_Listing is { IsCompleted: false } || session.Seconds < m_NextPress)
            return;

        m_NextPress = session.Seconds + PressGapSeconds;
        if (m_Listing?.Result.Games.FirstOrDefault(game => game.Host == hostName)?.Code is { } code)
            CoopNetGuest.JoinCode(code, onFailed: null);
        m_Listing = OnlineLobby.ListAsync();
    }

    private static string NameBeside(Selectable join) =>
        join.SceneObject.Parent.OrNone()?.FindChild("Name").OrNone()?.Get<TextElement>().OrNone()?.Text ?? "";

    private void Press(Predicate<Selectable> isWanted)
    {
        if (session.Seconds < m_NextPress)
            return;

        m_NextPress = session.Seconds + PressGapSeconds;
        bool isClosed = InputFocus.IsInWorld;
        if (isClosed && session.State == GameState.Run)
        {
            hands.Do(Deed.Back);
            return;
        }

        foreach (var control in Selectable.All)
        {
            if (!control.Interactable || !Screens.IsOnTop(control) || !(isClosed ? Screens.PathOf(control) == OnlineButton : isWanted(control)))
                continue;

            session.Tell($"presses {Screens.PathOf(control)}");
            hands.Press(control);
            return;
        }
    }
}
