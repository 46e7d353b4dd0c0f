/*
 * Checks how OnlineVoice shortens a player's name and what Join does without a server. A badly
 * formed channel gives one warning and a well-formed one none, and in neither case is a channel
 * joined or the microphone opened.
 */
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>Voice chat as it is without a server; the server's tests have the rest.</summary>
public sealed class OnlineVoiceTests : GameTest
{
    /// <summary>
    /// Control characters go, 24 characters are kept, and a name with nothing left becomes Player.
    /// </summary>
    [Theory]
    [InlineData(null, "Player")]
    [InlineData("\n\t", "Player")]
    [InlineData("Mara\n of the Moon", "Mara of the Moon")]
    [InlineData("012345678901234567890123456789", "012345678901234567890123")]
    public void NamesAreShortAndPrintable(string? name, string clipped) => Assert.Equal(clipped, OnlineVoice.Clip(name));

    [Theory]
    [InlineData("vd_0123456789abcdef", false)]
    [InlineData("vd_&", true)]
    [InlineData("../lobbies", true)]
    public void WhatCannotBeJoinedIsNotTried(string channel, bool isFault)
    {
        const string Fault = "the partner has named no channel";
        ExpectFault(Fault);

        OnlineVoice.Join(channel, "Mara");
        Step(3);

        Assert.Equal(isFault, Warnings.Any(static warning => warning.Contains(Fault)));
        Assert.Equal(isFault ? 1 : 0, Warnings.Count());
        Assert.False(OnlineVoice.InChannel);
        Assert.False(Microphone.IsOpen);
    }
}
