using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Goes through what a panel says, and through all that its buttons bring up.</summary>
internal sealed class Panels
{
    // They lead out of it.
    private static readonly string[] s_Avoided = ["Close", "Back", "Quit", "Title", "Pill", "Dim"];

    // They lead away from what still waits beside them.
    private static readonly string[] s_Last = ["Tab", "Cancel", "Btn ui.hub.shop.wardrobe"];

    private readonly HashSet<string> m_Pressed = [];

    /// <summary>Every text of the uppermost screen, once each.</summary>
    public static Dictionary<string, double> Read()
    {
        var texts = new List<TextElement>();
        InputFocus.Top.OrNone()?.SceneObject.GetAllInChildren(texts);
        return texts.Where(static text => text.IsActiveAndEnabled && text.Text.Length > 0)
            .Select(static text => text.Text.Replace('\n', ' ').Replace('\t', ' ')).Distinct().ToDictionary(static text => text, static _ => 1.0);
    }

    public void BeginAnew() => m_Pressed.Clear();

    /// <summary>Clicks the next button that has not been clicked yet, of a long list the first. False when there is none left.</summary>
    public bool ClickNext()
    {
        var next = ControlCheck.FindPressable().OrderBy(static button => s_Last.Any(button.SceneObject.Name.StartsWith))
            .FirstOrDefault(button => !Screens.IsInHud(button) && !s_Avoided.Any(button.SceneObject.Name.Contains) && m_Pressed.Add(NameOf(button)));
        if (next is Button found && found.Exists())
            found.Click();
        return next.Exists();
    }

    private static string NameOf(Selectable button) => $"{InputFocus.Top.OrNone()?.SceneObject.Name} {Screens.PathOf(button)}";
}
