/*
 * Keeps the guest's input off the line until there is something to tell. IsDue compares the
 * current intent and pose with those that Write last sent, and Write stores what it sends as the
 * new measure and starts the timer again. Presses are counted up in m_Presses, and every report
 * carries the running totals, so a press made in a frame without a report still goes out with the
 * next one.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>Decides when the host hears of the guest's player: at once when something changes, and else thirty times a second.</summary>
internal sealed class IntentReport
{
    private const double LongestSilence = 1.0 / 30;
    /// <summary>
    /// The root of 0.02 is about 0.14, so a change of the move vector shorter than that waits for
    /// the timer.
    /// </summary>
    private const float UnnoticedMoveSquared = 0.02f;

    // In degrees.
    private const float UnnoticedAim = 6f;
    private const float UnnoticedHeroAim = 3f;

    private readonly byte[] m_Presses = new byte[IntentCodec.Counters];
    private PlayerIntent m_Sent;
    private GuestPose m_SentPose;
    private double m_NextAt;
    private uint m_Sequence;

    /// <summary>To be asked once a frame, since it also counts the frame's presses.</summary>
    public bool IsDue(in PlayerIntent intent, in GuestPose pose) =>
        CountPresses(intent) || Clock.PreciseRealTime >= m_NextAt || HasChanged(intent) || (pose.Has && HasChanged(pose));

    public void Write(NetWriter writer, in PlayerIntent intent, Rect view, in GuestPose pose)
    {
        m_Sent = intent;
        m_SentPose = pose;
        m_NextAt = Clock.PreciseRealTime + LongestSilence;

        // 0 stands for none.
        m_Sequence = m_Sequence == uint.MaxValue ? 1 : m_Sequence + 1;
        IntentCodec.Write(writer, intent, m_Presses, view, m_Sequence, pose);
    }

    private static bool HasTurned(Vector2 from, Vector2 to, float unnoticed) =>
        MathF.Abs(Maths.DeltaAngle(from.Angle, to.Angle)) > unnoticed;

    /// <summary>
    /// Compared with the last report and not with the last frame, so a slow drift adds up until it
    /// passes the threshold.
    /// </summary>
    private bool HasChanged(in PlayerIntent intent) =>
        (intent.Move - m_Sent.Move).LengthSquared > UnnoticedMoveSquared || intent.Fire != m_Sent.Fire ||
        intent.AimActive != m_Sent.AimActive || (intent.AimActive && HasTurned(m_Sent.Aim, intent.Aim, UnnoticedAim));

    /// <summary>
    /// Position and velocity are left out, since walking would change them in nearly every frame
    /// and make every frame due.
    /// </summary>
    private bool HasChanged(in GuestPose pose) =>
        pose.Covered != m_SentPose.Covered || pose.Dashing != m_SentPose.Dashing ||
        pose.Slot != m_SentPose.Slot || pose.AimEngaged != m_SentPose.AimEngaged ||
        HasTurned(m_SentPose.Aim, pose.Aim, UnnoticedHeroAim);

    /// <summary>
    /// Has to stay the first operand in IsDue: behind another one, the short circuit would skip it
    /// and the frame's presses would be lost.
    /// </summary>
    private bool CountPresses(in PlayerIntent intent)
    {
        bool isAnyPressed = false;
        for (int i = 0; i < m_Presses.Length; i++)
        {
            if (!intent.Presses.Has(Deeds.OfHeroes[i].Deed))
                continue;

            // The byte goes from 255 on to 0, so only the difference between two totals tells how
            // often a deed was pressed.
            m_Presses[i]++;
            isAnyPressed = true;
        }

        return isAnyPressed;
    }
}
