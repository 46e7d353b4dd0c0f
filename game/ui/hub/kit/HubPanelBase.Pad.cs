namespace Veyldrift.UI;

// How a gamepad finds its way over a panel.
public abstract partial class HubPanelBase
{
    private UIPadDefault? m_PadDefault;
    private object? m_PressedLast;

    /// <summary>What the focus begins with.</summary>
    protected void BeginPadWith(Component? control) => UIPadDefault.Set(ref m_PadDefault, control);

    /// <summary>As a panel does that has just been opened.</summary>
    protected void BeginPadAnew()
    {
        m_PressedLast = null;
        CorePadNav.LeadsTo(null);
        CorePadNav.BeginAnew(Root);
    }

    /// <summary>
    /// By pad, a second press on the thing that is chosen presses the button that acts on it, at the other end of the screen. A thing that the
    /// panel has chosen by itself wants a first press, too.
    /// </summary>
    /// <param name="isFree">Pressed twice in a row, the thing is chosen and used. What costs something wants to be read in between.</param>
    protected bool PressesAgain(object thing, Button act, bool isFree = false)
    {
        bool isByPad = CoreKeys.ScreenPad is not null;
        bool isAgain = isByPad && Equals(thing, m_PressedLast);
        m_PressedLast = isByPad ? thing : null;
        if (isAgain)
            act.Click();
        else
            CorePadNav.LeadsTo(isByPad ? act : null);
        if (isByPad && (isAgain || !isFree))
            SecondClick.NoteChange();
        return isAgain;
    }
}
