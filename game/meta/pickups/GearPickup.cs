/*
 * Lets a hero pick up one ItemInstance by coming within reach. Init launches it and dresses it by
 * rarity, set and relic; Tick moves it, waits until it has landed and armed, and then hands it to
 * the LootService on behalf of its owner.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>A piece of gear, taken by walking over it.</summary>
public sealed class GearPickup : PickupBase
{
    private const float ArmSeconds = 0.55f;
    private const float TouchRadius = 0.9f;

    private Color m_Color;

    public ItemInstance? Item { get; private set; }

    protected override bool IsMarked => true;

    protected override bool HasOwnPlace => true;

    internal void Init(LootService service, ItemInstance item, Vector2 position, bool burst)
    {
        Item = item;
        // Launch resets scale, glow and bobbing, so every setting of the look has to come after
        // it.
        Launch(service, position, burst, burstPower: 0.55f);
        // The definition may be missing; the patterns below then count it as neither set nor
        // relic, and the icon is asked for with the id alone.
        ContentDB.Items.TryGet(item.DefId, out var def);
        bool isSet = def is { IsSet: true }, isRelic = def is { IsExclusive: true }, isRare = item.Rarity >= Rarity.Rare;

        SetSpriteDirect(ItemDescriber.Icon(def, item.DefId));
        FitVisual(worldSize: 0.85f, minScale: 0.35f, maxScale: 1.5f);
        BobAmplitude = 0.12f;
        BobSpeed = 2.6f;
        VisualYOffset = 0.18f;

        m_Color = isSet ? RarityColors.Set : RarityColors.Of(item.Rarity);
        SetGlow(m_Color.WithAlpha(isRare || isSet ? 0.85f : 0.55f), isRelic ? 1.7f : isRare ? 1.45f : 1.05f);
        GlowPulse = isRelic ? 0.8f : 0.5f;
        ShowBeam(item.Rarity, isSet);
        // Without a burst it never falls, so Fall won't report a landing and it is done here. It
        // needs m_Color, which is set above.
        if (!Airborne)
            OnLanded();
    }

    protected override void Tick(float deltaTime)
    {
        TickMotion(deltaTime);
        var hero = OwnerHero;
        // The item is held in a local because OnRelease empties the property, while GiveGear needs
        // it after Despawn.
        if (Airborne || Age < ArmSeconds || Item is not { } item || !hero.Exists())
            return;

        if (!LootService.IsWithin(hero, Ground, TouchRadius))
        {
            DriftTo(hero, deltaTime);
            return;
        }

        Service.Despawn(this);
        using (Party.Act(hero))
            Service.GiveGear(item, Ground);
    }

    protected override void OnLanded() => RarityLanding(Item?.Rarity ?? Rarity.Common, m_Color);

    /// <summary>
    /// Keeps a pooled pickup from holding on to an item it has already given away.
    /// </summary>
    protected override void OnRelease(bool destroying) => Item = null;
}
