/*
 * Takes the run from one floor to the next: it builds the floor, starts play on it and clears it
 * away. BuildFloor settles the biome, puts a new FloorProgress in m_Floor, lays the floor out,
 * places the hero, sets the mood and saves. EnterPlay then gives the hero free and shows the
 * banner. If no layout can be built, ReturnToTown saves and leaves the run instead. Late routines
 * compare m_Floor with the floor they began on.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const int LootSalt = 4103;
    private const int FloorAttempts = 3;

    private static readonly Team[] s_Teams = [Team.Enemy, Team.Player, Team.Neutral];

    /// <summary>
    /// The ambient that is switched on now, kept so that StopAmbient can switch off the same kind
    /// and tint.
    /// </summary>
    private (AmbientKind Kind, Color Tint)? m_Ambient;

    /// <summary>Builds the floor that the run state names, puts the hero there and saves the run.</summary>
    private void BuildFloor(bool isResumed)
    {
        var run = HostRun!;
        var biome = RunBiomes.ResolveOrFallback(run.BiomeId, run.Act);
        bool isRift = run.RiftStage == RiftStage.Inside && biome.IsRift;
        // Written back because a missing id has just been replaced by the act's default.
        run.BiomeId = biome.Id;
        run.HitThisFloor = false;
        if (isResumed)
        {
            run.TimesContinued++;
        }
        else
        {
            // Only a new floor counts. TickDueBoon compares this number to ask a friend once on
            // each floor, and continuing a saved run does not make a floor new.
            run.FloorsEntered++;
            run.WyrmKnown = null;
            run.IsActOver = false;
        }

        if (run.BiomePath.Count == 0 && !biome.IsRift)
            run.BiomePath.Add(biome.Id);

        // This has to stand before LayOutFloor, which reads the biome and the boss flag from it.
        // On a continued floor whose act is over, the end counts as announced and the fallen boss
        // is looked up again; on a new floor IsActOver has just been cleared.
        m_Floor = new FloorProgress
        {
            Biome = biome,
            IsBossFloor = !isRift && IsBossFloor(run, biome),
            IsActAnnounced = run.IsActOver,
            FallenBoss = run.IsActOver ? ContentDB.Bosses.Get(run.FallenLord) : null,
        };
        if (LayOutFloor(run) is not { } spawn)
        {
            ReturnToTown(run);
            return;
        }

        EnsurePlayer(run, spawn);
        if (isResumed)
            RunRefs.Tell<IBlessingService>(boons => boons.RestoreFromRun(run), "Blessings.RestoreFromRun");
        FollowHero(snap: true);
        ApplyBiomePresentation(biome);
        RunRefs.Tell<IUIService>(ui => ui.ShowHud(true), "ShowHud");
        EventBus.Publish(new FloorStartedEvent(run.Act, run.FloorInAct, run.GlobalFloor, run.BiomeId, m_Floor.IsBossFloor, isRift));
        WriteSnapshot();
    }

    /// <summary>
    /// The boss index is a lower bound: with an index of 4, floor 4 and any later one in the act
    /// are boss floors. The tutorial has none.
    /// </summary>
    private static bool IsBossFloor(RunState run, BiomeDef biome) =>
        run.Config.Mode != RunMode.Tutorial && run.FloorInAct >= RunMath.BossFloorIndex(biome, run.Act);

    /// <summary>Where the hero starts. A seed that gives no floor is passed over; none when several in a row give none.</summary>
    private Vector2? LayOutFloor(RunState run)
    {
        for (int attempt = 0; attempt < FloorAttempts; attempt++)
        {
            // Seeded anew on each attempt, so that the loot belongs to the seed that finally gives
            // the floor.
            m_LootRng = new Rng(RunMath.Mix(run.FloorSeed, LootSalt));
            if (GameServices.Get<IDungeonService>() is not { } dungeon)
            {
                Log.Warning("[Run] No IDungeonService registered: the floor has no layout.");
                // Not null, so the run goes on without a layout instead of returning to the town.
                return Vector2.Zero;
            }

            Vector2? spawn = null;
            void Build() => spawn = dungeon.BuildFloor(
                m_Floor.Biome, run.FloorSeed, run.Act, run.FloorInAct, m_Floor.IsBossFloor, run.Config.Mode);
            if (RunRefs.Try(Build, "Dungeon.BuildFloor") && dungeon.Rooms.Count > 0)
                return spawn;

            Log.Warning($"[Run] Seed {run.FloorSeed} gives no floor.");
            // The change stays in the run. Starting from seed 50, the attempts use 50, 51 and 52,
            // and after three failures 53 is left for the save.
            run.FloorSeed++;
        }

        return null;
    }

    /// <summary>The run is saved with a seed that has not been tried yet, so that it can be continued.</summary>
    private void ReturnToTown(RunState run)
    {
        Log.Error($"[Run] Floor {run.GlobalFloor} cannot be built. The run is saved, and the hero returns to the town.");
        SaveFloorStart(run);
        LeaveRun();
        RunRefs.Tell<IGameFlow>(static flow =>
        {
            // Whoever is no longer in the run's state is not sent to the hub.
            if (flow.State == GameState.Run)
                flow.GoToHub();
        }, "GameFlow.GoToHub");
        Cue.Toast(Loc.T("msg.run.floor_failed"));
    }

    private void EnterPlay(float bannerDelay)
    {
        Phase = RunPhase.Playing;
        m_Hero.Free();
        if (bannerDelay > 0f)
            StartRoutine(PresentBannerLater(m_Floor, bannerDelay));
        else
            PresentBanner();

        if (!m_IsDeathDeferred)
            return;

        // Cleared before the death is reported again. The killer's name was noted when the hero
        // fell, so it is handed back here; a hero who has been revived since then just plays on.
        m_IsDeathDeferred = false;
        if (!m_Hero.IsAlive)
            OnPlayerDied(m_Death.KillerName);
    }

    private IEnumerator<Wait> PresentBannerLater(FloorProgress floor, float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        // The wait may outlast the floor or the hero, and a banner must not name a floor that is
        // no longer played.
        if (InRun && m_Floor == floor && Phase == RunPhase.Playing)
            PresentBanner();
    }

    private void PresentBanner()
    {
        var (biome, isBossFloor) = (m_Floor.Biome, m_Floor.IsBossFloor);
        RunRefs.Tell<IUIService>(
            ui => ui.ShowFloorBanner(RunText.NameOf(biome), RunText.FloorSubtitle(HostRun, biome, isBossFloor)), "ShowFloorBanner");
        PresentRiftClosed();
    }

    private void ApplyBiomePresentation(BiomeDef biome)
    {
        // The old ambient goes off before the new one comes on, and the new one is only remembered
        // if the service took it.
        StopAmbient();
        var tint = RunBiomes.AmbientTint(biome);
        RunRefs.Tell<IFxService>(fx => fx.SetBiomeLighting(biome), "Fx.SetBiomeLighting");
        if (RunRefs.Tell<IFxService>(fx => fx.SetAmbient(biome.Ambient, tint, enabled: true), "Fx.SetAmbient"))
            m_Ambient = (biome.Ambient, tint);
    }

    private void StopAmbient()
    {
        if (m_Ambient is not var (kind, tint))
            return;

        m_Ambient = null;
        RunRefs.Tell<IFxService>(fx => fx.SetAmbient(kind, tint, enabled: false), "Fx.SetAmbient(off)");
    }

    /// <summary>The hero walks on to the next floor, and is only removed with the last one.</summary>
    private void TearDownFloor(bool withHero)
    {
        Party.Friend.Screen?.CallOffQuestions();
        RunRefs.Tell<IUIService>(ui => ui.HideBossBar(), "HideBossBar");
        RunRefs.Tell<IUIService>(ui => ui.SetInteractPrompt(null), "SetInteractPrompt");
        RunRefs.Tell<IEnemyService>(enemies => enemies.DespawnAll(), "Enemies.DespawnAll");
        RunRefs.Tell<IBossService>(bosses => bosses.DespawnAll(), "Bosses.DespawnAll");
        RunRefs.Tell<ILootService>(loot => loot.ClearWorldPickups(), "Loot.ClearWorldPickups");
        // Every team's shots go, the hero's own too, and without effects, so that none fly on into
        // the next floor.
        foreach (var team in s_Teams)
            RunRefs.Tell<IProjectileService>(projectiles => projectiles.ClearTeam(team, withFx: false), "Projectiles.ClearTeam");
        // RemoveHero comes before the dungeon is cleared; on the way to another floor the hero
        // stays.
        if (withHero)
            RemoveHero();
        RunRefs.Tell<IDungeonService>(dungeon => dungeon.ClearFloor(), "Dungeon.ClearFloor");
        RunRefs.Tell<ICameraRig>(rig => rig.SetBounds(null), "Camera.SetBounds");
    }
}
