/*
 * Stages the coming of a boss in one room, then hands over to its BossEncounter. Tick adds up the
 * time and moves m_Step from Silence through Gloom and Marked to Fight; from then on it only
 * passes the time to the encounter. The silence begins in the constructor if a hero stands there,
 * otherwise in the first Tick that finds one. Darken changes light and camera beyond this object,
 * so the owner has to call Release to take that back, and OnDefeated to pass on a boss's defeat.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Dungeon;

/// <summary>A secret mini-boss breaks into a fight: silence, gloom, a mark on the floor, and there it rises.</summary>
internal sealed class SecretHunt
{
    /// <summary>
    /// The three times count from the start of the silence, not from the step before. The mark thus
    /// stands for 2.2 - 1.6 = 0.6 seconds, as long as the circle drawn in MarkSpot.
    /// </summary>
    private const float GloomAt = 0.8f;
    private const float MarkAt = 1.6f;
    private const float SpawnAt = 2.2f;
    private const float Gloom = 0.55f;
    private const float GloomSeconds = 1.2f;
    private const int FarthestRing = 5;
    /// <summary>
    /// Compared with a squared length, so 16 means four units.
    /// </summary>
    private const float SafeDistanceSquared = 16f;

    private readonly RoomController m_Room;
    private readonly BossDef m_Template;
    private readonly BossEncounter m_Encounter;
    /// <summary>
    /// Holds the sheets that Darken touched, so that Release frees those same ones even if other
    /// heroes stand by then.
    /// </summary>
    private readonly List<StatSheet> m_Darkened = [];
    private Step m_Step;
    private float m_Seconds;
    private Vector2 m_Spot;
    private bool m_IsSilent;
    private bool m_IsReleased;

    public SecretHunt(RoomController room, BossDef template)
    {
        m_Room = room;
        m_Template = template;
        m_Encounter = new BossEncounter(SecretMinis.Build(template, Math.Clamp(room.Floor.Act, SecretMinis.FirstAct, SecretMinis.LastAct)));
        m_Spot = room.Center;
        if (IsAnybodyStanding)
            BeginSilence();
    }

    /// <summary>
    /// Silence has to stay first: m_Step is not set in the constructor and starts at the enum's
    /// zero value.
    /// </summary>
    private enum Step { Silence, Gloom, Marked, Fight }

    /// <summary>
    /// Stays true after the boss is down, as no step follows Fight.
    /// </summary>
    public bool IsFighting => m_Step == Step.Fight;

    /// <summary>The mini-boss could not come.</summary>
    public bool HasFailed => IsFighting && !m_Encounter.HasCome;

    public bool IsBossDown => m_Encounter.Down;


    private bool IsAnybodyStanding => Party.Nearest(m_Room.Center).Exists();

    private Color Light => m_Template.LightColor.WithAlpha(1f);

    /// <summary>The hunt stands still while nobody stands.</summary>
    public void Tick(float deltaTime)
    {
        if (IsFighting)
        {
            m_Encounter.Tick(deltaTime);
            return;
        }

        // The time is kept, not reset, so the hunt goes on from the same moment once somebody
        // stands again.
        if (!IsAnybodyStanding)
            return;

        if (!m_IsSilent)
            BeginSilence();
        m_Seconds += deltaTime;
        // At most one step is taken per call. Even after a single frame of three seconds, Darken,
        // MarkSpot and Rise need three ticks, so the spot is chosen before the boss rises on it.
        if (m_Step == Step.Silence && m_Seconds >= GloomAt)
            Darken();
        else if (m_Step == Step.Gloom && m_Seconds >= MarkAt)
            MarkSpot();
        else if (m_Step == Step.Marked && m_Seconds >= SpawnAt)
            Rise();
    }

    public void OnDefeated(BossDefeatedEvent defeat) => m_Encounter.OnDefeated(defeat);

    /// <summary>Gives back light and view, once.</summary>
    public void Release()
    {
        if (m_IsReleased)
            return;

        m_IsReleased = true;
        SecretMinis.ActiveRoomGloom = 0f;
        // Darken has not run yet, so there is no gloom effect, zoom or hero light to take back.
        if (m_Step == Step.Silence)
            return;

        DRefs.Try(static () => DRefs.Fx?.SetEncounterGloom(0f, GloomSeconds), "hunt.gloom.release");
        DRefs.Camera?.SetZoomIn(this, on: false);
        foreach (var sheet in m_Darkened)
            SecretMinis.ReleaseHeroLight(sheet);
    }

    /// <summary>Whether nothing stands and nobody passes in the three by three cells around the middle.</summary>
    private static bool IsFree(CellGrid grid, RectInt room, Vector2Int middle)
    {
        foreach (var (x, y) in RectInt.Around(middle, 1))
        {
            // The room's bounds are asked first, so the grid is not queried for cells outside
            // them. One bad cell of the nine rejects the block.
            if (!room.Contains(x, y) || !grid.IsSpawnable(x, y) || grid.Has(x, y, CellFlags.Doorway | CellFlags.Corridor))
                return false;
        }

        return true;
    }

    private void BeginSilence()
    {
        m_IsSilent = true;
        DRefs.Try(static () => DRefs.Projectiles?.ClearTeam(Team.Enemy, withFx: true), "hunt.proj.clear");
        DRefs.Try(static () => DRefs.Audio?.StopMusic(0.5f), "hunt.music.stop");
        NetHooks.RaiseMusic(null, NetHooks.NoMusicVariant);
    }

    private void Darken()
    {
        m_Step = Step.Gloom;
        SecretMinis.ActiveRoomGloom = Gloom;
        DRefs.Try(static () => DRefs.Fx?.SetEncounterGloom(Gloom, GloomSeconds), "hunt.gloom");
        DRefs.Camera?.SetZoomIn(this, on: true);
        // Only those standing at this moment are darkened; the list is not extended later.
        foreach (var hero in Party.Standing)
        {
            m_Darkened.Add(hero.Stats);
            SecretMinis.ApplyHeroLight(hero.Stats, SecretMinis.GloomSource, SecretMinis.GloomLight);
        }

        Cue.Sfx("sfx.boss_roar", m_Room.Center, volume: 0.35f);
        Cue.Shake(0.15f);
        Cue.Toast(Loc.T("ui.bosses.secret_stalk"), color: Light.Scaled(0.8f));
    }

    private void MarkSpot()
    {
        m_Step = Step.Marked;
        // The spot is fixed here. Heroes may still walk onto it before Rise, which does not search
        // again.
        m_Spot = FindSpot();
        Cue.LightFlash(m_Spot, Light, intensity: 1.2f, radius: 4f, seconds: 0.6f);
        Cue.Fx("fx.shadow", m_Spot, scale: 1.6f);
        Cue.Sfx("sfx.telegraph", m_Spot);
        Cue.Vibrate(0.4f, 0.15f);
        Cue.TelegraphCircle(m_Spot, radius: 1.3f, seconds: 0.6f, Light);
    }

    private void Rise()
    {
        // Set before the spawn, so that HasFailed can report an encounter that did not come.
        m_Step = Step.Fight;
        m_Encounter.Spawn(m_Spot, m_Room.Bounds);
    }

    /// <summary>The nearest free block to the middle of the room that is not on top of a hero.</summary>
    private Vector2 FindSpot()
    {
        var middle = m_Room.Plan.CenterCell;
        // The fallback is a point above the middle by 15% of the room's height. Its distance of -1
        // lets the first free block replace it, however close to a hero.
        var (farthest, distance) = (m_Room.Center + 0.15f * m_Room.Bounds.Height * Vector2.Up, -1f);
        for (int radius = 0; radius <= FarthestRing; radius++)
        {
            foreach (var cell in RectInt.Around(middle, radius))
            {
                var step = cell - middle;
                // Skips the inside of the square, which smaller radii have covered. At radius 2
                // the step (1, -1) is passed over and (2, 0) is tried.
                if (Math.Max(Math.Abs(step.X), Math.Abs(step.Y)) < radius || !IsFree(m_Room.Floor.Grid, m_Room.Bounds, cell))
                    continue;

                var spot = CellGrid.CellCenter(cell);
                float away = (spot - (Party.Nearest(spot).OrNone()?.Position ?? m_Room.Center)).LengthSquared;
                // Rings grow outwards, so the first block far enough away wins. A hero 3 across
                // and 3 up gives 18 and passes; 3 and 2 give 13, which is only remembered as the
                // best so far.
                if (away >= SafeDistanceSquared)
                    return spot;
                if (away > distance)
                    (farthest, distance) = (spot, away);
            }
        }

        return farthest;
    }
}
