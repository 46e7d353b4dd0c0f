namespace Veyldrift.Engine;

/// <summary>What an installed font is wanted for: a language, and the code points it must have.</summary>
internal sealed record FontRequest(string LanguageTag, int[] Codes);
