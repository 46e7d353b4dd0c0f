using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the hero can spend: gold, gems and shards in the town, and the run's own purse in a run.</summary>
internal sealed class HudCurrencies : HudPart
{
    private readonly UIRect m_RunRow;
    private readonly UIRect m_HubRow;
    private readonly CurrencyCounter m_RunGold;
    private readonly CurrencyCounter m_RunKeys;
    private readonly CurrencyCounter m_RunSigils;
    private readonly CurrencyCounter m_HubGold;
    private readonly CurrencyCounter m_HubGems;
    private readonly CurrencyCounter m_HubShards;

    public HudCurrencies(UIRect safe) : base(UIKit.Rect(safe, "Currencies"))
    {
        m_RunRow = AddRow("RunCurrencies", top: 60f);
        m_RunGold = new CurrencyCounter(m_RunRow, "ui.icon_gold", UITheme.Gold);
        m_RunKeys = new CurrencyCounter(m_RunRow, "ui.icon_key", UITheme.Text);
        m_RunSigils = new CurrencyCounter(m_RunRow, "ui.icon_sigil", UITheme.Veyl, hidesAtZero: true);

        m_HubRow = AddRow("HubCurrencies", top: 6f);
        m_HubGold = new CurrencyCounter(m_HubRow, "ui.icon_gold", UITheme.Gold);
        m_HubGems = new CurrencyCounter(m_HubRow, "ui.icon_gem", UITheme.Gem);
        m_HubShards = new CurrencyCounter(m_HubRow, "ui.icon_shard", UITheme.Text);
    }

    public override void SetMode(HudMode mode)
    {
        m_RunRow.Active = mode == HudMode.Run;
        m_HubRow.Active = !m_RunRow.Active;
        Forget();
    }

    /// <summary>The next amounts are simply shown, as if nobody had watched the old ones.</summary>
    public void Forget()
    {
        foreach (var counter in (ReadOnlySpan<CurrencyCounter>)[m_RunGold, m_RunKeys, m_RunSigils, m_HubGold, m_HubGems, m_HubShards])
            counter.Forget();
    }

    public override void Tick(float deltaTime)
    {
        if (m_HubRow.Active && Profile.IsLoaded)
        {
            m_HubGold.Tick(Profile.Get("gold"), deltaTime);
            m_HubGems.Tick(Profile.Get("gems"), deltaTime);
            m_HubShards.Tick(Profile.Get("shards"), deltaTime);
        }
        else if (m_RunRow.Active && CoreRefs.RunState is { } run)
        {
            m_RunGold.Tick(run.Gold, deltaTime);
            m_RunKeys.Tick(run.Keys, deltaTime);
            m_RunSigils.Tick(run.Sigils, deltaTime);
        }
    }

    private UIRect AddRow(string name, float top)
    {
        var row = Root.AddChild(name).Place(Anchor.TopRight, new(200f, 14f), new(-6f, -top));
        var layout = UIKit.HLayout(row, spacing: 8f, padding: 0f, TextAnchor.MiddleRight);
        layout.ControlsHeight = layout.ExpandsHeight = false;
        return row;
    }
}
