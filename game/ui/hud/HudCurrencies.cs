using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the player can spend: in the town what the heroes share, in a run that run's own purse.</summary>
internal sealed class HudCurrencies : HudPart
{
    private const float Margin = 6f;
    private const float Gap = 8f;

    private readonly UIRect m_RunRow;
    private readonly UIRect m_HubRow;
    private readonly CurrencyCounter m_FriendsGold;
    private readonly CurrencyCounter[] m_RunCounters;
    private readonly CurrencyCounter[] m_HubCounters;

    public HudCurrencies(UIRect safe) : base(UIKit.Rect(safe, "Currencies"))
    {
        m_RunRow = AddRow("RunCurrencies", top: 60f);
        m_FriendsGold = new(m_RunRow, "ui.icon_gold", Party.Friend.Color, static () => PurseOfFriendHere, name: "FriendsGold");
        m_RunCounters =
        [
            m_FriendsGold,
            new(m_RunRow, "ui.icon_gold", UITheme.Gold, static () => CoreRefs.RunState?.Gold),
            new(m_RunRow, "ui.icon_key", UITheme.Text, static () => CoreRefs.RunState?.Keys),
            new(m_RunRow, "ui.icon_sigil", UITheme.Veyl, static () => CoreRefs.RunState?.Sigils, hidesAtZero: true),
        ];

        m_HubRow = AddRow("HubCurrencies", top: 6f);
        m_HubCounters =
        [
            new(m_HubRow, "ui.icon_gold", UITheme.Gold, static () => Saved(CurrencyType.Gold)),
            new(m_HubRow, "ui.icon_gem", UITheme.Gem, static () => Saved(CurrencyType.Gems)),
            new(m_HubRow, "ui.icon_shard", UITheme.Text, static () => Saved(CurrencyType.Shards)),
        ];
    }

    /// <summary>A friend on this device pays with their own gold, and reads it on this screen. None without one.</summary>
    private static long? PurseOfFriendHere =>
        Party.IsPair && !Party.Friend.IsOnline ? Party.Friend.Run?.Gold : null;

    private CurrencyCounter[] Shown => m_RunRow.Active ? m_RunCounters : m_HubCounters;

    /// <summary>How far it reaches from the right edge of the screen.</summary>
    public float Reach
    {
        get
        {
            float reach = Margin;
            foreach (var counter in Shown)
                reach += counter.IsShown ? CurrencyCounter.Width + Gap : 0f;
            return reach;
        }
    }

    public override void SetMode(HudMode mode)
    {
        m_RunRow.Active = mode == HudMode.Run;
        m_HubRow.Active = !m_RunRow.Active;
        Forget();
    }

    /// <summary>The next amounts are simply shown, since nobody has watched how they came about.</summary>
    public void Forget()
    {
        foreach (var counter in Shown)
            counter.Forget();
    }

    public override void Tick(float deltaTime)
    {
        m_FriendsGold.IsShown = PurseOfFriendHere is not null;
        foreach (var counter in Shown)
            counter.Tick(deltaTime);
    }

    private static long? Saved(CurrencyType currency) => Profile.IsLoaded ? Profile.Get(currency) : null;

    private UIRect AddRow(string name, float top)
    {
        var row = Root.AddChild(name).Place(Anchor.TopRight, new(240f, 14f), new(-Margin, -top));
        var layout = UIKit.HLayout(row, spacing: Gap, padding: 0f, TextAnchor.MiddleRight);
        layout.ControlsHeight = layout.ExpandsHeight = false;
        return row;
    }
}
