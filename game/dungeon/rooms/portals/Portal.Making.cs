/*
 * Puts a portal together from its scene objects. Create makes the root, the circle, the frame or
 * glow, the light, the blocker and the interactable, and then hides the gate until OnTick lets it
 * form. The frame and the glow both fill m_Gate, which Hide and Form switch off and on.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class Portal
{
    private const string UsualFrame = "prop.portal";

    private static readonly Color s_NameColor = new(0.85f, 0.75f, 1f);
    private static readonly Rect s_HiddenGround = new(-1.2f, 0f, 2.4f, 3.2f);

    /// <param name="parent">The room or town that the portal goes with.</param>
    /// <param name="appear">It forms at once, with a bang, and stays until a hero has come.</param>
    public static Portal Create(
        SceneObject parent, Vector2 feet, Color color, string promptKey, Action? onUse, bool appear,
        string? nameKey = null, Color? frameTint = null, string? frameKey = null)
    {
        var root = new SceneObject(nameof(Portal), parent, feet);
        var portal = root.Add<Portal>();
        portal.m_OnUse = onUse;
        portal.m_Color = color;
        // Even an appearing portal starts hidden; this flag makes its first tick form it without a
        // hero near.
        portal.m_IsAwaited = appear;

        portal.m_Circle = PropFactory.Circle(root, feet + new Vector2(0f, 0.2f), color.WithAlpha(HiddenCircle), new Vector2(1.25f, 0.8f));
        // Kept apart from the root, because forming and folding scale this object; the circle, the
        // light and the blocker keep their size.
        portal.m_Visual = new SceneObject("Visual", root);
        // The wanted frame gives way to the usual one if it has no sprite, and that one to a plain
        // glow.
        string frame = Art.HasSprite(frameKey) ? frameKey! : UsualFrame;
        if (Art.HasSprite(frame))
            portal.MakeFrame(frame, frameTint ?? Color.White);
        else
            portal.MakeGlow();

        var lightAnchor = new SceneObject("LightAnchor", root);
        lightAnchor.Transform.LocalPosition = Vector2.Up;
        var light = DungeonLights.CreateLocal(lightAnchor, color, intensity: 1.25f, radius: 4.5f, flicker: true);
        // The flicker component is what the phases scale, so the light has to be created with
        // flicker on.
        portal.m_Light = light.Get<LocalLightFlicker>()!;
        PropFactory.Blocker(root, new Vector2(1.4f, 0.4f), new Vector2(0f, 0.2f));
        // AsksUser writes to Interactable, so it can be set once Create has returned, but not
        // before this.
        portal.Interactable = WorldInteractable.Add(
            root, promptKey, portal.Use, radius: 1.1f, new Vector2(0f, 0.4f), UsePriority.Portal, isForGood: true);
        portal.Interactable.CanInteractFn = () => portal.CanUse;
        portal.Interactable.HiddenGround = s_HiddenGround;
        if (!string.IsNullOrEmpty(nameKey))
            Nameplate.Create(root, nameKey, new Vector2(0f, 3.1f), s_NameColor, size: 2.6f);
        // Must come after the gate and the light exist, since it touches both.
        portal.Hide();
        return portal;
    }

    private void MakeFrame(string key, Color tint)
    {
        m_Frame = PropFactory.StandingAnim(m_Visual, "Frame", key, null, Feet, tint, shadowWidth: 1.4f);
        m_Frame.Speed = 1f;
        m_Gate = PropFactory.RootOf(m_Frame)!;
        // The clips come from the same key as the frame, so they match its art. Where a clip for
        // forming or folding is missing, Grow and Shrink scale the visual instead.
        m_Clips = PortalClips.Cut(Art.Anim(key));
    }

    private void MakeGlow()
    {
        var glow = PropFactory.Standing(m_Visual, "Glow", ProceduralSprites.Glow, Feet, m_Color.WithAlpha(0.85f), shadowWidth: 1.2f);
        glow.Material = PropFactory.Additive;
        m_Gate = PropFactory.RootOf(glow)!;
        // The stretch sits on the gate, not on m_Visual, so that Open can reset the visual's scale
        // to one without losing the glow's tall shape.
        m_Gate.Transform.LocalScale = new Vector2(1.6f, 2.6f);
    }
}
