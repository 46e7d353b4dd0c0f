/*
 * Checks the press and release of an on-screen button on a phone. Every test puts simulated
 * fingers on its middle and compares the events gathered in m_Heard, where a "down" must be
 * matched by one "up".
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class TouchButtonTests : KitTest
{
    private readonly CoreTouchButton m_Button;
    private readonly List<string> m_Heard = [];

    public TouchButtonTests() : base(isPhone: true)
    {
        m_Button = CoreWidgets.HitArea(Box(40f, 40f)).Rect.Add<CoreTouchButton>();
        m_Button.Pressed += () => m_Heard.Add("down");
        m_Button.Released += () => m_Heard.Add("up");
        Step();
    }

    private Vector2 Middle => m_Button.Rect.ScreenRect.Center;

    [Fact]
    public void OnlyTheFingerThatHoldsItCanLetItGo()
    {
        SimulatedInput.PutFinger(1, Middle);
        SimulatedInput.PutFinger(2, Middle);
        Step();
        // The second finger came while the first held the button, so lifting it releases nothing.
        SimulatedInput.LiftFinger(2);
        Step();
        Assert.True(m_Button.Held);
        Assert.Equal(0.86f, m_Button.Rect.Scale.X, Near);

        SimulatedInput.LiftFinger(1);
        Settle();
        Assert.Equal(["down", "up"], m_Heard);
        Assert.Equal(1f, m_Button.Rect.Scale.X);
    }

    [Fact]
    public void HidingItLetsGoAtOnce()
    {
        SimulatedInput.PutFinger(1, Middle);
        Step();
        m_Button.Rect.Active = false;

        // No step lies between hiding and this check: the release and the scale are set at once.
        Assert.Equal(["down", "up"], m_Heard);
        Assert.Equal(1f, m_Button.Rect.Scale.X);
    }

    [Fact]
    public void OneThatIsSwitchedOffStillLetsGo()
    {
        SimulatedInput.PutFinger(1, Middle);
        Step();
        // The first finger's release still comes through, while the second finger is not heard at
        // all.
        m_Button.Interactable = false;
        SimulatedInput.LiftFinger(1);
        Step();
        SimulatedInput.PutFinger(2, Middle);
        Step();

        Assert.Equal(["down", "up"], m_Heard);
    }
}
