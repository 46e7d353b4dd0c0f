namespace Veyldrift.FX;

internal sealed class CombatFeedback(FxService fx)
{
    private FxService Fx { get; } = fx;

    public void Enable() { }

    public void Disable() { }

    public void Flush() { }

    public void Clear() { }
}
