namespace Veyldrift.Engine;

/// <summary>
/// The tags of rich text: &lt;color=#RRGGBB&gt;, &lt;b&gt;, &lt;i&gt;, &lt;size=85%&gt;, &lt;size=12&gt;, &lt;voffset=0.25em&gt; and
/// &lt;rotate=180&gt; with their ends, &lt;space=-1em&gt; and &lt;pos=36%&gt;. Anything else is shown as typed.
/// </summary>
public static class RichText
{
    // A word joiner: no tag begins with it, and it is neither drawn nor counted.
    private const string HarmlessBracket = "<\u2060";

    /// <summary>Makes text from outside, such as a player's name, show as typed.</summary>
    public static string Escape(string? text) => text?.Replace("<", HarmlessBracket) ?? "";
}
