/*
 * Checks how worn items become a look and how that look is painted onto a hero's clips. Wear fills
 * a dictionary from which the fake inventory answers; GearLook.Resolve turns the answers into a
 * look, and Dress or Portrait turns a look into pictures. The last test leaves the inventory out
 * and gives Dress made-up looks, to see when old textures are freed.
 */
using System.Runtime.CompilerServices;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class GearLookTests : ContentTest
{
    private const string Knight = "hero.knight_m";

    private readonly Dictionary<GearSlot, ItemInstance> m_Worn = [];
    private readonly Fake m_Inventory;

    /// <summary>
    /// Equipped gets the slot as its second argument and answers null for an empty one; DefOf gets
    /// the item as its first. Both look at call time, so gear put on later shows in the next
    /// Resolve.
    /// </summary>
    public GearLookTests() => m_Inventory = Fake.Register<IInventoryService>()
        .Does("Equipped", call => m_Worn.GetValueOrDefault((GearSlot)call[1]!))
        .Does("DefOf", call => ContentDB.Items.Get(((ItemInstance)call[0]!).DefId));

    /// <summary>
    /// Rarity alone does not decide. A legendary hood glows without an ornament, while a legendary
    /// cap gets a crown and no glow, and its coverage stays open.
    /// </summary>
    [Theory]
    [InlineData("great_helm", Rarity.Epic, HelmOrnament.BigHorns, HelmCoverage.Closed, false)]
    [InlineData("barbute", Rarity.Epic, HelmOrnament.Horns, HelmCoverage.Head, false)]
    [InlineData("hood", Rarity.Epic, HelmOrnament.Feather, HelmCoverage.Head, false)]
    [InlineData("hood", Rarity.Legendary, HelmOrnament.None, HelmCoverage.Head, true)]
    [InlineData("leather_cap", Rarity.Legendary, HelmOrnament.Crown, HelmCoverage.Open, false)]
    [InlineData("bascinet", Rarity.Mythic, HelmOrnament.Wing, HelmCoverage.Head, true)]
    public void ARareHelmIsAdorned(string id, Rarity rarity, HelmOrnament ornament, HelmCoverage coverage, bool glows)
    {
        Wear(rarity, id);
        var helm = GearLook.Resolve("knight").Helm;
        Assert.Equal((ornament, coverage, glows), (helm.Ornament, helm.Coverage, helm.Glow.A > 0));
    }

    [Fact]
    public void OnlyACompleteSetShowsItsCapeItsGlowAndItsLight()
    {
        // Collected from the content, so the test follows the set when its pieces change.
        string[] set = [.. ContentDB.Items.All.Where(item => item.SetId == "oathbreaker").Select(item => item.Id)];
        Wear(Rarity.Epic, set);
        var complete = GearLook.Resolve("knight");
        Assert.True(complete is { FullSet: true, Armor.Cape: true, Helm.Glow.A: > 0, Spark.A: > 0 });

        // The greaves push one set piece out of its slot; the others stay on. That alone takes
        // cape, glow and light away and gives the armour another key and material.
        Wear(Rarity.Epic, "greaves");
        var broken = GearLook.Resolve("knight");
        Assert.True(broken is { FullSet: false, Armor.Cape: false, Helm.Glow.A: 0, Spark.A: 0 });
        Assert.NotEqual(complete.Armor.Key, broken.Armor.Key);
        Assert.NotEqual(complete.Armor.Mat, broken.Armor.Mat);
    }

    /// <summary>
    /// A rare ring is enough for a light, while boots need more: rare ones give none, epic ones do.
    /// An epic ring keeps its colour even beside mythic boots, but a common ring leaves the light
    /// to them.
    /// </summary>
    [Theory]
    [InlineData(Rarity.Rare, Rarity.Common, "73A6FF")]
    [InlineData(Rarity.Uncommon, Rarity.Rare, null)]
    [InlineData(Rarity.Uncommon, Rarity.Epic, "BF73FF")]
    [InlineData(Rarity.Epic, Rarity.Mythic, "BF73FF")]
    [InlineData(Rarity.Common, Rarity.Mythic, "FFB24D")]
    public void JewelsColourTheLightBeforeTheRestDoes(Rarity ring, Rarity boots, string? color)
    {
        Wear(ring, "signet");
        Wear(boots, "greaves");
        var aura = GearLook.Resolve("knight").Aura;
        Assert.Equal(color, aura.A > 0 ? ((Color)aura).ToHex() : null);
    }

    [Fact]
    public void AHeroWithoutGearIsShownAsDrawn()
    {
        var idle = Art.Anim(Knight + ".idle");
        // A ring is not drawn on the figure, so even a legendary one leaves the look empty. Dress
        // then returns the very same clip and Portrait returns null.
        Wear(Rarity.Legendary, "signet");
        Assert.True(GearLook.Resolve("knight").IsEmpty);
        Assert.Same(idle, GearLook.Dress(idle, Knight, GearLook.Resolve("knight")));
        Assert.Null(GearLook.Portrait("knight", Knight));

        Wear(Rarity.Rare, "greaves");
        // Greaves do make a visible look, yet a clip of this sprite set has to come back
        // untouched. The hero's idle clip stands in where the art is missing.
        var folk = Art.Anim("npc.blacksmith.idle") ?? idle;
        Assert.Same(folk, GearLook.Dress(folk, "npc.blacksmith", GearLook.Resolve("knight")));
    }

    [Fact]
    public void AFailingInventoryLeavesTheHeroUndressed()
    {
        m_Inventory.Fails("DefOf");
        Wear(Rarity.Rare, "greaves");
        // The failure is reported under this name, and Resolve answers with an empty look instead
        // of throwing.
        ExpectFault("gearlook.resolve");
        Assert.True(GearLook.Resolve("knight").IsEmpty);
    }

    [Fact]
    public void ADressedHeroStandsWhereTheBareOneStood()
    {
        Wear(Rarity.Epic, "great_helm");
        var idle = Art.Anim(Knight + ".idle")!;
        var dressed = GearLook.Dress(idle, Knight, GearLook.Resolve("knight"));
        var (bare, worn) = (idle.Frames[0], dressed.Frames[0]);

        // The lower edge and the horizontal centre must match, or the hero would jump when it puts
        // on a helm.
        Assert.Equal((bare.Bounds.Min.Y, bare.Bounds.Center.X), (worn.Bounds.Min.Y, worn.Bounds.Center.X));
        Assert.Equal((idle.Key, idle.Fps, idle.Loop, idle.Frames.Length), (dressed.Key, dressed.Fps, dressed.Loop, dressed.Frames.Length));
        Assert.Contains(worn.GetExtraTexture("_GearMask")!.Pixels.ToArray(), pixel => pixel.A > 0);
        Assert.Equal(bare.Rect.Size, GearLook.Portrait("knight", Knight)!.Rect.Size);
    }

    /// <summary>Each of the fifty looks is another rarity or colour of the same helm.</summary>
    [Fact]
    public void OldLooksAreFreedUnlessSomebodyStillShowsThem()
    {
        // This renderer outlives the clips and keeps showing a frame of the first look.
        var shown = new SceneObject("Afterimage").Add<SpriteRenderer>();
        var textures = DressManyTimes(shown);
        // The list holds textures but no clips, so the clips nobody shows can be collected here.
        // The Dress call that follows gives the old looks their occasion to be freed, so it has to
        // come after the collection.
        GC.Collect();
        DressOnce(key: 1000);

        Assert.False(shown.Sprite!.Texture!.IsDestroyed);
        Assert.Equal(shown.Sprite.Texture, textures[0]);
        // The first four textures and those from the fortieth on are left out, so nothing is
        // claimed about them.
        Assert.All(textures[4..40], texture => Assert.True(texture.IsDestroyed));
    }

    /// <summary>
    /// Must not be inlined: its local clip could otherwise stay reachable in the test's own frame
    /// and survive the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static List<Texture> DressManyTimes(SpriteRenderer shown)
    {
        var textures = new List<Texture>();
        for (int key = 0; key < 50; key++)
        {
            var clip = DressOnce(key);
            textures.AddRange(clip.Frames.Select(frame => frame.Texture!));
            if (key == 0)
                shown.Sprite = clip.Frames[0];
        }

        return textures;
    }

    /// <summary>
    /// Kept out of line for the same reason. The key is the only difference between two looks made
    /// here.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static AnimClip DressOnce(int key) =>
        GearLook.Dress(Art.Anim(Knight + ".idle"), Knight, new GearLookSpec { Boots = new() { Worn = true, Key = key } })!;

    /// <summary>
    /// One item fits a slot: a later call replaces what is worn there and leaves the other slots
    /// alone.
    /// </summary>
    private void Wear(Rarity rarity, params string[] ids)
    {
        foreach (string id in ids)
            m_Worn[ContentDB.Items[id].Slot] = new ItemInstance { DefId = id, Rarity = rarity };
    }
}
