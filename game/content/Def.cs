namespace Veyldrift.Data;

/// <summary>One row of a content table. Rows are shared by everyone and never change once the database is filled.</summary>
public abstract class Def
{
    /// <summary>Lower case, and unique within its table. Saves and network messages carry it.</summary>
    public string Id { get; init; } = "";

    /// <summary>The first word of the row's text keys.</summary>
    public abstract string Prefix { get; }

    public string NameKey => field ??= TextKey("name");
    public string DescKey => field ??= TextKey("desc");
    public string FlavorKey => field ??= TextKey("flavor");

    public override string ToString() => $"{GetType().Name}:{Id}";

    internal string TextKey(string ending) => $"{Prefix}.{Id}.{ending}";
}
