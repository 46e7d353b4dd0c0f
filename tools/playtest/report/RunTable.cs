/*
 * Listens to the game's events from construction on and turns them into one row per act, with
 * floors, time, deaths and damage by source. Floor events open the rows, and hits and deaths go to
 * the last one, so the order of events decides where they count. ToString reads the rows together
 * with the session's clock and the run's result. A new run empties both, while Dispose ends the
 * listening and leaves them readable.
 */
using System.Text;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>How a run went, act by act.</summary>
internal sealed class RunTable : IDisposable
{
    /// <summary>
    /// A share of full health, not of what is left. The comparison is strict: of 100, a hit of 8 is
    /// not told and one of 9 is.
    /// </summary>
    private const float HeavyHit = 0.08f;

    private readonly Subscriptions m_Heard = new();
    private readonly List<Act> m_Acts = [];
    private readonly Session m_Session;

    public RunTable(Session session)
    {
        m_Session = session;
        m_Heard.Listen<RunStartedEvent>(_ =>
        {
            m_Acts.Clear();
            Result = null;
        });
        m_Heard.Listen<FloorStartedEvent>(Enter);
        // Hits before the first floor have no row to go to, and hits on anything but the own
        // hero's health are left out.
        m_Heard.Listen<DamageTakenEvent>(hit =>
        {
            if (m_Acts.Count == 0 || Party.Own.Hero.OrNone() is not { } hero || hit.Target != hero.Health)
                return;

            string source = Killer.NameOf(hit.Info);
            m_Acts[^1].Damage[source] = m_Acts[^1].Damage.GetValueOrDefault(source) + hit.Result.Total;
            float share = hit.Result.Total / hero.Health.Max;
            if (share > HeavyHit)
                session.Tell($"loses {share:P0} of its health by {source}");
        });
        m_Heard.Listen<RiftOpenedEvent>(rift => session.Tell($"the rift {rift.BiomeId} opens"));
        m_Heard.Listen<RiftEnteredEvent>(rift => session.Tell($"enters the rift {rift.BiomeId}"));
        // Counts to the act begun last, so a floor must have started before.
        m_Heard.Listen<PlayerDiedEvent>(_ => m_Acts[^1].Deaths++);
        m_Heard.Listen<RunEndedEvent>(end => Result = end.Result);
    }

    /// <summary>
    /// Null from the start of a run until its end is heard, which ToString words as a run that did
    /// not end.
    /// </summary>
    public RunResult? Result { get; private set; }

    /// <summary>The act that the run has reached.</summary>
    public int ReachedAct => m_Acts.Count == 0 ? 0 : m_Acts[^1].Number;

    public void Dispose() => m_Heard.Clear();

    public override string ToString()
    {
        var table = new StringBuilder("act  biome            floors  minutes  deaths  damage taken, most by\n");
        for (int i = 0; i < m_Acts.Count; i++)
        {
            var act = m_Acts[i];
            // An act lasts until the next one starts, the last one until now. With starts at 0 and
            // 600 s and the clock at 900, the rows show 10.0 and 5.0 minutes.
            double end = i + 1 < m_Acts.Count ? m_Acts[i + 1].Start : m_Session.Seconds;
            // Without any damage this yields a null name and 0, printed as "0 by nobody".
            var (most, damage) = act.Damage.OrderByDescending(static source => source.Value).FirstOrDefault();
            table.AppendLine($"{act.Number,3}  {act.Biome,-16} {act.Floors,6} {(end - act.Start) / 60,8:0.0} {act.Deaths,7} "
                + $"{act.Damage.Values.Sum(),13:0}, {damage:0} by {most ?? "nobody"}");
        }

        return table.Append(Result switch
        {
            null           => "The run did not end.",
            { Won: true }  => $"Won after {Result.Seconds / 60:0.0} minutes.",
            { Abandoned: true } => "Abandoned.",
            _              => $"Killed by {Result.KilledBy}.",
        }).ToString();
    }

    private void Enter(FloorStartedEvent floor)
    {
        // Compares with the last row alone. Another biome under the same act number opens a new
        // row, and so does coming back to an earlier biome.
        if (m_Acts.Count == 0 || m_Acts[^1].Number != floor.Act || m_Acts[^1].Biome != floor.BiomeId)
            m_Acts.Add(new Act { Number = floor.Act, Biome = floor.BiomeId, Start = m_Session.Seconds });
        m_Acts[^1].Floors++;
    }

    private sealed class Act
    {
        public required int Number { get; init; }

        public required string Biome { get; init; }

        public required double Start { get; init; }

        public int Floors { get; set; }

        /// <summary>By the name of who dealt it.</summary>
        public Dictionary<string, float> Damage { get; } = [];

        public int Deaths { get; set; }
    }
}
