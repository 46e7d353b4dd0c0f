/*
 * Runs one storm on a dungeon floor as a phase machine driven by OnTick. Create hangs the
 * component under the floor's root and picks how many fights must come first; while idle,
 * WatchFights polls the rooms and BeginIn starts the warning in the chosen one. From there the
 * phases go Warning, Active, Fading and Done, and Enter restarts the phase clock at the first
 * three of these. EndStorm pays the living heroes on the way into Fading, whereas Finish goes
 * straight to Done and pays nothing.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>The storm that breaks out in one fight of a floor, and pays whoever outlives it.</summary>
public sealed partial class BiomeEvents : Component
{
    private const int Salt = 0xE7E7;
    private const float FloorChance = 0.5f;
    private const float WatchEvery = 0.25f;
    private const float WarningSeconds = 2.5f;
    private const float ShortestSeconds = 10f;
    private const float LongestSeconds = 30f;

    private static readonly Color s_GoldText = new(1f, 0.85f, 0.35f);

    /// <summary>
    /// Indices of the rooms whose fight has been looked at, so that polling the same fight again
    /// does not count it twice.
    /// </summary>
    private readonly HashSet<int> m_SeenFights = [];
    private FloorInstance m_Floor = null!;
    private Storm m_Storm = null!;
    private Rng m_Rng = null!;
    private RoomController? m_Room;
    private Phase m_Phase;
    private Interval m_Watch = new(WatchEvery);
    private int m_FightsToCome;
    private float m_Time;

    private enum Phase { Idle, Warning, Active, Fading, Done }

    public bool Started => m_Phase != Phase.Idle;

    public bool Finished => m_Phase == Phase.Done;

    /// <summary>Gives the floor a storm by chance. A biome without storms never has one.</summary>
    public static BiomeEvents? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists() || floor.Mode == RunMode.Tutorial || floor.GlobalFloor <= 0)
            return null;

        // Seeded from the floor, so the same seed makes the same decision. Create goes on drawing
        // from this generator for the number of fights.
        var rng = new Rng(floor.Seed ^ Salt);
        return rng.Chance(FloorChance) ? Create(floor, rng) : null;
    }

    /// <summary>Gives the floor its storm whatever the odds; none for a biome without storms.</summary>
    internal static BiomeEvents? Create(FloorInstance floor, Rng rng)
    {
        if (Storm.Of(floor.BiomeId) is not { } storm)
            return null;

        var weather = new SceneObject("WeatherEvent", floor.Root).Add<BiomeEvents>();
        weather.m_Floor = floor;
        weather.m_Storm = storm;
        weather.m_Rng = rng;
        weather.m_FightsToCome = rng.Range(2, 5);
        floor.Closing += weather.Finish;
        return weather;
    }

    /// <summary>Ends it at once, without a reward, and gives back the light, the view and the air.</summary>
    public void Finish()
    {
        // Fading is left out because EndStorm has called ClearUp by then. Once the phase is Done
        // neither branch runs, so the floor's closing, the component's destruction and the end of
        // the fade may all call this.
        if (m_Phase is Phase.Warning or Phase.Active)
            ClearUp(seconds: 0.5f);
        if (Started && !Finished)
            ShowVeil(0f);
        m_Phase = Phase.Done;
    }

    /// <summary>Breaks out in this room, whatever fight it is.</summary>
    internal void BeginIn(RoomController room)
    {
        m_Room = room;
        Enter(Phase.Warning);
        Cue.Toast(Loc.T(m_Storm.WarningKey), color: m_Storm.Flash.WithAlpha(1f));
        Cue.Sfx(m_Storm.WarningSound, volume: 0.7f);
        // A foretaste of the dark: a thunderstorm with Darkness 0.45 takes 0.18 now, and the full
        // 0.45 in BeginStorm.
        Darken(0.4f * m_Storm.Darkness, WarningSeconds);
        if (m_Storm.Kind == StormKind.Eruption)
            Cue.Shake(0.35f);
    }

    protected override void OnTick(float deltaTime)
    {
        m_Time += deltaTime;
        switch (m_Phase)
        {
            case Phase.Idle:
                if (m_Watch.Tick(deltaTime))
                    WatchFights();
                return;
            case Phase.Warning:
                FadeVeil(0.35f, deltaTime / WarningSeconds);
                if (m_Time >= WarningSeconds)
                    BeginStorm();
                break;
            case Phase.Active:
                FadeVeil(1f, deltaTime / 0.6f);
                TickStorm(deltaTime);
                if (IsSpent())
                    EndStorm();
                break;
            case Phase.Fading:
                FadeVeil(0f, deltaTime / FadeSeconds);
                TickStrikes(deltaTime);
                // Strikes still under way are ticked to their end even after the veil is gone; the
                // phase lasts until both are finished.
                if (m_Strength <= 0f && m_Strikes.Count == 0)
                    Finish();
                break;
        }
    }

    protected override void OnDestroyed() => Finish();

    private void Enter(Phase phase)
    {
        m_Phase = phase;
        m_Time = 0f;
    }

    /// <summary>A fight counts once, and neither a boss's nor one that a secret mini-boss has darkened counts at all.</summary>
    private void WatchFights()
    {
        foreach (var room in m_Floor.ByIndex)
        {
            // Add stands last, so a room is not marked before its fight has begun.
            if (!room.Exists() || !room.InCombat || !m_SeenFights.Add(room.Index))
                continue;

            // The countdown stands last, so skipped fights do not lower it, though they stay
            // marked as seen. With 2 to come, the first counted fight leaves 1 and passes; the
            // second leaves 0 and gets the storm.
            if (room.Type == RoomType.Boss || SecretMinis.ActiveRoomGloom > 0f || --m_FightsToCome > 0)
                continue;

            BeginIn(room);
            return;
        }
    }

    private void BeginStorm()
    {
        Enter(Phase.Active);
        Cue.ScreenFlash(m_Storm.Flash, seconds: 0.35f);
        DRefs.Camera?.SetZoomIn(this, on: true);
        Darken(m_Storm.Darkness, seconds: 1f);
        StirAir(isStormy: true);
        RaiseWind();
    }

    private bool IsSpent()
    {
        if (!m_Room.Exists() || m_Time >= LongestSeconds || SecretMinis.ActiveRoomGloom > 0f)
            return true;
        // A fight won after 4 seconds keeps its storm until 10, and one that lasts 40 loses it at
        // 30. The warning is not included, since BeginStorm restarted the clock.
        return m_Time >= ShortestSeconds && (m_Room.Cleared || !m_Room.InCombat);
    }

    private void EndStorm()
    {
        Enter(Phase.Fading);
        Cue.ScreenFlash(m_Storm.Flash.WithAlpha(0.6f * m_Storm.Flash.A), seconds: 0.3f);
        ClearUp(FadeSeconds);
        foreach (var member in Party.Each)
        {
            if (member.LivingHero.OrNone() is { } hero)
                Reward(hero);
        }
    }

    private void Reward(IPlayer hero)
    {
        // An act below 1 counts as 1, so the least is 20 gold; act 3 gives 36.
        int gold = 8 * Math.Max(m_Floor.Act, 1) + 12;
        RoomKit.DropGold(hero.Position, gold);
        DRefs.ToastTo(hero, Loc.T("event.survived", Loc.Num(gold)), s_GoldText, "event.reward");
    }
}
