/*
 * Builds the things that SecretContent.Build may lay in a slot: a sigil, a mask that unlocks a
 * class, a lectern with a page of lore, or a chest with gold. Mask and lectern are props with an
 * interaction, whose closures keep the state of that one prop. Taking the mask or first opening
 * the page also sets a profile flag, and IsMaskDue and NextPage read those flags to decide what a
 * later secret room offers.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

internal sealed partial class SecretContent
{
    internal const string MaskFlag = "secret.beaked_mask";
    private const string MaskClass = "plague";
    private const int FirstGoldFloor = 5;

    private static readonly string[] s_MaskArt =
        ["pickup.beaked_mask", "icon.item.beaked_mask", "icon.secret.beaked_mask", "hero.doc.idle"];
    private static readonly string[] s_LecternArt = ["prop.lectern", "prop.bookstand", "prop.book_open", "prop.sign"];
    private static readonly Vector2 s_PedestalScale = new(1.1f, 0.75f);
    private static readonly Color s_SigilColor = new(0.75f, 0.5f, 1f);
    private static readonly Color s_SigilToast = new(0.8f, 0.6f, 1f);
    private static readonly Color s_MaskPedestal = new(0.55f, 1f, 0.5f);
    private static readonly Color s_MaskColor = new(0.6f, 1f, 0.5f);
    private static readonly Color s_LecternLight = new(1f, 0.85f, 0.6f);
    private static readonly Color s_HoardColor = new(1f, 0.8f, 0.4f);

    private static void Read(LoreDef page) =>
        DRefs.Try(page, static page => DRefs.UI?.ShowDialogue(Loc.T(page.NameKey), Loc.T(page.DescKey), null, null), "ui.lore");

    private void Pedestal(Vector2 at, Color color) => PropFactory.Circle(Room.SceneObject, at, color.WithAlpha(0.5f), s_PedestalScale);

    private void PlaceSigil(Vector2 at)
    {
        Pedestal(at, s_SigilColor);
        DRefs.Try(at, static at => DRefs.Loot?.Drop(at, new DropSpec(PickupKind.Sigil, 1)), "loot.sigil");
        // OnEnter reads this to announce the sigil on the first visit, so Build must have run
        // before.
        m_HasSigil = true;
    }

    /// <summary>Whoever takes the mask may play the class that wore it.</summary>
    private void PlaceMask(Vector2 at)
    {
        Pedestal(at, s_MaskPedestal);
        var picture = Art.FirstSprite(s_MaskArt);
        // Without any picture only the pedestal is left. The mask cannot be taken then and its
        // flag stays unset, so it can be due again.
        if (!picture.Exists())
            return;

        var feet = at + new Vector2(0f, 0.25f);
        var mask = PropFactory.Standing(Room.SceneObject, "BeakedMask", picture, feet, Color.White, shadowWidth: 0.5f);
        var root = PropFactory.RootOf(mask)!;
        root.Add<Bobber>();
        DungeonLights.Attach(root, s_MaskColor, intensity: 0.7f, radius: 2.2f, flicker: true);

        // Shared by the two closures below and set first thing in Take, so a second use is refused
        // no matter when the destroyed object really goes.
        bool isTaken = false;
        var use = WorldInteractable.Add(
            root, "ui.dungeon.prompt.take", _ => Take(), radius: 0.9f, Vector2.Zero, UsePriority.Treasure, isForGood: false);
        use.CanInteractFn = () => !isTaken;

        void Take()
        {
            isTaken = true;
            TakeMask(root, picture);
        }
    }

    private static void TakeMask(SceneObject mask, Sprite picture)
    {
        // This flag keeps IsMaskDue from offering the mask again.
        DRefs.Remember(MaskFlag);
        DRefs.Try(DRefs.Progression, static heroes => heroes?.UnlockClassFree(MaskClass, MaskFlag), "progression.unlock_plague");
        EventBus.Publish(new SecretFoundEvent("beaked_mask"));

        // Read before the mask is destroyed, as the effects below still need the place.
        var at = mask.Transform.Position;
        Cue.Fx("fx.poison", at + new Vector2(0f, 0.5f), scale: 1.2f);
        Cue.LightFlash(at, s_MaskColor, intensity: 1.6f, radius: 4f, seconds: 0.8f);
        Cue.Sfx("sfx.secret", at);
        Cue.Toast(Loc.T("msg.dungeon.beaked_mask"), picture, s_MaskColor);
        mask.Destroy();
    }

    private void PlaceLectern(Vector2 at, LoreDef page)
    {
        // The theme's skull steps in when none of the lectern pictures exists; if that is missing
        // too, no page can be read here.
        var picture = Art.FirstSprite(s_LecternArt).OrNone() ?? Floor.Theme.Skull;
        if (!picture.Exists())
            return;

        var tint = Color.Lerp(Color.White, Floor.Theme.WallTint, 0.3f);
        var root = PropFactory.RootOf(PropFactory.Standing(Room.SceneObject, "Lectern", picture, at, tint, shadowWidth: 0.8f))!;
        DungeonLights.Attach(root, s_LecternLight, intensity: 0.55f, radius: 1.8f, flicker: true);

        bool isRead = false;
        WorldInteractable.Add(root, "ui.dungeon.prompt.read", _ => Open(), radius: 0.9f, Vector2.Zero, UsePriority.Scroll, isForGood: false);

        void Open()
        {
            // Only the first opening notes the page and plays the sound. The text is shown every
            // time, so the page can be read again.
            if (!isRead)
                Find(page, at);
            isRead = true;
            Read(page);
        }
    }

    private static void Find(LoreDef page, Vector2 at)
    {
        // NextPage skips pages with this flag, so the biome's next secret room can bring the
        // following page.
        DRefs.Remember(page.FoundFlag);
        Cue.Sfx("sfx.item", at);
    }

    private void PlaceHoard(Vector2 at)
    {
        Pedestal(at, s_HoardColor);
        // Floor 4 still gives iron, floor 5 is the first to give gold.
        string tier = Floor.GlobalFloor >= FirstGoldFloor ? "gold" : "iron";
        DRefs.Try((at, tier), static it => DRefs.Loot?.SpawnChest(it.at, it.tier), "loot.secret.chest");
        // One drop for each party member, so the total grows with the party. On floor 5 each drop
        // is 5 * 4 + 10 = 30.
        foreach (var _ in Party.Each)
            RoomKit.DropGold(at + Vector2.Down, Floor.GlobalFloor * 4 + 10);
    }
}
