/*
 * Keeps a weapon and a controller for each slot, and makes the hero's stats, picture and
 * controller follow one index, ActiveSlot. PickUp, SetSlot and Replace store weapons through Put,
 * which disposes the slot's old controller; Activate then takes a slot in hand, and Equip builds
 * its controller when it is first needed. Initialize stays silent, while later changes are told
 * through Announce or Changed. Tick hands the input to the active controller and keeps trying to
 * build one that is missing. After Dispose, PickUp, Swap, SetSlot, Replace and Tick do nothing.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>A hero's two weapons. The one in hand is drawn, hears the fire button and lends the hero its stats.</summary>
public sealed class WeaponHolder(IPlayer owner, PlayerVisuals visuals) : IWeaponHolder, IDisposable
{
    private const string ModsSource = "run.weapon";
    private const float RetrySeconds = 1f;

    private readonly WeaponDef?[] m_Weapons = new WeaponDef?[RunState.WeaponSlots];
    /// <summary>
    /// Null for an empty slot, for a weapon not yet drawn and for one whose controller could not be
    /// built.
    /// </summary>
    private readonly IWeaponController?[] m_Controllers = new IWeaponController?[RunState.WeaponSlots];
    private Interval m_Retry = new(RetrySeconds);
    private bool m_IsDisposed;

    public event Action? Changed;

    public WeaponDef? Current => m_Weapons[ActiveSlot];

    public int ActiveSlot { get; private set; }

    public int SlotCount => RunState.WeaponSlots;

    public float Charge01 => PlayerServices.Ask(Controller, static weapon => weapon.Charge01, "weapon.Charge01", 0f);

    private IWeaponController? Controller => m_Controllers[ActiveSlot];

    /// <summary>
    /// Holds only for two slots: 1 - 0 is 1 and 1 - 1 is 0.
    /// </summary>
    private int OtherSlot => 1 - ActiveSlot;

    /// <summary>Fills the slots at the start of a run, without a word to anyone.</summary>
    public void Initialize(WeaponDef? signature, WeaponDef? found, int activeSlot)
    {
        m_Weapons[0] = WeaponRolls.Ensure(signature);
        m_Weapons[1] = WeaponRolls.Ensure(found);
        Activate(StartSlot(m_Weapons[0], m_Weapons[1], activeSlot));
    }

    public WeaponDef? Get(int slot) => IsSlot(slot) ? m_Weapons[slot] : null;

    /// <summary>An empty slot takes the weapon, the second one first; else it replaces the one in hand.</summary>
    public WeaponDef? PickUp(WeaponDef? weapon)
    {
        if (weapon is null || m_IsDisposed)
            return null;

        // With both slots empty the weapon goes to slot 1. With both full it takes the active
        // slot, and the caller gets back the weapon that lay there.
        int slot = m_Weapons[1] is null ? 1 : m_Weapons[0] is null ? 0 : ActiveSlot;
        var replaced = m_Weapons[slot];
        Put(slot, WeaponRolls.Ensure(weapon));
        Draw(slot);
        return replaced;
    }

    public void Swap()
    {
        if (m_IsDisposed)
            return;

        if (m_Weapons[OtherSlot] is null)
        {
            visuals.Wiggle();
            return;
        }

        Draw(OtherSlot);
        Cue.Sfx("sfx.ui_equip", owner.Position, volume: 0.7f);
    }

    public void SetSlot(int slot, WeaponDef? weapon)
    {
        if (!IsSlot(slot) || m_IsDisposed)
            return;

        // Must be read before Put, since Current looks into the slots. An empty hand counts too:
        // with slot 0 active and empty, filling slot 1 draws slot 1. Clearing the active slot
        // leaves it active, with nothing in hand.
        bool changesHand = slot == ActiveSlot || Current is null;
        Put(slot, WeaponRolls.Ensure(weapon));
        if (changesHand)
        {
            Activate(m_Weapons[slot] is null ? ActiveSlot : slot);
            Announce();
        }
        else
        {
            Changed.Deliver();
        }
    }

    /// <summary>Follows another device's account of the same hero, and touches only what differs.</summary>
    public void Replace(WeaponDef? first, WeaponDef? second, int activeSlot)
    {
        if (m_IsDisposed)
            return;

        ReadOnlySpan<WeaponDef?> weapons = [WeaponRolls.Ensure(first), WeaponRolls.Ensure(second)];
        // A wanted slot of 1 becomes 0 when the second weapon is missing, and 0 becomes 1 when
        // only the second exists. Both empty gives 0.
        activeSlot = StartSlot(weapons[0], weapons[1], activeSlot);
        bool changesHand = activeSlot != ActiveSlot;
        bool changes = changesHand;
        for (int slot = 0; slot < SlotCount; slot++)
        {
            if (IsSameRoll(m_Weapons[slot], weapons[slot]))
                continue;

            Put(slot, weapons[slot]);
            changes = true;
            // ActiveSlot is still the old slot here. A new weapon in either the old or the coming
            // hand calls for Activate; one in the idle slot is only announced, so the controller
            // in use keeps its state.
            changesHand |= slot == activeSlot || slot == ActiveSlot;
        }

        if (changesHand)
            Activate(activeSlot);
        if (changes)
            Announce();
    }

    public void Tick(bool fireHeld, bool firePressed, Vector2 aimDirection, float dt)
    {
        if (m_IsDisposed || Current is null)
            return;

        // The retry runs on real time, not on dt, and spares the factory a call on each tick while
        // a controller is missing.
        if (Controller is null && m_Retry.Tick(Clock.RealDeltaTime))
            Equip();
        try
        {
            Controller?.Tick(fireHeld, firePressed, aimDirection, dt);
        }
        catch (Exception exception)
        {
            PlayerServices.LogOnce(exception, $"weapon.Tick:{Current.Id}");
        }
    }

    public void WriteTo(RunState run)
    {
        run.ActiveWeaponSlot = ActiveSlot;
        // An empty slot writes null for both id and instance, which overwrites what the run held
        // there before.
        for (int slot = 0; slot < SlotCount; slot++)
            (run.WeaponIds[slot], run.WeaponInstances[slot]) = (m_Weapons[slot]?.Id, m_Weapons[slot]?.Instance);
    }

    public void Dispose()
    {
        if (m_IsDisposed)
            return;

        // Set first, so that a call coming back in during the cleanup finds the holder closed.
        m_IsDisposed = true;
        LendStats(null);
        for (int slot = 0; slot < SlotCount; slot++)
            Discard(slot);
        Changed = null;
    }

    private static bool IsSlot(int slot) => slot is >= 0 and < RunState.WeaponSlots;

    /// <summary>The wanted slot, unless it is empty and the other is not.</summary>
    private static int StartSlot(WeaponDef? first, WeaponDef? second, int wanted) => second is not null && (wanted > 0 || first is null) ? 1 : 0;

    private static bool IsSameRoll(WeaponDef? a, WeaponDef? b) =>
        ReferenceEquals(a, b) || (a is not null && b is not null && a.Id == b.Id && IsSameRoll(a.Instance, b.Instance));

    /// <summary>
    /// Compares by content, so an equal roll in another object leaves the running controller alone
    /// in Replace.
    /// </summary>
    private static bool IsSameRoll(WeaponInstance? a, WeaponInstance? b) => ReferenceEquals(a, b)
        || (a is not null && b is not null
            && a.Rarity == b.Rarity && a.ItemLevel == b.ItemLevel && a.OptionKey == b.OptionKey
            && a.Upgrade == b.Upgrade && a.SourceUid == b.SourceUid
            && AreSame(a.Affixes, b.Affixes));

    private static bool AreSame(List<AffixRoll> a, List<AffixRoll> b)
    {
        // Affixes must match in order. If one list is just the start of the other, the loop finds
        // no difference and the count decides.
        for (int i = 0; i < a.Count && i < b.Count; i++)
        {
            if (a[i].AffixId != b[i].AffixId || !Maths.NearlyEqual(a[i].Value, b[i].Value))
                return false;
        }

        return a.Count == b.Count;
    }

    private void Put(int slot, WeaponDef? weapon)
    {
        Discard(slot);
        m_Weapons[slot] = weapon;
    }

    private void Discard(int slot)
    {
        var controller = m_Controllers[slot];
        // The slot is emptied before the controller is disposed, so nothing can reach it through
        // the slot meanwhile.
        m_Controllers[slot] = null;
        PlayerServices.Try(controller, static weapon => weapon?.Dispose(), "weapon.Dispose");
    }

    private void Draw(int slot)
    {
        Activate(slot);
        visuals.OnSwap();
        Announce();
    }

    private void Activate(int slot)
    {
        // Must come before ActiveSlot changes, because Controller reads that index; afterwards the
        // call would go to the weapon being drawn.
        if (slot != ActiveSlot)
            PlayerServices.Try(Controller, static weapon => weapon?.OnUnequip(), "weapon.OnUnequip");
        ActiveSlot = slot;
        LendStats(Current);
        visuals.SetWeapon(Current);
        Equip();
    }

    private void Equip()
    {
        if (Current is null)
            return;

        // A controller already built is kept while its weapon is put away, so swapping back does
        // not create another. If Create gives null, the slot stays null and Tick tries again.
        m_Controllers[ActiveSlot] ??= Create(Current);
        PlayerServices.Try(Controller, static weapon => weapon?.OnEquip(), "weapon.OnEquip");
    }

    private IWeaponController? Create(WeaponDef weapon) => PlayerServices.Ask(
        GameServices.Get<IWeaponFactory>(),
        factory => factory.Create(weapon, owner, visuals.WeaponPivot, visuals.WeaponRenderer), $"weapon.Create:{weapon.Id}", null);

    private void LendStats(WeaponDef? weapon)
    {
        // The hero may be gone before its holder is disposed, and then there are no stats to
        // change.
        if (!owner.Exists())
            return;

        List<StatMod> mods = [];
        // Both slots share one source name, so a weapon without mods has to clear what the last
        // one lent.
        if (WeaponRolls.HeroMods(weapon, mods))
            owner.Stats.SetMods(ModsSource, mods);
        else
            owner.Stats.RemoveSource(ModsSource);
    }

    private void Announce()
    {
        EventBus.Publish(new WeaponChangedEvent(Current, ActiveSlot, owner));
        Changed.Deliver();
    }
}
