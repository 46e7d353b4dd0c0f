using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>All the loot of a run that lies in the world: it rolls, drops and sells it, and credits what the heroes take.</summary>
public sealed partial class LootService : Component, ILootService, IWeaponLootService
{
    private const int UsualPickups = 128;
    private const int UsualProps = 16;

    private readonly Subscriptions m_Heard = new();
    private readonly List<PickupBase> m_Pickups = new(UsualPickups);

    /// <summary>Chests, shop stands and what is left of them.</summary>
    private readonly List<SceneObject> m_Props = new(UsualProps);

    private SceneObject m_CurrencyTemplate = null!;
    private SceneObject m_GearTemplate = null!;
    private SceneObject m_WeaponTemplate = null!;
    private SceneObject m_PotionTemplate = null!;

    public bool HasLordsChest
    {
        get
        {
            foreach (var prop in m_Props)
            {
                if (prop.Exists() && prop.Get<LootChest>().OrNone() is { Boss: not null, IsClosed: true })
                    return true;
            }
            return false;
        }
    }

    private static Guard Guard => MetaRefs.Guard;

    public bool HasLootFor(Member member, Rect place)
    {
        foreach (var pickup in m_Pickups)
        {
            if (pickup.IsMissedBy(member) && place.Contains(pickup.FloorPosition))
                return true;
        }

        // While its lid opens, a chest has yet to spill what is in it, for each who plays.
        return member.Hero.Exists() && m_Props.Exists(prop =>
            prop.Exists() && place.Contains(prop.Transform.Position) && prop.Get<LootChest>().OrNone() is { Opened: false, IsClosed: false });
    }

    public void ClearWorldPickups()
    {
        using var doomed = Borrowed<PickupBase>.CopyOf(m_Pickups);
        foreach (var pickup in doomed.Items)
        {
            if (pickup.Exists())
                Pool.Despawn(pickup.SceneObject);
        }

        m_Pickups.Clear();
        foreach (var prop in m_Props)
            prop.Destroy();
        m_Props.Clear();
        m_WeaponStands.Clear();
        ForgetWeaponPrompts();
        m_UnshownGold = 0;
    }

    /// <summary>Leaves a thing to be destroyed with the floor's loot.</summary>
    internal void RegisterProp(SceneObject? prop)
    {
        if (prop.Exists())
            m_Props.Add(prop);
    }

    /// <summary>Some pickup is on its way there.</summary>
    internal bool IsPromised(Vector2 place, float distance)
    {
        foreach (var pickup in m_Pickups)
        {
            if (pickup.Claims(place, distance))
                return true;
        }
        return false;
    }

    /// <summary>The pickup was taken.</summary>
    internal void Despawn(PickupBase pickup) => Pool.Despawn(pickup.SceneObject);

    /// <summary>The pickup is no longer in play.</summary>
    internal void Unregister(PickupBase pickup)
    {
        m_Pickups.Remove(pickup);
        ReleaseWeaponPrompt(pickup);
    }

    protected override void OnCreated()
    {
        m_CurrencyTemplate = PickupBase.NewTemplate<CurrencyPickup>("Tpl Currency", SceneObject, isUsed: false, hasBeam: false);
        m_GearTemplate = PickupBase.NewTemplate<GearPickup>("Tpl Gear", SceneObject, isUsed: false, hasBeam: true);
        m_WeaponTemplate = PickupBase.NewTemplate<WeaponPickup>("Tpl Weapon", SceneObject, isUsed: true, hasBeam: true);
        m_PotionTemplate = PickupBase.NewTemplate<PotionPickup>("Tpl Potion", SceneObject, isUsed: true, hasBeam: false);
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<RoomClearedEvent>(CallCurrencies);
        m_Heard.Listen<RunStartedEvent>(_ => Array.Clear(m_OwedGold));
        m_Heard.Listen<ItemFoundEvent>(static find =>
        {
            if (!Party.IsGuest(find.Player) && ContentDB.Items.TryGet(find.Item.DefId, out var item) && item.IsExclusive)
                MarkFound(item.Id);
        });
        m_Heard.Listen<WeaponChangedEvent>(static change =>
        {
            if (!Party.IsGuest(change.Player) && change.Weapon is { IsExclusive: true } weapon)
                MarkFound(weapon.Base.Id);
        });
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        TickGoldPopup();
        UpdateWeaponPrompt(Party.Own, Host);
        UpdateWeaponPrompt(Party.Friend, Party.Friend.IsOnline ? null : Party.Friend.Hero);
        if (Party.Friend.Run is null && Party.Own.Run is not { Friends.Count: > 0 })
            DropOwnerlessLoot();
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (MetaRefs.Inventory is InventoryService inventory)
            inventory.FlushPendingToasts();
    }

    /// <summary>A rift's relic that has been held once comes less often.</summary>
    private static void MarkFound(string id)
    {
        if (Profile.IsLoaded)
            Profile.Mark(RiftTuning.FlagFound(id));
    }

    /// <summary>What a cleared room leaves lying flies to its heroes. Hearts wait until they are needed.</summary>
    private void CallCurrencies(RoomClearedEvent cleared)
    {
        foreach (var pickup in m_Pickups)
        {
            if (pickup is CurrencyPickup currency)
                currency.Vacuum();
        }
    }

    /// <summary>The friend has left, and nobody else may take what was theirs.</summary>
    private void DropOwnerlessLoot()
    {
        for (int i = m_Pickups.Count - 1; i >= 0; i--)
        {
            if (m_Pickups[i].IsFriends)
                Despawn(m_Pickups[i]);
        }
    }
}
