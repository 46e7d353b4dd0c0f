using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>What is to be seen, in words.</summary>
internal sealed class HandSights(Action<string> say)
{
    private static readonly RectInt s_Everywhere = new(-500, -500, 2000, 2000);

    public IEnumerable<HandCommand> Commands =>
    [
        new("buttons", "what can be pressed now, and where", _ => TellButtons()),
        new("texts", "every text in the picture", _ => TellTexts()),
        new("things", "what heroes can use, the nearest first", _ => TellThings()),
        new("rooms", "the floor's rooms", _ => TellRooms()),
        new("map", "the floor as letters", _ => say(FloorMap.Draw())),
    ];

    public static bool IsCalled(Selectable control, string wanted) =>
        Screens.PathOf(control).Contains(wanted, StringComparison.OrdinalIgnoreCase) || TextOf(control).Contains(wanted, StringComparison.OrdinalIgnoreCase);

    public static IEnumerable<IInteractable> ThingsAround(Vector2 place)
    {
        var found = new List<Collider>();
        Physics.FindInRect(s_Everywhere, Layers.Mask(Layers.Interactable), found);
        return found.Select(static collider => collider.SceneObject.GetInParents<IInteractable>().OrNone()).OfType<IInteractable>().Distinct()
            .OrderBy(thing => Vector2.Distance(thing.Transform.Position, place));
    }

    private static string TextOf(Component control)
    {
        var texts = new List<TextElement>();
        control.SceneObject.GetAllInChildren(texts);
        return string.Join(" / ", texts.Where(static text => text.IsActiveAndEnabled && text.Text.Length > 0).Select(static text => OneLine(text.Text)));
    }

    private static string OneLine(string text) => text.Replace('\n', '|');

    private void TellButtons()
    {
        foreach (var control in Selectable.All)
        {
            if (!Screens.IsOnTop(control))
                continue;

            var place = control.Rect.ScreenRect.Center;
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
        var place = PlayerRef.Host.Exists() ? PlayerRef.Host.Position : Vector2.Zero;
        foreach (var thing in ThingsAround(place))
            say($"  {thing.SceneObject.Name} at {thing.Transform.Position} \"{OneLine(thing.Prompt)}\"{(thing.CanInteract ? "" : " (not now)")}");
    }

    private void TellRooms()
    {
        foreach (var room in GameServices.Get<IDungeonService>()?.Rooms.OfType<RoomController>() ?? [])
            say($"  {room.Index} {room.Type} {room.Plan.Variant} at {room.Center}{(room.Visited ? ", seen" : "")}{(room.Cleared ? ", cleared" : "")}");
    }
}
