namespace Veyldrift.Net;

/// <summary>What a <see cref="CoopMessage.HeroCmd"/> does with the guest's own hero.</summary>
internal enum HeroOrder : byte
{
    /// <summary>The hero is put on the point. Only poses that know of this move it on the host again.</summary>
    Relocate = 1,

    /// <summary>The hero is led to the point, for as long as the host keeps saying so.</summary>
    Drive = 2,
}
