/*
 * Turns the host's progress messages into gains for the local profile. OnUi charges each message
 * to m_Patience, then hands it to OnProgress, OnFlag or OnXp. OnProgress takes its fields from the
 * shared reader m_In in the order they were sent, and passes the news on as events, as calls to
 * the ProgressTracker or as profile counters. Ids are looked up in ContentDB where a definition is
 * needed, and numbers are capped before use.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Monetization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Net;

// What this device's profile earns in the host's run. Its own services hear of it as if it had happened here.
public sealed partial class CoopNetGuest
{
    /// <summary>More than a whole floor brings.</summary>
    private readonly PeerAllowance m_Experience = new(atOnce: 10_000, perSecond: 50);

    /// <summary>
    /// Events carry the place of this player's hero, not of the kill or chest, and zero while there
    /// is no hero.
    /// </summary>
    private Vector2 HeroPosition => m_Hero.OrNone()?.Position ?? Vector2.Zero;

    private static void Publish<T>(T notice) where T : struct =>
        NetRefs.Guard.Safe(() => EventBus.Publish(notice), $"the guest's {typeof(T).Name}");

    /// <summary>
    /// Without a tracker the note is dropped, so callers read m_In beforehand and not inside the
    /// lambda.
    /// </summary>
    private static void Track(Action<ProgressTracker> note, string what)
    {
        if (ProgressTracker.Instance is { } tracker)
            NetRefs.Try(() => note(tracker), what);
    }

    private void OnProgress(ProgressKind kind)
    {
        // A kind without a matching case does nothing.
        switch (kind)
        {
            case ProgressKind.EnemyKilled:
                // Arguments are evaluated from left to right, so their order here is the order of
                // the fields in the message.
                OnEnemyKilled(m_In.String(), isElite: m_In.Bool());
                break;
            case ProgressKind.BossDefeated:
                OnBossDefeated(m_In.String(), noHit: m_In.Bool());
                break;
            case ProgressKind.RoomCleared:
                var (type, noHit) = ((RoomType)m_In.Byte(), m_In.Bool());
                Track(tracker => tracker.RemoteRoomCleared(type, noHit), "room missions");
                break;
            case ProgressKind.FloorCleared:
                string cleared = m_In.String();
                Count("floors_cleared");
                Track(tracker => tracker.RemoteFloorCleared(cleared), "floor missions");
                break;
            case ProgressKind.FloorStarted:
                // The cap comes before the cast, so a huge number cannot turn into a negative
                // floor.
                int floor = (int)Math.Min(m_In.VarUInt(), RunCeiling.Floors);
                string biomeId = m_In.String();
                Track(tracker => tracker.RemoteFloorStarted(floor, biomeId), "depth missions");
                break;
            case ProgressKind.ChestOpened:
                Publish(new ChestOpenedEvent(m_In.String(), HeroPosition, m_Hero));
                break;
            // Of the saint's secret the shared flag tells, since the host may have found it long ago.
            case ProgressKind.SecretFound when m_In.String() is { Length: > 0 } secretId and not SaintAltars.SecretId:
                Publish(new SecretFoundEvent(secretId));
                break;
            case ProgressKind.LootPicked:
                Publish(new LootPickedEvent((LootKind)m_In.Byte(), Math.Min(ReadCount(), RunCeiling.Pickup), m_In.String(), (Rarity)m_In.Byte(), m_Hero));
                break;
            // The guard itself reads the id; an unknown potion matches no case and is passed over.
            case ProgressKind.PotionUsed when ContentDB.Potions.TryGet(m_In.String(), out var potion):
                Publish(new PotionUsedEvent(potion, m_Hero));
                break;
            case ProgressKind.FlaskUsed:
                Publish(new FlaskUsedEvent(ReadCount(), m_Hero));
                break;
            case ProgressKind.SkillUsed when ContentDB.Skills.TryGet(m_In.String(), out var skill):
                Publish(new SkillUsedEvent(skill, m_Hero));
                break;
            case ProgressKind.BulletDeflected:
                Publish(new BulletDeflectedEvent(HeroPosition, m_Hero));
                break;
        }
    }

    /// <summary>
    /// Caps before the cast: 3,000,000,000 becomes 2,147,483,647 instead of a negative count.
    /// </summary>
    private int ReadCount() => (int)Math.Min(m_In.VarUInt(), int.MaxValue);

    private void OnEnemyKilled(string id, bool isElite)
    {
        if (ContentDB.Enemies.TryGet(id, out var enemy))
            Publish(new EnemyKilledEvent(enemy, Boss: null, HeroPosition, isElite, IsBoss: false, Killer: null));
    }

    private void OnBossDefeated(string id, bool noHit)
    {
        // Leaving here for an unknown id also keeps foreign text out of the counter names below.
        if (!ContentDB.Bosses.TryGet(id, out var boss))
            return;

        m_Boss.OrNone()?.Fall(boss);
        Count("boss." + id);
        Track(tracker => tracker.RemoteBossDefeated(boss, noHit), "boss missions");
        Publish(new EnemyKilledEvent(Def: null, boss, HeroPosition, IsElite: false, IsBoss: true, Killer: null));
    }

    private static void Count(string counter)
    {
        Profile.Data.AddCounter(counter, 1);
        Profile.MarkDirty();
    }

    private static void OnFlag(string flag)
    {
        if (!Profile.IsLoaded || !SharedFlags.Allows(flag))
            return;

        // Runs before the flag is set below, and even if the profile has it already.
        if (flag == SaintAltars.FoundFlag)
            NetRefs.Try(static () => SaintAltars.Answer(), "saint");
        // Either call reports by its result whether the profile must be marked as changed.
        if (SharedFlags.ComesOnce(flag) ? Profile.Mark(flag) : Profile.Data.SetFlag(flag))
            Profile.MarkDirty();
    }

    private void OnXp(uint told)
    {
        // Only what the allowance grants counts, without any fraction; a grant below one ends
        // here.
        uint raw = (uint)m_Experience.Take(told);
        if (raw == 0 || GameServices.Get<IProgressionService>() is not { } progression)
            return;

        m_Run?.NoteXp(raw);
        // A positive result is saved at once; otherwise nothing here asks for a save.
        if (progression.AddXp(m_ClassId, raw) > 0)
            Profile.SaveNow();
    }
}
