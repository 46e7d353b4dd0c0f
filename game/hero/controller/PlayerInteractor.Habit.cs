using Veyldrift.Contracts;

namespace Veyldrift.Player;

// One press uses one thing. Whoever presses again, out of habit or because a lid takes its time, still means what they have used. So anything else
// at that place has to wait:
// - What can be undone hears them after a moment.
// - What cannot be undone hears them when nobody presses out of habit any more, and they have paused. Whoever presses on for seconds, since
//   nothing comes of it, means what they read.
// The same holds when a screen has heard the press, and when the other hero takes or changes what is offered.
internal sealed partial class PlayerInteractor
{
    // Whoever taps until a lid opens does so more often.
    private const float PauseSeconds = 0.6f;
    private const float LongestHabitSeconds = 3f;

    private Countdown m_DoublePress;
    private Countdown m_Habit;
    private Countdown m_LongestHabit;
    private Vector2 m_HabitPlace;
    private IInteractable? m_Used;

    private bool IsHabitOver => m_Habit.IsOver || HasLeft(m_HabitPlace);

    private bool IsUsedAgain => Current.Exists() && Current == m_Used;

    private void TickHabit(float realDelta)
    {
        m_DoublePress.Tick(realDelta);
        m_Habit.Tick(realDelta);
        m_LongestHabit.Tick(realDelta);

        // The screens of an online guest lie over its own game, which heeds that itself.
        if (!IsOnline && PlayerDevices.HasScreenHeardUse(hero.IsFriend ? Asked.Friend : Asked.Host))
            BeginHabit(used: null);
    }

    private void BeginHabit(IInteractable? used)
    {
        m_Used = used;
        m_HabitPlace = hero.Position;
        m_DoublePress.Start(InputFocus.DoublePressSeconds);
        m_Habit.Start(WithDelay(InputFocus.HabitSeconds));
        m_LongestHabit.Start(LongestHabitSeconds);
    }

    private void NotePress()
    {
        if (m_Habit.IsRunning && m_LongestHabit.IsRunning && !IsUsedAgain)
            m_Habit.Extend(PauseSeconds);
    }

    private bool HasLeft(Vector2 place) => Vector2.Distance(hero.Position, place) > InputFocus.OtherPlace;
}
