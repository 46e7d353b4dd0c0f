namespace Veyldrift.Net;

/// <summary>What a <see cref="CoopMessage.HeroCmd"/> does with the guest's own hero.</summary>
internal enum HeroOrder : byte
{
    /// <summary>The hero is put on the point. Only poses that know of this move it on the host again.</summary>
    Relocate = 1,

    /// <summary>The hero is led to the point, for as long as the host keeps saying so.</summary>
    Drive = 2,

    /// <summary>Something has pushed or pulled the hero with this speed.</summary>
    Push = 3,

    /// <summary>The hero gets a dash back.</summary>
    RefundDash = 4,
}
