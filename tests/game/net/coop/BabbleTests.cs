/*
 * Floods one side of an online game with random messages and checks that it still answers, stays
 * in its state and loses no gold. The test plays the other side itself: it completes a proper
 * handshake, then Babble mixes nonsense with a sensible request after every hundred messages.
 * WriteNonsense fills the bodies from a random source with a fixed seed, so a failing sequence can
 * be repeated.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>Another player whose messages make no sense: the game here goes on, and the profile loses nothing.</summary>
public sealed class BabbleTests : OnlineTest
{
    private const int Messages = 6000;
    private const int Gold = 5000;

    private readonly Random m_Random = new(20);

    public BabbleTests()
    {
        // Starts with a known sum, so that a loss can be seen at the end.
        Profile.Data.Currencies[CurrencyIds.Of(CurrencyType.Gold)] = Gold;
    }

    [Fact]
    public void AGuestOutlivesItsHost()
    {
        Join();
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        // The nonsense must wait until the guest is in the host's world, or it would only test the
        // joining.
        StepUntil(() => State == GameState.Remote);

        // A gift is acknowledged even if it makes no sense.
        Babble(GuestPeer, CoopMessage.GearAck, () => Say(CoopMessage.UiRequest, static body =>
        {
            body.Byte((byte)UiKind.Gear);
            body.VarUInt(1);
            body.VarUInt(1);
            body.String("");
        }, GuestPeer), CoopMessage.PresentationEvent, CoopMessage.UiRequest, CoopMessage.HudSnapshot, CoopMessage.HeroCmd, CoopMessage.MapUpdate);

        Assert.True(CoopNetGuest.Playing);
        CoopNetGuest.Leave();
        StepUntil(() => State == GameState.Hub);
        // The guest may have gained from a message that happened to make sense, so only a loss
        // counts as failure. The host's gold, in the other test, must not change at all.
        Assert.True(Profile.Get(CurrencyType.Gold) >= Gold);
    }

    [Fact]
    public void AHostOutlivesItsGuest()
    {
        HostGame();
        Connect();
        SayHello(Hello.OfThisDevice());
        Hear(CoopMessage.Welcome);

        // Whoever says hello again is welcomed again.
        Babble(0, CoopMessage.Welcome, () => SayHello(Hello.OfThisDevice()),
            CoopMessage.Hello, CoopMessage.Intent, CoopMessage.SetClass, CoopMessage.Answer, CoopMessage.LoadoutUpdate, CoopMessage.BagState, CoopMessage.GearAck);

        Assert.True(Session.HasGuest);
        Assert.Equal(GameState.Hub, State);
        Assert.Equal(Gold, Profile.Get(CurrencyType.Gold));
    }

    /// <summary>
    /// The request must be one that the other side replies to with the given answer. If the noise
    /// has stopped it from reading, that answer never comes.
    /// </summary>
    private void Babble(int peer, CoopMessage answer, Action ask, params CoopMessage[] kinds)
    {
        for (int i = 1; i <= Messages; i++)
        {
            Say(kinds[m_Random.Next(kinds.Length)], WriteNonsense, peer);
            // Counting from 1 puts the last of the 60 requests after the very last nonsense
            // message.
            if (i % 100 != 0)
                continue;

            ask();
            Hear(answer);
        }
    }

    /// <summary>A kind that may exist, and after it things that look like numbers and texts.</summary>
    private void WriteNonsense(NetWriter body)
    {
        // After the leading byte come 0 to 13 fields of random type, so a reader may find a body
        // too short, too long or of the wrong shape.
        body.Byte((byte)m_Random.Next(30));
        for (int i = m_Random.Next(14); i > 0; i--)
        {
            // Small numbers from 0 to 3 and the word "crypts" get past simple checks more often
            // than pure noise. Floats reach about half a billion either way, and the last case
            // carries markup inside a text.
            switch (m_Random.Next(6))
            {
                case 0: body.VarUInt((uint)m_Random.Next(4)); break;
                case 1: body.String(m_Random.Next(3) == 0 ? "crypts" : "{}"); break;
                case 2: body.Float(m_Random.NextSingle() * 1e9f - 5e8f); break;
                case 3: body.UInt((uint)m_Random.NextInt64(uint.MaxValue)); break;
                case 4: body.Byte(0); break;
                case 5: NetLoc.Write(body, "<size=900>words"); break;
            }
        }
    }
}
