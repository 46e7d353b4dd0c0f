using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>The hazards of a floor at work: those planned with it, and what fights and event rooms add and take away.</summary>
[TickOrder(FixedTick = AfterHeroesBeforeSkills)]
public sealed partial class HazardField : Component
{
    // Ice slows down what the hero has just decided, and a skill's dash has the last word.
    private const int AfterHeroesBeforeSkills = 50;

    // With this share of a hero's own acceleration it slides as the host's does.
    private const float TractionOnIce = 0.125f;

    private readonly List<Trap> m_Traps = [];
    private readonly Dictionary<Vector2Int, Trap> m_TrapAt = [];
    private readonly HeroOnHazards m_Host;
    private readonly HeroOnHazards m_Friend;
    private PoolMotes m_Motes = null!;
    private BiomeTheme m_Theme = null!;
    private DungeonPainter m_Painter = null!;
    private bool m_IsBuilt;

    public HazardField()
    {
        m_Host = new HeroOnHazards(this);
        m_Friend = new HeroOnHazards(this);
    }

    /// <summary>This device's hero starts to fall.</summary>
    public event Action? Fell;

    public FloorInstance? Floor { get; set; }

    public bool HasHazards { get; private set; }

    internal CellGrid Grid { get; private set; } = null!;

    /// <summary>What splashes or whirls up where somebody falls.</summary>
    internal Color FallTint { get; private set; } = LiquidLook.Dust;

    public void Build(CellGrid grid, BiomeTheme theme, DungeonPainter painter, List<HazardPatch>? patches, Vector2 spawn)
    {
        Grid = grid;
        m_Theme = theme;
        m_Painter = painter;
        m_Motes = new PoolMotes(theme.Biome is { MagmaLava: true });
        m_IsBuilt = true;
        SetSafeSpot(spawn);
        patches?.ForEach(AddPatch);
        Floor?.Closing += Release;
    }

    /// <summary>Where both heroes come back after a fall, until they have stood on safe ground.</summary>
    public void SetSafeSpot(Vector2 position) => m_Host.SafeSpot = m_Friend.SafeSpot = position;

    /// <summary>The spikes or the vent of a cell; none once a room has disarmed it.</summary>
    internal Trap? TrapAt(Vector2Int cell) =>
        Grid.Has(cell.X, cell.Y, CellFlags.Spikes | CellFlags.Fire) ? m_TrapAt.GetValueOrDefault(cell) : null;

    /// <summary>How well a hero's steps grip there, for a guest whose own game has no ice.</summary>
    internal float TractionAt(Vector2 feet) =>
        CellGrid.WorldToCell(feet) is var cell && Grid.Has(cell.X, cell.Y, CellFlags.Ice) ? TractionOnIce : 1f;

    internal bool IsHeroNear(Vector2 point, float distance) => m_Host.IsNear(point, distance) || m_Friend.IsNear(point, distance);

    internal void AnnounceFall(HeroOnHazards hero)
    {
        if (hero == m_Host)
            DRefs.Try(Fell, "hazard.fell");
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_IsBuilt || deltaTime <= 0f)
            return;

        BindHeroes();
        foreach (var trap in m_Traps)
            trap.Tick(this);
        m_Host.Tick(deltaTime);
        m_Friend.Tick(deltaTime);
        if (m_Host.IsBound)
            m_Motes.Tick(this, deltaTime);
        TickFoes(deltaTime);
    }

    protected override void OnFixedTick(float step)
    {
        m_Host.Slide(step);

        // An online guest slides in its own game, and here its copy has to keep up with it.
        if (!Party.Friend.IsOnline)
            m_Friend.Slide(step);
    }

    protected override void OnDisabled() => Release();

    private void Release()
    {
        m_Host.Release();
        m_Friend.Release();
    }

    private void BindHeroes()
    {
        m_Host.Bind(Party.Own.Hero);
        if (m_Friend.Bind(Party.Friend.Hero))
            m_Friend.SafeSpot = m_Host.SafeSpot;
    }
}
