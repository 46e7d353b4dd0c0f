using System.Text.RegularExpressions;

namespace Veyldrift.Playtest;

/// <summary>A raw key, an unfilled place or a number that is none, where a player can read it.</summary>
internal sealed partial class TextWatch(Session session) : Watch(session)
{
    private readonly List<TextElement> m_Texts = [];
    private readonly HashSet<string> m_Read = [];

    public override void LookClosely()
    {
        Scene.FindAll(m_Texts);
        foreach (var text in m_Texts)
        {
            if (text.IsActiveAndEnabled && m_Read.Add(text.Text) && Flaw().Match(text.Text) is { Success: true } flaw)
                Report($"A text shows '{flaw.Value}': \"{text.Text}\" ({text.SceneObject.Name})");
        }
    }

    [GeneratedRegex(@"\b(ui|msg|weapon|item|boon|boss|enemy|biome|skill|class|stat|potion|set|icon|sfx|fx)\.[a-z0-9_]+(\.[a-z0-9_]+)*\b|\{\d+\}|\bNaN\b|∞")]
    private static partial Regex Flaw();
}
