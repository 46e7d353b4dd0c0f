namespace Veyldrift.Meta;

/// <summary>In the order in which the text of an adjective lists its forms.</summary>
public enum GrammarGender { Masculine, Feminine, Neuter, Plural, FemininePlural }
