using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Lanterns over the yard, and what shows the way from the fire to the gate. None of it can be run into.
public sealed partial class HubBuilder
{
    private const string LongGarlandKey = "prop.town_garland_long";
    private const string MediumGarlandKey = "prop.town_garland_medium";
    private const string ShortGarlandKey = "prop.town_garland_short";
    private const float GateLightRadius = 4f;

    private static readonly Color s_GateLight = new(0.66f, 0.42f, 1f);

    // Each stands behind something solid.
    private static readonly Vector2[] s_Masts =
        [new(-5.5f, 4.15f), new(6.5f, 4.15f), new(-10f, -8.8f), new(-5.5f, -8.8f), new(6.5f, -8.8f), new(11f, -8.8f)];

    // The middle of the rope's ends: from mast to mast, and in the north on to the roofs of smith and herald.
    private static readonly (string Key, Vector2 At)[] s_Garlands =
    [
        (LongGarlandKey, new(0.5f, 6.9f)), (ShortGarlandKey, new(-7.75f, 6.9f)), (MediumGarlandKey, new(9.1875f, 6.9f)),
        (LongGarlandKey, new(0.5f, -6.05f)), (ShortGarlandKey, new(-7.75f, -6.05f)), (ShortGarlandKey, new(8.75f, -6.05f)),
    ];

    private static readonly Vector2[] s_LanternLights =
    [
        new(-2.5f, 5.4f), new(3.5f, 5.4f), new(-7.8f, -7.2f), new(-2.5f, -7.6f), new(3.5f, -7.6f), new(8.8f, -7.2f), new(-5.9f, -1.7f), new(6.9f, -1.7f),
    ];

    // From the fire to the north, on both sides of the way.
    private static readonly float[] s_StandardRows = [3.7f, 6.6f, 9.5f];
    private static readonly float[] s_StandardColumns = [-2.1f, 3.1f];
    private static readonly float[] s_PointerRows = [4.9f, 6.6f, 8.3f];
    private static readonly Vector2[] s_GateFires = [new(-2.3f, 12.3f), new(3.3f, 12.3f)];

    private void LightStreets()
    {
        var stoneTint = Tinted(m_Theme.FloorTint, 0.3f);
        foreach (var feet in s_Masts)
            PropFactory.Standing(Props, "Mast", Art.TrySprite("prop.town_mast"), feet, stoneTint);
        foreach (var (key, at) in s_Garlands)
        {
            var garland = PropFactory.Flat(Props, "Garland", Art.TrySprite(key), at, Color.White, DrawLayers.Overhead, order: 1, PropFactory.Unlit);
            if (garland.Sprite.Exists())
                garland.Transform.Position += Vector2.Down * garland.Sprite.Bounds.Extents.Y;
        }

        foreach (var at in s_LanternLights)
            Glow(at, s_Lamplight, intensity: 0.5f, radius: 3.6f);
    }

    /// <summary>Steps, a round stone and violet fires before the gate, and a way of banners and signs that begins at the hearth.</summary>
    private void ShowWayToGate(Vector2 gate)
    {
        PropFactory.Flat(
            Props, "Dais", Art.TrySprite("prop.town_dais"), gate + new Vector2(0f, 0.3f), m_Theme.FloorTint, DrawLayers.FloorDecal, order: 6);
        PropFactory.Flat(
            Props, "Steps", Art.TrySprite("prop.town_steps"), gate + new Vector2(0f, -2.1f), m_Theme.FloorTint, DrawLayers.FloorDecal, order: 7);
        foreach (float y in s_PointerRows)
        {
            PropFactory.Flat(
                Props, "Pointer", Art.TrySprite("prop.town_pointer"), new(gate.X, y), Color.White.WithAlpha(0.7f), DrawLayers.FloorDecal, order: 7,
                PropFactory.Unlit);
        }

        foreach (float y in s_StandardRows)
        {
            foreach (float x in s_StandardColumns)
                PropFactory.Standing(Props, "Standard", Art.TrySprite("prop.town_standard"), new(x, y), Color.White, shadowWidth: 0.5f);
            Glow(new(gate.X, y + 0.6f), s_GateLight, intensity: 0.35f, GateLightRadius);
        }

        foreach (var feet in s_GateFires)
        {
            var fire = PropFactory.StandingAnim(Props, "GateFire", "prop.town_gate_fire", null, feet, Color.White, shadowWidth: 0.9f);
            fire.SceneObject.Get<SpriteRenderer>()!.Material = PropFactory.Unlit.OrNone() ?? PropFactory.Lit;
            Glow(feet + s_BrazierFlame, s_GateLight, intensity: 0.45f, GateLightRadius);
        }
    }
}
