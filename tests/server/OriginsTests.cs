/*
 * Checks which guest Origins.MakeRoom picks to give way, with each guest written as the last part
 * of its address and the time it was last heard.
 */
using System.Net;
using Microsoft.Extensions.Logging.Abstractions;

namespace Veyldrift.Server.Tests;

public sealed class OriginsTests
{
    private readonly Origins m_Origins = new(new ServerSettings(), TimeProvider.System, NullLogger<Origins>.Instance);

    /// <param name="all">Who came, in this order: the last part of the address, and when it was last heard. 9 was refused something.</param>
    [Theory]
    [InlineData("1@3 2@1 3@2", "2@1")]
    [InlineData("1@1 2@4 3@2 2@3", "2@3")]
    [InlineData("1@4 2@2 1@3 2@5", "2@2")]
    [InlineData("1@1 9@3 2@2", "9@3")]
    [InlineData("1@2 9@3 1@1", "1@1")]
    public void WhoeverTakesMostOrElseTriesMostOrElseIsSilentLongestMakesRoom(string all, string spare)
    {
        // Refusals count for the address, so any later guest 9 carries this one. It decides only
        // between equals: in "1@2 9@3 1@1" address 1 holds two places and loses its quieter guest,
        // 1@1.
        m_Origins.NoteRefusal("guests", new Guest("9@0", m_Origins).Origin);
        Assert.Equal(spare, m_Origins.MakeRoom(all.Split(' ').Select(text => new Guest(text, m_Origins)), "guests").Text);
    }

    private sealed class Guest(string text, Origins origins) : ITakesRoom
    {
        public string Text => text;

        public Origin Origin { get; } = origins.Of(IPAddress.Parse($"203.0.113.{text.Split('@')[0]}"));

        public long LastHeard { get; } = long.Parse(text.Split('@')[1]);
    }
}
