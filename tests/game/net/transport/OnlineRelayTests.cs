/*
 * Checks how typed codes are read and what the relay and the lobby answer when no server is set.
 * They report an error key instead of throwing, and AtOnce insists that the task has already
 * finished, so reading its result cannot block.
 */
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>Codes, and a game that has no server. What a server answers is tested with one.</summary>
public sealed class OnlineRelayTests : GameTest
{
    /// <summary>
    /// Spaces and hyphens are dropped, letters raised, and the codes of six and twelve characters
    /// pass where five and thirteen do not. A code can be readable and still not plausible: ABCDEF
    /// is returned, yet turned down.
    /// </summary>
    [Theory]
    [InlineData("bc-df 78", "BCDF78", true)]
    [InlineData("ABCDEF", "ABCDEF", false)]
    [InlineData("BCDF6789BCDF", "BCDF6789BCDF", true)]
    [InlineData("BCDF6789BCDF6", null, false)]
    [InlineData("ABCDE", null, false)]
    [InlineData("BCDF7ß", null, false)]
    [InlineData("127.0.0.1", null, false)]
    [InlineData(null, null, false)]
    public void ACodeIsReadAsPlayersTypeIt(string? typed, string? code, bool isPlausible)
    {
        Assert.Equal(code, OnlineRelay.AsCode(typed));
        Assert.Equal(isPlausible, OnlineRelay.Plausible(code));
    }

    [Fact]
    public void WithoutAServerNothingWorksAndTheGameSaysSo()
    {
        Assert.Equal("ui.net.code_unknown", AtOnce(OnlineRelay.JoinAsync("hello")).ErrorKey);
        // Has to stand before the next calls, which may warn: a word of five letters already fails
        // as a code, without a word about the server.
        Assert.Empty(Warnings);

        Assert.Equal("ui.net.relay_failed", AtOnce(OnlineRelay.JoinAsync("BCDF6789")).ErrorKey);
        Assert.Equal("ui.net.relay_failed", AtOnce(OnlineRelay.HostAsync()).ErrorKey);
        Assert.Equal("ui.net.list_failed", AtOnce(OnlineLobby.ListAsync()).ErrorKey);
        OnlineLobby.Open("Cellar", null, "Mara", "BCDF6789");
        Assert.Equal("ui.net.list_failed", OnlineLobby.ListError);
        Assert.All(Warnings, static warning => Assert.EndsWith("no server is set", warning));
    }

    /// <summary>
    /// The words are looked for in inner exceptions too, whatever their case.
    /// </summary>
    [Fact]
    public void AMissingConnectionIsKnownByItsWords() =>
        Assert.True(OnlineRelay.IsNetworkError(new InvalidOperationException("oops", new IOException("Could not RESOLVE host"))));

    /// <summary>Nothing has been sent that one would have to wait for.</summary>
    private static T AtOnce<T>(Task<T> task)
    {
        Assert.True(task.IsCompletedSuccessfully);
        return task.Result;
    }
}
