using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Playtest;

// How the two get together, into a run and home again.
internal sealed partial class Players
{
    private const double LongestWaitSeconds = 30;
    private const double LongestWaySeconds = 90;
    private const double ReadSeconds = 6;
    private const double SettleSeconds = 1.5;
    private const double JoinSeconds = 0.8;

    /// <summary>Begins a run. An online guest may still have to read what became of the last one.</summary>
    public void Begin(int seed)
    {
        Do($"run {seed}");
        Wait(SettleSeconds);
        AnswerAll(card: 0);
        Wait(SettleSeconds);
    }

    public void AnswerAll(int card) => WaitFor(() => !Answer(card));

    public void GoHome()
    {
        if (GameServices.Get<IRunService>() is { InRun: true } run)
            run.AbandonRun();
        ReadOn();
    }

    /// <summary>Both players read through the results, and all that waits for them in the town.</summary>
    public void ReadOn()
    {
        double end = m_Session.Seconds + LongestWaySeconds, readUntil = m_Session.Seconds + ReadSeconds;
        while (m_Session.Seconds < Math.Min(end, readUntil))
        {
            m_Answers.Give(card: 0);
            m_Guest?.Tell("answer 0");
            m_Session.Step();
            if (m_Session.State != GameState.Hub)
                readUntil = m_Session.Seconds + ReadSeconds;
        }
    }

    /// <summary>The host closes the game, starts it again and continues the run, and the other one comes back to it.</summary>
    public void CloseAndContinue()
    {
        m_Session.Restart();
        WaitFor(() => m_Session.State == GameState.Title && InputFocus.Top.Exists());
        GameServices.Get<IGameFlow>()!.ContinueRun();
        WaitFor(() => m_Session.State == GameState.Run && GameServices.Get<IRunService>() is { InRun: true });
        Wait(SettleSeconds);
        Join();
        Wait(SettleSeconds);
    }

    /// <summary>The other one leaves in the middle of the floor, and comes back to it.</summary>
    public void DropOutAndReturn()
    {
        if (Doer == Doer.Friend)
            SimulatedInput.UnplugPad(((PadHands)m_Hands).Pad);
        m_Guest?.Tell("leave");
        Wait(SettleSeconds);
        Join();
        Wait(SettleSeconds);
    }

    private void WaitFor(Func<bool> isThere)
    {
        for (double end = m_Session.Seconds + LongestWaitSeconds; !isThere(); m_Session.Step())
        {
            if (m_Session.Seconds > end)
                throw new TimeoutException($"It never came to that ({m_Session.Place}, {InputFocus.Top.OrNone()?.SceneObject.Name}).");
        }
    }

    private void Join()
    {
        if (Doer == Doer.Friend)
            JoinHere((PadHands)m_Hands);
        else if (m_Guest is not null)
            JoinOnline(m_Guest);
    }

    /// <summary>The host plays with the keys, and the friend holds both shoulders of the only pad. One that was lost is known again.</summary>
    private void JoinHere(PadHands hands)
    {
        hands.PlugAnew();
        SimulatedInput.Tap(Key.W);
        Wait(JoinSeconds);
        while (!Party.IsPair)
        {
            foreach (bool isHeld in new[] { true, false })
            {
                SimulatedInput.SetPadButton(hands.Pad, PadButton.LeftShoulder, isHeld);
                SimulatedInput.SetPadButton(hands.Pad, PadButton.RightShoulder, isHeld);
                Wait(JoinSeconds);
            }
        }
    }

    private void JoinOnline(PartnerGame guest)
    {
        if (!CoopNetHost.Hosting && !CoopNetHost.Open(out string error))
            throw new TimeoutException(error);

        guest.Tell($"join {CoopNetHost.Instance!.Port}");
        WaitFor(static () => Party.IsPair);
        Wait(SettleSeconds);
    }
}
