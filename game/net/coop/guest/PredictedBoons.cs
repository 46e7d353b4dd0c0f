using Veyldrift.Abilities;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Net;

/// <summary>
/// What the boons of the host's run do to the guest's own hero: they lend it their stats, since its dashes are counted here, and those
/// that change how a hero moves run here too, or it would feel the way to the host and back.
/// </summary>
internal sealed class PredictedBoons
{
    private const float SecondsBetweenLooks = 0.25f;

    private const string StatsSource = "guest.boon.";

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
        foreach (string id in m_Active.Keys)
            End(id);
        m_Active.Clear();
        m_Hero = null;
    }

    private void End(string id)
    {
        NetRefs.Guard.Try(m_Active.GetValueOrDefault(id).Effect, static effect => effect?.Dispose(), "Our boon");
        m_Hero.OrNone()?.Stats.RemoveSource(StatsSource + id);
    }

    private void Follow(IEffectRegistry effects, PlayerController hero)
    {
        foreach (var (id, stacks) in GuestSeat.Boons)
        {
            if (ContentDB.Blessings.TryGet(id, out var boon))
                Grant(effects, hero, boon, Math.Max(1, stacks));
        }

        foreach (string id in m_Active.Keys)
        {
            if (!GuestSeat.Boons.ContainsKey(id))
                m_Lost.Add(id);
        }

        foreach (string id in m_Lost)
        {
            End(id);
            m_Active.Remove(id);
        }

        m_Lost.Clear();
    }

    private void Grant(IEffectRegistry effects, PlayerController hero, BlessingDef boon, int stacks)
    {
        if (m_Active.TryGetValue(boon.Id, out var old) && old.Stacks == stacks)
            return;

        End(boon.Id);
        hero.Stats.AddMods(StatsSource + boon.Id, boon.Mods.Select(mod => mod.Scaled(stacks)));
        var effect = !EffectRegistry.IsPredicted(boon.EffectKey) || !effects.Has(boon.EffectKey) ? null : NetRefs.Guard.Ask(
            (effects, hero, boon, stacks), static it => it.effects.Activate(it.boon.EffectKey, it.hero, it.stacks), $"Our boon {boon.Id}", null);
        m_Active[boon.Id] = (stacks, effect);
    }
}
