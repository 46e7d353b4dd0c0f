namespace Veyldrift.Player;

/// <summary>How a cape moves in a clip.</summary>
internal enum CapeSwing
{
    /// <summary>It hangs down.</summary>
    Still,

    /// <summary>It beats with the steps.</summary>
    Running,

    /// <summary>It is thrown back, as by a hit.</summary>
    Thrown,
}
