/*
 * Builds and animates what a shop stand shows. Build creates the parts, then DressWare picks the
 * ware's picture, colour and height, ShowPrice fills the tag, and Bob sets the first pose from
 * what DressWare stored. From then on OnTick moves the ware, refreshes the price at intervals and
 * shakes the label after Refuse. MarkSold turns the tag into a sold sign, after which OnTick does
 * nothing but fade it and finally disables the component. m_Age drives all of this motion and
 * starts again from zero at the sale.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Meta;

// The pedestal, the ware that floats above it, and the price tag in front.
public sealed partial class ShopStand
{
    private const string CoinIcon = "ui.icon_gold";

    // In units, above the stand's own position.
    private const float PedestalTop = 0.72f;
    /// <summary>
    /// Negative, so the tag hangs below the stand's position.
    /// </summary>
    private const float TagHeight = -0.32f;
    private const float TriggerRadius = 0.75f;
    private const float CoinSize = 0.45f;

    /// <summary>Makes room for the coin at its left.</summary>
    private const float PriceOffset = 0.12f;

    private const float SecondsToRefresh = 0.2f;
    private const float ShakeSeconds = 0.3f;
    /// <summary>
    /// The sold sign stays at full strength this long, then fades over SoldFadeSeconds and is gone
    /// after 1.55 seconds.
    /// </summary>
    private const float SoldSeconds = 1.1f;
    private const float SoldFadeSeconds = 0.45f;
    private const float WeaponTilt = 35f;
    private const float BobHeight = 0.1f;

    // Neighbouring stands bob out of step.
    private readonly float m_Phase = SharedRandom.Range(0f, MathF.Tau);

    private SpriteRenderer m_Item = null!;
    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Tag = null!;
    private SpriteRenderer m_Coin = null!;
    private WorldText m_Label = null!;

    /// <summary>What the online guest reads in its place, in the colour of its own purse.</summary>
    private WorldText m_GuestLabel = null!;
    private CircleCollider m_Trigger = null!;
    private SceneObject? m_Light;
    private Color m_WareColor;
    /// <summary>
    /// The ware's lowest height while bobbing; Bob adds up to BobHeight.
    /// </summary>
    private float m_RestHeight;
    /// <summary>
    /// Where the ware's upper edge is at the top of its bob.
    /// </summary>
    private float m_WareTop;
    private float m_Age;
    private Interval m_PriceDue = new(SecondsToRefresh);
    private Countdown m_Shake;
    /// <summary>
    /// Null until the first ShowPrice, so that even a price of 0 gets its text and layout.
    /// </summary>
    private int? m_ShownPrice;

    protected override void OnTick(float deltaTime)
    {
        m_Age += deltaTime;
        if (Sold)
        {
            // Returns before ShowPrice can run, which would write the price over the sold sign.
            FadeAfterSale();
            return;
        }

        Bob();
        if (m_PriceDue.Tick(deltaTime))
            ShowPrice();
        m_Shake.Tick(deltaTime);
        // The swing starts at up to 0.06 units and shrinks with the time left, so the label ends
        // at its resting place. At 80 radians a second, 0.3 seconds hold nearly four swings.
        float shake = m_Shake.Left / ShakeSeconds * 0.06f * MathF.Sin(80f * m_Age);
        m_Label.Transform.LocalPosition = new Vector2(PriceOffset + shake, TagHeight);
    }

    private void Build()
    {
        m_Trigger = SceneObject.Add<CircleCollider>();
        m_Trigger.Radius = TriggerRadius;
        m_Trigger.Offset = new Vector2(0f, 0.45f);
        m_Trigger.IsTrigger = true;

        var shadow = PropFactory.Part(SceneObject, "Shadow", ProceduralSprites.Shadow, DrawLayers.Shadows);
        shadow.Color = Color.Black.WithAlpha(0.5f);
        shadow.Transform.LocalScale = new Vector2(2f, 1.6f);

        // Pedestal, glow and ware are sorted among the entities as one; their orders settle what
        // covers what within the group.
        var sort = new SceneObject("Sort", SceneObject);
        sort.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        PropFactory.Part(sort, "Pedestal", ProceduralSprites.Pedestal, DrawLayers.Entities);
        m_Glow = PropFactory.Part(sort, "Glow", ProceduralSprites.Glow, DrawLayers.Entities, order: 1, PropFactory.Additive);
        m_Glow.Transform.LocalPosition = new Vector2(0f, 1.07f);
        m_Glow.Transform.LocalScale = new Vector2(1.1f, 0.9f);
        m_Item = PropFactory.Part(sort, "Ware", null, DrawLayers.Entities, order: 2);

        m_Tag = PropFactory.Part(SceneObject, "Tag", ProceduralSprites.Tag, DrawLayers.WorldUI);
        // Sliced, so that FitTag can widen the tag without stretching its border.
        m_Tag.DrawMode = SpriteDrawMode.Sliced;
        m_Tag.Transform.LocalPosition = new Vector2(0f, TagHeight);
        m_Coin = PropFactory.Part(SceneObject, "Coin", Art.TrySprite(CoinIcon), DrawLayers.WorldUI, order: 1);
        m_Coin.Color = MetaColors.Gold;
        m_Label = NewLabel("Price", SceneObject);
        m_Label.Transform.LocalPosition = new Vector2(PriceOffset, TagHeight);
        m_Label.SceneObject.Add<SeatOwned>();
        // A child of the price label, so it takes over that label's place and shake without being
        // moved itself.
        m_GuestLabel = NewLabel("GuestPrice", m_Label.SceneObject);
        m_GuestLabel.SceneObject.Add<SeatOwned>().GuestOnly = true;
        m_GuestLabel.SceneObject.Layer = Layers.GuestOnly;

        // DressWare must come before Bob, which reads the resting height and the colour that it
        // sets.
        DressWare();
        ShowPrice();
        Bob();
    }

    private static WorldText NewLabel(string name, SceneObject parent)
    {
        var label = new SceneObject(name, parent).Add<WorldText>();
        label.Font = UIKit.NumberFont;
        label.Size = 4.2f;
        label.BoxSize = new Vector2(3f, 0.8f);
        label.Alignment = TextAlignment.Center;
        label.Wraps = false;
        label.Renderer.SortingLayer = DrawLayers.WorldUI;
        label.Renderer.SortingOrder = 2;
        return label;
    }

    private void DressWare()
    {
        bool isWeapon = Ware.Kind == PickupKind.Weapon;
        var (picture, color, rarity) = LookOfWare();
        m_WareColor = color;
        m_Item.Sprite = picture;
        var size = picture.Bounds.Size;
        // Fits the longer side to 1.05 units for a weapon and 0.8 for the rest, within limits. A
        // picture 1.6 wide is scaled by 0.5; one of 0.25 would need 3.2 but stops at 1.6.
        float scale = Maths.Clamp((isWeapon ? 1.05f : 0.8f) / MathF.Max(size.X, size.Y), 0.4f, 1.6f);
        m_Item.Transform.LocalScale = Vector2.One * scale;
        m_Item.Transform.LocalRotation = isWeapon ? WeaponTilt : 0f;

        // Nearly white, so that the ware keeps its own colours.
        m_Light = Cue.AttachLight(SceneObject, Color.Lerp(Color.White, color, 0.3f), intensity: 0.5f, radius: 1.7f);
        if (m_Light.Exists())
            m_Light.Transform.LocalPosition = new Vector2(0f, PedestalTop);

        // A tilted weapon floats by its middle, anything else by its lower edge.
        m_RestHeight = PedestalTop + (isWeapon ? 0.275f : 0.05f - scale * picture.Bounds.Min.Y);
        // A centred picture 1 unit square is scaled by 0.8 and rests at 0.72 + 0.05 + 0.4 = 1.17,
        // its lower edge 0.05 above the pedestal. Its top is then 1.17 + 0.1 + 0.4 = 1.67. The
        // picture's bounds ignore the tilt, so weapons use fixed numbers.
        m_WareTop = m_RestHeight + BobHeight + (isWeapon ? 0.4f : scale * picture.Bounds.Max.Y);
        if (rarity < Rarity.Rare)
            return;

        RarityFx.Apply(m_Item, rarity, m_Item.Material, SharedRandom.Value);
        RarityAura.Set(m_Item, rarity, radius: 0.45f);
    }

    private (Sprite Picture, Color Color, Rarity Rarity) LookOfWare()
    {
        switch (Ware.Kind)
        {
            case PickupKind.Gear when Ware.Item is { } item:
                // An unknown id leaves def null; the colour then follows the item's own rarity.
                ContentDB.Items.TryGet(item.DefId, out var def);
                var itemColor = def is { IsSet: true } ? RarityColors.Set : RarityColors.Of(item.Rarity);
                return (ItemDescriber.Icon(def, item.DefId), itemColor, item.Rarity);
            case PickupKind.Weapon when m_Weapon is not null:
                return (WeaponPickup.PictureOf(m_Weapon), RarityColors.Of(m_Weapon.Rarity), m_Weapon.Rarity);
            case PickupKind.Potion when m_Potion is not null:
                // Reported as common whatever the potion's own rarity, so DressWare gives it no
                // rarity effects. Its price still depends on that rarity.
                return (PotionVisuals.Icon(m_Potion), PotionVisuals.Tint(m_Potion.Kind), Rarity.Common);
        }

        // Gear, weapons and potions that come without their data land in the last case, a white
        // placeholder.
        var (key, color) = Ware.Kind switch
        {
            PickupKind.Gold       => ("pickup.coin",   MetaColors.Gold),
            PickupKind.Energy     => ("pickup.energy", MetaColors.Energy),
            PickupKind.Health     => ("pickup.heart",  new Color(1f, 0.3f, 0.35f)),
            PickupKind.Key        => ("pickup.key",    MetaColors.Gold),
            PickupKind.Sigil      => ("pickup.sigil",  MetaColors.Veyl),
            PickupKind.Shards     => ("pickup.shard",  MetaColors.Gold),
            PickupKind.EmberShard => ("pickup.shard",  MetaColors.Ember),
            PickupKind.Gems       => ("pickup.gem",    MetaColors.Gem),
            _                     => (null,            Color.White),
        };
        return (key is null ? Art.Placeholder : Art.Sprite(key), color, Rarity.Common);
    }

    private void Bob()
    {
        // The sine is shifted to run from 0 to 1, so the ware rises from its resting height and
        // does not sink below it.
        m_Item.Transform.LocalPosition = new Vector2(0f, m_RestHeight + BobHeight * (0.5f + 0.5f * MathF.Sin(2.4f * m_Age + m_Phase)));
        // Opacity runs from 0.3 to 0.6, a little faster than the bob.
        m_Glow.Color = m_WareColor.WithAlpha(0.45f + 0.15f * MathF.Sin(3f * m_Age + m_Phase));
    }

    /// <summary>
    /// Colours are set on every call, because a purse can change while the price does not. Text and
    /// layout wait for a new price.
    /// </summary>
    private void ShowPrice()
    {
        int price = Price;
        bool isOnline = Party.Friend.IsOnline && Party.IsPair;
        m_Label.SceneObject.Get<SeatOwned>()!.HostOnly = isOnline;
        m_GuestLabel.Enabled = isOnline;
        if (isOnline)
        {
            m_Label.Color = ColorFor(Party.Own.Hero, price);
            m_GuestLabel.Color = ColorFor(Party.Friend.Hero, price);
        }
        else
        {
            // Of two heroes on one screen, it speaks to the one who stands before it.
            m_Label.Color = ColorFor(Party.Nearest(FloorPoint), price);
        }

        if (price == m_ShownPrice)
            return;

        m_ShownPrice = price;
        // Both labels get the text, even while the guest's is off, so it is right when a friend
        // comes online.
        m_Label.Text = m_GuestLabel.Text = price < 1 ? Loc.T("ui.meta.shop.free") : Loc.Num(price);
        m_Coin.Enabled = price > 0 && m_Coin.Sprite.Exists();
        // Comes after the text, since the tag's width is measured from the drawn label.
        FitTag(price > 0 ? 0.5f : 0f);
        if (!m_Coin.Enabled)
            return;

        var size = m_Coin.Sprite!.Bounds.Size;
        m_Coin.Transform.LocalScale = Vector2.One * (CoinSize / MathF.Max(size.X, size.Y));
        // Starts at the left edge of the drawn number: if that is at -0.3, the coin sits at 0.12 -
        // 0.3 - 0.26 = -0.44.
        m_Coin.Transform.LocalPosition = new Vector2(PriceOffset + m_Label.DrawnArea.Min.X - 0.26f, TagHeight);
    }

    private static Color ColorFor(IPlayer? customer, int price)
    {
        // Purse has to be read during the customer's turn, so that it is their gold which is
        // compared. Having exactly the price is enough.
        using (Party.Act(customer))
            return Purse >= price ? MetaColors.Gold : MetaColors.Bad;
    }

    private void FitTag(float coinWidth) => m_Tag.Size = new Vector2(MathF.Max(1f, m_Label.DrawnArea.Size.X + 0.4f + coinWidth), 0.6f);

    private void Refuse()
    {
        // OnTick plays the shake out.
        m_Shake.Start(ShakeSeconds);
        Cue.UiSound("sfx.ui_error");
    }

    private void Celebrate(int price)
    {
        Cue.UiSound("sfx.ui_purchase");
        Cue.Fx("fx.sparkle", WarePoint, scale: 1.1f, tint: m_WareColor);
        Cue.LightFlash(WarePoint, m_WareColor, intensity: 1.4f, radius: 2.8f, seconds: 0.35f);
        // A free ware shows no amount.
        if (price > 0)
            Cue.TextPopup(WarePoint + new Vector2(0f, 0.6f), "-" + Loc.Num(price), MetaColors.Gold, scale: 0.9f);
    }

    private void MarkSold()
    {
        Sold = true;
        // FadeAfterSale counts from here.
        m_Age = 0f;
        m_Item.SceneObject.Active = false;
        m_Glow.Enabled = false;
        m_Coin.Enabled = false;
        Pool.Despawn(m_Light);
        m_Trigger.Enabled = false;
        // One label now serves everybody. ShowPrice no longer runs, so nothing turns the split
        // back on.
        m_Label.SceneObject.Get<SeatOwned>()!.HostOnly = m_GuestLabel.Enabled = false;
        m_Label.Text = Loc.T("ui.meta.shop.sold");
        m_Label.Color = MetaColors.Dim;
        // The coin is gone, so the text moves back to the middle.
        m_Label.Transform.LocalPosition = new Vector2(0f, TagHeight);
        FitTag(coinWidth: 0f);
    }

    /// <summary>In the end only the empty pedestal is left.</summary>
    private void FadeAfterSale()
    {
        // Above 1 until SoldSeconds have passed, hence the clamp; half gone at 1.325 seconds.
        float alpha = Maths.Clamp01(1f - (m_Age - SoldSeconds) / SoldFadeSeconds);
        m_Label.Color = MetaColors.Dim.WithAlpha(alpha);
        m_Tag.Color = Color.White.WithAlpha(alpha);
        // Stops the ticking once the sign has been drawn fully transparent.
        Enabled = alpha > 0f;
    }
}
