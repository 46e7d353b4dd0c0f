using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A question before a portal, by the keys of its texts.</summary>
/// <param name="MoreKey">A second sentence, if there is more to be said.</param>
/// <param name="Whose">The player whom the texts speak of, if they do.</param>
internal sealed record PortalQuestion(string TitleKey, string BodyKey, string ConfirmKey, string? MoreKey = null, string? Whose = null)
{
    /// <summary>Whoever reads the one need not read the other: only whose loot lies there has changed.</summary>
    public bool IsMuchLike(PortalQuestion? other) =>
        other is not null && TitleKey == other.TitleKey && MoreKey is null == other.MoreKey is null;

    public string Body => MoreKey is null ? Loc.T(BodyKey, Whose) : $"{Loc.T(BodyKey, Whose)}\n{Loc.T(MoreKey, Whose)}";
}
