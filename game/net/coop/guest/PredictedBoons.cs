using Veyldrift.Abilities;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Net;

/// <summary>The boons that change how a hero moves. The guest runs them on its own hero too, or it would feel the way to the host and back.</summary>
internal sealed class PredictedBoons
{
    private const float SecondsBetweenLooks = 0.25f;

    private readonly Dictionary<string, (int Stacks, IDisposable? Effect)> m_Active = [];
    private readonly List<string> m_Lost = [];
    private Interval m_LookDue = new(SecondsBetweenLooks);
    private PlayerController? m_Hero;

    /// <param name="hero">None outside a run.</param>
    public void Tick(PlayerController? hero)
    {
        if (!m_LookDue.Tick(Clock.RealDeltaTime))
            return;

        if (hero.OrNone()?.IsAlive != true)
            hero = null;
        if (hero != m_Hero)
            Clear();
        m_Hero = hero;
        if (hero.Exists() && GameServices.Get<IEffectRegistry>() is { } effects)
            Follow(effects, hero);
    }

    public void Clear()
    {
        foreach (var (_, effect) in m_Active.Values)
            End(effect);
        m_Active.Clear();
        m_Hero = null;
    }

    private static void End(IDisposable? effect) => NetRefs.Guard.Try(effect, static effect => effect?.Dispose(), "Our boon");

    private void Follow(IEffectRegistry effects, PlayerController hero)
    {
        foreach (var (id, stacks) in GuestSeat.Boons)
        {
            if (ContentDB.Blessings.TryGet(id, out var boon) && EffectBase.GuestPredicts(boon.EffectKey) && effects.Has(boon.EffectKey))
                Grant(effects, hero, boon, Math.Max(1, stacks));
        }

        foreach (string id in m_Active.Keys)
        {
            if (!GuestSeat.Boons.ContainsKey(id))
                m_Lost.Add(id);
        }

        foreach (string id in m_Lost)
        {
            m_Active.Remove(id, out var lost);
            End(lost.Effect);
        }

        m_Lost.Clear();
    }

    private void Grant(IEffectRegistry effects, PlayerController hero, BlessingDef boon, int stacks)
    {
        if (m_Active.TryGetValue(boon.Id, out var old) && old.Stacks == stacks)
            return;

        End(old.Effect);
        var effect = NetRefs.Guard.Ask(
            (effects, hero, boon, stacks), static it => it.effects.Activate(it.boon.EffectKey, it.hero, it.stacks), $"Our boon {boon.Id}", null);
        m_Active[boon.Id] = (stacks, effect);
    }
}
