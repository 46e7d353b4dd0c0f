using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A question before a portal, by the keys of its texts.</summary>
/// <param name="MoreKey">A second sentence, if there is more to be said.</param>
internal sealed record PortalQuestion(string TitleKey, string BodyKey, string ConfirmKey, string? MoreKey = null)
{
    public string Body => MoreKey is null ? Loc.T(BodyKey) : $"{Loc.T(BodyKey)}\n{Loc.T(MoreKey)}";
}
