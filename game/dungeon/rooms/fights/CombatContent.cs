using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>A room with a fight: the doors shut, the waves come, and when the last is beaten the doors open and the room pays.</summary>
public partial class CombatContent : RoomContent
{
    private const float FirstWaveSeconds = 0.6f;
    private const float FirstWaveOfTutorialWeaponSeconds = 1.6f;
    private const float FallbackSeconds = 0.3f;
    private const float WavePauseSeconds = 0.9f;
    private const float EmptyWaveSeconds = 0.1f;
    private const float RiftSeconds = 0.8f;

    // Spawned enemies take a moment to count as alive.
    private const float SettleSeconds = 0.75f;

    private static readonly Color s_ClearLight = new(1f, 0.85f, 0.55f);
    private static readonly Color s_ClearText = new(1f, 0.86f, 0.55f);
    private static readonly Color s_FlawlessText = new(1f, 0.95f, 0.5f);

    /// <summary>What the phase waits for before it goes on.</summary>
    protected Countdown m_Delay;

    private MemberSet m_Hurt;
    private double m_StartTime;
    private float m_SinceSpawn;
    private int m_Wave;
    private Countdown m_RiftDelay;

    public override bool StartsCleared => false;

    public override bool InCombat => Phase is not (FightPhase.Idle or FightPhase.Finished);

    /// <summary>An ordinary fight, which may hold a surprise.</summary>
    internal bool IsPlainCombatRoom => GetType() == typeof(CombatContent) && Plan.Type == RoomType.Combat && !IsTutorial;

    protected FightPhase Phase { get; private set; }

    protected bool IsTutorial => Floor.Mode == RunMode.Tutorial;

    protected bool IsElitePack => Plan.Type == RoomType.Elite;

    /// <summary>An elite room pays a chest.</summary>
    protected virtual bool PaysEliteChest => true;

    public override void OnFirstEnter() => BeginEncounter();

    public override void OnHeroHurt(Member member)
    {
        if (InCombat)
            m_Hurt.Add(member);
    }

    public override void OnBossDefeated(BossDefeatedEvent defeat) => m_Hunt?.OnDefeated(defeat);

    public override void Tick(float deltaTime)
    {
        TickHunt(deltaTime);
        if (m_RiftDelay.Tick(deltaTime))
            DRefs.Try(this, static room => RiftPortal.Open(room), "rift.portal.open");
        TickHazards(deltaTime);
        switch (Phase)
        {
            case FightPhase.Opening or FightPhase.BetweenWaves:
                TickPause(deltaTime);
                break;
            case FightPhase.Fighting:
                TickFighting(deltaTime);
                break;
            case FightPhase.Special:
                TickSpecial(deltaTime);
                break;
        }
    }

    public override void Teardown()
    {
        ReleaseHunt();
        m_RiftDelay.Stop();
        ReleaseHazards();
        LiftDarkness();
    }

    /// <summary>The living enemies that keep the room shut.</summary>
    protected static int AliveCounting() =>
        DRefs.Guard.Ask(DRefs.Enemies, static enemies => enemies.AliveCountingForRoom, "enemies.alive", neutral: 0);

    protected virtual void BeginEncounter() => BeginWaves();

    /// <summary>Starts a fight in waves, once.</summary>
    protected void BeginWaves()
    {
        if (Phase != FightPhase.Idle)
            return;

        ShutIn();
        DRefs.Try(this, RoomSurprises.OnEncounterBegun, "room.surprises.arm");
        RollHazards();
        Enter(FightPhase.Opening, FirstWaveSeconds);
        if (Plan.Variant == RoomVariant.AmbientDark)
            PutLightsOut();
        if (Plan.Variant != RoomVariant.TutorialWeapon)
            return;

        DropTutorialWeapon();
        m_Delay.Start(FirstWaveOfTutorialWeaponSeconds);
    }

    /// <summary>Shuts the room for an encounter of its own, which <see cref="TickSpecial"/> holds.</summary>
    /// <param name="delay">The seconds to which <see cref="m_Delay"/> is set; the encounter waits for them.</param>
    protected void BeginClosedSpecial(float delay)
    {
        if (Phase != FightPhase.Idle)
            return;

        ShutIn();
        Enter(FightPhase.Special, delay);
    }

    /// <summary>Holds a fight in waves where the room's own encounter cannot be held.</summary>
    protected void FallbackToWaves()
    {
        if (TotalWaves == 0)
            PlanWaves();
        Enter(FightPhase.Opening, FallbackSeconds);
    }

    protected virtual void TickSpecial(float deltaTime) { }

    /// <summary>Ends the fight, once: opens the doors, announces the victory and pays.</summary>
    protected virtual void Finish()
    {
        if (Phase == FightPhase.Finished)
            return;

        ReleaseHunt();
        Enter(FightPhase.Finished);
        LiftDarkness();
        Room.OpenDoors();
        Room.SetCleared();
        DRefs.Try(static () => DRefs.Projectiles?.ClearTeam(Team.Enemy, withFx: true), "proj.clear");
        EventBus.Publish(new RoomClearedEvent(
            Plan.Type, Plan.Index, NoHit: !m_Hurt.Has(Party.Own), (float)(Clock.PreciseTime - m_StartTime), NoHitOfFriend: !m_Hurt.Has(Party.Friend)));
        Celebrate();
        Reward();
    }

    /// <summary>Shuts the doors on whoever is inside and counts the fight from now.</summary>
    protected void ShutIn(bool planWaves = true)
    {
        m_Hurt = default;
        m_StartTime = Clock.PreciseTime;
        Room.CloseDoors();
        if (planWaves)
            PlanWaves();
    }

    protected void Enter(FightPhase phase) => Phase = phase;

    protected void Enter(FightPhase phase, float delay)
    {
        Enter(phase);
        m_Delay.Start(delay);
    }

    protected Vector2 ClampInside(Vector2 point) => Room.ClampInside(point, WallInset);

    /// <summary>Where the player's hero stands, or the middle of the room.</summary>
    protected Vector2 PlaceOf(Member member) => member.Hero.OrNone()?.Position ?? Center;

    private void TickPause(float deltaTime)
    {
        m_Delay.Tick(deltaTime);
        if (m_Delay.IsRunning)
            return;

        if (m_Wave >= TotalWaves)
        {
            Finish();
        }
        else if (SpawnWave(m_Wave) > 0)
        {
            Enter(FightPhase.Fighting);
            m_SinceSpawn = 0f;
            ForgetStall();
        }
        else if (++m_Wave >= TotalWaves)
        {
            Finish();
        }
        else
        {
            Enter(FightPhase.BetweenWaves, EmptyWaveSeconds);
        }
    }

    private void TickFighting(float deltaTime)
    {
        m_SinceSpawn += deltaTime;
        int alive = AliveCounting();
        if (m_SinceSpawn <= SettleSeconds || alive > 0)
        {
            Watchdog(deltaTime, alive);
            return;
        }

        var surprise = DRefs.Guard.Ask(
            this, static room => RoomSurprises.OnWaveCleared(room, room.m_Wave), "room.surprises.wave", RoomSurprise.None);
        m_Wave++;
        if (surprise == RoomSurprise.SecretMini && TryBeginHunt())
            return;

        if (surprise == RoomSurprise.Rift)
            m_RiftDelay.Start(RiftSeconds);
        if (surprise == RoomSurprise.Rift || m_Wave >= TotalWaves)
            Finish();
        else
            Enter(FightPhase.BetweenWaves, WavePauseSeconds);
    }

    private void Celebrate()
    {
        Cue.Sfx("sfx.room_clear", Center);
        foreach (var member in Party.Each)
        {
            var (at, wasHurt) = (PlaceOf(member), m_Hurt.Has(member));
            Cue.LightFlash(at, s_ClearLight, intensity: 0.9f, radius: 6f, seconds: 0.6f);
            string text = Localization.Loc.T(wasHurt ? "msg.dungeon.room_cleared" : "msg.dungeon.room_cleared_flawless");
            Cue.TextPopup(at + 1.8f * Vector2.Up, text, wasHurt ? s_ClearText : s_FlawlessText, scale: 1.1f);
        }
    }
}
