using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>What piles up from floor to floor, or from one visit of the town to the next.</summary>
internal sealed class GrowthWatch : Watch
{
    private const double SettleSeconds = 1;

    // A panel of the town is made when it is first opened, and kept.
    private const string Panels = "HubPanels";

    // The pools fill and the pictures load on the first floors.
    private const int WarmUp = 4;
    private const int FewestFloors = 9;
    private const int FewestVisits = 3;
    private const float MostGrowth = 1.5f;
    private const float MostTownGrowth = 1.05f;

    private readonly List<Holdings> m_Floors = [];
    private readonly List<Holdings> m_Town = [];
    private List<Holdings>? m_Next;
    private double m_DueAt;

    public GrowthWatch(Session session) : base(session)
    {
        Heard.Listen<FloorStartedEvent>(_ => CountSoon(m_Floors));
        Heard.Listen<GameStateChangedEvent>(change =>
        {
            if (change.To == GameState.Hub)
                CountSoon(m_Town);
        });

        // Whoever is freed moves into the town, with a stall and lamps.
        Heard.Listen<SecretFoundEvent>(_ => m_Town.Clear());
    }

    public override void LookClosely()
    {
        if (m_Next is not { } series || Session.Seconds < m_DueAt)
            return;

        m_Next = null;
        series.Add(Holdings.Count(without: Panels));
        bool isTown = series == m_Town;
        var settled = isTown ? series[1..] : series[Math.Min(WarmUp, series.Count)..];
        if (settled.Count < (isTown ? FewestVisits : FewestFloors))
            return;

        string where = isTown ? "from visit to visit of the town" : "from floor to floor";
        float most = isTown ? MostTownGrowth : MostGrowth;
        Compare(settled, "Things of the world", static held => held.Active, where, most);
        Compare(settled, "Handlers of events", static held => held.Handlers, where, most);

        // Pools grow with the largest fight so far, and a screen is made when it is first opened, and kept. Few visits of the town tell nothing.
        if (settled.Count < FewestFloors)
            return;

        Compare(settled, "Scene objects", static held => held.Objects, where, MostGrowth);
        Compare(settled, "Components", static held => held.Components, where, MostGrowth);
        Compare(settled, "Bytes of memory", static held => held.Bytes, where, MostGrowth);
    }

    /// <summary>Floors differ, so that only growth counts which lifts the smallest of the last above the largest of the first.</summary>
    private void Compare(List<Holdings> settled, string what, Func<Holdings, long> amount, string where, float most)
    {
        int third = settled.Count / 3;
        long before = settled[..third].Max(amount), now = settled[^third..].Min(amount);
        if (now > before * most)
            Report($"{what} pile up {where}: from {before} to {now}\n    of the world: {settled[^1].GrowthSince(settled[0])}");
    }

    private void CountSoon(List<Holdings> series)
    {
        m_Next = series;
        m_DueAt = Session.Seconds + SettleSeconds;
    }
}
