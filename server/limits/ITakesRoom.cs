namespace Veyldrift.Server;

/// <summary>One of those of which the server can only have so many.</summary>
internal interface ITakesRoom
{
    Origin Origin { get; }

    long LastHeard { get; }
}
