/*
 * Shows the selected look at full size with its name, origin and one button whose meaning depends
 * on the look's state. ShowPreview fills the column and lets ShowAction label the button. Act
 * tests the look again when pressed and equips it, takes a pet off, offers a purchase or opens the
 * season pass. The cases in ShowAction and Act have to agree, or the button would promise
 * something else than it does.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// The chosen look, large, and what can be done with it.
public sealed partial class WardrobePanel
{
    private const float FigureMiddle = -68f;

    private Image m_Shadow = null!;
    private HubAnimImage m_Figure = null!;
    private HubPulse m_Glow = null!;
    private CanvasText m_Name = null!;
    private CanvasText m_Info = null!;
    private CanvasText m_Desc = null!;
    private HubCostButton m_Action = null!;

    private void BuildPreview(UIRect column)
    {
        m_Shadow = UIKit.Image(column, "ui.circle", Color.Black.WithAlpha(0.45f), name: "Pedestal");
        m_Shadow.PreservesAspect = false;
        m_Shadow.Rect.Place(new(0.5f, 1f), new(70f, 14f), new(0f, -118f), Vector2.Half);
        var glow = UIKit.Image(column, "ui.circle", Color.White, name: "Glow");
        glow.Rect.Place(new(0.5f, 1f), new(110f, 110f), new(0f, -66f), Vector2.Half);
        m_Glow = HubPulse.On(glow, minAlpha: 0.35f);
        var figure = CoreWidgets.SpriteImage(column, null, Color.White, "Figure");
        figure.Rect.Place(new(0.5f, 1f), new(84f, 100f), new(0f, FigureMiddle), Vector2.Half);
        m_Figure = HubAnimImage.On(figure);

        m_Name = HubUI.Band(UIKit.FitLine(UIKit.Title(column, "", size: 12f), min: 8f)!, 128f, 144f, side: 6f);
        m_Info = UIKit.FitLine(HubUI.Band(HubUI.Line(column, "", 8f, UITheme.TextDim, TextAlignment.Center, "Info"), 145f, 156f, side: 6f), min: 6f)!;
        m_Desc = UIKit.FitBlock(UIKit.Text(column, "", 8f, align: TextAlignment.Top, name: "Desc"), min: 6f)!;
        m_Desc.Rect.Stretch(new Padding(8f, 8f, Top: 160f, Bottom: 34f));
        m_Action = HubCostButton.Create(column, Act, height: 22f, name: "Action");
        // The button spans 8 to 30 above the bottom edge, its height of 22. The description stops
        // at 34, which leaves a gap of 4.
        m_Action.Root.Stretch(Vector2.Zero, Vector2.Right, new Padding(8f, 8f, Top: -30f, Bottom: 8f));
    }

    private void ShowPreview(WardrobeLook? look)
    {
        m_Figure.Image.Rect.Active = look is not null;
        m_Action.SetActive(look is not null);
        if (look is null)
        {
            m_Name.Text = m_Info.Text = "";
            m_Desc.Text = m_Empty.Text;
            return;
        }

        // Must come before the shadow is placed, as that reads the figure's height. A figure 100
        // high puts the shadow at -68 - 50 - 1 = -119, one 60 high at -99, so it stays just under
        // the feet.
        m_Figure.PlaySet(look.SpriteSet);

        // A fox is not as tall as a knight.
        m_Shadow.Rect.AnchoredPosition = new(0f, FigureMiddle - MathF.Round(m_Figure.Image.Rect.Size.Y / 2f) - 1f);
        m_Glow.Set(active: true, (look.Def is PetDef pet ? pet.LightColor : look.Color).WithAlpha(0.22f));
        m_Name.Text = CoreText.Name(look.Def);
        m_Name.Color = look.Color;
        // The class comes from m_BrowseClass and not from the skin, because a skin with an empty
        // ClassId is listed for every class.
        m_Info.Text = look.Def is SkinDef skin
            ? $"{HubFormat.OutfitRarityName(skin.Rarity)}  ·  {CoreText.Name(ContentDB.Classes.Get(m_BrowseClass))}"
            : Loc.T("ui.hub.wardrobe.companion");
        m_Desc.Text = Describe(look);
        ShowAction(look);
    }

    /// <summary>And how it can be had. What a companion costs stands on the button.</summary>
    private static string Describe(WardrobeLook look)
    {
        // Deed is null unless the source is an achievement that is not hidden and pays this look;
        // the general source text serves otherwise.
        string source = look.Deed is { } deed
            ? Loc.T("ui.hub.unlock.achievement", CoreText.Name(deed), CoreText.Desc(deed))
            : WardrobeCell.SourceText(look);
        // An owned look needs no hint on how to get it. Trim then removes the blank lines left at
        // the end.
        string more = look.IsOwned || look is { Def: PetDef, IsForSale: true } ? "" : UIKit.Colorize(source, UITheme.TextDim);
        return $"{CoreText.Desc(look.Def)}\n\n{more}".Trim();
    }

    private void ShowAction(WardrobeLook look)
    {
        bool isPet = look.Def is PetDef;
        // The first match wins, so equipped stands before owned, which is true for it as well. A
        // pet can be taken off, while a skin can only be replaced by another, so its button is
        // off.
        var (key, style, canPress) = look switch
        {
            { IsEquipped: true }             => isPet ? ("unequip", ButtonStyle.Normal, true) : ("equipped", ButtonStyle.Ghost, false),
            { IsOwned: true }                => ("equip", ButtonStyle.Primary, true),
            { IsForSale: true }              => ("buy", ButtonStyle.Gold, CoreRefs.Shop is not null),
            { Source: WardrobeLook.Pass }    => ("to_pass", ButtonStyle.Normal, true),
            _                                => ("locked", ButtonStyle.Ghost, false),
        };

        if (look.IsForSale)
            m_Action.Set(Loc.T("ui.hub.wardrobe." + key), look.Price);
        else
            m_Action.SetText(Loc.T("ui.hub.wardrobe." + key));
        m_Action.SetStyle(style);
        m_Action.SetEnabled(canPress);
    }

    private void Act()
    {
        // An equipped skin has nothing to do here, but an equipped pet goes on to be taken off.
        if (Selected is not { } look || look is { IsEquipped: true, Def: SkinDef })
            return;

        if (look.IsOwned)
        {
            Equip(look, takesOff: look is { IsEquipped: true, Def: PetDef });
        }
        else if (look.IsForSale)
        {
            // The callback keeps the look as it was at the press, still marked as not owned, so it
            // calls Equip directly instead of going through Act again.
            OfferLook(look.Def, look.Price, m_Action.Root, () =>
            {
                Cue.UiSound("sfx.ui_purchase");
                Celebrate(m_Figure.Image.Rect, Loc.T("ui.hub.shop.bought"), UITheme.Gold, sparks: 34);
                Equip(look, takesOff: false);
            });
        }
        else if (look.Source == WardrobeLook.Pass)
        {
            HubNav.Go(HubPanel.SeasonPass, replace: false);
        }
        else
        {
            Deny(m_Action.Root);
        }
    }

    /// <summary>
    /// A skin is put on for the class being browsed, whereas a pet is equipped without naming a
    /// class, and null takes it off. Taking off plays the sound but has no celebration.
    /// </summary>
    private void Equip(WardrobeLook look, bool takesOff)
    {
        if (look.Def is SkinDef)
            CoreRefs.Progression?.EquipSkin(m_BrowseClass, look.Def.Id);
        else
            CoreRefs.Progression?.EquipPet(takesOff ? null : look.Def.Id);

        Cue.UiSound("sfx.ui_equip");
        if (!takesOff)
            Celebrate(m_Figure.Image.Rect, null, look.Color, sparks: 26);
        MarkDirty();
    }
}
