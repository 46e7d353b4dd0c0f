using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Monetization;

namespace Veyldrift.Playtest;

/// <summary>
/// What the heroes of an online game have done, against what the missions of the two profiles count. At each floor both players write the
/// guest's account down, and whoever has started the two compares.
/// </summary>
internal sealed class GuestDeeds : Watch, IProgressSink
{
    public const string Mark = "The guest's deeds up to floor ";

    private static readonly MissionType[] s_Own =
        [MissionType.OpenChests, MissionType.UsePotions, MissionType.UseSkill, MissionType.CollectGold, MissionType.DeflectBullets];

    private static readonly MissionType[] s_Shared = [MissionType.KillEnemies, MissionType.ClearRooms, MissionType.FindSecrets];

    private readonly Dictionary<MissionType, long> m_Host = [];
    private readonly Dictionary<MissionType, long> m_Guest = [];
    private readonly Dictionary<MissionType, long> m_Counted = [];

    public GuestDeeds(Session session) : base(session)
    {
        ProgressTracker.Instance!.AddSink(this);
        Heard.Listen<ChestOpenedEvent>(_ => Note(MissionType.OpenChests));
        Heard.Listen<PotionUsedEvent>(_ => Note(MissionType.UsePotions));
        Heard.Listen<FlaskUsedEvent>(_ => Note(MissionType.UsePotions));
        Heard.Listen<SkillUsedEvent>(_ => Note(MissionType.UseSkill));
        Heard.Listen<BulletDeflectedEvent>(_ => Note(MissionType.DeflectBullets));
        Heard.Listen<LootPickedEvent>(loot => Note(MissionType.CollectGold, loot.Kind == LootKind.Gold ? loot.Amount : 0));
        Heard.Listen<EnemyKilledEvent>(kill => Note(MissionType.KillEnemies, kill.IsBoss || kill.Boss is not null ? 0 : 1));
        Heard.Listen<RoomClearedEvent>(_ => Note(MissionType.ClearRooms));
        Heard.Listen<SecretFoundEvent>(_ => Note(MissionType.FindSecrets));
    }

    public void OnProgress(in ProgressSignal signal)
    {
        m_Counted[signal.Type] = m_Counted.GetValueOrDefault(signal.Type) + signal.Amount;
        if (signal.Type != MissionType.ReachFloor)
            return;

        if (GuestSeat.Active)
            Write(signal.Amount, m_Counted);
        else if (CoopState.CompanionOnline)
            Write(signal.Amount, m_Guest);
        if (!GuestSeat.Active && Describe(m_Host) != Describe(m_Counted))
            Report($"The host's hero did [{Describe(m_Host)}], and its missions count [{Describe(m_Counted)}]");
    }

    private static void Write(long floor, Dictionary<MissionType, long> deeds) => Console.WriteLine($"{Mark}{floor}: {Describe(deeds)}");

    private static string Describe(Dictionary<MissionType, long> deeds) => string.Join(
        ", ", s_Own.Concat(s_Shared).Select(type => string.Create(CultureInfo.InvariantCulture, $"{type} {deeds.GetValueOrDefault(type)}")));

    private void Note(MissionType type, long amount = 1)
    {
        bool isShared = s_Shared.Contains(type);
        if (isShared || !CoopSeat.GuestActing)
            m_Host[type] = m_Host.GetValueOrDefault(type) + amount;
        if (CoopState.CompanionOnline && (isShared || CoopSeat.GuestActing))
            m_Guest[type] = m_Guest.GetValueOrDefault(type) + amount;
    }
}
