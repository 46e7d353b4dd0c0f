using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

// Between two acts every hero takes a boon, and the map shows the way.
public sealed partial class RunService
{
    // Only an online guest may keep the host waiting without being seen. Two on one device talk about it.
    private const float GuestBoonSeconds = 90f;
    private const float JourneySeconds = 14f;

    private IEnumerator<Wait> EnterNextAct(BiomeDef biome)
    {
        EnterChoosing();
        m_Floor.Asked = WayQuestion.Answered;
        m_FriendOffer = null;

        // A guest has a screen of its own; a second hero on this device waits for the host's.
        if (Party.Friend.IsOnline)
            OfferFriendBoon();
        if (!m_Floor.IsBoonChosen)
            OfferBoon();
        yield return Wait.Until(() => m_Floor.IsBoonChosen || !InRun);

        // Now it is that hero's turn, and that of a guest who has come back in between.
        OfferFriendBoon();
        yield return Wait.For(AwaitFriendBoon());

        if (!InRun)
            yield break;

        RefillFlask();
        yield return Wait.For(ShowJourney(biome));

        // A friend may have come back on the way.
        RefillFlask();
        m_Step = null;
        if (InRun)
            BeginTransition(new FloorTransition { NextBiome = biome });
    }

    private IEnumerator<Wait> AwaitFriendBoon()
    {
        bool IsOver() => m_FriendOffer is null || !HasFriend;
        if (Party.Friend.IsOnline)
        {
            if (!IsOver())
                RunRefs.Tell<IUIService>(static ui => ui.ShowAwaitedPartner(Party.Friend.Label), "ShowAwaitedPartner");
            yield return Wait.For(WaitAtMost(GuestBoonSeconds, IsOver));
            RunRefs.Tell<IUIService>(static ui => ui.ShowAwaitedPartner(null), "ShowAwaitedPartner");
        }
        else
        {
            yield return Wait.Until(() => !InRun || IsOver());
        }

        // Meanwhile the host may have opened the menu or the bag.
        yield return Wait.Until(() => !InRun || !IsHostBusy());
    }

    private static bool IsHostBusy() =>
        GameServices.Get<IGameFlow>() is { Paused: true } || GameServices.Get<IUIService>() is { AnyPanelOpen: true };

    private IEnumerator<Wait> ShowJourney(BiomeDef next)
    {
        if (m_Floor.Biome is not { } from)
            yield break;

        var run = HostRun!;
        var journey = new ActJourney
        {
            FromAct = run.Act,
            FromBiome = from,
            ToBiome = next,
            Fallen = m_Floor.FallenBoss,
            Floors = RunMath.BossFloorIndex(from, run.Act) - 1,
            NextFloors = RunMath.BossFloorIndex(next, run.Act + 1) - 1,
            ClassId = run.Config.ClassId,
            Kills = run.Kills,
            ElapsedSeconds = run.ElapsedSeconds,
        };

        bool isOver = false;
        if (RunRefs.Tell<IUIService>(ui => ui.ShowActJourney(journey, () => isOver = true), "ShowActJourney"))
            yield return Wait.For(WaitAtMost(JourneySeconds, () => isOver));
    }

    /// <summary>Waits until the condition holds, the time is up or the run has ended. The time runs on in a pause.</summary>
    private IEnumerator<Wait> WaitAtMost(float seconds, Func<bool> isOver)
    {
        for (float waited = 0f; waited < seconds && InRun && !isOver(); waited += FrameSeconds)
            yield return Wait.NextFrame;
    }
}
