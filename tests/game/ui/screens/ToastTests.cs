using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ToastTests : ScreensTest
{
    public ToastTests() => ContentDB.EnsureInitialized();

    private string? ShownToast => ShownIn("ToastQueue", "Text");

    private string? ShownItem => ShownIn("ItemToasts", "Name");

    [Fact]
    public void ARepeatedToastIsShownOnceAndStaysLonger()
    {
        for (int press = 0; press < 10; press++)
        {
            Ui.ShowToast("Full");
            StepSeconds(0.5);
        }

        Assert.Equal("Full", ShownToast);
        Assert.Single(Sounds);

        StepSeconds(2.5);
        Assert.Null(ShownToast);
    }

    [Fact]
    public void OfManyToastsTheNewestEightWaitAndHurryTheOthersOn()
    {
        // Each is told twice.
        for (int told = 0; told < 20; told++)
            Ui.ShowToast($"{told / 2}");

        List<string?> shown = [];
        for (double seconds = 0; seconds < 17; seconds += 0.1)
        {
            StepSeconds(0.1);
            if (ShownToast != shown.LastOrDefault())
                shown.Add(ShownToast);
        }

        Assert.Equal(["0", "2", "3", "4", "5", "6", "7", "8", "9", null], shown);
    }

    [Fact]
    public void AShortOneStandsOnOneLineAlsoWithLargeLetters()
    {
        TextScaler.SetScale(TextScaler.Max);
        Ui.ShowToast("The fire burns low.");
        StepSeconds(0.5);

        var text = AllIn<CanvasText>(Ui).First(static text => text.Text == "The fire burns low.");
        Assert.InRange(text.NaturalWidth, 1f, text.Rect.Width);
    }

    [Fact]
    public void AWideOneGivesWayToAPurseThatGrowsBesideIt()
    {
        var screen = AllIn<CoreToastQueue>(Ui).Single().SceneObject.Parent!.Get<UIRect>()!;
        var notices = CoreToastQueue.Create(screen);
        notices.Ground = ToastGround.Run;
        notices.Enqueue("Whoever finds the first seal hears of it for as long as this takes.", icon: null, Color.White);
        StepSeconds(0.5);
        float before = notices.Told.Max.X;

        notices.PurseReach = 300f;
        StepSeconds(0.1);
        Assert.InRange(notices.Told.Max.X, 1f, screen.ScreenRect.Max.X - 300f * UIKit.CanvasScale);
        Assert.True(notices.Told.Max.X < before);
    }

    [Fact]
    public void WhatWasSaidBeforeAPanelOpenedWaitsUntilItIsClosed()
    {
        Ui.ShowToast("A gift waits");
        StepSeconds(0.5);
        Ui.OpenHubPanel(HubPanel.Credits);
        StepSeconds(0.1);
        Assert.Null(ShownToast);

        Ui.ShowToast("Too dear");
        StepSeconds(0.1);
        Assert.Equal("Too dear", ShownToast);

        StepSeconds(4);
        Assert.Null(ShownToast);

        Ui.CloseTopPanel();
        StepSeconds(0.1);
        Assert.Equal("A gift waits", ShownToast);
    }

    /// <summary>The game opens on a picture of the town. What a full bag has lost overnight must not flash up over it and be gone.</summary>
    [Fact]
    public void WhatIsToldAsTheGameOpensWaitsForTheTown()
    {
        var flow = Fake.Register<IGameFlow>().Answers("State", GameState.Boot);
        Ui.ShowToast("Bag full");
        StepSeconds(0.5);
        Assert.Null(ShownToast);

        flow.Answers("State", GameState.Hub);
        EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));
        StepSeconds(0.5);
        Assert.Equal("Bag full", ShownToast);
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, "You are safe for 8 more seconds")]
    public void OnlyAGuestIsWarnedWhileCardsLieThereSinceTheHostsWorldGoesOn(bool isGuest, string? shown)
    {
        GuestSeat.Active = isGuest;
        Ui.ShowChoice("Title", null, [new ChoiceOption()], onPick: null, cancellable: true);
        StepSeconds(1);
        Ui.ShowToast("You are safe for 8 more seconds");
        StepSeconds(0.5);
        Assert.Equal(shown, ShownToast);
    }

    [Fact]
    public void ItemCardsFollowEachOtherAndEndWithTheRun()
    {
        var items = ContentDB.Items.All.Take(9).Select(item => new ItemInstance { DefId = item.Id }).ToList();
        items.ForEach(Ui.ShowItemPickup);
        Assert.Equal(NameOf(0), ShownItem);

        StepSeconds(2.1);
        Assert.Equal(NameOf(3), ShownItem);

        EventBus.Publish(new RunEndedEvent(new RunResult()));
        StepSeconds(3);
        Assert.Null(ShownItem);

        string NameOf(int index) => CoreText.Name(ContentDB.Items.All[index]);
    }

    /// <summary>Cards wait while an altar asks for a piece.</summary>
    [Theory]
    [InlineData("host", 0)]
    [InlineData("host", 1)]
    [InlineData("friend", 0)]
    public void WhatWasGivenUpBeforeItsCardCameIsNotAnnounced(string finder, int given)
    {
        ItemInstance[] finds = [.. ContentDB.Items.All.Take(2).Select(item => new ItemInstance { DefId = item.Id })];
        var (run, others) = (new RunState { LootBag = [.. finds] }, new RunState());
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", finder == "host" ? run : others);
        Party.OpenSeat(finder == "friend" ? run : others);

        Ui.OpenHubPanel(HubPanel.Credits);
        using (Party.Act(finder == "host" ? Party.Own : Party.Friend))
            Array.ForEach(finds, Ui.ShowItemPickup);
        StepSeconds(1);
        run.LootBag.RemoveAt(given);
        Ui.CloseTopPanel();

        HashSet<string?> announced = [];
        for (double seconds = 0; seconds < 6; seconds += 0.1)
        {
            StepSeconds(0.1);
            announced.Add(ShownItem);
        }

        Assert.Equal([CoreText.Name(ContentDB.Items.All[1 - given]), null], announced);
    }

    [Fact]
    public void AnItemThatTheGameNoLongerHasStillGetsItsCard()
    {
        Ui.ShowItemPickup(new ItemInstance { DefId = "lost_crown", Rarity = Rarity.Epic, Upgrade = 3 });

        Assert.Equal("Lost Crown +3", ShownItem);
        Assert.StartsWith("In your bag", ShownIn("ItemToasts", "Footer"));
    }

    /// <summary>Its widest line nearly reaches the edge.</summary>
    [Fact]
    public void WithLargeLettersACardIsAsHighAsWhatItTells()
    {
        TextScaler.SetScale(TextScaler.Max);
        Fake.Register<IInventoryService>().Answers("Describe", "Lantern\nHelm\n+50% Light Radius (max +100%)\n+15% Magic Find");
        for (int find = 0; find < 2; find++)
        {
            Ui.ShowItemPickup(new ItemInstance { DefId = "u_wardens_lantern" });
            StepSeconds(0.5);
            var stats = AllIn<CanvasText>(Ui).First(static text => text.SceneObject.Name == "Stats" && IsBelow(text.SceneObject, "ItemToasts"));
            Assert.Equal(stats.MaxSize, stats.Size);
            Assert.InRange(stats.Rect.Height - stats.DrawnArea.Height, 0f, 4f);
            StepSeconds(6);
        }
    }

    private string? ShownIn(string strip, string name) => AllIn<CanvasText>(Ui)
        .Find(text => text.SceneObject.IsActiveInScene && text.SceneObject.Name == name && IsBelow(text.SceneObject, strip)).OrNone()?.Text;

    private static bool IsBelow(SceneObject thing, string name) =>
        thing.Parent.Exists() && (thing.Parent.Name == name || IsBelow(thing.Parent, name));
}
