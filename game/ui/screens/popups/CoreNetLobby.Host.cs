/*
 * Runs the hosting side of the lobby: a form for name, password and visibility, and in the same
 * place a panel with code, listing and addresses once a game is open. BuildHost creates both, and
 * RefreshHost shows one of them, depending on whether CoopNetHost has an instance. ToggleHost
 * opens or closes the game, and OpenGame copies the form into CoopNetHost's static listing
 * settings, which ShowListing reads back. Button handlers change state first and then call
 * Refresh, so what is on the screen follows from CoopNetHost, OnlineLobby, m_Public and
 * m_HasServer.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

// Hosting: a form until the game is open, then how it stands.
public sealed partial class CoreNetLobby
{
    /// <summary>
    /// The line is 24 high and so ends at -94, just above the addresses at -98.
    /// </summary>
    private const float ListingTop = -70f;
    private const int MostOtherAddresses = 2;

    private static readonly Vector2 s_SideButtonSize = new(62f, 18f);

    private UIRect m_Setup = null!;
    private TextField m_GameName = null!;
    private TextField m_Password = null!;
    private Image m_PublicCheck = null!;
    private CanvasText m_Hint = null!;
    /// <summary>
    /// The player's choice in the form. A game that is already open goes by CoopNetHost.ListPublic
    /// instead.
    /// </summary>
    private bool m_Public = true;

    /// <summary>Codes, the open games and voices need one.</summary>
    private bool m_HasServer;
    /// <summary>
    /// Shown only when there is a server. Each build step appends to it, so their order does not
    /// matter, but a step that assigned a fresh array would lose the others' parts.
    /// </summary>
    private UIRect[] m_ForServer = [];

    private UIRect m_Hosting = null!;
    private CanvasText m_HostStatus = null!;
    private CanvasText m_Code = null!;
    private CanvasText m_CodeNote = null!;
    private Button m_CodeButton = null!;
    private Image m_ListingLock = null!;
    private CanvasText m_Listing = null!;
    private Button m_ListAgain = null!;
    private CanvasText m_HostAddress = null!;

    private Button m_HostButton = null!;
    private UIPadDefault? m_PadDefault;

    private void BuildHost(UIRect column)
    {
        Caption(column, "ui.net.host_caption", 10f).Rect.Place(Vector2.Up, new(HostWidth, 14f));
        // Setup and Hosting take up the same area, so just one of them may be active at a time.
        m_Setup = UIKit.Rect(column, "Setup").Place(Vector2.Up, new(HostWidth, 160f), new(0f, -16f));
        m_Hosting = UIKit.Rect(column, "Hosting").Place(Vector2.Up, new(HostWidth, 160f), new(0f, -16f));
        BuildSetup();
        BuildHosting();
        m_HostButton = UIKit.LocButton(column, "ui.net.host", ToggleHost, ButtonStyle.Primary, name: "Host");
        m_HostButton.Rect.Place(Vector2.Zero, new(HostWidth, 28f));
    }

    private void BuildSetup()
    {
        m_GameName = Input(m_Setup, placeholderKey: null, LongestGameName);
        m_Password = Input(m_Setup, "ui.net.password_optional", LongestPassword, isSecret: true);
        var box = UIKit.Button(m_Setup, null, TogglePublic, name: "Public");
        UIKit.DropEmptyLabel(box);
        m_PublicCheck = UIKit.Image(box.Rect, "ui.icon_check", UITheme.Gold, name: "Check");
        var label = UIKit.Localize(Line(m_Setup, UITheme.Text, "PublicLabel"), "ui.net.public");
        m_Hint = Line(m_Setup, UITheme.TextDim, "Hint", TextAlignment.TopLeft);

        m_GameName.Rect.Place(Vector2.Up, new(HostWidth, 24f));
        // Password and hint get no place here, because theirs depends on m_HasServer and
        // RefreshHost sets it.
        box.Rect.Place(Vector2.Up, new(16f, 16f), new(0f, -58f));
        m_PublicCheck.Rect.Stretch(2f);
        label.Rect.Place(Vector2.Up, new(HostWidth - 22f, 16f), new(22f, -58f));
        m_ForServer = [.. m_ForServer, m_GameName.Rect, box.Rect, label.Rect];
    }

    private void BuildHosting()
    {
        m_HostStatus = Line(m_Hosting, UITheme.Text, "Status");
        var caption = Caption(m_Hosting, "ui.net.internet_code", 8f);
        m_Code = UIKit.FitLine(UIKit.Text(m_Hosting, null, 16f, UITheme.Gold, TextAlignment.Left, "Code"), min: 12f);
        m_Code.CharacterSpacing = 6f;
        m_CodeNote = Line(m_Hosting, UITheme.TextDim, "CodeNote");
        m_CodeButton = UIKit.LocButton(m_Hosting, "ui.net.copy", PressCode, fontSize: 8f, name: "CodeButton");
        m_ListingLock = Lock(m_Hosting);
        m_Listing = Line(m_Hosting, UITheme.Text, "Listing", TextAlignment.TopLeft);
        m_ListAgain = UIKit.LocButton(m_Hosting, "ui.net.retry", ListAgain, fontSize: 8f, name: "ListAgain");
        m_HostAddress = Line(m_Hosting, UITheme.Text, "Address", TextAlignment.TopLeft);

        m_HostStatus.Rect.Place(Vector2.Up, new(HostWidth, 24f));
        caption.Rect.Place(Vector2.Up, new(HostWidth, 12f), new(0f, -28f));
        m_Code.Rect.Place(Vector2.Up, new(132f, 22f), new(0f, -40f));
        // Shares its place with the code. ShowCode shows the note only while there is no code.
        m_CodeNote.Rect.Place(Vector2.Up, new(132f, 24f), new(0f, -40f));
        m_CodeButton.Rect.Place(Vector2.Up, s_SideButtonSize, new(138f, -42f));
        m_ListAgain.Rect.Place(Vector2.Up, s_SideButtonSize, new(138f, ListingTop - 2f));
        m_ListingLock.Rect.Place(Vector2.Up, s_IconSize, new(0f, ListingTop));
        m_ForServer = [.. m_ForServer, caption.Rect];
    }

    private void RefreshHost()
    {
        var host = CoopNetHost.Instance;
        bool isHosting = host.Exists();
        // The pad's default moves with the state: the host button while the form shows, the code
        // button once a game is open.
        UIPadDefault.Set(ref m_PadDefault, isHosting ? m_CodeButton : m_HostButton);
        m_Setup.Active = !isHosting;
        m_Hosting.Active = isHosting;
        foreach (var part in m_ForServer)
            part.Active = m_HasServer;
        // Without a server the name field and the public box are hidden, so the parts below move
        // up into their room: the password from -28 to 0, the hint from -80 to -30, the addresses
        // from -98 to -28.
        m_Password.Rect.Place(Vector2.Up, new(HostWidth, 24f), new(0f, m_HasServer ? -28f : 0f));
        m_Hint.Rect.Place(Vector2.Up, new(HostWidth, 60f), new(0f, m_HasServer ? -80f : -30f));
        m_HostAddress.Rect.Place(Vector2.Up, new(HostWidth, 22f), new(0f, m_HasServer ? -98f : -28f));
        UIKit.Localize(UIKit.LabelOf(m_HostButton)!, isHosting ? "ui.net.host_stop" : "ui.net.host");
        UIKit.SetStyle(m_HostButton, isHosting ? ButtonStyle.Danger : ButtonStyle.Primary);
        if (!host.Exists())
        {
            m_PublicCheck.Rect.Active = m_Public;
            m_Hint.Text = Loc.T(!m_HasServer ? "ui.net.host_hint_lan" : m_Public ? "ui.net.host_hint_public" : "ui.net.host_hint_code");
            return;
        }

        // A guest over the network comes first, then a second player at this device; only with
        // neither is the game still waiting.
        m_HostStatus.Text =
            host.HasGuest ? Loc.T("ui.net.host_with", host.GuestName) :
            Loc.T(Party.IsPair ? "ui.net.local_p2" : "ui.net.host_waiting");
        m_HostAddress.Text = AddressesOf(host);
        bool hasCode = ShowCode(host);
        ShowListing(hasCode);
    }

    /// <summary>
    /// The likeliest one, and in a second line those by which only some may reach this device, as through a VPN. The usual port goes without
    /// saying.
    /// </summary>
    private static string AddressesOf(CoopNetHost host)
    {
        string port = host.Port == UdpTransport.UsualPort ? "" : $":{host.Port}";
        // With no address known, a question mark takes its place, still followed by an unusual
        // port.
        string first = Loc.T("ui.net.lan_address", (host.Addresses.Count > 0 ? host.Addresses[0].Text : "?") + port);
        // Of four addresses A, B, C and D, A is in the first line, B and C are in the second, and
        // D is left out.
        string others = string.Join("  ", host.Addresses.Skip(1).Take(MostOtherAddresses).Select(address => address.Text + port));
        return others == "" ? first : $"{first}\n{UIKit.Colorize(others, UITheme.TextDim)}";
    }

    /// <summary>False if there is none and none will come.</summary>
    private bool ShowCode(CoopNetHost host)
    {
        // An error counts only once no request is pending, so a retry shows the pending note again
        // instead of the old error.
        bool hasFailed = !host.CodePending && host.CodeError is not null;
        m_Code.Text = host.Code;
        m_Code.Rect.Active = host.Code is not null;
        m_CodeNote.Rect.Active = host.Code is null && m_HasServer;
        m_CodeNote.Text = Loc.T(hasFailed ? host.CodeError : "ui.net.code_pending");
        m_CodeNote.Color = hasFailed ? UITheme.Bad : UITheme.TextDim;
        // With a code the button copies it, after a failure it asks again, and while a request is
        // pending it is hidden. PressCode makes the same choice by whether there is a code.
        m_CodeButton.Rect.Active = host.Code is not null || (hasFailed && m_HasServer);
        UIKit.Localize(UIKit.LabelOf(m_CodeButton)!, host.Code is null ? "ui.net.retry" : "ui.net.copy");
        // True also while the code is pending, and without a server as long as no error is set.
        // That is why ShowListing checks m_HasServer as well.
        return !hasFailed;
    }

    /// <summary>Only a game with a code can stand in the list.</summary>
    private void ShowListing(bool hasCode)
    {
        bool isPublic = CoopNetHost.ListPublic;
        // A password matters here only for a public game; a private one shows no lock.
        bool isLocked = isPublic && !string.IsNullOrEmpty(CoopNetHost.ListPassword);
        bool hasFailed = isPublic && hasCode && !OnlineLobby.Listed && OnlineLobby.ListError is not null;
        // Room for the lock on the left and for the retry button on the right. A locked game whose
        // listing failed gives up 14 + 62 + 4 = 80 units of the line's width.
        float left = isLocked ? 14f : 0f;
        float right = hasFailed ? s_SideButtonSize.X + 4f : 0f;
        m_ListAgain.Rect.Active = hasFailed;
        m_ListingLock.Rect.Active = isLocked && hasCode && m_HasServer;
        // A private game says so even without a code, while a public one needs a code that is
        // there or on its way.
        m_Listing.Rect.Active = m_HasServer && (hasCode || !isPublic);
        m_Listing.Rect.Place(Vector2.Up, new(HostWidth - left - right, 24f), new(left, ListingTop));
        m_Listing.Color = hasFailed ? UITheme.Bad : UITheme.Text;
        m_Listing.Text =
            !isPublic ? Loc.T("ui.net.private_game") :
            OnlineLobby.Listed ? Loc.T("ui.net.listed", CoopNetHost.ListName ?? DefaultGameName) :
            Loc.T(OnlineLobby.ListError ?? "ui.net.listing");
    }

    private void ListAgain()
    {
        OnlineLobby.Retry();
        Cue.UiSound("sfx.ui_confirm");
        Refresh();
    }

    /// <summary>
    /// Closing with a guest inside asks first, and CloseGame then runs only on confirmation. While
    /// this player is a guest in another game, the press opens nothing.
    /// </summary>
    private void ToggleHost()
    {
        var host = CoopNetHost.Instance;
        if (host.Exists() && host.HasGuest)
        {
            Ui.ShowConfirm(
                Loc.T("ui.net.host_stop"), Loc.T("ui.net.host_stop_body", host.GuestName), Loc.T("ui.net.host_stop"), onConfirm: CloseGame);
        }
        else if (CoopNetHost.Hosting)
        {
            CloseGame();
        }
        else if (!CoopNetGuest.Active)
        {
            // Listening stops before the game opens. It starts again in CloseGame, or in OpenGame
            // if opening fails.
            StopListening();
            OpenGame();
        }

        Refresh();
    }

    /// <summary>
    /// The order matters: ListNow returns early while a game is hosted, so Close comes first. The
    /// confirm dialog may call this long after ToggleHost has refreshed, so it refreshes by itself.
    /// </summary>
    private void CloseGame()
    {
        CoopNetHost.Close();
        Listen();
        ListNow(byHand: false);
        Refresh();
    }

    private void OpenGame()
    {
        // A null name is stored as an empty string and the game is listed under the default name.
        // It is saved before opening, so a failed attempt keeps it, whereas the password is not
        // stored in the preferences.
        string? name = OnlineLobby.CleanName(m_GameName.Text);
        Preferences.Set(GameNameKey, name ?? "");
        Preferences.Save();
        CoopNetHost.ListPublic = m_Public;
        CoopNetHost.ListName = name ?? DefaultGameName;
        // An empty field becomes null, which stands for no password.
        CoopNetHost.ListPassword = m_Password.Text.Length > 0 ? m_Password.Text : null;
        if (!CoopNetHost.Open(out string error))
        {
            ShowError($"{Loc.T("ui.net.host_failed")} ({error})");
            Listen();
            return;
        }

        ShowError("");
        // Asks for the code, which needs a server. Without one the game can be reached by its
        // addresses only.
        if (m_HasServer)
            CoopNetHost.Instance.OrNone()?.OpenInternet();
        // The list is not fetched anew while hosting, so the old games would go stale. CloseGame
        // asks for them again.
        m_Online = [];
    }

    /// <summary>Counts for the next game.</summary>
    private void TogglePublic()
    {
        m_Public = !m_Public;
        Preferences.Set(PublicKey, m_Public ? 1 : 0);
        Preferences.Save();
        Cue.UiSound("sfx.ui_confirm");
        Refresh();
    }

    /// <summary>Copies the code, or asks again for one.</summary>
    private void PressCode()
    {
        if (CoopNetHost.Instance.OrNone() is not { } host)
            return;

        // No code means that the button stood for a retry, so nothing is copied and a new request
        // goes out.
        if (host.Code is not { } code)
        {
            host.OpenInternet();
            Refresh();
            return;
        }

        Clipboard.Text = code;
        Cue.Tell(Loc.T("ui.net.code_copied"));
        Cue.UiSound("sfx.ui_confirm");
    }
}
