/*
 * Fixes the delivery rules of the event bus: order, failure, changes and nesting during a
 * delivery, reset, and the absence of allocation. Private event types keep the small cases apart
 * from the game's events; handlers append a letter to m_Heard, and Publish returns the letters of
 * one delivery. The last test finds the game's event types by reflection and sends each through
 * its own channel.
 */
using System.Reflection;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class EventBusTests : GameTest
{
    private string m_Heard = "";

    [Fact]
    public void SubscribingAgainMovesAHandlerToTheEnd()
    {
        // The null is passed over, and the second A moves the first instead of adding to it, so A
        // is heard once, after B.
        Subscribe(A, B, null, A);

        Assert.Equal("ba", Publish());
    }

    [Fact]
    public void AFailingHandlerEndsTheDeliveryButNotThePublisher()
    {
        ExpectFault("broken");
        Subscribe(A, _ => throw new InvalidOperationException("broken"), B);

        // The throwing handler stays subscribed, so it cuts the second delivery short in the same
        // way and logs a second exception.
        Assert.Equal(("a", "a"), (Publish(), Publish()));
        Assert.Equal(2, Logged.Count(entry => entry.Level == LogLevel.Exception));
    }

    [Fact]
    public void ChangesDuringADeliveryCountFromTheNext()
    {
        // The swap runs first, yet A still hears this delivery and B does not. In the next one B
        // is subscribed again while it is under way and is still heard once.
        Subscribe(SwapAForB, A);

        Assert.Equal(("a", "b"), (Publish(), Publish()));

        void SwapAForB(Ring _)
        {
            EventBus.Unsubscribe<Ring>(A);
            Subscribe(B);
        }
    }

    [Fact]
    public void ANestedDeliveryEndsBeforeTheOuterOneGoesOn()
    {
        EventBus.Subscribe<Echo>(_ => m_Heard += "-");
        Subscribe(A, _ => EventBus.Publish(new Echo()), B);

        Assert.Equal("a-b", Publish());
    }

    [Fact]
    public void EveryResetEmptiesTheChannels()
    {
        // The second round shows that a channel used again after a reset is emptied by the next
        // reset as well.
        for (int round = 0; round < 2; round++)
        {
            Subscribe(A);
            Assert.Equal("a", Publish());

            EventBus.ResetStatics();
            EventBus.Unsubscribe<Ring>(B);
            Assert.Equal("", Publish());
        }

        Assert.Empty(Logged);
    }

    [Fact]
    public void PublishingAllocatesNothing()
    {
        int waves = 0;
        EventBus.Subscribe<WaveStartedEvent>(wave => waves += wave.Wave);
        EventBus.Subscribe<WaveStartedEvent>(wave => waves += wave.TotalWaves);

        Assert.Equal(0, Allocation.Of(() => EventBus.Publish(new WaveStartedEvent(1, 2))));
        // Shows that the handlers did run, as a delivery to nobody would allocate nothing either.
        Assert.True(waves > 0);
    }

    [Fact]
    public void AllOfTheGamesEventsReachTheirOwnListenersInOrder()
    {
        // Events are found by being exported structs whose names end in "Event", so a new one is
        // covered without a change here.
        var events = typeof(EventBus).Assembly.GetExportedTypes().Where(type => type.IsValueType && type.Name.EndsWith("Event")).ToList();
        var heard = new List<Type>();

        // Every listener is in place before the first event goes out, so an event that reaches a
        // wrong channel shows up in the list.
        events.ForEach(type => Call(nameof(Listen), type, heard));
        events.ForEach(type => Call(nameof(PublishDefault), type));

        Assert.True(events.Count >= 48);
        Assert.Equal(events, heard);

        static void Call(string method, Type type, params object[] arguments) => typeof(EventBusTests)
            .GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(type).Invoke(null, arguments);
    }

    private static void Listen<T>(List<Type> heard) where T : struct => EventBus.Subscribe<T>(_ => heard.Add(typeof(T)));

    private static void PublishDefault<T>() where T : struct => EventBus.Publish(new T());

    private static void Subscribe(params Action<Ring>?[] handlers) => Array.ForEach(handlers, EventBus.Subscribe);

    private string Publish()
    {
        m_Heard = "";
        EventBus.Publish(new Ring());
        return m_Heard;
    }

    /// <summary>
    /// Each mention of A makes a delegate equal to the earlier ones, having the same target and
    /// method; that is how it can be moved or unsubscribed.
    /// </summary>
    private void A(Ring _) => m_Heard += "a";

    private void B(Ring _) => m_Heard += "b";

    private readonly record struct Ring;

    private readonly record struct Echo;
}
