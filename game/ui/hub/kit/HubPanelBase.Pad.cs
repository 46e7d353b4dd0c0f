namespace Veyldrift.UI;

// How a gamepad finds its way over a panel.
public abstract partial class HubPanelBase
{
    private UIPadDefault? m_PadDefault;
    private object? m_PressedLast;

    /// <summary>What the focus begins with.</summary>
    protected void BeginPadWith(Component? control) => UIPadDefault.Set(ref m_PadDefault, control);

    /// <summary>
    /// A second press on the thing that is chosen does what its button does, which stands at the other end of the screen. A thing that the
    /// panel has chosen by itself wants a first press, too.
    /// </summary>
    protected bool IsPressedAgain(object thing)
    {
        bool isAgain = CoreKeys.ScreenPad is not null && Equals(thing, m_PressedLast);
        m_PressedLast = thing;
        return isAgain;
    }
}
