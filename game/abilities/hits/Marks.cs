using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Whom an effect keeps in mind, each for some seconds of game time.</summary>
internal sealed class Marks
{
    private readonly Dictionary<Health, double> m_Until = new(16);

    /// <summary>A new mark replaces an old one.</summary>
    public void Put(Health target, float seconds)
    {
        foreach (var (marked, until) in m_Until)
        {
            if (Clock.PreciseTime >= until)
                m_Until.Remove(marked);
        }
        m_Until[target] = Clock.PreciseTime + seconds;
    }

    /// <summary>Call it when the target dies: the next enemy may get the same body.</summary>
    public void Forget(Health target) => m_Until.Remove(target);

    public bool Has(Health? target) => target.Exists() && m_Until.TryGetValue(target, out double until) && Clock.PreciseTime < until;
}
