/*
 * Turns typed commands into direct changes of the game's state, mostly through DebugTools and the
 * game's services. Commands that change the place capture or test the state, start the change, and
 * then step the session until the new state is there or a time limit ends the wait. Those that
 * touch what belongs to one hero wrap the work in Party.Act, so that it is done on that member's
 * behalf. Bad words and missing heroes end in a FormatException with a text for the reader.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;
using static Veyldrift.Playtest.HandCommand;

namespace Veyldrift.Playtest;

/// <summary>Ways to a place, a fight or a fortune that a player would need an evening for.</summary>
internal sealed class HandShortcuts(Session session, PlayOptions options, Tester tester, Action<string> say)
{
    /// <summary>
    /// In the session's seconds, not the wall clock's. WaitFor gives up after this without a word.
    /// </summary>
    private const double LongestWaySeconds = 60;
    private const double LongestPlaySeconds = 600;
    private const float BodyRadius = 0.32f;
    private const int GearLevel = 20;

    private static readonly Vector2 s_Beside = new(0.8f, 0f);

    // Where a hero can stand to use something, the front first.
    private static readonly Vector2[] s_Sides = [new(0f, -0.7f), new(0.8f, 0f), new(-0.8f, 0f), new(0f, 0.8f)];

    private DebugTools? m_Tools;

    /// <summary>
    /// Each handler gets the words after the command's name. Words are read by position, so a
    /// handler that reads words[0] needs at least one.
    /// </summary>
    public IEnumerable<HandCommand> Commands =>
    [
        new("veteran", "has seen the story and all tutorial pages, has all heroes, and has freed everybody", _ => BecomeVeteran()),
        new("town", "straight there", _ => GoTo(GameState.Hub, GoHome)),
        new("hero ID", "goes on the next run", words => Profile.Data.SelectedClass = ContentDB.Classes[words[0]].Id),
        new("run [SEED]", "begins a run", words => GoTo(GameState.Run, () => FlowRuntime.Flow!.StartRun(
            new RunConfig { ClassId = Profile.Data.SelectedClass, Seed = words is [var seed] ? (int)Number(seed) : options.Seed }))),
        new("floor [ACT FLOOR [PLACE]]", "the next one, or that one; a place such as \"wood\" has its own lord", GoToFloor),
        new("room NUMBER|KIND", "puts the party into this room; an event that the floor lacks comes on the next one", GoToRoom),
        new("go THING", "puts the host beside what has this name or prompt", words => GoBeside(Party.Own.Hero, words)),
        new("go2 THING", "the same for the friend", words => GoBeside(Party.Friend.Hero, words)),
        new("kill foes|boss|host|friend", "at once", words => Kill(words[0])),
        new("hurt host|friend SHARE", "takes so much of the hero's health", words => Hurt(words[0] == "host" ? Party.Own.Hero : Party.Friend.Hero, Number(words[1]))),
        new("boss [mini]", "the lord of this act comes here", words => Tools.SpawnBoss(miniBoss: words is ["mini"])),
        new("rift [ID]", "opens here, or the party goes into that one", words => GoIntoRift(words.FirstOrDefault())),
        new("strong", "nothing fells the party any more", _ => HeadStart.StrengthenParty()),
        new("gold N", "for the run, or in the town for the profile", words => AddGold((int)Number(words[0]))),
        new("shards N", "for the profile", words => Tools.AddCurrency(CurrencyIds.Of(CurrencyType.Shards), (int)Number(words[0]))),
        new("gold2 N", "for the friend's seat in the run", words => Party.Friend.Run!.Gold += (int)Number(words[0])),
        new("gear N", "so many pieces for the bag at home", words => FillBag((int)Number(words[0]))),
        new("drop N [RARITY]", "so many pieces of gear at the host's feet", words => DropGear(Party.Own, words)),
        new("drop2 N [RARITY]", "the same at the friend's", words => DropGear(Party.Friend, words)),
        new("sigils N", "so many of the seals that open the gate to the secret act", words => GameServices.Get<IRunService>()!.HostRun!.Sigils = (int)Number(words[0])),
        new("boon ID", "the host gets it", words => GiveBoon(words[0])),
        new("weapon ID", "into the host's hand", words => Party.Own.Hero!.Weapons.SetSlot(0, ContentDB.Weapons[words[0]])),
        new("weapon2 ID", "into the friend's", words => Party.Friend.Hero!.Weapons.SetSlot(0, ContentDB.Weapons[words[0]])),
        new("potion ID", "the host carries it", words => Party.Own.Run!.PotionId = ContentDB.Potions[words[0]].Id),
        new("potion2 ID", "the friend does", words => Party.Friend.Run!.PotionId = ContentDB.Potions[words[0]].Id),
        new("play SECONDS [room|floor|fight|asked|STATE]", "the tester plays for you, until then", Play),
        new("host", "opens an online game, and tells its port", _ => Host()),
        new("join PORT", "joins the game of this port on this machine", words => Join((int)Number(words[0]))),
        new("server ADDRESS", "asks this one for codes and open games", words => UseServer(words[0])),
        new("clock HOURS", "sets the device's clock on, or back", words => SetClockOn(Number(words[0]))),
        new("restart", "closes the game and starts it again", _ => session.Restart()),
    ];

    /// <summary>
    /// Made at first use, and made again once the scene object that carried it no longer exists.
    /// </summary>
    private DebugTools Tools => m_Tools.Exists() ? m_Tools : m_Tools = new SceneObject("Shortcuts").Add<DebugTools>();

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    /// <summary>Where a hero can stand to use it: where there is room beside it, and else upon it.</summary>
    public static IEnumerable<Vector2> PlacesBeside(IInteractable thing)
    {
        Vector2 place = thing.Transform.Position;
        // Keeps the order of s_Sides and puts the thing's own place last, so there is at least one
        // result. For a thing at (5, 5) it tries (5, 4.3), (5.8, 5), (4.2, 5) and (5, 5.8), then
        // (5, 5).
        return s_Sides.Select(side => place + side).Where(static spot => Abilities.PlayerMotion.IsFreeSpot(spot, BodyRadius)).Append(place);
    }

    /// <summary>
    /// The address is parsed before Use is called, so a bad one throws and leaves the server in use
    /// as it was.
    /// </summary>
    private static void UseServer(string text) =>
        OnlineServer.Use(OnlineAddress.TryParse(text, out var address, out string error) ? address : throw new FormatException(error));

    private static void BecomeVeteran()
    {
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        foreach (var topic in TutorialBook.All)
            Profile.Data.SetFlag(TutorialBook.Flag(topic.Id));
        foreach (var playable in ContentDB.Classes.All)
            Profile.Data.GetClass(playable.Id).Unlocked = true;
        // Only secrets whose flag begins with "npc." stand for captives; the others stay as they
        // are.
        foreach (var captive in ContentDB.Secrets.All.Where(static secret => secret.Flag.StartsWith("npc.", StringComparison.Ordinal)))
            Profile.Data.SetFlag(captive.Flag);
        Profile.MarkDirty();
    }

    private void SetClockOn(double hours)
    {
        // Both clocks move by the same span, one counted in seconds: -2 hours adds -7200 here.
        // Repeated calls add up.
        session.ClockAhead += hours * 3600;
        Clock.UtcNow += TimeSpan.FromHours(hours);
    }

    private static void GoHome()
    {
        (GameServices.Get<IUIService>() as UIService).OrNone()?.Title.Dismiss();
        FlowRuntime.Flow!.GoToHub();
    }

    /// <summary>
    /// Runs start only when the game can take it, and returns when the goal is reached or the wait
    /// has run out. At the title, something must hold the input focus before it counts as ready.
    /// </summary>
    private void GoTo(GameState goal, Action start)
    {
        // The game has to reach its title by itself first.
        WaitFor(() => session.State != GameState.Boot && !FlowRuntime.Flow!.IsTransitioning && (session.State != GameState.Title || InputFocus.Top.Exists()));
        start();
        // Without this step, a goal that equals the present state could end the wait below before
        // the change had begun.
        session.Step();
        WaitFor(() => session.State == goal && !FlowRuntime.Flow!.IsTransitioning);
    }

    private void WaitFor(Func<bool> isThere)
    {
        // The condition is tested before each step, so nothing is stepped if it holds already. A
        // caller that must know whether it came true has to test again.
        for (double end = session.Seconds + LongestWaySeconds; !isThere() && session.Seconds < end;)
            session.Step();
    }

    private void GoToFloor(string[] words)
    {
        // Needs an act, a floor and a run of the host; otherwise the party just goes on to the
        // next floor.
        if (words is [var act, var floor, .. var place] && GameServices.Get<IRunService>()?.HostRun is { } run)
        {
            run.Act = (int)Number(act);
            // One less than asked, because NextFloor goes on from here: "floor 2 3" stores 2.
            run.FloorInAct = (int)Number(floor) - 1;
            // Exactly one further word names the place; with none or several, the act's default is
            // taken.
            run.BiomeId = place is [var id] ? id : RunBiomes.DefaultIdForAct(run.Act);
        }

        // Held before the change, so that the wait can tell the new floor from the old one by its
        // reference.
        var last = Floor;
        Tools.NextFloor();
        session.Step();
        // A button on the screen ends the wait as well, since a screen that wants an answer would
        // otherwise hold it up to the limit.
        WaitFor(() => (Floor is not null && Floor != last && !FlowRuntime.Flow!.IsTransitioning) || Screens.AnyButton());
    }

    private void GoIntoRift(string? id)
    {
        // Without an ID only the portal opens. With one, the run service enters the rift only if
        // the tools have accepted the ID.
        if (id is null)
            Tools.OpenRiftPortalHere();
        else if (Tools.EnterRift(id))
            GameServices.Get<IRunService>()!.EnterRift();
    }

    private void GoToRoom(string[] words)
    {
        var room = FindRoom(words[0]);
        if (!room.Exists())
        {
            // If no variant's name contains the word, this yields the enum's zero value, and the
            // search after the new floor decides whether there is such a room.
            EventRooms.DebugForce = Enum.GetValues<RoomVariant>().FirstOrDefault(kind => IsNamed(kind, words[0]));
            GoToFloor([]);
            // Must come after GoToFloor, which waits for the new floor, and keeps the wish from
            // reaching later floors.
            EventRooms.DebugForce = RoomVariant.Default;
            room = FindRoom(words[0]);
        }

        if (!room.Exists())
            throw new FormatException("The next floor has none either.");

        Party.Own.Hero!.Teleport(room.Center);
        // The friend lands 0.8 to the side, so that the two do not share one spot.
        if (Party.Friend.Hero.OrNone() is { } friend)
            friend.Teleport(room.Center + s_Beside);
        session.Step();
    }

    /// <summary>
    /// A number must equal the index as a whole, while a kind may be any part of a type's or
    /// variant's name in either case. The first match in the floor's order wins.
    /// </summary>
    private static RoomController? FindRoom(string name) => GameServices.Get<IDungeonService>()?.Rooms.OfType<RoomController>().FirstOrDefault(
        room => room.Index.ToString() == name || IsNamed(room.Type, name) || IsNamed(room.Plan.Variant, name));

    private static bool IsNamed(Enum kind, string name) => kind.ToString().Contains(name, StringComparison.OrdinalIgnoreCase);

    private void GoBeside(IPlayer? hero, string[] words)
    {
        string name = string.Join(' ', words);
        if (hero.OrNone() is not { } walker)
            throw new FormatException("There is no such hero.");

        // Held to the end of the method, so that prompts are read and both steps are run on this
        // hero's behalf.
        using var turn = Party.Act(walker);
        // ThingsAround sorts by distance, so the first match is the nearest one.
        var thing = HandSights.ThingsAround(walker.Position).FirstOrDefault(thing => thing.SceneObject.Name.Contains(name, StringComparison.OrdinalIgnoreCase)
            || thing.Prompt.Contains(name, StringComparison.OrdinalIgnoreCase));
        if (!thing.Exists())
            throw new FormatException("There is no such thing; 'things' lists them.");

        // First cannot fail here, because PlacesBeside ends with the thing's own place.
        walker.Teleport(PlacesBeside(thing).First());
        session.Step();
        session.Step();
    }

    private static void Hurt(IPlayer? hero, float share)
    {
        // The shield is added so that the share is meant for the health behind it: shield 20, full
        // health 100 and share 0.5 make a hit of 70.
        if (hero.OrNone()?.Health.OrNone() is { } health)
            health.TakeDamage(DamageInfo.Simple(health.Shield + share * health.Max, Team.Enemy));
    }

    private void Kill(string who)
    {
        switch (who)
        {
            case "foes":   Tools.KillAllEnemies(); break;
            case "boss":   Tools.KillBoss(); break;
            case "host":   Party.Own.Hero.OrNone()?.Health.Kill(); break;
            case "friend": Party.Friend.Hero.OrNone()?.Health.Kill(); break;
            default:       throw new FormatException($"Nobody is called {who}.");
        }

        session.Step();
    }

    private void AddGold(int amount)
    {
        // During a run the gold goes to the host's seat, and otherwise to the profile.
        if (GameServices.Get<IRunService>() is { InRun: true, HostRun: { } run })
            run.Gold += amount;
        else
            Tools.AddCurrency(CurrencyIds.Of(CurrencyType.Gold), amount);
    }

    private void Play(string[] words)
    {
        string until = words.Length > 1 ? words[1] : "";
        // Remembered from before the play, because "room" and "floor" mean any other than these.
        var (room, floor) = (GameServices.Get<IDungeonService>()?.CurrentRoom, GameServices.Get<IRunService>()?.HostRun?.GlobalFloor);
        bool IsThere() => until switch
        {
            ""      => false,
            "room"  => GameServices.Get<IDungeonService>()?.CurrentRoom != room,
            "floor" => GameServices.Get<IRunService>()?.HostRun?.GlobalFloor != floor,
            "fight" => GameServices.Get<IDungeonService>()?.CurrentRoom is RoomController { InCombat: true },
            "asked" => Screens.AnyButton(),
            _       => session.State == Member<GameState>(until),
        };
        // Ends at whichever comes first, the time or the goal. More than 600 seconds are cut to
        // 600, and without a second word only the time counts.
        for (double end = session.Seconds + Math.Min(Number(words[0]), LongestPlaySeconds); session.Seconds < end && !IsThere();)
            tester.Step();
        tester.Rest();
        session.Step();
    }

    /// <summary>
    /// Seeded from the shared random source, so the same run seed does not bring the same pieces.
    /// </summary>
    private static ItemInstance RollGear(string heroId, Rarity rarity) => LootRoller.RollGearOfRarity(heroId, GearLevel, rarity, new Rng(Random.Shared.Next()))!;

    private static void FillBag(int count)
    {
        using var turn = Party.Act(Party.Own);
        // Goes through the rarities in turn from the lowest and starts over before Mythic, which
        // is itself left out.
        for (int i = 0; i < count; i++)
            GameServices.Get<IInventoryService>()!.Add(RollGear(Profile.Data.SelectedClass, (Rarity)(i % (int)Rarity.Mythic)));
    }

    private static void GiveBoon(string id)
    {
        using (Party.Act(Party.Own))
            GameServices.Get<IBlessingService>()!.Apply(ContentDB.Blessings[id]);
    }

    private static void DropGear(Member member, string[] words)
    {
        // Thrown before the loop, so that without a hero nothing is dropped.
        var hero = member.Hero.OrNone() ?? throw new FormatException("There is no such hero.");
        // Only a second word sets the rarity; without it the pieces are Rare.
        var rarity = words is [_, var name] ? Member<Rarity>(name) : Rarity.Rare;
        using (Party.Act(member))
        {
            for (int i = 0; i < Number(words[0]); i++)
                GameServices.Get<ILootService>()!.Drop(hero.Position, new DropSpec(PickupKind.Gear, 1, Item: RollGear(hero.ClassId, rarity)));
        }
    }

    private void Host() => say(CoopNetHost.Open(out string error) ? $"port {CoopNetHost.Instance!.Port}" : error);

    private void Join(int port)
    {
        // A failure at once comes back in error and is thrown; one that is reported through the
        // callback is only said.
        if (!CoopNetGuest.Join("127.0.0.1", port, null, failure => say($"! {failure}"), out string error))
            throw new FormatException(error);
        // Ends when the guest is playing or is no longer active, so a failed attempt need not use
        // up the whole minute.
        WaitFor(static () => CoopNetGuest.Playing || !CoopNetGuest.Active);
    }
}
