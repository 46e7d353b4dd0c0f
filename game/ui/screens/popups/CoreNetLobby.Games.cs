using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

// Joining: the games that stand open, or one whose code or address the player types.
public sealed partial class CoreNetLobby
{
    private const int RowCount = 5;
    private const double ListSeconds = 6;

    private HubViewPool<Row> m_Rows = null!;
    private IReadOnlyList<OnlineLobby.Game> m_Online = [];
    private bool m_ListBusy;
    private string? m_ListError;
    private double m_NextList;

    /// <summary>All games, in the order of their rows.</summary>
    private List<Entry> m_Entries = [];

    /// <summary>Which five of the games are shown.</summary>
    private int m_Page;

    private CanvasText m_ListEmpty = null!;
    private Button m_More = null!;
    private Button m_Refresh = null!;
    private CanvasText m_AddressCaption = null!;
    private TextField m_Address = null!;
    private Button m_JoinAddress = null!;

    /// <summary>It has led to no game. The player may have to correct it, so it stands there until the lobby is opened again.</summary>
    private string? m_UnknownCode;

    /// <summary>The mouse lies on a row, and its press is meant for the game that stands there.</summary>
    private bool IsPointedAt =>
        EventSystem.HitAt(Mouse.Position).OrNone() is { } hit && m_Rows.Shown.Any(row => hit.IsAtOrBelow(row.Root));

    private bool CanJoin => !CoopNetHost.Hosting && !CoopNetGuest.Active && !CoopNetGuest.JoiningCode && !m_AskBusy;

    /// <summary>Splits a typed address from its port, which may be left out.</summary>
    internal static (string Host, int Port) SplitAddress(string typed)
    {
        int colon = typed.LastIndexOf(':');
        return colon > 0 && int.TryParse(typed.AsSpan(colon + 1), NumberStyles.Integer, CultureInfo.InvariantCulture, out int port)
            ? (typed[..colon], port)
            : (typed, UdpTransport.UsualPort);
    }

    private void BuildGames(UIRect column)
    {
        Caption(column, "ui.net.open_games", 10f).Rect.Place(Vector2.Up, new(GamesWidth - 68f, 14f));
        m_Refresh = UIKit.LocButton(column, "ui.net.refresh", () => ListNow(byHand: true), fontSize: 6f, name: "Refresh");
        m_Refresh.Rect.Place(Vector2.One, new(64f, 15f));
        m_Rows = new HubViewPool<Row>(() => new Row(column, Choose), static row => row.Root.SceneObject);

        m_More = UIKit.Button(column, null, ShowMore, fontSize: 8f, name: "More");
        m_More.TurnsValues = true;
        m_More.Rect.Place(Vector2.Up, new(GamesWidth, 18f), new(0f, -18f - 24f * RowCount));

        m_ListEmpty = Line(column, UITheme.TextDim, "Empty");
        m_ListEmpty.Style = TextStyle.Italic;
        m_ListEmpty.Rect.Place(Vector2.Up, new(GamesWidth, 34f), new(0f, -18f));

        m_AddressCaption = Caption(column, "ui.net.address_or_code", 8f);
        m_AddressCaption.Rect.Place(Vector2.Zero, new(GamesWidth, 12f), new(0f, 32f));
        m_Address = Input(column, placeholderKey: null, LongestAddress);
        m_Address.Entered += () => PressIfAble(m_JoinAddress);
        m_Address.Rect.Place(Vector2.Zero, new(150f, 26f), new(0f, 2f));
        m_JoinAddress = UIKit.LocButton(column, "ui.net.join", JoinTyped, ButtonStyle.Primary, 10f, "JoinAddress");
        m_JoinAddress.Rect.Place(Vector2.Zero, new(66f, 26f), new(154f, 2f));
    }

    private void RefreshGames()
    {
        m_Entries = IsPointedAt ? InTheirPlaces(Entries()) : [.. Entries()];
        int pages = Math.Max(1, (m_Entries.Count + RowCount - 1) / RowCount);
        m_Page = Math.Min(m_Page, pages - 1);
        m_More.Rect.Active = pages > 1;
        UIKit.LabelOf(m_More)!.Text = Loc.T("ui.net.more_games", m_Page + 1, pages);

        m_Rows.Begin();
        foreach (var (place, entry) in m_Entries.Skip(m_Page * RowCount).Take(RowCount).Index())
            m_Rows.Next(entry.Game.Id).Show(entry, top: 18f + 24f * place, CanJoin && !entry.IsFull);
        m_Rows.End();

        m_ListEmpty.Rect.Active = m_Rows.Count == 0;
        m_ListEmpty.Text = Loc.T(
            CoopNetHost.Hosting ? "ui.net.list_hosting" : m_ListError ??
            (m_ListBusy ? "ui.net.lan_none" : m_HasServer ? "ui.net.games_none" : "ui.net.games_none_lan"));
        UIKit.Localize(m_AddressCaption, m_HasServer ? "ui.net.address_or_code" : "ui.net.address");
        m_Address.Placeholder.Text = m_HasServer ? SampleCode : SampleAddress;
        m_JoinAddress.Interactable = CanJoin;
        m_Refresh.Rect.Active = m_HasServer;
        m_Refresh.Interactable = !m_ListBusy && !CoopNetHost.Hosting;
    }

    /// <summary>What is gone keeps its place, too, and can only not be joined; what is new comes last.</summary>
    private List<Entry> InTheirPlaces(IEnumerable<Entry> entries)
    {
        var left = entries.ToDictionary(static entry => entry.Game.Id);
        List<Entry> inPlace = [.. m_Entries.Select(entry => left.Remove(entry.Game.Id, out var now) ? now : entry with { IsFull = true })];
        return [.. inPlace, .. left.Values];
    }

    /// <summary>After the last ones come the first again.</summary>
    private void ShowMore()
    {
        m_Page = (m_Page + 1) * RowCount < m_Entries.Count ? m_Page + 1 : 0;
        Cue.UiSound("sfx.ui_tab");
        Refresh();
    }

    /// <summary>
    /// A game on the same network is joined there, also when it stands in the open games, and then bears the name that it has in them.
    /// Full games must not take the rows of those that can be joined.
    /// </summary>
    private IEnumerable<Entry> Entries()
    {
        var online = m_Online.ToList();
        List<Entry> near = [];
        foreach (var game in m_Lan?.Games ?? [])
        {
            int listed = online.FindIndex(open => open.Host == game.HostName);
            var open = listed < 0 ? null : online[listed];
            if (open is not null)
                online.RemoveAt(listed);
            near.Add(new Entry(GameToJoin.From(game, open?.Name), TitleOf(game, open?.Name), open is { Locked: true }, game.HasGuest));
        }

        var far = online.Select(static game => new Entry(GameToJoin.From(game), TitleOf(game), game.Locked, IsFull: false));
        return near.Where(static entry => !entry.IsFull).Concat(far).Concat(near.Where(static entry => entry.IsFull));
    }

    private static string TitleOf(OnlineLobby.Game game) =>
        string.IsNullOrEmpty(game.Host) || game.Host == game.Name ? game.Name : game.Name + Aside(game.Host);

    private static string TitleOf(LanGame game, string? openName) =>
        (openName ?? game.HostName) + Aside(Loc.T("ui.net.lan_tag")) + (game.HasGuest ? "  (2/2)" : "");

    private static string Aside(string text) => "  " + UIKit.Colorize("· " + text, Color.FromRgb(0x9A9AA8));

    private async void ListNow(bool byHand)
    {
        m_NextList = Clock.PreciseRealTime + ListSeconds;
        if (m_ListBusy || CoopNetHost.Hosting || !m_HasServer)
            return;

        m_ListBusy = true;
        if (byHand)
            Cue.UiSound("sfx.ui_confirm");
        Refresh();
        var found = await OnlineLobby.ListAsync();
        m_ListBusy = false;
        if (IsDestroyed)
            return;

        m_Online = found.Games;
        m_ListError = found.ErrorKey;
        m_NextList = Clock.PreciseRealTime + ListSeconds;
        Refresh();
    }

    private void Choose(GameToJoin game) => AskToLeaveRun(() =>
    {
        ShowError("");
        if (game.Online is { Locked: true })
            OpenAsk(game);
        else
            Join(game, password: null);
    });

    private void JoinTyped()
    {
        string typed = m_Address.Text.Trim();
        if (typed.Length == 0)
            return;

        Preferences.Set(AddressKey, typed);
        Preferences.Save();
        AskToLeaveRun(() =>
        {
            if (m_HasServer && OnlineRelay.AsCode(typed) is { } code)
                JoinCode(code);
            else
                Join(GameToJoin.At(SplitAddress(typed)), password: null);
        });
    }

    /// <summary>Whoever joins out of a run of their own loses what they have done on its floor, just as if they quit.</summary>
    private void AskToLeaveRun(Action join)
    {
        if (CoreRefs.InRun)
            Ui.ShowConfirm(Loc.T("ui.net.leave_run"), GameFlow.SaveBeforeQuitting(), Loc.T("ui.net.join"), onConfirm: join);
        else
            join();
    }

    private void Join(GameToJoin game, string? password)
    {
        if (game.Online is { } online)
        {
            JoinCode(online.Code);
            return;
        }

        // Nobody may answer for longer than a notice stands.
        ShowNote(Loc.T("ui.net.connecting", game.Name), UITheme.TextDim);
        if (!CoopNetGuest.Join(game.Host, game.Port, password, key => OnJoinFailed(game, password, key), out string error, game.IsTyped))
            ShowError(Loc.TOr(error, error));
        Refresh();
    }

    /// <summary>That a game on the local network wants a password shows only when it is asked to let us in.</summary>
    private void OnJoinFailed(GameToJoin game, string? password, string key)
    {
        ShowError("");
        if (key != CoopNetGuest.WrongPassword)
        {
            TellFailure(key);
            return;
        }

        if (!m_Open)
            Present();
        OpenAsk(game);
        if (password is not null)
            ShowAskError(key);
    }

    private void JoinCode(string? code)
    {
        if (string.IsNullOrEmpty(code))
        {
            OnCodeFailed(code, "ui.net.game_gone");
            return;
        }

        ShowError("");
        CoopNetGuest.JoinCode(code, key => OnCodeFailed(code, key));
        Refresh();
    }

    private void OnCodeFailed(string? code, string key)
    {
        if (key == OnlineRelay.UnknownCodeKey)
            m_UnknownCode = code;
        TellFailure(key);
        ListNow(byHand: false);
    }

    /// <summary>Whoever has closed the lobby meanwhile reads it among the notices.</summary>
    private void TellFailure(string key)
    {
        ShowError(Loc.T(key));
        if (!m_Open)
            Cue.Toast(Loc.T(key), color: Party.Friend.Color);
    }

    /// <summary>Either a game of the list, which is joined by its code, or one with an address.</summary>
    private sealed record GameToJoin(string Name, OnlineLobby.Game? Online = null, string Host = "", int Port = 0, bool IsTyped = false)
    {
        /// <summary>Stays the same when the list is read anew.</summary>
        public string Id => Online?.Id ?? $"{Host}:{Port}";

        public static GameToJoin From(OnlineLobby.Game game) => new(game.Name, game);

        public static GameToJoin From(LanGame game, string? openName) =>
            new(openName ?? game.HostName, null, game.Address.HostText, game.Address.Port);

        public static GameToJoin At((string Host, int Port) address) =>
            new(RichText.Escape(address.Host), null, address.Host, address.Port, IsTyped: true);
    }

    private sealed record Entry(GameToJoin Game, string Title, bool IsLocked, bool IsFull);

    private sealed class Row
    {
        private readonly Image m_Lock;
        private readonly CanvasText m_Name;
        private readonly Button m_Join;
        private GameToJoin m_Game = null!;

        public Row(UIRect column, Action<GameToJoin> choose)
        {
            Root = UIKit.Image(column, "ui.panel_dark", Color.White.WithAlpha(0.5f), sliced: true, name: "Game").Rect;
            m_Lock = Lock(Root);
            m_Name = UIKit.FitLine(UIKit.Text(Root, null, 8f, UITheme.Text, TextAlignment.Left, "Name"), min: 6f);
            m_Join = UIKit.LocButton(Root, "ui.net.join", () => choose(m_Game), ButtonStyle.Primary, 8f, "Join");

            m_Lock.Rect.Place(new(0f, 0.5f), s_IconSize, new(5f, 0f));
            m_Name.Rect.Place(new(0f, 0.5f), new(146f, 18f), new(18f, 0f));
            m_Join.Rect.Place(new(1f, 0.5f), new(52f, 18f), new(-2f, 0f));
        }

        public UIRect Root { get; }

        public void Show(Entry entry, float top, bool canJoin)
        {
            m_Game = entry.Game;
            m_Name.Text = entry.Title;
            m_Lock.Rect.Active = entry.IsLocked;
            m_Join.Interactable = canJoin;
            Root.Place(Vector2.Up, new(GamesWidth, 22f), new(0f, -top));
        }
    }
}
