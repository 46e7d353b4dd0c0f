/*
 * Sells a single ware for gold. Create fills the fields and calls Build, and from then on Interact
 * carries a purchase through: IsOfUseTo checks that the hero gains something, TryPay takes the
 * gold, and Grant delivers the ware through the LootService. Ware.Kind decides which of the item,
 * weapon, potion or plain amount counts, so the switches over it have to agree with each other.
 * Gold comes from the acting party's run, or from the profile when there is no run.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>One ware of the run's shop on its pedestal.</summary>
public sealed partial class ShopStand : Component, IInteractable
{
    private const int CursedGoldTier = 7;
    private const float CursedGoldFactor = 1.5f;
    private const float HeartShare = 0.35f;
    /// <summary>
    /// A hero within this distance of the maximum counts as full, so rounding leftovers such as
    /// 99.995 of 100 don't sell a heart.
    /// </summary>
    private const float FullEnough = 0.01f;

    private LootService m_Service = null!;
    private WeaponDef? m_Weapon;
    private PotionDef? m_Potion;
    private int m_BasePrice;
    private bool m_RisesWithGloom;

    public DropSpec Ware { get; private set; }

    public bool Sold { get; private set; }

    /// <summary>What it offers to swap for the weapon in hand; none once it is sold.</summary>
    public WeaponDef? WeaponForSale => CanInteract && Ware.Kind == PickupKind.Weapon ? m_Weapon : null;

    /// <summary>
    /// Worked out anew on each read, so the price follows the gloom tier while the ware stands
    /// there. A base price of 40 becomes 60 from tier 7 on if the ware rises with gloom, and stays
    /// 40 otherwise. A negative base ends up as 0.
    /// </summary>
    public int Price =>
        Math.Max(0, Maths.RoundToInt(m_BasePrice * (m_RisesWithGloom && MetaRefs.GloomTier >= CursedGoldTier ? CursedGoldFactor : 1f)));

    public bool CanInteract => !Sold && IsActiveAndEnabled;

    public string Prompt => Sold ? "" : MetaText.Prompt(Loc.T("ui.meta.shop.buy", NameOfWare(), Loc.Num(Price)), UsesOfWare());

    public int Priority => UsePriority.Ware;

    public bool IsForGood => Price > 0;

    public float NameHeight => m_WareTop;

    /// <summary>
    /// Looks at the same two sources in the same order as TryPay, so what is read here is what a
    /// purchase would draw on.
    /// </summary>
    private static long Purse => Party.Acting.Run?.Gold ?? Profile.Get(CurrencyType.Gold);

    /// <summary>In front of the pedestal, where a hero can reach it.</summary>
    private Vector2 FloorPoint => Transform.Position + new Vector2(0f, -0.9f);

    /// <summary>
    /// Popups and pickup effects start here, above the pedestal; things that must lie within a
    /// hero's reach go to FloorPoint instead.
    /// </summary>
    private Vector2 WarePoint => Transform.Position + new Vector2(0f, PedestalTop + 0.3f);

    public void Interact(IPlayer player)
    {
        if (!CanInteract)
            return;

        // Read once, so that the sum paid, celebrated and tracked is the same number.
        int price = Price;
        // Use is checked before payment because TryPay takes the gold at once and Grant gives none
        // back. Any new reason to refuse a sale belongs ahead of TryPay.
        if (!IsOfUseTo(player))
        {
            Refuse();
        }
        else if (!TryPay(price))
        {
            Refuse();
            Cue.Tell(Loc.T("msg.meta.not_enough_gold"), Gfx.Art.TrySprite("icon.496.i_gold_coin"), MetaColors.Bad);
        }
        else
        {
            Celebrate(price);
            MetaRefs.Track("run_shop_buy", ("kind", Ware.Kind.ToString()), ("id", IdOfWare()), ("price", price));
            MarkSold();
            Grant(player);
        }
    }

    /// <param name="risesWithGloom">Whether high gloom adds to the price.</param>
    internal static ShopStand Create(
        LootService service, Vector2 position, DropSpec ware, WeaponDef? weapon, PotionDef? potion, int price, bool risesWithGloom,
        SceneObject? parent)
    {
        var stand = new SceneObject("ShopStand_" + ware.Kind, parent, position) { Layer = Combat.Layers.Interactable }.Add<ShopStand>();
        stand.m_Service = service;
        stand.Ware = ware;
        stand.m_Weapon = weapon;
        stand.m_Potion = potion;
        stand.m_BasePrice = price;
        stand.m_RisesWithGloom = risesWithGloom;
        // Comes last because the fields are still unset while Add creates the component; Build can
        // count on the ware, its definitions and its price.
        stand.Build();
        return stand;
    }

    /// <summary>The purse of the run, or the profile's between runs.</summary>
    private static bool TryPay(int price)
    {
        if (Party.Acting.Run is not { } run)
            return Profile.TrySpend(CurrencyType.Gold, price, "run_shop");
        // The exact sum is enough: 50 gold pays a price of 50 and leaves 0. A price of 0 passes
        // with an empty purse.
        if (run.Gold < price)
            return false;

        run.Gold -= price;
        return true;
    }

    /// <summary>Nobody pays for what they would not get, or for healing without a wound.</summary>
    private bool IsOfUseTo(IPlayer hero)
    {
        // Grant relies on these answers: it uses the item without a null check of its own. Gear
        // also needs somewhere to go, either a run or an inventory. Kinds without a case can be
        // bought at any time.
        switch (Ware.Kind)
        {
            case PickupKind.Gear:   return Ware.Item is not null && (Party.Acting.Run is not null || MetaRefs.Inventory is not null);
            case PickupKind.Weapon: return m_Weapon is not null;
            case PickupKind.Potion: return m_Potion is not null;
            case PickupKind.Energy: return Needs(hero.Energy, hero.MaxEnergy, "ui.meta.shop.full_energy");
            case PickupKind.Health: return Needs(hero.Health.Current, hero.Health.Max, "ui.meta.potion.full_health");
            default:                return true;
        }

        // Answers and also explains: a refusal pops up its reason over the ware, so calling this
        // merely to test would show the popup as well.
        bool Needs(float current, float max, string refusalKey)
        {
            if (current < max - FullEnough)
                return true;

            Cue.Popup(WarePoint, refusalKey, MetaColors.Bad, scale: 0.8f);
            return false;
        }
    }

    private void Grant(IPlayer hero)
    {
        switch (Ware.Kind)
        {
            case PickupKind.Energy:
                // Without an amount of its own, the ware is worth the hero's whole maximum energy.
                m_Service.Credit(Ware.Kind, AmountOr(hero.MaxEnergy), null, WarePoint, hero);
                break;
            case PickupKind.Health:
                m_Service.Credit(Ware.Kind, AmountOr(HeartShare * hero.Health.Max), null, WarePoint, hero);
                break;
            case PickupKind.Gear:
                // Emptied before the handover, so GiveGear receives the item without a price on
                // it.
                Ware.Item!.Price = [];
                m_Service.GiveGear(Ware.Item, WarePoint);
                break;
            case PickupKind.Weapon:
                m_Service.SwapWeapon(m_Weapon, hero, FloorPoint);
                break;
            // The guard does the handover itself and doesn't merely test for it. Only when it
            // returns false does the next case drop the potion on the floor, so the hero gets it
            // one way or the other, not both.
            case PickupKind.Potion when TryHandOverPotion():
                m_Service.NotifyPotionPicked(m_Potion, WarePoint);
                break;
            case PickupKind.Potion:
                m_Service.SpawnPotion(FloorPoint, m_Potion, burst: true);
                break;
            default:
                m_Service.Credit(Ware.Kind, Math.Max(1, Ware.Amount), Ware.Id, WarePoint, hero);
                break;
        }
    }

    /// <summary>A hero who carries another finds the bought one on the floor, and may drink it when it is of use.</summary>
    private bool TryHandOverPotion() => MetaRefs.Guard.Ask(
        MetaRefs.Potions, potions => potions.CarriedPotion is null && potions.CarryOrDrink(m_Potion), "bought potion", neutral: false);

    /// <summary>
    /// The ware's own amount wins. Otherwise the usual one is rounded and kept at 1 or more: a
    /// heart for a hero with 100 maximum health gives 0.35 * 100 = 35, and with a maximum of 1 the
    /// 0.35 rounds to 0 and becomes 1.
    /// </summary>
    private int AmountOr(float usual) => Ware.Amount > 0 ? Ware.Amount : Math.Max(1, Maths.RoundToInt(usual));

    /// <summary>
    /// The first id found wins, so an item's definition goes before the ware's own Id. It is null
    /// if there is none at all.
    /// </summary>
    private string? IdOfWare() => Ware.Item?.DefId ?? m_Potion?.Id ?? m_Weapon?.Id ?? Ware.Id;

    /// <summary>A weapon has a card of its own, and all else is known.</summary>
    private IEnumerable<string> UsesOfWare() =>
        m_Potion is { } potion ? [Loc.T(potion.DescKey)]
        : Ware.Item is { } gear ? ItemDescriber.Uses(gear, MetaRefs.CurrentClassId)
        : [];

    private string NameOfWare()
    {
        // The same floor as in Grant, so the name tells the count that is credited: an amount of 0
        // reads as 1 and pays 1. Gear falls to the last arm, which shows the unknown name when its
        // definition isn't found.
        int amount = Math.Max(1, Ware.Amount);
        return Ware.Kind switch
        {
            PickupKind.Gold       => Loc.T("ui.meta.shop.gold", amount),
            PickupKind.Energy     => Loc.T("ui.meta.shop.energy"),
            PickupKind.Health     => Loc.T("ui.meta.shop.heart"),
            PickupKind.Key        => Loc.T("ui.meta.shop.key"),
            PickupKind.Sigil      => Loc.T("ui.meta.shop.sigil"),
            PickupKind.Shards     => Loc.T("ui.meta.shop.shards", amount),
            PickupKind.EmberShard => Loc.T("ui.meta.shop.ember"),
            PickupKind.Gems       => Loc.T("ui.meta.shop.gems", amount),
            PickupKind.Weapon     => WeaponText.ColoredName(m_Weapon),
            PickupKind.Potion     => MetaText.Name(m_Potion),
            _ => ContentDB.Items.TryGet(Ware.Item?.DefId, out var def) ? MetaText.ColoredName(def, Ware.Item!.Rarity) : MetaText.Unknown,
        };
    }
}
