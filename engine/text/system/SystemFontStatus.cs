namespace Veyldrift.Engine;

/// <summary>How the search for an installed font stands.</summary>
public enum SystemFontStatus { Missing, Searching, Found }
