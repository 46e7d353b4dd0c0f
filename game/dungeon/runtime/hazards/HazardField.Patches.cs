/*
 * Turns the planned hazard patches into traps, thorns, pits and pools. AddPatch picks the builder
 * by kind. Traps are entered in m_Traps and, by cell, in m_TrapAt; liquids go through Fill into
 * m_Liquids, the same table that SetDrop and SetPool change later. Lava and glowing pits also get
 * a light.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// The hazards that were planned with the floor. Their cells carry their flags already.
public sealed partial class HazardField
{
    private const float TrapTintShare = 0.5f;
    private const float ThornTintShare = 0.4f;

    /// <summary>Traps lie still for most of the time, and must be seen far from any light.</summary>
    private const float TrapLift = 1.4f;

    private const float ThornLift = 0.05f;
    private const float LavaLight = 1f;
    private const float GlowingPitLight = 0.55f;

    private static readonly Color s_LavaGlow = new(1f, 0.45f, 0.15f);
    private static readonly Color s_MagmaGlow = new(1f, 0.3f, 0.8f);

    private bool IsMagma => m_Theme.Biome is { MagmaLava: true };

    private void AddPatch(HazardPatch patch)
    {
        // The tide is drawn and flooded by the room that it belongs to.
        if (patch.Tidal)
            return;

        // Tidal patches have returned before this, so a floor with no other hazards stays unmarked
        // until SetPool or SetDrop raises the flag.
        HasHazards = true;
        switch (patch.Kind)
        {
            case HazardKind.Spikes:
                AddTrap(new SpikeTrap(patch), patch);
                break;
            case HazardKind.Fire:
                AddTrap(new VentTrap(patch), patch);
                break;
            case HazardKind.Thorns:
                AddThorns(patch);
                break;
            case HazardKind.Pit or HazardKind.Void:
                AddPit(patch);
                break;
            default:
                // Lava, ice and poison come here. PoolOf draws any kind it does not know as
                // poison, so a new kind needs a case of its own.
                Fill(patch.Cells, PoolOf(patch.Kind));
                m_Motes.Add(patch.Kind, patch.Cells);
                if (patch.Kind == HazardKind.Lava)
                    LightUp(patch, IsMagma ? s_MagmaGlow : s_LavaGlow, LavaLight);
                break;
        }
    }

    private void AddTrap(Trap trap, HazardPatch patch)
    {
        trap.Build(SceneObject, SoftFloorTint(TrapTintShare).Scaled(TrapLift));
        m_Traps.Add(trap);
        // The cells of a patch share one trap and thus its state. Where patches overlap, the later
        // one takes the cell.
        foreach (var cell in patch.Cells)
            m_TrapAt[cell] = trap;
    }

    private void AddPit(HazardPatch patch)
    {
        if (!patch.Liquid)
        {
            // A void has its own style, so a shore is drawn where it meets a plain hole.
            Fill(patch.Cells, patch.Kind == HazardKind.Void ? new Liquid(LiquidStyle.Void) : Hole);
            return;
        }

        var look = LiquidLook.Of(m_Theme.Biome);
        FallTint = look.Splash;
        Fill(patch.Cells, LiquidPit);
        if (look.Glow.A > 0f)
            LightUp(patch, look.Glow, GlowingPitLight);
        // Motes are sorted by hazard kind, so a deep liquid borrows those of its shallow form,
        // although its cells are pits.
        if (look.Style == LiquidStyle.DeepPoison)
            m_Motes.Add(HazardKind.Poison, patch.Cells);
        else if (look.Style == LiquidStyle.DeepLava)
            m_Motes.Add(HazardKind.Lava, patch.Cells);
    }

    private void AddThorns(HazardPatch patch)
    {
        foreach (var (i, (x, y)) in patch.Cells.Index())
        {
            var sprite = m_Theme.ThornsAreFallback ? null : m_Theme.ThornsSprite;
            var thorns = PropFactory.Standing(
                SceneObject, "Thorns", sprite.Exists() ? sprite : ProceduralArt.Thorns(x + y), new Vector2(x + 0.5f, y + ThornLift),
                SoftFloorTint(ThornTintShare), flipX: (x + y) % 2 == 0);
            // The remainder runs 0, 2, 4, 1, 3 and repeats, which gives heights of 0.9, 0.98,
            // 1.06, 0.94 and 1.02: thorns that follow one another differ, yet look the same on
            // each build.
            PropFactory.RootOf(thorns)!.Transform.LocalScale = new Vector2(1f, 0.9f + 37 * i % 5 * 0.04f);
        }
    }

    private void LightUp(HazardPatch patch, Color color, float intensity)
    {
        if (patch.Cells.Count == 0)
            return;

        // The root of the cell count stands for the patch's width: one cell gives a radius of 2.7,
        // nine cells give 4.5.
        float radius = MathF.Sqrt(patch.Cells.Count) * 0.9f + 1.8f;
        DungeonLights.Attach(new SceneObject("PoolLight", SceneObject, patch.Center), color, intensity, radius, flicker: true);
    }

    /// <summary>White, with a share of the floor's tint, so that a hazard belongs to its floor and still stands out from it.</summary>
    private Color SoftFloorTint(float share) => Color.Lerp(Color.White, m_Theme.FloorTint, share);
}
