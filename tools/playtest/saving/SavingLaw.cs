using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Whoever closes the game, at whatever moment, has neither more nor less afterwards than the saves allow.</summary>
internal sealed class SavingLaw(Action<string> report)
{
    // What gear brings goes back with the gear, when its floor is played again.
    private static readonly string[] s_GoesBack = ["salvage", "auto_salvage"];

    private readonly Subscriptions m_Heard = new();
    private readonly Dictionary<string, long> m_Earned = [];
    private FloorLedger? m_Floor;
    private Books m_FloorStart = null!;
    private bool m_IsGearGiven;

    /// <summary>Call it whenever the game has been started: nothing listens any more by then.</summary>
    public void Begin()
    {
        m_Floor = null;
        m_Heard.Listen<CurrencyChangedEvent>(change =>
        {
            if (!s_GoesBack.Contains(change.Reason))
                m_Earned[change.Currency] = m_Earned.GetValueOrDefault(change.Currency) + change.Delta;
        });
        m_Heard.Listen<RewardGrantedEvent>(granted =>
            m_IsGearGiven |= granted.Reward.Kind is RewardKind.Item or RewardKind.RandomGear or RewardKind.Chest);
    }

    public void Look()
    {
        if (Profile.Data.Floor == m_Floor)
            return;

        m_Floor = Profile.Data.Floor;
        m_FloorStart = Books.Read();
        m_Earned.Clear();
        m_IsGearGiven = false;
    }

    /// <summary>What the next start has to find.</summary>
    public Books Close()
    {
        m_Heard.Clear();
        bool isDying = Profile.Data.HasFlag(Books.DyingFlag);
        var run = RunSnapshot.Deserialize(Profile.Data.ActiveRunJson);
        if (Profile.Data.Floor is null || run is null)
            return Books.Read();
        return isDying ? Books.Read().WithEndOf(run) : m_FloorStart.With(m_Earned, m_IsGearGiven);
    }

    public void Check(Books owed)
    {
        foreach (string difference in Books.Read().DifferencesFrom(owed))
            report($"The saves disagree after the game was closed: {difference}");
    }
}
