/*
 * Checks the two weapon slots of a hero: what goes where, which one is in hand and what listeners
 * hear of it. Weapon controllers come from a fake factory, which hands out the same fake each
 * time, so equipping, ticking and disposing can be counted. The Changed callback and
 * WeaponChangedEvent write into one list, which makes their order part of what is tested.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class WeaponHolderTests : ContentTest
{
    private readonly List<string> m_Heard = [];
    private readonly Fake m_Factory;
    private readonly Fake m_Fired;
    private readonly FakeHero m_Hero;
    private readonly WeaponHolder m_Slots;

    public WeaponHolderTests()
    {
        m_Factory = Fake.Register<IWeaponFactory>();
        var weapon = Fake.Of<IWeaponController>();
        // The controller handed to the holder is a Fake as well; the cast gives access to its
        // recorded calls.
        m_Fired = (Fake)(object)weapon;
        m_Factory.Answers("Create", weapon);
        m_Hero = FakeHero.SpawnHost();
        m_Slots = new WeaponHolder(m_Hero, new PlayerVisuals(m_Hero.SceneObject));
        m_Slots.Changed += () => m_Heard.Add("changed");
        EventBus.Subscribe<WeaponChangedEvent>(change => m_Heard.Add($"{change.Slot}:{change.Weapon?.Id}"));
    }

    private static WeaponDef Sword => ContentDB.Weapons["w_rusty_sword"];

    private static WeaponDef Axe => ContentDB.Weapons["w_iron_axe"];

    private static WeaponDef Spear => ContentDB.Weapons["w_spear"];

    private string Heard => string.Join(' ', m_Heard);

    /// <summary>
    /// A wished slot beyond the last becomes the last, as 5 becomes 1. A wish for an empty slot
    /// gives way to the filled one, and with both empty slot 0 is active.
    /// </summary>
    [Theory]
    [InlineData(true,  true,  0, 0)]
    [InlineData(true,  true,  5, 1)]
    [InlineData(true,  false, 1, 0)]
    [InlineData(false, true,  0, 1)]
    [InlineData(false, false, 1, 0)]
    public void AHeroStartsWithAWeaponInHand(bool hasSignature, bool hasFound, int wished, int active)
    {
        m_Slots.Initialize(hasSignature ? Sword : null, hasFound ? Axe : null, wished);

        Assert.Equal(active, m_Slots.ActiveSlot);
        Assert.Equal("", Heard);
    }

    [Fact]
    public void AFoundWeaponTakesAnEmptySlotOrTheOneInHand()
    {
        // Slot 0 is active and both are empty. The sword goes to slot 1 and into the hand, then
        // the axe fills slot 0 and is in hand. With no room left the spear replaces the axe, which
        // is handed back.
        Assert.Null(m_Slots.PickUp(Sword));
        Assert.Null(m_Slots.PickUp(Axe));
        Assert.Equal(Axe.Id, m_Slots.PickUp(Spear)!.Id);

        Assert.Equal("1:w_rusty_sword changed 0:w_iron_axe changed 0:w_spear changed", Heard);
        Assert.Equal((Spear.Id, Sword.Id), (m_Slots.Get(0)!.Id, m_Slots.Get(1)!.Id));
        Assert.NotNull(m_Slots.Current!.Instance);
    }

    [Fact]
    public void ThereIsNothingToSwapWithAnEmptySlot()
    {
        m_Slots.Initialize(Sword, null, 0);
        m_Slots.Swap();
        Assert.Equal("", Heard);

        // The axe goes into the slot that is not in hand, so Changed is raised without a
        // WeaponChangedEvent.
        m_Slots.SetSlot(1, Axe);
        Assert.Equal("changed", Heard);

        m_Slots.Swap();
        Assert.Equal("changed 1:w_iron_axe changed", Heard);
    }

    [Fact]
    public void OnlyTheWeaponInHandLendsItsStats()
    {
        // An instance whose affix raises the damage reduction, to tell its stats from those of the
        // plain axe.
        var tough = new WeaponInstance { DefId = Sword.Id, Affixes = [new("dr", 0.1f)] }.Resolved;
        float bare = m_Hero.Stats.Get(StatType.DamageReduction);
        m_Slots.Initialize(tough, Axe, 0);
        Assert.True(m_Hero.Stats.Get(StatType.DamageReduction) > bare);

        m_Slots.Swap();

        // Compared without tolerance: the swap has to take the bonus away completely.
        Assert.Equal(bare, m_Hero.Stats.Get(StatType.DamageReduction));
    }

    [Fact]
    public void TheHostsAccountTouchesOnlyWhatDiffers()
    {
        m_Slots.Initialize(Sword, Axe, 0);
        m_Slots.Replace(Sword, Axe, 0);
        Assert.Equal("", Heard);

        // Another weapon in the other slot is announced with the sword still in hand. The single
        // OnEquip shows that the sword was not equipped a second time.
        m_Slots.Replace(Sword, Spear, 0);
        Assert.Equal("0:w_rusty_sword changed", Heard);
        Assert.Single(m_Fired.CallsOf("OnEquip"));

        m_Slots.Replace(Sword, Spear, 1);
        Assert.Equal("0:w_rusty_sword changed 1:w_spear changed", Heard);
    }

    [Fact]
    public void AChangeNamesTheHeroWhoHoldsTheWeapon()
    {
        IPlayer? named = null;
        EventBus.Subscribe<WeaponChangedEvent>(change => named = change.Player);
        // The holder's hero is made the friend's, so the event must name the owner of the slots
        // and not just the first player.
        Party.Friend.Hero = m_Hero;

        m_Slots.PickUp(Sword);

        Assert.Same(m_Hero, named);
    }

    [Fact]
    public void AWeaponThatCannotBeMadeIsTriedAgainEverySecond()
    {
        m_Factory.Fails("Create");
        m_Slots.Initialize(Sword, null, 0);
        // In 150 frames the factory is asked four times, not once a frame, and the failures
        // together leave one error.
        for (int frame = 0; frame < 150; frame++)
        {
            m_Slots.Tick(true, true, Vector2.Right, Clock.DeltaTime);
            Step();
        }

        Assert.Equal(4, m_Factory.CallsOf("Create").Count());
        Assert.Contains("weapon.Create:w_rusty_sword", Assert.Single(Errors));
    }

    [Fact]
    public void AWeaponThatFailsComplainsOnce()
    {
        m_Fired.Fails("Tick");
        m_Slots.Initialize(Sword, null, 0);

        // The second failing tick must neither throw nor log again.
        m_Slots.Tick(true, true, Vector2.Right, 0.1f);
        m_Slots.Tick(true, true, Vector2.Right, 0.1f);

        Assert.Contains("weapon.Tick:w_rusty_sword", Assert.Single(Errors));
    }

    [Fact]
    public void ADisposedHolderOnlyRemembers()
    {
        m_Slots.Initialize(Sword, Axe, 0);
        m_Slots.Dispose();

        // After Dispose these calls change nothing: the sword stays current, PickUp hands nothing
        // back and the controller is not ticked.
        m_Slots.Swap();
        m_Slots.SetSlot(0, Spear);
        m_Slots.Tick(true, true, Vector2.Right, 0.1f);

        Assert.Null(m_Slots.PickUp(Spear));
        Assert.Equal(Sword.Id, m_Slots.Current!.Id);
        Assert.Empty(m_Fired.CallsOf("Tick"));
        Assert.Single(m_Fired.CallsOf("Dispose"));
    }
}
