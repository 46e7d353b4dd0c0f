namespace Veyldrift.Contracts;

/// <summary>How a run is started. The names of the fields are keys of the saved run.</summary>
public sealed class RunConfig
{
    public string ClassId = "knight";

    /// <summary>0 until one has been chosen.</summary>
    public int Seed;
    public RunMode Mode;

    /// <summary>The difficulty, 0 to 10.</summary>
    public int GloomTier;
}
