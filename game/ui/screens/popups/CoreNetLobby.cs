/*
 * Opens and closes the lobby and keeps it up to date while it is open. Present resets what the
 * last visit left, starts listening on the local network and shows the view as a modal. From then
 * on Tick polls the discovery, lists games and refreshes the widgets when each is due, and closes
 * the lobby once the guest is playing. Close and ForceClose both go through Leave, which undoes
 * what Present began, and m_Open tells the rest whether the lobby is up.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

/// <summary>Where online games are hosted and joined. It only drives the sessions: what it has begun goes on when it is closed.</summary>
public sealed partial class CoreNetLobby : CoreView, ICoreModal
{
    private const float FadeSeconds = 0.14f;
    private const double RefreshSeconds = 0.5;

    private const string GameNameKey = "vd.net.game_name";
    private const string PublicKey = "vd.net.game_public";
    private const string AddressKey = "vd.net.last_address";

    /// <summary>
    /// Null while nothing is listened for, also after Listen has failed, so Tick has to allow for
    /// that.
    /// </summary>
    private LanDiscovery? m_Lan;
    private bool m_Open;
    private double m_NextRefresh;

    public bool ModalOpen => m_Open;

    public override Cover Cover => m_Open ? Cover.Menu : Cover.None;

    private static string DefaultGameName => Loc.T("ui.net.game_default", NetIdentity.PlayerName);

    public void Present()
    {
        m_Open = true;
        m_Page = 0;
        m_Entries.Clear();
        m_HasServer = OnlineServer.IsSet;
        // An active guest session keeps the note that stands there.
        if (!CoopNetGuest.Active)
            ShowError("");
        CloseAsk();
        Listen();
        RecallChoices();
        ListNow(byHand: false);
        Refresh();

        ShowView(FadeSeconds);
        Ui.PushModal(this);
        CorePunch.On(m_Panel).Punch(0.05f, 0.25f);
        Cue.UiSound("sfx.ui_open");
    }

    public void Close()
    {
        if (!m_Open)
            return;

        Leave();
        HideView(FadeSeconds);
        Cue.UiSound("sfx.ui_back");
    }

    public void OnBack()
    {
        // Back takes away the innermost layer first: the password box, then the lobby.
        if (m_Ask.Active)
            CloseAsk();
        else
            Close();
    }

    /// <summary>Closes at once and without a sound.</summary>
    public void ForceClose()
    {
        Leave();
        HideImmediate();
    }

    protected override void Tick(float deltaTime)
    {
        if (!m_Open)
            return;

        m_Lan?.Tick();
        if (Clock.PreciseRealTime >= m_NextList)
            ListNow(byHand: false);
        if (Clock.PreciseRealTime >= m_NextRefresh)
            Refresh();
        // Comes last, since it disposes of m_Lan and hides the view.
        if (CoopNetGuest.Playing)
            ForceClose();
    }

    private void Listen()
    {
        // A discovery that runs already is kept, and a host looks for no other games.
        if (m_Lan is not null || CoopNetHost.Hosting)
            return;

        m_Lan = new LanDiscovery();
        // Failure costs only the local games: it is logged, the discovery is disposed of, and as
        // m_Lan is null again the next Present tries anew.
        if (!m_Lan.Listen(out string error))
        {
            Log.Info($"[Net] LAN listen off: {error}");
            StopListening();
        }
    }

    private void StopListening()
    {
        m_Lan?.Dispose();
        m_Lan = null;
    }

    private void Leave()
    {
        // Set first, so that ModalOpen and Cover already answer as closed when the modal is
        // removed.
        m_Open = false;
        StopListening();
        CloseAsk();
        Ui.RemoveModal(this);
    }

    private void RecallChoices()
    {
        // The line and the stored text are emptied together; with only the line cleared, the next
        // step would fetch the same code back from the preferences.
        if (m_UnknownCode is not null && OnlineRelay.AsCode(m_Address.Text) == m_UnknownCode)
        {
            m_Address.Text = "";
            Preferences.Set(AddressKey, "");
        }

        // Only empty lines are filled, so what was typed before closing is still there on the next
        // visit.
        if (m_Address.Text.Length == 0)
            m_Address.Text = Preferences.GetText(AddressKey);
        if (m_GameName.Text.Length == 0)
            m_GameName.Text = Preferences.GetText(GameNameKey);
        // With nothing stored the default of 1 makes the game public.
        m_Public = Preferences.GetInt(PublicKey, 1) == 1;
        ShowPlayerName();
    }

    private void Refresh()
    {
        // Each call moves the next one on, also when made by hand: after a press at 10.2 s the
        // timed refresh comes at 10.7 s.
        m_NextRefresh = Clock.PreciseRealTime + RefreshSeconds;
        UIKit.Localize(UIKit.LabelOf(m_Voice)!, OnlineVoice.Enabled ? "ui.net.voice_on" : "ui.net.voice_off");
        m_PlayerName.Interactable = !CoopNetHost.Hosting;
        RefreshHost();
        RefreshGames();
    }

    private void ShowError(string text) => ShowNote(text, UITheme.Bad);

    /// <summary>
    /// Errors and plain notes share one line, so text and colour change together.
    /// </summary>
    private void ShowNote(string text, Color color)
    {
        m_Error.Text = text;
        m_Error.Color = color;
    }

    private void ShowPlayerName()
    {
        m_PlayerName.SetWithoutNotice(NetIdentity.PlayerName);
        // The default game name contains the player's name, so it is written anew whenever that
        // may have changed.
        m_GameName.Placeholder.Text = DefaultGameName;
    }

    private void OnNameEdited(string name)
    {
        // The line is then filled from NetIdentity and not from the typed text, so it shows the
        // name that is really in use.
        NetIdentity.SetName(name);
        ShowPlayerName();
    }

    private void ToggleVoice()
    {
        // Switched first, so that the sound and the label tell the new state; Refresh spares the
        // label the wait of up to half a second.
        OnlineVoice.Enabled = !OnlineVoice.Enabled;
        Cue.UiSound(OnlineVoice.Enabled ? "sfx.ui_confirm" : "sfx.ui_back");
        Refresh();
    }
}
