using System.Reflection;
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Stands before the service that shakes the player's pad, and notes that it does.</summary>
internal class Pulses : DispatchProxy
{
    private IHaptics m_Real = null!;
    private Action m_Note = null!;

    public static void Hear(Action note)
    {
        if (GameServices.Get<IHaptics>() is not { } real)
            return;

        var proxy = Create<IHaptics, Pulses>();
        (((Pulses)(object)proxy).m_Real, ((Pulses)(object)proxy).m_Note) = (real, note);
        GameServices.Register(proxy);
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        m_Note();
        return method!.Invoke(m_Real, arguments);
    }
}
