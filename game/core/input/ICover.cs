namespace Veyldrift.Contracts;

/// <summary>Something that can lie over the world. It says about itself what it covers, and never what others do.</summary>
public interface ICover : ISceneThing
{
    /// <summary>What it is to the players right now.</summary>
    Cover Cover { get; }

    Asked Asks { get; }

    /// <summary>A choice of the player whom it asks, which the other can neither make nor call off.</summary>
    bool IsPersonal => false;

    /// <summary>Where it is drawn, while it covers anything: of several covers, the uppermost has the input. None lies above all.</summary>
    UIRect? Area { get; }
}
