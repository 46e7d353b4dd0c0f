/*
 * Copies the hero's weapon picture onto the boss. OnSpawned looks for the weapon's renderer and
 * rebuilds it under a new pivot on the boss's body, then Point turns that pivot towards the hero
 * on each tick. If no weapon is found, m_Weapon stays null and Tick does nothing.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

/// <summary>The hero's reflection: it holds the hero's own weapon, and points it at them.</summary>
[Flair("mirror_shade")]
internal sealed class MirrorShadeFlair : BossFlair
{
    private SpriteRenderer? m_Weapon;

    /// <summary>How far the picture of the weapon is turned, so that it points along the arm.</summary>
    private float m_Turn;

    public override void OnSpawned()
    {
        var model = HeroWeapon();
        if (!model.Exists())
            return;

        var body = Boss.Renderer;
        var held = model.Transform;
        var hand = new SceneObject("ShadeWeaponPivot", body.SceneObject);
        // The offset is split in two: the pivot takes the height of the hero's own weapon parent,
        // the picture only its distance along the arm. Turning the pivot therefore swings the
        // weapon around the hand.
        hand.Transform.LocalPosition = new Vector2(0f, model.SceneObject.Parent!.Transform.LocalPosition.Y);
        m_Weapon = CombatMaterials.NewRenderer(
            hand, "ShadeWeapon", model.Sprite, body.Material, body.SortingLayer, body.SortingOrder + 1);
        m_Weapon.Transform.LocalPosition = new Vector2(held.LocalPosition.X, 0f);
        m_Weapon.Transform.LocalScale = held.LocalScale;
        // Stored as the turn for a flipped picture, whichever way the hero faced at that moment.
        // An unflipped weapon at -45 gives 45, and Point then uses 45 to the left and -45 to the
        // right.
        m_Turn = model.FlipY ? held.LocalRotation : -held.LocalRotation;
        m_Weapon.Enabled = true;
        BossSprites.ApplyOutline(m_Weapon, Boss.Def.LightColor, brightness: 1.8f, pixels: 1f);
        Point(m_Weapon);
    }

    public override void Tick(float deltaTime)
    {
        if (m_Weapon.Exists())
            Point(m_Weapon);
    }

    /// <summary>It fades with its bearer.</summary>
    public override void OnDeath() => Cue.Dissolve(m_Weapon, 1.1f, Boss.Def.LightColor);

    private SpriteRenderer? HeroWeapon()
    {
        // The list is borrowed for this search only and given back on return; the renderer found
        // belongs to the hero and is only read.
        using var all = Borrowed<SpriteRenderer>.Empty();
        Boss.Player.OrNone()?.SceneObject.GetAllInChildren(all.Items, includeInactive: true);
        return all.Items.Find(static renderer => renderer.SceneObject.Name == "Weapon" && renderer.Sprite.Exists());
    }

    private void Point(SpriteRenderer weapon)
    {
        // Set before the early return below, so that the weapon follows the body's tint even when
        // there is nothing to aim at.
        weapon.Color = Boss.Renderer.Color;
        var hand = weapon.SceneObject.Parent!.Transform;
        var aim = Boss.PlayerCenter - hand.Position;
        // So short a vector gives no usable angle, so the weapon keeps its last direction.
        if (!Boss.PlayerAlive || aim.Length < 0.01f)
            return;

        bool isLeft = aim.X < 0f;
        hand.Rotation = aim.Angle;
        // Aiming left turns the pivot by more than a quarter circle, which would show the picture
        // upside down without the flip.
        weapon.FlipY = isLeft;
        weapon.Transform.LocalRotation = isLeft ? m_Turn : -m_Turn;
    }
}
