/*
 * Plans a dungeon floor from a biome and a seed, stands it in the world and takes it down again.
 * BuildFloor clears the present floor and hub, lets Generate plan the rooms, wraps the plan in a
 * FloorInstance, assembles it and returns the spawn point. While a floor stands, OnTick follows
 * the heroes through it; it also redraws a minimap that has been marked dirty and frames the
 * camera. ClearFloor ends a floor and does nothing when none stands.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>Owns the live world: one floor or the hub. It builds them, follows the heroes through their rooms and frames the view.</summary>
public sealed partial class DungeonService : Component, IDungeonService
{
    private const int GenerationAttempts = 3;
    private const float SecretChance = 0.45f;
    private const float ChallengeChance = 0.25f;

    private readonly Subscriptions m_Heard = new();
    private SceneObject? m_OwnWorld;

    public FloorInstance? Floor { get; private set; }

    public HubInstance? Hub { get; private set; }

    /// <summary>What the generator is asked for.</summary>
    public static FloorGenParams ParamsFor(BiomeDef? biome, int seed, int act, int floorInAct, bool bossFloor, RunMode mode) => new()
    {
        Seed = seed,
        Act = act,
        FloorInAct = floorInAct,
        GlobalFloor = DRefs.GlobalFloor(act, floorInAct),
        BossFloor = bossFloor,
        Mode = mode,
        ForceSecret = mode != RunMode.Tutorial && IsSigilDue(act, floorInAct),
        AllowSecret = mode != RunMode.Tutorial,
        SecretChance = SecretChance,
        ChallengeChance = biome is { IsRift: true } ? 0f : ChallengeChance,
        Rift = biome is { IsRift: true },
        HazardIntensityBonus = MathF.Max(0f, biome?.HazardIntensityBonus ?? 0f),
        WyrmKnown = IsWyrmKnown(mode),
        WyrmHuntDue = EventRooms.WyrmHuntDue(DRefs.GlobalFloor(act, floorInAct)),
    };

    /// <summary>The run keeps the answer, so that a floor that is played again has the same rooms. On a daily run everybody has them.</summary>
    private static bool IsWyrmKnown(RunMode mode)
    {
        bool isKnown = mode == RunMode.Daily || EventRooms.DragonSeen;
        // The first answer sticks to the run. If it was false and the dragon is seen later, a
        // replayed floor still gets false and so keeps its rooms; without a run the present answer
        // counts.
        return Party.Run is { } run ? run.WyrmKnown ??= isKnown : isKnown;
    }

    /// <summary>The floor then gets a secret room.</summary>
    private static bool IsSigilDue(int act, int floorInAct) => Party.Run is { } run
        && act < RunMath.SecretAct && floorInAct > 1 && run.Sigils < RunMath.SigilsDue(act);

    /// <summary>Plans a floor. A seed that fails is followed by another.</summary>
    private static FloorPlan? Generate(FloorGenParams wish)
    {
        for (int attempt = 0; attempt < GenerationAttempts; attempt++)
        {
            FloorPlan? plan = null;
            if (DRefs.Attempt(() => plan = FloorGenerator.Generate(wish), $"Generation (seed {wish.Seed})") && plan is { Rooms.Count: > 0 })
                return plan;

            // The next seed follows from the last one, so the same wish runs through the same
            // seeds: 10, then 317, then 9834. Overflow wraps around, as any int will do for a
            // seed.
            wish.Seed = unchecked(wish.Seed * 31 + 7);
        }

        return null;
    }

    public Vector2 BuildFloor(BiomeDef? biome, int seed, int act, int floorInAct, bool bossFloor, RunMode mode) =>
        BuildFloor(biome, ParamsFor(biome, seed, act, floorInAct, bossFloor, mode));

    public void ClearFloor()
    {
        if (Floor is not { } floor)
            return;

        // The references go before the objects do. Whatever runs during Destroy, such as a Closing
        // handler, finds no Floor here, and a nested ClearFloor returns at once.
        Floor = null;
        m_Current = m_FriendRoom = null;
        m_StartEnterPending = false;
        DRefs.Try(floor, static floor => floor.Destroy(), "floor.destroy");
        m_Minimap.Clear();
        // A rebuild that was still due would be for the floor that has just gone.
        m_MinimapDirty = false;
        ClampView(null);
        RaiseMinimapChanged();
    }

    internal Vector2 BuildFloor(BiomeDef? biome, FloorGenParams wish)
    {
        // The old world goes before the new one is planned. If all attempts fail, neither floor
        // nor hub stands and the result is zero, so a caller must look at Floor to tell failure
        // from a spawn at the origin.
        ClearFloor();
        ClearHub();
        if (Generate(wish) is not { } plan)
            return Vector2.Zero;

        NetHooks.RaiseStillHere();
        var floor = Floor = new FloorInstance(plan, biome, wish, WorldParent());
        // This must come before assembly: the list is the one that FloorInstance.Destroy hands
        // back to DungeonLights.
        DungeonLights.Sink = floor.Lights;
        DRefs.Try(() => PickSecretMini(floor, Party.Own.Run), "dungeon.secret.pick");
        // The outcome is not checked, and the floor stays even if assembly stops halfway. The
        // steps below therefore allow for missing rooms and hazards.
        DRefs.Attempt(() => Assemble(floor), "Floor assembly");

        // Without a live start room the first live room takes its place; with no rooms at all the
        // spawn is the origin.
        var start = floor.Room(plan.StartRoom).OrNone() ?? floor.Rooms.FirstOrDefault();
        var spawn = start.Exists() ? CellGrid.CellCenter(start.Plan.CenterCell) : Vector2.Zero;
        if (start.Exists())
            StartIn(start);
        floor.Hazards.OrNone()?.SetSafeSpot(spawn);
        ClampView(floor.Grid.Bounds);
        SnapFraming();
        LightUp(floor);
        RebuildMinimap();
        return spawn;
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<Combat.DamageTakenEvent>(OnDamageTaken);
        m_Heard.Listen<BossDefeatedEvent>(OnBossDefeated);
        m_Heard.Listen<GameStateChangedEvent>(OnStateChanged);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        if (Floor is not null)
        {
            TrackHeroes();
            RunCompanion.TickFamiliar(Floor, deltaTime);
        }

        // Changes only set the flag, so several of them between two ticks cost one redraw.
        if (m_MinimapDirty)
            RebuildMinimap();
        TickHubAmbience();
        FrameCamera();
    }

    protected override void OnDestroyed()
    {
        ClearFloor();
        ClearHub();
        if (m_OwnWorld.Exists())
            m_OwnWorld.Destroy();
    }

    private static void ClampView(Rect? area) => DRefs.Try(area, static area => DRefs.Camera?.SetBounds(area), "camera.bounds");

    private static void LightUp(FloorInstance floor)
    {
        if (floor.Biome is { } biome)
            DRefs.Try(biome, static biome => DRefs.Fx?.SetBiomeLighting(biome), "fx.biome_lighting");
    }

    private SceneObject WorldParent()
    {
        var world = DRefs.Guard.Ask(DRefs.Flow, static flow => flow.WorldRoot, "flow.world", neutral: null);
        if (world.Exists())
            return world;

        // The fallback root is made once and serves later floors too. It belongs to this service,
        // which destroys it in OnDestroyed; the root from the flow is left alone.
        return m_OwnWorld.Exists() ? m_OwnWorld : m_OwnWorld = new SceneObject("[Dungeon World]");
    }
}
