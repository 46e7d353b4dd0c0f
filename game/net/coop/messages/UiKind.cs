namespace Veyldrift.Net;

/// <summary>What a <see cref="CoopMessage.UiRequest"/> asks of the guest's screen or brings to its profile.</summary>
internal enum UiKind : byte
{
    Choice          = 1,
    BoonChoice      = 2,
    Confirm         = 3,
    Dialogue        = 4,
    Panel           = 5,
    Gear            = 6,
    Experience      = 7,
    Toast           = 8,
    Hand            = 9,
    Boons           = 10,
    BiomeVote       = 11,
    BiomeVoteResult = 12,
    Compare         = 13,
    Progress        = 14,
    Flag            = 15,
    BagOperation    = 16,
    Station         = 18,

    /// <summary>Which run the host plays, and on which floor.</summary>
    Run             = 19,

    /// <summary>What the guest would be paid if it left now.</summary>
    Account         = 20,

    /// <summary>Nobody waits any more for the answers to choices, confirms and dialogues.</summary>
    CallOff         = 21,

    /// <summary>What lies on the guest's hero until the run ends.</summary>
    Curses          = 22,
}
