/*
 * A weapon on the floor that changes hands only by a press, never by touch. Init stores the
 * weapon, launches the pickup and then dresses it by rarity with glow, beam, material and aura;
 * OnLanded adds the landing effect. Tick moves it and counts how long its owner has stood near,
 * which IsDeclined needs. Interact despawns it and leaves the exchange to the loot service, and
 * OnRelease takes the rarity effects off again for the next use.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>A weapon on the floor, which a hero swaps for the one in hand.</summary>
public sealed class WeaponPickup : PickupBase, IInteractable
{
    private const float ArmSeconds = 0.3f;
    private const float TiltDegrees = 35f;
    private const float AuraRadius = 0.4f;

    /// <summary>
    /// What the renderer wore before the rarity effect, kept so that OnRelease can put it back.
    /// </summary>
    private Material? m_PlainMaterial;

    public WeaponDef? Weapon { get; private set; }

    public bool CanInteract => Live && Age >= ArmSeconds && Weapon is not null && ActorOwns;

    public string Prompt => Weapon is null
        ? ""
        : Loc.T(HasFreeHand(Party.Acting.Hero) ? "ui.meta.weapon.take" : "ui.meta.weapon.swap", WeaponText.ColoredName(Weapon));

    public int Priority => UsePriority.Weapon;

    /// <summary>The one that was in hand lies there then, and whoever does not see that goes on without it. In a fight nobody can wait for that.</summary>
    public bool IsForGood => !HasFreeHand(Party.Acting.Hero) && Service.Dungeon?.IsFightAt(Ground) != true;

    /// <summary>The weapon's own picture.</summary>
    internal static Sprite PictureOf(WeaponDef weapon) =>
        Art.TrySprite(weapon.SpriteKey).OrNone() ?? Art.TrySprite("weapon." + weapon.Id).OrNone() ?? Art.Sprite(weapon.SpriteKey);

    protected override bool HasOwnPlace => true;

    protected override bool IsMarked => true;

    /// <summary>
    /// An owner with a free slot is still expected to come for it; one with full hands has turned
    /// it down after a second beside it.
    /// </summary>
    protected override bool IsDeclined => IsLeft && !HasFreeHand(OwnerHero);

    public void Interact(IPlayer player)
    {
        if (!CanInteract || Weapon is not { } weapon)
            return;

        // The release sets Weapon to null, so the swap works with the local copy taken above.
        Service.Despawn(this);
        Service.SwapWeapon(weapon, player, Ground);
    }

    internal void Init(LootService service, WeaponDef weapon, Vector2 position, bool burst)
    {
        Weapon = WeaponRolls.Ensure(weapon)!;
        Launch(service, position, burst, burstPower: 0.5f);
        SetSpriteDirect(PictureOf(weapon));
        FitVisual(worldSize: 1.1f, minScale: 0.5f, maxScale: 1.25f);
        Visual.LocalRotation = TiltDegrees;
        BobAmplitude = 0.06f;
        BobSpeed = 2.2f;
        VisualYOffset = 0.12f;

        var rarity = Weapon.Rarity;
        // The rarity's colour leads, with 35 percent of the weapon's own mixed in.
        var glow = Color.Lerp(RarityColors.Of(rarity), Weapon.GlowColor, 0.35f);
        SetGlow(glow.WithAlpha(rarity >= Rarity.Rare ? 0.7f : 0.45f), scale: 1.15f);
        GlowPulse = 0.3f;
        // A weapon with an option gets the beam too, even below Epic.
        if (rarity >= Rarity.Epic || !string.IsNullOrEmpty(Weapon.OptionKey))
            ShowBeam(rarity, isSet: false);

        // Must be read before RarityFx.Apply, or the effect's own material could be kept as the
        // plain one.
        m_PlainMaterial = VisualRenderer.Material;
        RarityFx.Apply(VisualRenderer, rarity, m_PlainMaterial, SharedRandom.Value);
        RarityAura.Set(VisualRenderer, rarity, AuraRadius);
        // A weapon that does not fly has no landing to wait for, so it gets its effect at once.
        // Weapon must be set by then.
        if (!Airborne)
            OnLanded();
    }

    protected override void Tick(float deltaTime)
    {
        TickMotion(deltaTime);
        NoteOwner(deltaTime);
    }

    protected override void OnLanded()
    {
        if (Weapon is { Rarity: var rarity })
            RarityLanding(rarity, RarityColors.Of(rarity));
    }

    protected override void OnRelease(bool destroying)
    {
        Weapon = null;
        // Only a pickup that goes back to the pool is worn again and needs its renderer cleaned.
        if (destroying)
            return;

        RarityFx.Clear(VisualRenderer, m_PlainMaterial);
        RarityAura.Clear(VisualRenderer);
    }

    private static bool HasFreeHand(IPlayer? hero)
    {
        // Without a hero the slot count is null, the comparison is false and the loop does not
        // run: nobody has no free hand.
        var weapons = hero.OrNone()?.Weapons;
        for (int slot = 0; slot < weapons?.SlotCount; slot++)
        {
            if (weapons.Get(slot) is null)
                return true;
        }
        return false;
    }
}
