using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// The weapon in the hero's hand. Angles are in degrees.
public sealed partial class PlayerVisuals
{
    private const int InFrontOfBody = 1;
    private const int BehindBody = -1;
    private const float AimedUpwards = 0.35f;
    private const float AimedAside = 0.01f;
    private const float RecoilDecayPerSecond = 18f;
    private const float WiggleAngle = 12f;
    private const float SpinSeconds = 0.22f;
    private const float SpinSwell = 0.3f;
    private const float WallSearchStart = 0.1f;

    private static readonly int s_WallMask = Layers.Mask(Layers.Walls);

    // Keeps the gleams of two heroes' weapons out of step.
    private readonly float m_WeaponPhase = SharedRandom.Value;

    /// <summary>Takes a weapon that hangs over a south wall out of the hero's picture, so that roof and wall cover it.</summary>
    private readonly SortingGroup m_UnderWalls;

    private bool m_HasWeapon;
    private bool m_WeaponHidden;
    private float m_HoldOffset = WeaponSizing.UsualGrip;
    private float m_ArtAngle;
    private float m_WeaponScale = 1f;
    private float m_Recoil;
    private float m_RecoilAngle;
    private Countdown m_SwapSpin;

    /// <summary>Puts a weapon into the hero's hand, or takes it away.</summary>
    public void SetWeapon(WeaponDef? weapon)
    {
        m_HasWeapon = weapon is not null;
        SetWeaponHidden(m_WeaponHidden);
        if (weapon is null)
        {
            WeaponRenderer.Sprite = null;
            ShowWeaponRarity(Rarity.Common);
            return;
        }

        bool isDrawn = Art.HasSprite(weapon.SpriteKey);
        var sprite = Art.Sprite(isDrawn || !Art.HasSprite("weapon." + weapon.Id) ? weapon.SpriteKey : "weapon." + weapon.Id);
        m_ArtAngle = isDrawn ? WeaponSizing.DrawnAngle(weapon.SpriteKey) : 0f;
        m_HoldOffset = WeaponSizing.HoldDistance(weapon, sprite, m_ArtAngle);
        m_WeaponScale = WeaponSizing.BaseScale(sprite);

        WeaponRenderer.Sprite = sprite;
        WeaponRenderer.Material = m_WeaponMaterial;
        WeaponRenderer.Color = Color.White;
        WeaponRenderer.Transform.LocalPosition = m_HoldOffset * Vector2.Right;
        WeaponRenderer.Transform.LocalRotation = -m_ArtAngle;
        WeaponRenderer.Transform.LocalScale = m_WeaponScale * Vector2.One;
        ShowWeaponRarity(weapon.Rarity);
    }

    public void SetWeaponHidden(bool hidden)
    {
        m_WeaponHidden = hidden;
        WeaponRenderer.Enabled = m_HasWeapon && !hidden;
    }

    /// <summary>Points the weapon; once a frame. Without an aim it points straight ahead.</summary>
    public void PoseWeapon(Vector2 aim, float deltaTime)
    {
        if (aim.LengthSquared < 0.0001f)
            aim = FacingLeft ? Vector2.Left : Vector2.Right;
        bool flipped = aim.X < -AimedAside || (aim.X <= AimedAside && FacingLeft);

        float decay = MathF.Exp(-RecoilDecayPerSecond * deltaTime);
        m_Recoil *= decay;
        m_RecoilAngle *= decay;

        // On either side the kick lifts the tip, and the spin begins downwards.
        float turn = (m_RecoilAngle - TickSpin(deltaTime)) * (flipped ? -1f : 1f);
        WeaponPivot.LocalPosition = (m_HandHeight + m_WeaponBob) * Vector2.Up;
        WeaponPivot.Rotation = aim.Angle + turn;

        var weapon = WeaponRenderer.Transform;
        weapon.LocalPosition = (m_HoldOffset - m_Recoil) * Vector2.Right;
        weapon.LocalRotation = flipped ? m_ArtAngle : -m_ArtAngle;
        WeaponRenderer.FlipY = flipped;
        WeaponRenderer.SortingOrder = aim.Y > AimedUpwards ? BehindBody : InFrontOfBody;
    }

    public void OnRecoil(WeaponDef? weapon)
    {
        if (weapon is null)
            return;

        if (weapon.IsMelee)
        {
            m_Recoil = MathF.Max(m_Recoil, 0.04f);
            BeginStrike(weapon.Recoil > HeavyRecoil);
            return;
        }

        m_Recoil = MathF.Max(m_Recoil, Maths.Clamp(0.06f * weapon.Recoil + 0.08f, 0.06f, 0.32f));
        m_RecoilAngle = MathF.Max(m_RecoilAngle, Maths.Clamp(3f * weapon.Recoil + 4f, 0f, 16f));
        if (weapon.Recoil > 1.5f)
            m_Spring += new Vector2(-0.06f, 0.04f);
    }

    /// <summary>The other weapon slot is empty.</summary>
    public void Wiggle() => m_RecoilAngle = MathF.Max(m_RecoilAngle, WiggleAngle);

    public void OnSwap()
    {
        m_SwapSpin.Start(SpinSeconds);
        m_Spring += new Vector2(0.05f, -0.05f);
    }

    /// <summary>Whether a wall begins below the feet or the weapon's tip, and above its lowest point.</summary>
    private bool HangsOverWall()
    {
        var feet = Visual.Transform.Position;
        var weapon = WeaponRenderer.Bounds;
        float tip = WeaponPivot.Position.X < weapon.Center.X ? weapon.Max.X : weapon.Min.X;
        return weapon.Min.Y < feet.Y && (HasWallBelow(feet) || HasWallBelow(new(tip, feet.Y)));

        // A wall beside the hero begins higher up.
        bool HasWallBelow(Vector2 point) =>
            Physics.CastLine(point + WallSearchStart * Vector2.Up, new(point.X, weapon.Min.Y), s_WallMask) is { Distance: > 0f };
    }

    /// <summary>Swells the weapon, and returns how far it has turned: once around, slowing down.</summary>
    private float TickSpin(float deltaTime)
    {
        if (m_SwapSpin.IsOver)
            return 0f;

        m_SwapSpin.Tick(deltaTime);
        float done = m_SwapSpin.Progress, left = 1f - done;
        WeaponRenderer.Transform.LocalScale = m_WeaponScale * (1f + SpinSwell * MathF.Sin(MathF.PI * done)) * Vector2.One;
        return 360f * (1f - left * left);
    }

    private void ShowWeaponRarity(Rarity rarity)
    {
        PlayerServices.Try((Visuals: this, rarity), static it => it.Visuals.ApplyWeaponRarity(it.rarity), "visuals.weaponRarity");
    }

    private void ApplyWeaponRarity(Rarity rarity)
    {
        float radius = 0.3f;
        if (WeaponRenderer.Sprite.OrNone() is { } sprite)
            radius = Maths.Clamp(m_WeaponScale * MathF.Max(sprite.Bounds.Extents.X, sprite.Bounds.Extents.Y), 0.15f, 0.6f);
        RarityFx.Apply(WeaponRenderer, rarity, m_WeaponMaterial, m_WeaponPhase);
        RarityAura.Set(WeaponRenderer, rarity, radius);
    }
}
