/*
 * Builds the hearth with its candles, light and offering place, and the portal from which runs are
 * set up. LightHearth picks one of two fires, both of which return a root at the same feet, so
 * that the rest is the same for either. It also stores HearthPosition, which Pave reads, so the
 * hearth comes before the paving. Hearth and gate can be used only while IsAtEase is true.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// The fire in the middle of the town, and the gate behind it.
public sealed partial class HubBuilder
{
    private const string FireKey = "prop.hearth_fire";
    private const int CandlesRoundFire = 6;

    private static readonly Color s_FireLight = new(1f, 0.6f, 0.3f);

    // Dark enough not to turn white between the lights around it.
    private static readonly Color s_GateStone = new(0.6f, 0.5f, 0.72f);

    private void LightHearth(HubInstance hub, Vector2Int cell)
    {
        var feet = hub.HearthPosition = new Vector2(cell.X + 0.5f, cell.Y + 0.2f);
        var fire = Art.HasSprite(FireKey) ? BuildFire(feet) : BuildPlainFire(feet);
        PropFactory.Blocker(fire, size: new(1.6f, 0.9f), offset: new(0f, 0.35f));
        m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
        for (int i = 0; i < CandlesRoundFire; i++)
        {
            // Six steps of 60 degrees, turned by 0.3 radians, on an ellipse wider than it is high.
            // The first candle stands about 2.2 to the right of the feet and 0.47 above them.
            float angle = MathF.Tau * i / CandlesRoundFire + 0.3f;
            m_Decorator.Candle(feet + new Vector2(2.3f * MathF.Cos(angle), 1.6f * MathF.Sin(angle)), lit: false);
        }

        var light = new SceneObject("HearthLight", Props, feet + new Vector2(0f, 0.8f));
        DungeonLights.Attach(light, s_FireLight, intensity: 1.6f, radius: 9f, flicker: true);

        // An object of its own under Props, so the scale that BuildFire gives its root does not
        // reach the prompt or the nameplate.
        var shrine = new SceneObject("HearthShrine", Props, feet);
        var use = WorldInteractable.Add(
            shrine, "ui.dungeon.prompt.offer", _ => HearthOffering.Interact(feet), radius: 1.6f, offset: new(0f, 0.2f), UsePriority.Hearth,
            isForGood: false);
        // A function rather than a fixed text, so the prompt can change with the state of the
        // offering.
        use.PromptFn = static () => HearthOffering.Prompt;
        use.CanInteractFn = IsAtEase;
        Nameplate.Create(shrine, "ui.dungeon.hub.hearth", new(0f, 3f), new(1f, 0.75f, 0.45f), size: 2.8f, "ui.dungeon.hub.hearth_way", showDistance: 6f);
    }

    private SceneObject BuildFire(Vector2 feet)
    {
        var fire = PropFactory.StandingAnim(Props, "Hearth", FireKey, null, feet, Color.White, shadowWidth: 1.8f);
        fire.SceneObject.Get<SpriteRenderer>()!.Material = PropFactory.Unlit.OrNone() ?? PropFactory.Lit;
        var root = PropFactory.RootOf(fire)!;
        root.Transform.LocalScale = new(1.5f, 1.5f);
        return root;
    }

    /// <summary>
    /// Used when there is no picture of the fire: a shadow and an additive glow, stretched upwards.
    /// </summary>
    private SceneObject BuildPlainFire(Vector2 feet)
    {
        var root = new SceneObject("Hearth", Props, feet);
        PropFactory.Shadow(root, width: 1.8f, alpha: 0.5f);
        var glow = PropFactory.Flat(
            root, "Glow", ProceduralSprites.Glow, feet + new Vector2(0f, 0.6f), s_FireLight.WithAlpha(0.9f), DrawLayers.FX, order: 0, PropFactory.Additive);
        glow.Transform.LocalScale = new(2.2f, 2.6f);
        return root;
    }

    /// <summary>Where runs begin. Only the host may start one.</summary>
    private void OpenGate(Vector2Int cell)
    {
        // Using the gate opens the run panel and does not itself start a run. OpenPanel does
        // nothing while the UI is busy, and the condition below is the same test.
        var gate = Portal.Create(
            Props, new Vector2(cell.X + 0.5f, cell.Y), new(0.6f, 0.4f, 1f), "ui.dungeon.prompt.enter_gate",
            () => OpenPanel(Contracts.HubPanel.RunSetup), appear: false, nameKey: "ui.dungeon.hub.veyl_gate", frameTint: s_GateStone);
        gate.Reusable = true;
        gate.HostStarts = true;
        gate.AsksUser = true;
        gate.SetCondition(IsAtEase);
        gate.StandOpen();
        // Only dais, steps, pointers and the banners' glow follow this position. Banners and gate
        // fires have fixed places, even on both sides of x = 0.5, so they fit a gate in column 0.
        ShowWayToGate(new Vector2(cell.X + 0.5f, cell.Y));
        // The gate's cell and the eight around it.
        m_Grid.FlagRect(RectInt.Around(cell, 1), CellFlags.Reserved);
    }
}
