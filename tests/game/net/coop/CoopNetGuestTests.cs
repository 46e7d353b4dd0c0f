using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

public sealed class CoopNetGuestTests : OnlineTest
{
    private readonly List<string> m_Failures = [];

    [Fact]
    public void AGuestEntersTheHostsWorldAndComesHomeWhenItIsLost()
    {
        Join("localhost");
        var hello = Hello.Read(Hear(CoopMessage.Hello));
        Assert.True(hello.Fits);
        Assert.Equal((NetIdentity.PlayerName, NetIdentity.DeviceId, "knight"), (hello.PlayerName, hello.DeviceId, hello.ClassId));
        Assert.Equal("knight", hello.Loadout?.ClassId);

        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);
        Assert.True(CoopNetGuest.Playing && GuestSeat.Active && App.RunsInBackground);

        HangUp();
        StepUntil(() => State == GameState.Hub);
        Assert.False(CoopNetGuest.Active || GuestSeat.Active || App.RunsInBackground);
        Assert.Empty(m_Failures);
    }

    [Fact]
    public void LeavingTellsTheHostAndReturnsToTheTown()
    {
        Join();
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);

        CoopNetGuest.Leave();
        CoopNetGuest.Leave();
        Assert.False(CoopNetGuest.Active);
        StepUntil(() => State == GameState.Hub && Lost == "left");
    }

    [Theory]
    [InlineData("ui.net.refused_busy", "ui.net.refused_busy")]
    [InlineData("<size=500>Buy gold at", "ui.net.refused")]
    public void ARefusalIsToldInTheGamesOwnWords(string reason, string told)
    {
        Join();
        Say(CoopMessage.Refused, body => body.String(reason), GuestPeer);
        StepUntil(() => !CoopNetGuest.Active);

        Assert.Equal([told], m_Failures);
        Assert.Equal(GameState.Hub, State);
    }

    [Fact]
    public void WhatCannotBeTriedIsToldAtOnce()
    {
        Assert.False(CoopNetGuest.Join("127.0.0.1", 65536, null, m_Failures.Add, out string error));
        Assert.NotEmpty(error);

        CoopNetHost.Open(out _);
        Assert.False(CoopNetGuest.Join("127.0.0.1", 47780, null, m_Failures.Add, out error));
        Assert.Equal("ui.net.hosting_already", error);
        Assert.Empty(m_Failures);
        Assert.False(CoopNetGuest.Active);
    }

    /// <summary>The other player hosts, and this game asks to join.</summary>
    private void Join(string address = "127.0.0.1")
    {
        Assert.True(Other.StartHost(port: null, out string error), error);
        Assert.True(CoopNetGuest.Join(address, Other.LocalPort, null, m_Failures.Add, out error), error);
        StepUntil(() => IsConnected);
    }
}
