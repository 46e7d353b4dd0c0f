using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>Draws one hero: its body and weapon, its shadow and the light around it.</summary>
public sealed class PlayerVisuals
{
    public PlayerVisuals(SceneObject root)
    {
        Visual = new SceneObject("Visual", root);
        Squash = new SceneObject("Squash", Visual).Transform;
        var body = new SceneObject("Body", Squash.SceneObject);
        BodyRenderer = body.Add<SpriteRenderer>();
        Animator = body.Add<SpriteAnimator>();
        WeaponPivot = new SceneObject("WeaponPivot", Visual).Transform;
        WeaponRenderer = new SceneObject("Weapon", WeaponPivot.SceneObject).Add<SpriteRenderer>();
        ShadowTransform = new SceneObject("Shadow", root).Transform;
        Aura = new SceneObject("Aura", root).Add<Light>();
    }

    public SceneObject Visual { get; }

    /// <summary>Its scale squashes the body, its rotation lays it down.</summary>
    public Transform Squash { get; }

    public SpriteRenderer BodyRenderer { get; }

    public SpriteAnimator Animator { get; }

    /// <summary>The hero's hand.</summary>
    public Transform WeaponPivot { get; }

    public SpriteRenderer WeaponRenderer { get; }

    public Light Aura { get; }

    public Transform ShadowTransform { get; }

    public float BodyHeight { get; private set; } = 1.75f;

    public float CenterHeight => 0.4f * BodyHeight;

    public bool FacingLeft { get; private set; }

    /// <summary>Whether worn gear can be painted on the hero's sprite set.</summary>
    public bool GearLookSupported => false;

    public void SetSkin(string spriteSet) => Animator.Play(spriteSet + ".idle");

    /// <summary>Shadows are for the better pictures only.</summary>
    public void ApplyQuality() { }

    public void SetGearLook(GearLookSpec look) { }

    public void SetBaseTint(Color tint) { }

    public void SetWeapon(WeaponDef? weapon) { }

    public void SetWeaponHidden(bool hidden) { }

    /// <summary>Points the weapon; once a frame.</summary>
    public void PoseWeapon(Vector2 aim, float deltaTime) { }

    public void LateTick(in VisualFrame frame, float deltaTime) { }

    public void OnDashStart(Vector2 direction) { }

    public void OnDashEnd() { }

    public void OnHit() { }

    public void OnCast() { }

    public void Blink(float seconds) { }

    public void OnRecoil(WeaponDef? weapon) { }

    /// <summary>The other weapon slot is empty.</summary>
    public void Wiggle() { }

    public void OnSwap() { }

    /// <summary>A body that stays lies there until <see cref="ReleaseBody"/>; any other dissolves.</summary>
    public void PlayDeath(bool stays, bool blood) { }

    public void ReleaseBody() { }

    public void ResetAfterDeath() { }

    public void PlayRevive() { }
}
