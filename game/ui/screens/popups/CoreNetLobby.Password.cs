/*
 * Asks for a password before a game is joined. OpenAsk keeps the game and shows the box; JoinAsked
 * then hands game and password straight to Join, or, for a game with an online entry, first awaits
 * its code and joins by that. m_AskGame ties the steps together: CloseAsk clears it, and an answer
 * for a game that is no longer asked about is dropped.
 */
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

// The box that asks for a game's password.
public sealed partial class CoreNetLobby
{
    private static readonly Vector2 s_AskButtonSize = new(110f, 24f);

    private UIRect m_Ask = null!;
    private CanvasText m_AskTitle = null!;
    private TextField m_AskPassword = null!;
    private CanvasText m_AskNote = null!;
    private Button m_AskJoin = null!;
    private GameToJoin? m_AskGame;
    /// <summary>
    /// Set only across the await, so that one check runs at a time, whatever happens to the box
    /// meanwhile.
    /// </summary>
    private bool m_AskBusy;

    private void BuildAsk()
    {
        m_Ask = CoreWidgets.Dimmer(m_Panel, 0.6f, name: "Ask").Rect;
        var box = UIKit.Panel(m_Ask, "Box").Rect.Place(Vector2.Half, new(270f, 116f));
        UIKit.Frame(box, UITheme.Gold.WithAlpha(0.5f)).Rect.Stretch(-1f);
        m_AskTitle = UIKit.FitLine(UIKit.Text(box, null, 10f, UITheme.Gold, name: "Title"), min: 7f);
        m_AskPassword = Input(box, "ui.net.password", LongestPassword, isSecret: true);
        // The lambda reads m_AskJoin when Enter is pressed, so it may be wired before the button
        // is made.
        m_AskPassword.Entered += () => PressIfAble(m_AskJoin);
        m_AskNote = Line(box, UITheme.Bad, "Note", TextAlignment.Center);
        var cancel = UIKit.LocButton(box, "ui.core.cancel", CloseAsk, fontSize: 10f, name: "Cancel");
        m_AskJoin = UIKit.LocButton(box, "ui.net.join", JoinAsked, ButtonStyle.Primary, 10f, "Join");

        m_AskTitle.Rect.Place(s_TopCentre, new(250f, 16f), new(0f, -10f));
        m_AskPassword.Rect.Place(s_TopCentre, new(240f, 24f), new(0f, -32f));
        m_AskNote.Rect.Place(s_TopCentre, new(250f, 12f), new(0f, -60f));
        cancel.Rect.Place(s_BottomCentre, s_AskButtonSize, new(-60f, 10f));
        m_AskJoin.Rect.Place(s_BottomCentre, s_AskButtonSize, new(60f, 10f));
        m_Ask.Active = false;
    }

    private void OpenAsk(GameToJoin game)
    {
        m_AskGame = game;
        m_AskTitle.Text = Loc.T("ui.net.password_for", game.Name);
        m_AskNote.Text = "";
        m_AskPassword.Text = "";
        // A check that led to a join, or whose box was closed meanwhile, leaves the button off.
        m_AskJoin.Interactable = true;
        m_Ask.Active = true;
        ScreenChanges.Note();
        m_AskPassword.StartEditing();
        Cue.UiSound("sfx.ui_open");
    }

    private void CloseAsk()
    {
        // Present and Leave call this whether or not the box is open, and only a real change is
        // noted.
        if (m_Ask.Active)
            ScreenChanges.Note();
        m_AskGame = null;
        m_Ask.Active = false;
    }

    private void ShowAskError(string key)
    {
        m_AskNote.Text = Loc.T(key);
        // JoinAsked dims the note while it checks, so the colour has to be set again.
        m_AskNote.Color = UITheme.Bad;
    }

    private async void JoinAsked()
    {
        if (m_AskGame is not { } game || m_AskBusy)
            return;

        string password = m_AskPassword.Text;
        if (game.Online is null)
        {
            // Clears m_AskGame, which is why game and password were taken into locals before.
            CloseAsk();
            Join(game, password);
            return;
        }

        m_AskBusy = true;
        m_AskJoin.Interactable = false;
        m_AskNote.Text = Loc.T("ui.net.checking");
        m_AskNote.Color = UITheme.TextDim;
        var answer = await OnlineLobby.CodeOfAsync(game.Online, password);
        // Comes before the return below, or a dropped answer would block all later checks.
        m_AskBusy = false;
        // During the wait the screen may have gone, or the box been closed or opened for another
        // game: asked for A with B now open, the answer for A is ignored.
        if (IsDestroyed || m_AskGame != game)
            return;

        if (answer.ErrorKey is { } error)
        {
            ShowAskError(error);
            m_AskJoin.Interactable = true;
            // The box stays open with its error while the list behind it is fetched again.
            if (error == "ui.net.game_gone")
                ListNow(byHand: false);
            return;
        }

        CloseAsk();
        JoinCode(answer.Code);
    }
}
