using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Goes from the town into an online game, through the lobby's own buttons.</summary>
internal sealed class Lobby(Session session, Hands hands)
{
    private const double PressGapSeconds = 0.8;
    private const string OnlineButton = "HubMenu/Btn ui.net.hud_button/Button";

    private double m_NextPress;

    /// <summary>Presses the next button on the way to a game of one's own.</summary>
    public void Host()
    {
        if (!CoopNetHost.Hosting)
            Press(static control => Screens.PathOf(control) == "Panel/Host/Host");
        else if (GameServices.Get<IUIService>() is { AnyPanelOpen: true })
            Press(static control => control.SceneObject.Name == "Close");
    }

    /// <summary>Presses the next button on the way into the host's game.</summary>
    public void Join(string hostName, bool throughServer)
    {
        if (!CoopNetGuest.Active && !CoopNetGuest.JoiningCode)
            Press(control => control.SceneObject.Name == "Join" && IsWanted(NameBeside(control)));

        // A game on this network is found there too, and marked.
        bool IsWanted(string name) =>
            name.StartsWith(hostName, StringComparison.Ordinal) && name.Contains(Loc.T("ui.net.lan_tag")) != throughServer;
    }

    private static string NameBeside(Selectable join) =>
        join.SceneObject.Parent.OrNone()?.FindChild("Name").OrNone()?.Get<TextElement>().OrNone()?.Text ?? "";

    private void Press(Predicate<Selectable> isWanted)
    {
        if (session.Seconds < m_NextPress)
            return;

        m_NextPress = session.Seconds + PressGapSeconds;
        bool isOpen = GameServices.Get<IUIService>() is { AnyPanelOpen: true };
        foreach (var control in Selectable.All)
        {
            if (!control.Interactable || !Screens.IsOnTop(control) || !(isOpen ? isWanted(control) : Screens.PathOf(control) == OnlineButton))
                continue;

            session.Tell($"presses {Screens.PathOf(control)}");
            hands.Press(control);
            return;
        }
    }
}
