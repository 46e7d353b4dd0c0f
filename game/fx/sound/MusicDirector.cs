/*
 * Follows the events of a run and keeps a mood, from which the key and the fade for Cue.Music are
 * chosen. A floor begins with exploring, a wave brings the fight, and a boss brings its own piece.
 * When a room is cleared or a boss is gone a countdown starts, and at its end GoOn returns to the
 * calm or the exploring piece by the room last entered. In the mood None, waves, bosses and rooms
 * change no music until a floor starts.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>The one place that chooses a run's music, by what happens in it. Everywhere else the flow asks for its pieces itself.</summary>
public sealed class MusicDirector : Component
{
    private const float FightFade = 0.5f;
    private const float CalmFade = 1.2f;
    private const float ExploreFade = 1.5f;
    private const float BossFade = 0.6f;
    private const float SecondsAfterFight = 2.5f;
    private const float SecondsAfterBoss = 3f;
    private const string LastLordId = "nhalgor";

    private readonly Subscriptions m_Heard = new();
    private BiomeDef? m_Biome;
    private string m_ExploreKey = "";
    private string m_FightKey = "";
    private RoomType m_Room;
    private Countdown m_FightEnds;

    /// <summary>
    /// The order counts: IsAtBoss takes everything from MiniBoss upwards as a boss.
    /// </summary>
    public enum Mood { None, Explore, Calm, Combat, MiniBoss, Boss, FinalBoss }

    public Mood Current { get; private set; }

    private bool IsAtBoss => Current >= Mood.MiniBoss;

    private bool IsCalmRoom => m_Room is RoomType.Treasure or RoomType.Shop or RoomType.Shrine or RoomType.Secret or RoomType.Challenge;

    protected override void OnEnabled()
    {
        m_Heard.Listen<FloorStartedEvent>(OnFloor);
        m_Heard.Listen<RoomEnteredEvent>(OnRoom);
        m_Heard.Listen<WaveStartedEvent>(_ => OnWave());
        m_Heard.Listen<RoomClearedEvent>(_ => OnCleared());
        m_Heard.Listen<BossSpawnedEvent>(spawned => OnBoss(spawned.Boss));
        m_Heard.Listen<BossDefeatedEvent>(_ => OnBossGone());
        m_Heard.Listen<BossFledEvent>(_ => OnBossGone());
        m_Heard.Listen<RunEndedEvent>(_ => Forget());
        m_Heard.Listen<GameStateChangedEvent>(OnState);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        // Real time, so slow motion does not make the fight's music last longer.
        if (m_FightEnds.Tick(Clock.RealDeltaTime))
            GoOn();
    }

    /// <summary>
    /// The boss's own key goes before all else, and then even the last lord gets the mood Boss, not
    /// FinalBoss. The biome's key serves only ordinary bosses without a key.
    /// </summary>
    private static (Mood, string) BossMusic(BossDef boss, BiomeDef? biome)
    {
        if (!string.IsNullOrEmpty(boss.MusicKey))
            return (boss.IsMiniBoss ? Mood.MiniBoss : Mood.Boss, boss.MusicKey);
        if (boss.IsMiniBoss)
            return (Mood.MiniBoss, "music.miniboss");
        if (boss.Id == LastLordId || boss.IsSecret)
            return (Mood.FinalBoss, "music.boss_final");
        return (Mood.Boss, biome is { BossMusicKey.Length: > 0 } ? biome.BossMusicKey : "music.boss");
    }

    private void OnFloor(FloorStartedEvent floor)
    {
        ContentDB.Biomes.TryGet(floor.BiomeId, out m_Biome);
        // A biome with the id "cave" and no key of its own explores to "music.cave", and fights to
        // "music.cave.combat" if that is registered, else to "music.combat".
        m_ExploreKey = m_Biome is { MusicKey.Length: > 0 } ? m_Biome.MusicKey : "music." + floor.BiomeId;
        m_FightKey = AudioRegistry.Get(m_ExploreKey + ".combat") is null ? "music.combat" : m_ExploreKey + ".combat";
        // A countdown left from the floor before would otherwise call GoOn in the middle of this
        // one.
        m_FightEnds.Stop();
        m_Room = RoomType.Start;
        Set(Mood.Explore, m_ExploreKey, ExploreFade);
    }

    /// <summary>Whoever flees a fight into a shop does not lose its music.</summary>
    private void OnRoom(RoomEnteredEvent entered)
    {
        // Noted during a fight too, because GoOn asks for it when the countdown ends.
        m_Room = entered.Type;
        // From Explore only a calm room changes the piece. From Calm each room does, so leaving a
        // shop brings exploring back.
        if (Current is Mood.Explore or Mood.Calm && (IsCalmRoom || Current == Mood.Calm))
            GoOn();
    }

    private void OnWave()
    {
        if (Current == Mood.None || IsAtBoss)
            return;

        // A wave that starts within 2.5 seconds of the last clearing keeps the fight's piece
        // going.
        m_FightEnds.Stop();
        Set(Mood.Combat, m_FightKey, FightFade);
    }

    private void OnCleared()
    {
        // At a boss a cleared room changes nothing. Its music waits for the boss to be defeated or
        // to flee.
        if (Current == Mood.Combat)
            m_FightEnds.Start(SecondsAfterFight);
    }

    private void OnBoss(BossDef? boss)
    {
        if (Current == Mood.None || boss is null)
            return;

        m_FightEnds.Stop();
        var (mood, key) = BossMusic(boss, m_Biome);
        Set(mood, key, BossFade);
    }

    private void OnBossGone()
    {
        // The mood stays a boss's until the countdown ends, so a wave in these 3 seconds does not
        // switch to the fight.
        if (IsAtBoss)
            m_FightEnds.Start(SecondsAfterBoss);
    }

    private void OnState(GameStateChangedEvent change)
    {
        if (change.To != GameState.Run)
            Forget();
    }

    /// <summary>The music itself plays on, until the flow asks for another.</summary>
    private void Forget()
    {
        // m_ExploreKey is left as it is. None keeps GoOn from using it.
        Current = Mood.None;
        m_Biome = null;
        m_FightEnds.Stop();
    }

    private void GoOn()
    {
        if (Current == Mood.None)
            return;
        if (IsCalmRoom)
            Set(Mood.Calm, "music.calm", CalmFade);
        else
            Set(Mood.Explore, m_ExploreKey, ExploreFade);
    }

    private void Set(Mood mood, string key, float fadeSeconds)
    {
        Current = mood;
        Cue.Music(key, fadeSeconds);
    }
}
