using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A question before a portal, by the keys of its texts.</summary>
/// <param name="MoreKey">A second sentence, if there is more to be said.</param>
/// <param name="Whose">The player whom the texts speak of, if they do.</param>
internal sealed record PortalQuestion(string TitleKey, string BodyKey, string ConfirmKey, string? MoreKey = null, string? Whose = null)
{
    public string Body => MoreKey is null ? Loc.T(BodyKey, Whose) : $"{Loc.T(BodyKey, Whose)}\n{Loc.T(MoreKey, Whose)}";
}
