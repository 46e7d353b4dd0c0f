namespace Veyldrift.Engine;

public enum LinkMessageKind : byte
{
    /// <summary>Handed on to the partner.</summary>
    Data = 1,

    /// <summary>Asks for a status, and shows that this side is alive. A host's names the guest whom it has let in, or nobody.</summary>
    Ping = 2,

    /// <summary>The server's: who the partner is, after each ping and each change.</summary>
    Status = 3,

    /// <summary>The host's: this guest is to go. It is a ping as well.</summary>
    Drop = 4,
}
