/*
 * Plays through one event room in the real game, driven by options. Event forces the room's kind,
 * starts the game and, once the run is reached, prepares the hero, moves him to the room and
 * starts Play as a routine. Play uses the station and clicks cards with pauses in real time, then
 * calls done. That sets the flag which the function returned by Event reports, so the caller can
 * ask whether the scene is over.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class EventScenes
{
    private const float LookSeconds = 1f;

    /// <summary>Long enough for cards to be dealt, or for what comes of them to show.</summary>
    private const float StepSeconds = 1.5f;

    [Scene("event",
        "an event in the real game: --id Smith --picks 0,2 uses it, takes these cards (-1: just a look) --use GoldSlot --gold N --every S, those of 'screen'",
        Time = 2.5f)]
    private static Func<bool> Event(SceneOptions options)
    {
        string id = options.Text("id", "Campfire");
        // "Smith" becomes "EventSmith", while "EventSmith" stays as it is. Case does not matter,
        // but an unknown name throws.
        var kind = Enum.Parse<RoomVariant>(id.StartsWith("Event", StringComparison.OrdinalIgnoreCase) ? id : "Event" + id, ignoreCase: true);
        // "0,2" gives [0, 2]. Without picks the list is empty, and Play ends after its first
        // pause.
        int[] picks = [.. options.Text("picks", "").Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        // Has to be set before the game builds its floor, because First below throws if no room
        // has this kind.
        EventRooms.DebugForce = kind;

        var game = new VeteranGame(options);
        bool isDone = false;
        game.Reach(GameState.Run, () =>
        {
            game.Run.Gold = options.Number("gold", 500);
            Prepare(game.Run);
            var room = FloorStage.Dungeon.Floor!.Rooms.First(room => room.Plan.Variant == kind);
            Party.Own.Hero!.Teleport(CellGrid.CellCenter(room.Plan.CenterCell) + new Vector2(0f, -0.5f));
            game.UI.StartRoutine(Play(game.UI, StationOf(room, options), picks, options.Number("every", StepSeconds), () => isDone = true));
        });
        return () => isDone;
    }

    /// <summary>The hero has met no event yet, and has a piece of every rarity for whoever wants some.</summary>
    private static void Prepare(RunState run)
    {
        // ToList takes a copy of the keys first, so nothing is removed while they are still being
        // read.
        foreach (string id in run.Blessings.Keys.Where(id => id.StartsWith("ev_") || id.StartsWith("crown_")).ToList())
            run.Blessings.Remove(id);

        // The fixed seed makes the choice of gear repeatable as long as the content stays the
        // same.
        var rng = new Rng(5);
        var gear = ContentDB.Items.All.Where(item => GearSlots.IsEquipment(item.Slot))
            .Where(item => item is { IsExclusive: false, IsSet: false, UniqueKey: null or "" }).ToList();
        foreach (var rarity in Enum.GetValues<Rarity>())
            run.LootBag.Add(LootRoller.CreateItem(rng.Pick(gear)!, rarity, 20, rng)!);
    }

    /// <summary>The named one, or the first.</summary>
    private static WorldInteractable? StationOf(RoomController room, SceneOptions options)
    {
        List<WorldInteractable> stations = [];
        room.SceneObject.GetAllInChildren(stations);
        string name = options.Text("use", "");
        // Null when nothing matches; Play then waits out its pauses without using anything.
        return stations.Find(station => name.Length == 0 || IsOn(station.SceneObject, name));
    }

    private static IEnumerator<Wait> Play(UIService ui, WorldInteractable? station, int[] picks, float every, Action done)
    {
        yield return Wait.RealSeconds(LookSeconds);
        foreach (int pick in picks)
        {
            // Uses the station just when no choice is open. If a card leads straight to another
            // choice, the next pick goes to that one instead of starting the event again.
            if (!ui.RunChoiceOpen && station.Exists())
                station.Interact(Party.Own.Hero!);
            yield return Wait.RealSeconds(every);
            if (pick < 0 || !ui.RunChoiceOpen)
                continue;

            List<Button> cards = [];
            ui.Boon.SceneObject.GetAllInChildren(cards);
            // The pick must be the number of a card that was dealt, as there is no fallback when
            // Find gives nothing.
            cards.Find(button => IsOn(button.SceneObject, $"Card{pick}"))!.Click();
            yield return Wait.RealSeconds(every);
        }

        done();
    }

    /// <summary>
    /// Climbs from the part through its parents until the name fits or no parent is left, so a
    /// button deep inside "Card0" still counts as that card.
    /// </summary>
    private static bool IsOn(SceneObject? part, string name)
    {
        while (part.Exists() && part.Name != name)
            part = part.Parent;
        return part.Exists();
    }
}
