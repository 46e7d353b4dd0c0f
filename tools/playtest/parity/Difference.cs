namespace Veyldrift.Playtest;

/// <summary>Something that came of a deed for one player, and not for a player who is alone.</summary>
/// <param name="What">Which of all that a player has, sees or hears.</param>
/// <param name="Text">The same with its amounts.</param>
internal sealed record Difference(string Deed, Doer Doer, string What, string Text)
{
    // On another floor waits another hunter, page or captive.
    private string Kind => What.IndexOf('[') is > 0 and var list ? What[..(Math.Max(list, What.LastIndexOf('.')) + 1)] : What;

    public bool IsSameAs(Difference other) => (Deed, Doer, Kind) == (other.Deed, other.Doer, other.Kind);

    public override string ToString() => $"{Deed}: {Doer}: {Text}";
}
