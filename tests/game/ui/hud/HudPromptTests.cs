/*
 * Checks the HUD's prompts, weapon and gear cards, purses and bag badge, for one hero and for two
 * at one screen. Prompts are placed by projecting a thing in the world through the camera, so
 * those tests add a Camera first and then step until the plate has settled. Screen heights grow
 * upwards, so a smaller Y is lower. Chest, at the end, is the thing to be used, with words, owner
 * and name height set by each test.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HudPromptTests : HudTest
{
    [Fact]
    public void ThePromptStaysWholeAtTheEdgeAndFadesWhenTheThingIsUsedUp()
    {
        new SceneObject("Camera").Add<Camera>();
        // So far to the right that its own place is off the screen. The plate must be pushed back
        // until its right end lies between 1200 and 1280.
        var thing = new SceneObject("Chest", null, new(500f, 0f)).Add<Chest>();
        Ui.SetInteractPrompt(thing);
        Step(10);

        var plate = Find("Prompt/Plate").ScreenRect;
        Assert.InRange(plate.XMax, 1200f, 1280f);
        Assert.Equal(1f, Get<FadeGroup>("Prompt").Alpha);

        // The prompt is not withdrawn here; the HUD has to notice by itself that the thing can no
        // longer be used.
        thing.CanInteract = false;
        Step(10);
        Assert.Equal(0f, Get<FadeGroup>("Prompt").Alpha);
    }

    [Fact]
    public void WhatHearsNoPressYetIsFaint()
    {
        new SceneObject("Camera").Add<Camera>();
        Hero.IsUseReady = false;
        Ui.SetInteractPrompt(new SceneObject("Portal").Add<Chest>());
        Step(20);
        Assert.InRange(Get<FadeGroup>("Prompt").Alpha, 0.3f, 0.6f);

        Hero.IsUseReady = true;
        Step(10);
        Assert.Equal(1f, Get<FadeGroup>("Prompt").Alpha);
    }

    [Fact]
    public void ALessonMakesRoomForWhatCanBeUsed()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        // The condition never comes true, so it cannot be what removes the lesson.
        Ui.Teach(new Lesson("Dash", Icon: null, static () => false, IsDeed: true));
        Step(20);
        Assert.True(IsTaught());

        // Works back from the screen: the thing stands one prompt height below the world point
        // under (640, 590), so its prompt would land there, high in the middle where the lesson
        // is.
        Ui.SetInteractPrompt(new SceneObject("Cage", null, camera.ScreenToWorld(new(640f, 590f)) - new Vector2(0f, IInteractable.PromptHeight)).Add<Chest>());
        Step(20);
        Assert.False(IsTaught());

        Ui.SetInteractPrompt(null);
        Step(20);
        Assert.True(IsTaught());

        bool IsTaught()
        {
            var texts = new List<CanvasText>();
            // Inactive children are left out, so a hidden lesson does not count as taught.
            Ui.SceneObject.GetAllInChildren(texts);
            return texts.Exists(static text => text.Text == "Dash");
        }
    }

    [Fact]
    public void WhatCanBeUsedIsToldBelowANewLevel()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        // Placed like the cage above, but at height 470, where the banner of the new level would
        // meet the prompt.
        Ui.SetInteractPrompt(new SceneObject("Gate", null, camera.ScreenToWorld(new(640f, 470f)) - new Vector2(0f, IInteractable.PromptHeight)).Add<Chest>());
        Ui.ShowLevelUp("knight", 2);
        Step(20);
        Assert.True(Ui.LevelUpBanner.IsVisible);
        Assert.False(Find("Prompt/Plate").ScreenRect.Overlaps(Ui.LevelUpBanner.Area));
    }

    [Fact]
    public void WhatATallThingOffersKeepsClearOfTheNamesOfTwoHeroes()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var hearth = new SceneObject("Hearth", null, Hero.Position + new Vector2(0f, 1.8f)).Add<Chest>();
        hearth.NameHeight = 5f;
        camera.Transform.Position = hearth.Transform.Position;
        camera.Size = 4.5f;
        Ui.SetInteractPrompt(hearth);
        Step(10);
        // With one hero the plate lies wholly above the feet.
        Assert.True(Find("Prompt/Plate").ScreenRect.YMin > FeetOnScreen());

        // A second hero one step to the right changes the choice: the plate now has to go wholly
        // below the feet.
        GuestSeat.Partner = new SceneObject("Partner", null, Hero.Position + Vector2.Right).Transform;
        Step(10);
        Assert.True(Find("Prompt/Plate").ScreenRect.YMax < FeetOnScreen());

        float FeetOnScreen() => camera.WorldToScreen(Hero.Position).Y;
    }

    [Fact]
    public void WhatIsSaidAtTheUpperEdgeIsNotCovered()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var smith = new SceneObject("Smith", null, Hero.Position + new Vector2(0f, 0.7f)).Add<Chest>();
        smith.NameHeight = 5f;
        camera.Transform.Position = smith.Transform.Position;
        camera.Size = 5f;
        Ui.SetInteractPrompt(smith);
        Step(10);

        // Here there is no partner, yet the plate must go below the feet, because the smith's tall
        // name leaves no room at the upper edge.
        Assert.True(Find("Prompt/Plate").ScreenRect.YMax < camera.WorldToScreen(Hero.Position).Y);
    }

    [Fact]
    public void AFriendAtTheScreenReadsTheirOwnPromptBesideTheHosts()
    {
        new SceneObject("Camera").Add<Camera>();
        var chest = new SceneObject("Chest", null, new(3f, 0f)).Add<Chest>();
        var fountain = new SceneObject("Fountain", null, new(3.2f, 0f)).Add<Chest>();
        var friend = FakeHero.SpawnFriend(new(3f, -2f));
        friend.CurrentInteractable = fountain;
        fountain.Words = "Drink (-20% health)";
        // The fountain now answers that it can be used only while the friend is acting, so the HUD
        // has to ask in the friend's name.
        fountain.Owner = Party.Friend;
        Ui.SetInteractPrompt(chest);
        Step(10);

        Assert.Equal(fountain.Words, Get<CanvasText>("FriendsPrompt/Text").Text);
        Assert.True(Find("FriendsPrompt/Text").Active);
        Assert.True(Get<FadeGroup>("FriendsPrompt").Alpha > 0f);
        // The two things stand 0.2 apart, so plates placed without regard to each other would
        // overlap.
        Assert.False(Find("FriendsPrompt/Plate").ScreenRect.Overlaps(Find("Prompt/Plate").ScreenRect));

        // Both heroes now stand at the same chest. The friend's words go away, and the friend's
        // plate must still keep clear of the host's.
        friend.CurrentInteractable = chest;
        Step(40);
        Assert.False(Find("FriendsPrompt/Text").Active);
        Assert.False(Find("FriendsPrompt/Plate").ScreenRect.Overlaps(Find("Prompt/Plate").ScreenRect));

        // A friend who plays online is not at this screen and gets no prompt on it.
        Party.Friend.IsOnline = true;
        Step(30);
        Assert.False(Find("FriendsPrompt").Active);
    }

    [Fact]
    public void WhereTwoBuyBothReadThePricesBelowTheWares()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        var sword = new SceneObject("Sword", null, Hero.Position - new Vector2(0.5f, 1f)).Add<Chest>();
        var key = new SceneObject("Key", null, Hero.Position + new Vector2(0.5f, -1f)).Add<Chest>();
        var friend = FakeHero.SpawnFriend(Hero.Position + Vector2.Right);
        friend.CurrentInteractable = key;
        key.Words = "Buy";
        key.Owner = Party.Friend;
        Ui.SetInteractPrompt(sword);
        Step(10);

        // Half a unit below the key, which both plates have to stay under.
        float price = camera.WorldToScreen(key.Transform.Position - new Vector2(0f, 0.5f)).Y;
        Assert.True(Find("Prompt/Plate").ScreenRect.YMax < price);
        Assert.True(Find("FriendsPrompt/Plate").ScreenRect.YMax < price);
    }

    [Fact]
    public void TheWeaponCardTellsBetterFromWorse()
    {
        var held = new WeaponDef { Id = "held", Damage = 5f, AttacksPerSecond = 2f, EnergyCost = 4f };
        // Three projectiles make 4.5 * 3 = 13.5 damage against 5, which is better. One attack per
        // second against two is worse, and an energy cost of 2 against 4 is better.
        var found = new WeaponDef { Id = "found", Damage = 4.5f, ProjectileCount = 3, AttacksPerSecond = 1f, EnergyCost = 2f };
        Ui.ShowWeaponPickupPrompt(found, held);
        Step(2);

        var arrows = new List<Image>();
        Find("WeaponPrompt").SceneObject.GetAllInChildren(arrows);
        arrows.RemoveAll(static arrow => arrow.SceneObject.Name != "Arrow");
        Assert.Equal([UITheme.Good, UITheme.Bad, UITheme.Good], arrows.Select(arrow => arrow.Color));
        // The arrow tells the direction and the colour the worth: the lower cost points down and
        // is still good. Abs lets -180 pass as 180.
        Assert.Equal([0f, 180f, 180f], arrows.Select(arrow => MathF.Abs(arrow.Rect.Rotation)));

        // With no weapon held there is nothing to compare. The arrows gathered before are asked
        // again, so the card has to switch off those very images.
        Ui.ShowWeaponPickupPrompt(found, null);
        Assert.DoesNotContain(arrows, arrow => arrow.Enabled);
    }

    /// <summary>That of the friend stands on the host's, and reaches as high as the card of gear.</summary>
    [Fact]
    public void TheCardOfFoundGearWaitsForThoseOfTwoWeapons()
    {
        Run.LootBag.Add(new ItemInstance { DefId = ContentDB.Items.All[0].Id });
        Ui.ShowItemPickup(Run.LootBag[0]);
        var gear = Ui.SceneObject.GetInChildren<CoreItemToasts>()!.SceneObject.FindChild("ItemCard")!.Get<FadeGroup>()!;
        gear.Rect.Height = 140f;
        var weapon = ContentDB.Weapons["w_powder_kegs"];
        Ui.ShowWeaponPickupPrompt(weapon, null);
        Step(20);
        // The host's card alone leaves room for the gear.
        Assert.True(gear.Alpha > 0f);

        FakeHero.SpawnFriend(new(3f, -2f));
        // Act makes the friend the acting member for this one call, so the card is the friend's
        // and the host's stays up.
        using (Party.Act(Party.Friend))
            Ui.ShowWeaponPickupPrompt(weapon, null);
        Step(20);
        Assert.Equal(0f, gear.Alpha);

        // A null weapon takes away the friend's card, and the gear returns although the host's is
        // still there.
        using (Party.Act(Party.Friend))
            Ui.ShowWeaponPickupPrompt(null, null);
        Step(40);
        Assert.True(gear.Alpha > 0f);
    }

    [Fact]
    public void GainsAreCountedUpAndCostsAreNot()
    {
        var gold = Get<CanvasText>("RunCurrencies/Counter/Value");
        Run.Gold = 250;
        Step();
        // One step after the gain the number is on its way, neither 0 nor 250. A lower sum, as
        // below, has to show at once.
        Assert.InRange(int.Parse(gold.Text), 1, 249);

        Run.Gold = 100;
        Step();
        Assert.Equal("100", gold.Text);

        Run.Gold = 123_456;
        Step(100);
        // From ten thousands upwards it is shortened: 123,456 reads as 123K, without the rest.
        Assert.Equal("123K", gold.Text);
    }

    [Fact]
    public void TheBagCountsWhatWasFoundUntilItIsOpened()
    {
        Run.LootBag.Add(new ItemInstance());
        Step();
        Assert.Equal("1", TextOf("Bag/Badge/Count"));
        Assert.True(Shows("Bag/Badge"));

        Ui.ToggleRunInventory();
        Step();
        // Asks the badge itself. Shows would also be false if the whole bag button were hidden.
        Assert.False(Get<UIRect>("Bag/Badge").Active);
    }

    [Fact]
    public void TwoAtOneScreenReadBothPurses()
    {
        Run.Gold = 50;
        // The friend gets a run state of their own, so the two purses are separate. The sixty
        // steps let both finish counting up.
        Party.OpenSeat(new RunState { Gold = 70 });
        FakeHero.SpawnFriend();
        Step(60);
        Assert.Equal(("50", "70"), (TextOf("RunCurrencies/Counter/Value"), TextOf("FriendsGold/Value")));
    }

    private sealed class Chest : Component, IInteractable
    {
        /// <summary>
        /// Usable when the flag is set and there is either no owner or an owner who is acting: a
        /// null owner gives null, which is not false. The setter changes just the flag.
        /// </summary>
        public bool CanInteract { get => field && Owner?.IsActing != false; set; } = true;

        /// <summary>Nobody else can take what lies there.</summary>
        public Member? Owner { get; set; }

        public string Words { get; set; } = "Open";
        public string Prompt => Words;
        public int Priority => 0;
        public bool IsForGood => false;
        public float NameHeight { get; set; }

        public void Interact(IPlayer player) { }
    }
}
