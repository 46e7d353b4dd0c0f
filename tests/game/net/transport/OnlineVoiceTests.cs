using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>Voice chat as it is without a server; the server's tests have the rest.</summary>
public sealed class OnlineVoiceTests : GameTest
{
    [Theory]
    [InlineData(null, "Player")]
    [InlineData("\n\t", "Player")]
    [InlineData("Mara\n of the Moon", "Mara of the Moon")]
    [InlineData("012345678901234567890123456789", "012345678901234567890123")]
    public void NamesAreShortAndPrintable(string? name, string clipped) => Assert.Equal(clipped, OnlineVoice.Clip(name));

    [Theory]
    [InlineData("vd_0123456789abcdef", "no server is set")]
    [InlineData("vd_&", "the partner has named no channel")]
    [InlineData("../lobbies", "the partner has named no channel")]
    public void WhatCannotBeJoinedIsNotTried(string channel, string why)
    {
        ExpectFault(why);

        OnlineVoice.Join(channel, "Mara");
        Step(3);

        Assert.Contains(why, Assert.Single(Warnings));
        Assert.False(OnlineVoice.InChannel);
        Assert.False(Microphone.IsOpen);
    }
}
