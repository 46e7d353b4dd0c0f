namespace Veyldrift.Dungeon;

/// <summary>A question before a portal, by the keys of its texts.</summary>
internal sealed record PortalQuestion(string TitleKey, string BodyKey, string ConfirmKey);
