using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A patch of spikes or of fire vents. All its cells strike together, again and again, and nobody twice in one go.</summary>
internal abstract class Trap(HazardPatch patch, float period)
{
    private const int Order = -10;
    private const float FoeDamageFactor = 1.5f;

    private readonly double m_Offset = period * patch.Phase;
    private readonly HashSet<Health> m_Struck = [];
    private readonly List<SpriteRenderer> m_Cells = [];
    private bool m_IsUp;

    protected Vector2 Center { get; } = patch.Center;

    protected abstract string Name { get; }

    protected abstract Sprite AtRest { get; }

    /// <summary>Its colour at rest.</summary>
    protected Color Calm { get; private set; }

    public void Build(SceneObject parent, Color tint)
    {
        Calm = tint;
        foreach (var cell in patch.Cells)
            m_Cells.Add(PropFactory.Flat(parent, Name, AtRest, CellGrid.CellCenter(cell), tint, DrawLayers.FloorDecal, Order));
    }

    /// <summary>All traps follow the game's clock, so that courses of them stay in time with each other.</summary>
    public void Tick(HazardField field) => Advance((float)((Clock.PreciseTime + m_Offset) % period), field);

    /// <summary>Strikes whoever stands on it, if it is up and has not struck them yet.</summary>
    public void Strike(Health body, SceneObject source, bool isFoe)
    {
        if (!m_IsUp || !m_Struck.Add(body))
            return;

        var hit = Hit(source);
        body.TakeDamage(isFoe ? hit with { Amount = hit.Amount * FoeDamageFactor } : hit);
    }

    protected abstract DamageInfo Hit(SceneObject source);

    /// <param name="seconds">How far it is in its cycle.</param>
    protected abstract void Advance(float seconds, HazardField field);

    /// <summary>True when it comes up in this very frame.</summary>
    protected bool Raise(bool isUp)
    {
        bool isNew = isUp && !m_IsUp;
        m_IsUp = isUp;
        if (isNew)
            m_Struck.Clear();
        return isNew;
    }

    protected void Show(Sprite? sprite)
    {
        foreach (var cell in m_Cells)
            cell.Sprite = sprite;
    }

    protected void Show(Color color, Material? material)
    {
        foreach (var cell in m_Cells)
        {
            cell.Color = color;
            cell.Material = material;
        }
    }

    /// <summary>Shows an effect on every cell.</summary>
    protected void Puff(string effect, Vector2 offset, float scale, Color? tint)
    {
        foreach (var cell in m_Cells)
            Cue.Fx(effect, cell.Transform.Position + offset, scale: scale, tint: tint);
    }
}
