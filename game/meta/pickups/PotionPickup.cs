/*
 * A potion on the floor that is taken by touch or by a press. Init stores the potion before it
 * launches and dresses the pickup, and OnRelease empties it again. Each frame Tick moves it, then
 * measures how far the owner's hero is and takes it for one who carries none, while Interact
 * serves the press. Both ways end in Consume, which removes the pickup only once the potion
 * service has accepted the potion.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>A potion. A hero without one takes it along by walking over it; one who carries another can drink it on the spot.</summary>
public sealed class PotionPickup : PickupBase, IInteractable
{
    private const float ArmSeconds = 0.35f;
    private const float TouchRadius = 0.85f;

    /// <summary>The hero stood on it and did not take it, and must step off first.</summary>
    private bool m_WaitsForStepOff;

    public PotionDef? Potion { get; private set; }

    public bool CanInteract =>
        Live && Age >= ArmSeconds && Potion is not null && ActorOwns && MetaRefs.Potions is not null && Party.Acting.Run is not null;

    public string Prompt => Potion is null
        ? ""
        : MetaText.Prompt(Loc.T(CarriesNone ? "ui.meta.potion.take" : "ui.meta.potion.drink", MetaText.Name(Potion)), Loc.T(Potion.DescKey));

    public int Priority => UsePriority.Potion;

    /// <summary>It is drunk on the spot. In a fight nobody can wait for that.</summary>
    public bool IsForGood => !CarriesNone && Service.Dungeon?.IsFightAt(Ground) != true;

    private static bool CarriesNone => MetaRefs.Potions?.CarriedPotion is null;

    protected override bool HasOwnPlace => true;

    protected override bool IsMarked => true;

    /// <summary>
    /// A second in all spent near it without taking it counts as a no, whatever the hero carries by
    /// then.
    /// </summary>
    protected override bool IsDeclined => IsLeft;

    public void Interact(IPlayer player)
    {
        if (CanInteract)
            Consume(drink: !CarriesNone);
    }

    internal void Init(LootService service, PotionDef potion, Vector2 position, bool burst)
    {
        Potion = potion;
        m_WaitsForStepOff = false;
        Launch(service, position, burst, burstPower: 0.55f);
        SetSpriteDirect(PotionVisuals.Icon(potion));
        FitVisual(worldSize: 0.75f, minScale: 0.4f, maxScale: 1.25f);
        SetGlow(PotionVisuals.Tint(potion.Kind).WithAlpha(0.6f), scale: 0.9f);
        BobAmplitude = 0.08f;

        // Some flasks are drawn from their foot, others from their middle.
        VisualYOffset = 0.06f - VisualScale * VisualRenderer.Sprite!.Bounds.Center.Y;
        GlowPulse = 0.4f;
    }

    protected override void Tick(float deltaTime)
    {
        TickMotion(deltaTime);
        NoteOwner(deltaTime);
        var hero = OwnerHero;
        if (Airborne || Age < ArmSeconds || Potion is null || !hero.Exists())
            return;

        // The checks and the drink inside go by Party.Acting, so the owner must be the acting one
        // first.
        using (Party.Act(hero))
        {
            bool canCarry = CarriesNone && Party.Acting.Run is not null;
            if (!LootService.IsWithin(hero, Ground, TouchRadius))
            {
                m_WaitsForStepOff = false;
                if (canCarry)
                    DriftTo(hero, deltaTime);
            }
            else if (!m_WaitsForStepOff)
            {
                // A hero who walks on with a potion in the bag sets the flag. Drinking that one
                // while still standing here does not pick this one up: they must first go beyond
                // TouchRadius.
                if (canCarry)
                    Consume(drink: false);
                else
                    m_WaitsForStepOff = true;
            }
        }
    }

    protected override void OnRelease(bool destroying) => Potion = null;

    private void Consume(bool drink)
    {
        if (MetaRefs.Potions is not { } potions || Potion is not { } potion)
            return;

        if (drink)
        {
            if (!potions.TryDrink(potion))
                return;
        }
        else if (!potions.CarryOrDrink(potion))
        {
            // Without this a refused potion would be tried again in every frame in which the hero
            // stands on it.
            m_WaitsForStepOff = true;
            return;
        }

        // The release clears Potion, so the notice below uses the local copy.
        Service.Despawn(this);
        Service.NotifyPotionPicked(potion, Ground);
    }
}
