/*
 * Puts the present state of the game into lines of text: controls, texts, usable things, rooms,
 * and what the profile and the run hold. Each command reads the live scene, services or profile
 * when it is called and passes its lines to say, keeping nothing between calls. The static helpers
 * also serve other classes: HandShortcuts and NaivePlay find things through ThingsAround, and
 * OneLine keeps a text with line breaks on one line.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>What is to be seen, in words.</summary>
internal sealed class HandSights(Action<string> say)
{
    /// <summary>
    /// Reaches from -500 up to 1500 on both axes, so that the search is not bound to the room
    /// around the hero.
    /// </summary>
    private static readonly RectInt s_Everywhere = new(-500, -500, 2000, 2000);

    public IEnumerable<HandCommand> Commands =>
    [
        new("buttons", "what can be pressed now, and where", _ => TellButtons()),
        new("texts", "every text in the picture", _ => TellTexts()),
        new("things", "what heroes can use, the nearest first", _ => TellThings()),
        new("rooms", "the floor's rooms", _ => TellRooms()),
        new("map", "the floor as letters", _ => say(FloorMap.Draw())),
        new("ledger", "what the profile owns and has counted, and each seat of the run", _ => TellLedger()),
    ];

    /// <summary>
    /// A part of the control's path or of its visible text is enough, in either case.
    /// </summary>
    public static bool IsCalled(Selectable control, string wanted) =>
        Screens.PathOf(control).Contains(wanted, StringComparison.OrdinalIgnoreCase) || TextOf(control).Contains(wanted, StringComparison.OrdinalIgnoreCase);

    public static IEnumerable<IInteractable> ThingsAround(Vector2 place)
    {
        var found = new List<Collider>();
        Physics.FindInRect(s_Everywhere, Layers.Mask(Layers.Interactable), found);
        // A collider may sit on a child of the thing, so the parents are searched as well.
        // Colliders without a usable thing drop out, and several that belong to one thing count
        // once.
        return found.Select(static collider => collider.SceneObject.GetInParents<IInteractable>().OrNone()).OfType<IInteractable>().Distinct()
            .OrderBy(thing => Vector2.Distance(thing.Transform.Position, place));
    }

    private static string TextOf(Component control)
    {
        var texts = new List<TextElement>();
        control.SceneObject.GetAllInChildren(texts);
        // Texts that are hidden or empty are left out; the rest are joined, so "Buy" and "50"
        // become "Buy / 50".
        return string.Join(" / ", texts.Where(static text => text.IsActiveAndEnabled && text.Text.Length > 0).Select(static text => OneLine(text.Text)));
    }

    public static string OneLine(string text) => text.Replace('\n', '|');

    private void TellButtons()
    {
        foreach (var control in Selectable.All)
        {
            // Controls that are not on top are left out, while those on top that are switched off
            // are listed with a mark.
            if (!Screens.IsOnTop(control))
                continue;

            var place = control.Rect.ScreenRect.Center;
            // Turns the height round, so that it counts from the upper edge: in a picture 1080
            // high, a centre at 1000 is told as 80.
            say($"  {place.X:0} {Screen.Height - place.Y:0} {Screens.PathOf(control)} \"{TextOf(control)}\"{(control.Interactable ? "" : " (off)")}");
        }
    }

    private void TellTexts()
    {
        var texts = new List<TextElement>();
        Scene.FindAll(texts);
        foreach (var text in texts.Where(static text => text.IsActiveAndEnabled && text.Text.Length > 0))
            say($"  \"{OneLine(text.Text)}\"");
    }

    private void TellThings()
    {
        // As the host reads them.
        using var turn = Party.Act(Party.Own);
        // Without a host's hero, the distances count from the origin.
        var place = Party.Own.Hero.Exists() ? Party.Own.Hero.Position : Vector2.Zero;
        foreach (var thing in ThingsAround(place))
            say($"  {thing.SceneObject.Name} at {thing.Transform.Position} \"{OneLine(thing.Prompt)}\"{(thing.CanInteract ? "" : " (not now)")}");
    }

    private void TellRooms()
    {
        foreach (var room in GameServices.Get<IDungeonService>()?.Rooms.OfType<RoomController>() ?? [])
            say($"  {room.Index} {room.Type} {room.Plan.Variant} at {room.Center}{(room.Visited ? ", seen" : "")}{(room.Cleared ? ", cleared" : "")}");
    }

    /// <summary>
    /// Sorted by key, so that the same amounts give the same line whatever order the dictionary
    /// has.
    /// </summary>
    private static string List<T>(IEnumerable<KeyValuePair<string, T>> amounts) =>
        string.Join(", ", amounts.OrderBy(static amount => amount.Key).Select(static amount => $"{amount.Key} {amount.Value}"));

    private static string Mission(MissionState mission) => $"{mission.MissionId} {mission.Progress}{(mission.Claimed ? " paid" : "")}";

    private void TellLedger()
    {
        var data = Profile.Data;
        say($"  profile: {List(data.Currencies)}; season {data.Pass.Xp}");
        say($"  missions: {string.Join(", ", data.Daily.DailyMissions.Concat(data.Daily.WeeklyMissions).Select(Mission))}");
        say($"  counted: {List(data.Counters)}");
        // A hero is listed once any one of runs, items or experience is there; the untouched ones
        // would only fill the list.
        foreach (var (id, hero) in data.Classes.Where(static hero => hero.Value.RunsStarted > 0 || hero.Value.Items.Count > 0 || hero.Value.Xp > 0))
        {
            // An item is worn if its Uid is among the values of Equipped, so two pieces with the
            // same DefId are told apart.
            say($"  {id}: level {hero.Level} +{hero.Xp}, {hero.RunsStarted} runs, {hero.RunsCompleted} won, gear " +
                string.Join(", ", hero.Items.Select(item => $"{item.DefId} #{item.Uid} {item.Rarity} +{item.Upgrade}{(item.Locked ? " locked" : "")}{(hero.Equipped.ContainsValue(item.Uid) ? " worn" : "")}")));
        }

        // Outside a run the ledger ends with the profile, as there are no seats to tell of.
        if (GameServices.Get<IRunService>()?.HostRun is not { } run)
            return;

        TellSeat("host", run);
        foreach (var friend in run.Friends)
            TellSeat($"friend \"{friend.Device}\"", friend.Run);
    }

    private void TellSeat(string who, RunState run) => say(
        $"  {who}: {run.Config.ClassId}, {run.Gold} gold, {run.Gems} gems, {run.Shards} shards, {run.Keys} keys, flask {run.FlaskCharges}, potion {run.PotionId}, " +
        $"drunk {string.Join(" and ", run.PotionEffects.Select(static drink => $"{drink.Kind} ({drink.SecondsLeft:0.0} s)"))}, " +
        $"weapons {string.Join(" and ", run.WeaponIds)}, boons {List(run.Blessings)}, finds {string.Join(", ", run.LootBag.Select(static find => find.DefId))}");
}
