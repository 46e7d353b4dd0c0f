/*
 * Runs a timed fight that starts only when the altar is used and ends when the clock runs out,
 * whatever is still alive. Build sets up the altar, its light and the clock. Using the altar calls
 * BeginTrial, which shuts the doors and enters the Special phase, so that CombatContent.Tick hands
 * each frame to TickSpecial. There one countdown measures the trial and another the gap between
 * groups. EndTrial kills whoever is left and calls Finish, which calls Reward.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>An altar that calls enemies for thirty seconds. Who outlives them is paid.</summary>
internal sealed class ChallengeContent : CombatContent
{
    private const float TrialSeconds = 30f;
    private const float FirstGroupSeconds = 0.6f;
    private const float SlowestGroups = 5.5f;
    private const float FastestGroups = 3.8f;
    private const int MostAlive = 8;
    private const int TickingSeconds = 5;

    private static readonly Color s_CircleColor = new(1f, 0.25f, 0.2f, 0.45f);
    private static readonly Color s_AltarTint = new(1f, 0.55f, 0.5f);
    private static readonly Color s_AltarLight = new(1f, 0.3f, 0.25f);
    private static readonly Color s_CountdownColor = new(1f, 0.45f, 0.4f);
    private static readonly Color s_CountdownOutline = new(0.08f, 0f, 0f);
    private static readonly Color s_BeginColor = new(1f, 0.5f, 0.45f);
    private static readonly Color s_BeginLight = new(1f, 0.2f, 0.15f);
    private static readonly Color s_DoneColor = new(1f, 0.85f, 0.5f);

    private Countdown m_Trial;
    private Countdown m_NextGroup;
    private int m_Groups;
    private int m_ShownSeconds;
    private WorldText m_Clock = null!;
    private SceneObject? m_Light;

    public override void Reserve() => ReserveRect(RectInt.Around(CenterCell, 1));

    public override void Build()
    {
        var feet = new Vector2(CenterCell.X + 0.5f, CenterCell.Y + 0.05f);
        PropFactory.Circle(Room.SceneObject, feet + 0.1f * Vector2.Up, s_CircleColor, new Vector2(1.8f, 1.25f));

        var altar = RoomKit.Altar(Room, "TrialAltar", feet, s_AltarTint, out _);
        m_Light = FloorDecorator.AddLight(altar, Vector2.Up, s_AltarLight, intensity: 0.9f, radius: 3.8f);
        m_Clock = RoomKit.Clock(altar, height: 2.4f, s_CountdownColor, s_CountdownOutline);
        WorldInteractable.Add(
            altar, "ui.dungeon.prompt.trial", _ => BeginTrial(), radius: 1.1f, new Vector2(0f, -0.2f), UsePriority.Trial, isForGood: true)
            .CanInteractFn = () => Phase == FightPhase.Idle;
    }

    /// <summary>The altar starts the fight, not the hero's coming.</summary>
    public override void OnFirstEnter() { }

    /// <summary>The trial stands still while nobody stands: who has fallen has not outlived it.</summary>
    protected override void TickSpecial(float deltaTime)
    {
        if (!Party.Nearest(Center).Exists())
            return;

        bool isOver = m_Trial.Tick(deltaTime);
        // Rounded up, so 0.2 seconds left still shows 1 and the clock goes blank only at zero.
        ShowTime(Maths.CeilToInt(m_Trial.Left));
        if (isOver)
        {
            EndTrial();
            return;
        }

        m_NextGroup.Tick(deltaTime);
        if (m_NextGroup.IsRunning)
            return;

        // Started anew before the group is sent, so a group that brings nobody also costs a full
        // turn. At a progress of 0.5 the gap is 4.65 seconds.
        m_NextGroup.Start(Maths.Lerp(SlowestGroups, FastestGroups, m_Trial.Progress));
        SendGroup();
    }

    /// <summary>
    /// Replaces the pay of the base fight: floor 10 gives 38 gold in a single drop, whether or not
    /// anyone was hurt.
    /// </summary>
    protected override void Reward()
    {
        if (DRefs.Loot is null)
            return;

        PayChest(Center + 2f * Vector2.Down, "gold");
        RoomKit.DropGold(Center + 1.5f * Vector2.Down, Floor.GlobalFloor * 3 + 8);
    }

    private void BeginTrial()
    {
        // ShutIn does not check the phase and would forget who was hurt and when the fight began,
        // so a second use must stop here.
        if (Phase != FightPhase.Idle)
            return;

        ShutIn(planWaves: false);
        Enter(FightPhase.Special);
        m_Trial.Start(TrialSeconds);
        m_NextGroup.Start(FirstGroupSeconds);
        Cue.Toast(Loc.T("msg.dungeon.trial_begin"), color: s_BeginColor);
        Cue.Sfx("sfx.wave", Center);
        Cue.LightFlash(Center, s_BeginLight, intensity: 1.6f, radius: 7f, seconds: 0.6f);
        Cue.Shake(0.25f);
    }

    private void ShowTime(int seconds)
    {
        // TickSpecial calls this every frame; without the check the ticking sound would repeat all
        // through each second.
        if (seconds == m_ShownSeconds)
            return;

        m_ShownSeconds = seconds;
        m_Clock.Text = seconds > 0 ? $"{seconds}" : "";
        if (seconds is > 0 and <= TickingSeconds)
            Cue.Sfx("sfx.telegraph", Center, volume: 0.5f);
    }

    private void SendGroup()
    {
        int alive = AliveCounting();
        // On floor 10 the third group wants 10 / 5 + 2 / 2 + 2 = 5, but with 5 still alive only 3
        // are sent. At 8 alive the size is 0 and the turn passes without a group.
        int size = Math.Min(MostAlive - alive, Floor.GlobalFloor / 5 + m_Groups / 2 + 2);
        if (size > 0 && SpawnGroup(size, forcedElitesInPack: 0) > 0)
            EventBus.Publish(new WaveStartedEvent(++m_Groups, TotalWaves: 0));
    }

    private void EndTrial()
    {
        // Comes before Finish, which opens the doors.
        DRefs.Try(static () => DRefs.Enemies?.KillAll(silent: false), "enemies.killall");
        Cue.Toast(Loc.T("msg.dungeon.trial_done"), color: s_DoneColor);
        m_Light = DungeonLights.Dim(m_Light, 0.3f);
        Finish();
    }
}
