namespace Veyldrift.Localization;

/// <summary>Saved by number, and the column of a translation row.</summary>
public enum Language
{
    English = 0,
    Spanish = 1,
    Portuguese = 2,
    Russian = 3,
    Turkish = 4,
    Indonesian = 5,
    ChineseSimplified = 6,
    Japanese = 7,
}
