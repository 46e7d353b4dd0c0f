/*
 * Builds the hub town with HubBuilder and checks what stands in it, what the hearth takes and
 * gives, and which hero may use its people, statues and gate. The profile, the registered
 * services, the party and the clock are static state that the builder and the interactions share
 * with the tests. Flags, gold and fake services are therefore mostly set first, then the town is
 * built or the hearth used, and the outcome is read from the scene, the profile or the fakes'
 * recorded calls. Arrivals and payments need time to pass after the build, so those tests also
 * step the game.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

public sealed class TownTests : ContentTest
{
    private static readonly Vector2 s_Hearth = new(0.5f, 0.2f);

    /// <summary>
    /// xUnit constructs the class anew for each test case, so gold, flags and pets are loaded again
    /// before every one of them.
    /// </summary>
    public TownTests() => Profile.Load();

    [Fact]
    public void TheTownIsTheSameEveryTimeAndCanBeWalkedFromTheFireToItsGate()
    {
        var first = new HubBuilder(new SceneObject("world")).Build();
        var things = ThingsOf(first);
        // The lists are compared element by element, so a prop that is created in another order
        // fails here just as one that has moved.
        Assert.Equal(things, ThingsOf(new HubBuilder(new SceneObject("world")).Build()));

        // Range takes a start and a count, so this covers the cells y = 2 to 10 in column 0.
        Assert.All(Enumerable.Range(2, 9), y => Assert.True(first.Grid!.IsWalkable(0, y)));
        Assert.Equal(2, first.Stations.Count);
        Assert.Contains(things, thing => thing.Name == "Statue_knight");
        first.Destroy();
        Assert.True(first.Root.IsDestroyed);
    }

    [Fact]
    public void TheStatueOfTheChosenHeroIsLit()
    {
        Profile.Data.GetClass("ranger").Unlocked = true;
        GameServices.Register<IProgressionService>(new ProgressionService());
        var town = new HubBuilder(new SceneObject("world")).Build();
        Assert.Equal(["Statue_knight"], Lit());

        // The town is not rebuilt and no step is run in between, so the light has to move to the
        // other statue as soon as the selection changes.
        GameServices.Get<IProgressionService>()!.SelectedClass = "ranger";
        Assert.Equal(["Statue_ranger"], Lit());

        // The query runs anew at each call and sees the lights of that moment. A statue counts as
        // lit when a Light is found on it or below it.
        IEnumerable<string> Lit() =>
            from thing in town.PropsRoot.Children.ToArray()
            where thing.Name.StartsWith("Statue_") && thing.GetInChildren<Light>().Exists()
            select thing.Name;
    }

    [Fact]
    public void TheHearthTakesOneOfferingADayAndGivesItsPetOnTheTenth()
    {
        Profile.Add("gold", 20_000, "test");
        // The second offer of each day has to be refused without payment. The clock moves on at
        // the end of each round, so the loop leaves the tenth day open.
        for (int day = 0; day < 9; day++)
        {
            HearthOffering.Offer(s_Hearth);
            HearthOffering.Offer(s_Hearth);
            Clock.UtcNow += TimeSpan.FromDays(1);
        }

        // Nine payments of 1,000 from 20,000 leave 11,000; if both offers of a day were taken,
        // only 2,000 would be left.
        Assert.Equal(11_000, Profile.Get("gold"));
        Assert.False(HearthOffering.Sated);

        // Without the reward service the secret counts, but its pet is owed.
        HearthOffering.Interact(s_Hearth);
        Assert.True(HearthOffering.Sated);
        Assert.Equal(10_000, Profile.Get("gold"));
        Assert.DoesNotContain("pet_hearth_wisp", Profile.Data.OwnedPets);

        // The fake adds the pet to the profile itself, since the hearth only asks the reward
        // service for it.
        Fake.Register<IRewardService>().Does(nameof(IRewardService.Grant), _ =>
        {
            Profile.Data.OwnedPets.Add("pet_hearth_wisp");
            return null;
        });
        // It is still the tenth day and its offering is paid, so this hands over the owed pet
        // without another 1,000. The second call must change nothing more.
        HearthOffering.Interact(s_Hearth);
        HearthOffering.Interact(s_Hearth);
        Assert.Single(Profile.Data.OwnedPets, "pet_hearth_wisp");
        Assert.Equal(10_000, Profile.Get("gold"));
    }

    [Fact]
    public void WhoCannotPayIsNotAskedForGold()
    {
        string asked = Localization.Loc.T("ui.dungeon.prompt.offer", "1,000");
        Assert.NotEqual(asked, HearthOffering.Prompt);

        Profile.Add("gold", HearthOffering.Price, "test");
        Assert.Equal(asked, HearthOffering.Prompt);

        HearthOffering.Offer(s_Hearth);
        // The offering has used up the gold, so it is filled up again. What keeps the question
        // away now is that today's offering is made, not a lack of gold.
        Profile.Add("gold", HearthOffering.Price, "test");
        Assert.NotEqual(asked, HearthOffering.Prompt);
    }

    [Fact]
    public void ForEverybodyWhoIsFreedAHouseMoreIsLitAndTradersGetARoof()
    {
        var (litBefore, roofsBefore) = LitHousesAndRoofs();
        Profile.Data.SetFlag("npc.alchemist");
        Profile.Data.SetFlag("npc.pilgrim");

        // Both people light a house, but of the two only the alchemist trades and brings a stall.
        // Comparing with the counts from before keeps the test independent of what is lit and
        // roofed anyway.
        Assert.Equal((litBefore + 2, roofsBefore + 1), LitHousesAndRoofs());

        // Each call builds a new town, because the flags take effect when it is built.
        static (int, int) LitHousesAndRoofs()
        {
            List<SpriteRenderer> pictures = [];
            new HubBuilder(new SceneObject("world")).Build().PropsRoot.GetAllInChildren(pictures);
            // Roofs are counted as sprites directly below an object named Stall, so a second
            // sprite there would count as a second roof.
            return (pictures.Count(part => part.SceneObject.Name == "Windows"), pictures.Count(part => part.SceneObject.Parent!.Name == "Stall"));
        }
    }

    [Theory]
    [InlineData("merchant",  "merchant",         HubPanel.Shop)]
    [InlineData("alchemist", "alchemist",        HubPanel.Alchemist)]
    [InlineData("abbess",    "bishop",           HubPanel.SkillTree)]
    [InlineData("tailor",    "magic_shopkeeper", HubPanel.Wardrobe)]
    public void TheTownsPeopleIntroduceThemselvesToTheHostAndNotToAVisitor(string name, string captive, HubPanel panel)
    {
        // The person in town and the captive who was freed can have different names: NPC_abbess
        // stands there once npc.bishop is set.
        Profile.Data.SetFlag("npc." + captive);
        var ui = Fake.Register<IUIService>();
        var town = new HubBuilder(new SceneObject("world")).Build();
        var person = town.PropsRoot.FindChild("NPC_" + name)!.GetInChildren<WorldInteractable>()!;
        var guest = FakeHero.SpawnFriend();
        Party.Friend.IsOnline = true;
        // The visitor goes first, while the introduction is still due. The panel has to open at
        // once and leave the introduced flag unset, or the host would miss the introduction.
        using (Party.Act(guest))
            person.OnInteract!(guest);
        Assert.Equal(panel, Assert.Single(ui.CallsOf("OpenHubPanel"))[0]);
        Assert.False(Profile.Data.HasFlag($"npc.{captive}.introduced"));

        person.OnInteract!(FakeHero.SpawnHost());
        Assert.Single(ui.CallsOf("ShowDialogue"));
        Assert.True(Profile.Data.HasFlag($"npc.{captive}.introduced"));
    }

    /// <summary>An online friend walks on meanwhile, and may know these people from their own town.</summary>
    [Fact]
    public void WhoeverMovesInIsShownToTheHostAndNotToAVisitor()
    {
        Profile.Data.SetFlag("npc.merchant");
        var camera = new SceneObject("Camera").Add<CameraRig>();
        GameServices.Register<ICameraRig>(camera);
        var guest = new HeardCues();
        List<bool> isToldToGuest = [];
        Fake.Register<IUIService>().Does("ShowToast", _ =>
        {
            // Notes for each toast whether NetHooks was active while it was shown. The single
            // false expected below means one toast, and that one for the host alone.
            isToldToGuest.Add(NetHooks.Active);
            return null;
        });
        FakeHero.SpawnHost(new(60f, 60f));
        new HubBuilder(new SceneObject("world")).Build();
        StepSeconds(2);
        // After two seconds the host's camera is on the newcomer while the guest has heard no
        // focus cue. By four seconds the toast has come and the arrival is recorded in the
        // profile.
        Assert.True(camera.IsFocusing);
        Assert.Empty(guest.Of<CameraFocusCue>());

        StepSeconds(2);
        Assert.Equal([false], isToldToGuest);
        Assert.True(Profile.Data.HasFlag(HubArrivals.ArrivedFlag("merchant")));
    }

    [Fact]
    public void AFriendAtThisDeviceTakesTheHeroOfTheStatue()
    {
        List<string> chosen = [];
        Party.ClassChosen += chosen.Add;
        var ui = Fake.Register<IUIService>();
        GameServices.Register<IProgressionService>(new ProgressionService());
        var town = new HubBuilder(new SceneObject("world")).Build();
        var friend = FakeHero.SpawnFriend();
        using (Party.Act(friend))
        {
            StatueOf("knight").OnInteract!(friend);
            StatueOf("ranger").OnInteract!(friend);
        }

        // Nothing here unlocks the ranger, and the friend's use of that statue raises no
        // ClassChosen. For the friend the statue chooses directly, while the host gets the class
        // panel opened at the statue's hero.
        Assert.Equal(["knight"], chosen);
        Assert.Empty(ui.CallsOf("OpenHubPanel"));

        StatueOf("knight").OnInteract!(FakeHero.SpawnHost());
        Assert.Equal([HubPanel.ClassSelect, "knight"], Assert.Single(ui.CallsOf("OpenHubPanel")));

        WorldInteractable StatueOf(string hero) => town.PropsRoot.FindChild("Statue_" + hero)!.GetInChildren<WorldInteractable>()!;
    }

    [Fact]
    public void AnOnlineGuestNeitherStartsARunNorSpendsTheHostsGold()
    {
        // With the price in hand and both heroes standing at the gate, neither a lack of gold nor
        // the distance can explain why nothing happens for the guest.
        Profile.Add("gold", HearthOffering.Price, "test");
        var ui = Fake.Register<IUIService>();
        new HubBuilder(new SceneObject("world")).Build();
        var gate = Scene.Find<Portal>()!;
        var (host, guest) = (FakeHero.SpawnHost(gate.Transform.Position), FakeHero.SpawnFriend(gate.Transform.Position));
        Party.Friend.IsOnline = true;
        using (Party.Act(guest))
        {
            HearthOffering.Interact(s_Hearth);
            gate.Interactable.Interact(guest);
        }

        // Leaves time for a late reaction before the absence of confirmations and panels is
        // checked.
        StepSeconds(0.4);
        Assert.Empty(ui.CallsOf("ShowConfirm").Concat(ui.CallsOf("OpenHubPanel")));
        using (Party.Act(host))
            gate.Interactable.Interact(host);
        Assert.Equal(HubPanel.RunSetup, Assert.Single(ui.CallsOf("OpenHubPanel"))[0]);
    }

    [Fact]
    public void WhatWasFoundUnderwayIsPaidAtHome()
    {
        Profile.Data.SetFlag("npc.pilgrim");
        var rewards = Fake.Register<IRewardService>();
        FakeHero.SpawnHost();
        new HubBuilder(new SceneObject("world")).Build();
        StepSeconds(2);

        // Nobody interacts with anything: the flag set before the build is enough for the secret
        // to be granted once, within two seconds.
        Assert.Equal("secret.pilgrim", Assert.Single(rewards.CallsOf("Grant"))[1]);
    }

    /// <summary>
    /// The tuples compare by value, which lets the things of two separate towns be compared as
    /// whole lists.
    /// </summary>
    private static List<(string Name, Vector2 At)> ThingsOf(HubInstance town) =>
        [.. town.PropsRoot.Children.ToArray().Select(thing => (thing.Name, thing.Transform.Position))];
}
