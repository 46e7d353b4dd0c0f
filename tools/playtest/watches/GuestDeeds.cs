/*
 * Keeps three tallies of deeds: m_Host and m_Guest grow from the events of the game, m_Counted
 * from the signals of the progress tracker. A ReachFloor signal triggers the output. The guest's
 * game then writes what its missions counted, and the host writes what it saw the guest do, while
 * also checking its own hero against its own missions. The tallies are never cleared, so each line
 * holds totals.
 */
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

    /// <summary>
    /// Credited only to the hero who did them, unlike the shared ones, which count for both.
    /// </summary>
    private static readonly MissionType[] s_Own =
        [MissionType.OpenChests, MissionType.UsePotions, MissionType.UseSkill, MissionType.CollectGold, MissionType.DeflectBullets];

    private static readonly MissionType[] s_Shared = [MissionType.KillEnemies, MissionType.ClearRooms, MissionType.FindSecrets];

    private readonly Dictionary<MissionType, long> m_Host = [];
    private readonly Dictionary<MissionType, long> m_Guest = [];
    private readonly Dictionary<MissionType, long> m_Counted = [];

    public GuestDeeds(Session session) : base(session)
    {
        // The tracker has to exist before this watch is made.
        ProgressTracker.Instance!.AddSink(this);
        Heard.Listen<ChestOpenedEvent>(chest => NoteOwn(MissionType.OpenChests, chest.Player));
        Heard.Listen<PotionUsedEvent>(drink => NoteOwn(MissionType.UsePotions, drink.Player));
        Heard.Listen<FlaskUsedEvent>(sip => NoteOwn(MissionType.UsePotions, sip.Player));
        Heard.Listen<SkillUsedEvent>(cast => NoteOwn(MissionType.UseSkill, cast.Player));
        Heard.Listen<BulletDeflectedEvent>(shot => NoteOwn(MissionType.DeflectBullets, shot.Player));
        // Other loot adds 0, which reads the same as no entry at all.
        Heard.Listen<LootPickedEvent>(loot => NoteOwn(MissionType.CollectGold, loot.Player, loot.Kind == LootKind.Gold ? loot.Amount : 0));
        Heard.Listen<EnemyKilledEvent>(kill => NoteShared(MissionType.KillEnemies, kill.IsBoss || kill.Boss is not null ? 0 : 1));
        Heard.Listen<RoomClearedEvent>(_ => NoteShared(MissionType.ClearRooms));
        Heard.Listen<SecretFoundEvent>(_ => NoteShared(MissionType.FindSecrets));
    }

    public void OnProgress(in ProgressSignal signal)
    {
        // Added before the floor is checked, so that signals of each type are tallied.
        m_Counted[signal.Type] = m_Counted.GetValueOrDefault(signal.Type) + signal.Amount;
        if (signal.Type != MissionType.ReachFloor)
            return;

        if (GuestSeat.Active)
            Write(signal.Amount, m_Counted);
        else if (Party.Friend.IsOnline)
            Write(signal.Amount, m_Guest);
        // Comparing the texts treats a missing type as 0 and ignores types outside the two lists.
        if (!GuestSeat.Active && Describe(m_Host) != Describe(m_Counted))
            Report($"The host's hero did [{Describe(m_Host)}], and its missions count [{Describe(m_Counted)}]");
    }

    private static void Write(long floor, Dictionary<MissionType, long> deeds) => Console.WriteLine($"{Mark}{floor}: {Describe(deeds)}");

    private static string Describe(Dictionary<MissionType, long> deeds) => string.Join(
        ", ", s_Own.Concat(s_Shared).Select(type => string.Create(CultureInfo.InvariantCulture, $"{type} {deeds.GetValueOrDefault(type)}")));

    private static void Add(Dictionary<MissionType, long> deeds, MissionType type, long amount) =>
        deeds[type] = deeds.GetValueOrDefault(type) + amount;

    private void NoteOwn(MissionType type, IPlayer? who, long amount = 1) => Add(Party.IsGuest(who) ? m_Guest : m_Host, type, amount);

    private void NoteShared(MissionType type, long amount = 1)
    {
        Add(m_Host, type, amount);
        // What is done while no friend is online counts for the host alone.
        if (Party.Friend.IsOnline)
            Add(m_Guest, type, amount);
    }
}
