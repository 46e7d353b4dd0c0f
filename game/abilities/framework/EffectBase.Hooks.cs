using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

// Each hook attaches the effect to something, and undoes that when the effect ends.
internal abstract partial class EffectBase
{
    /// <summary>Names the buff on the hero's stat sheet.</summary>
    private readonly object m_Buff = new();

    /// <summary>Runs when the effect ends.</summary>
    protected void OnCleanup(Action undo) => Attach(static () => { }, undo);

    protected void EnableTick() => Attach(() => AbilityRunner.Add(this), () => AbilityRunner.Remove(this));

    protected void Listen<T>(Action<T> handler) where T : struct =>
        Attach(() => EventBus.Subscribe(handler), () => EventBus.Unsubscribe(handler));

    /// <summary>For what the effect's own hero does.</summary>
    protected void ListenOwn<T>(Action<T> handler) where T : struct, IHeroEvent => Listen<T>(news =>
    {
        if (ReferenceEquals(news.Player, Player))
            handler(news);
    });

    /// <summary>Both heroes share every kill.</summary>
    protected void OnKill(Action<KillInfo> handler) => Listen<EntityDiedEvent>(death =>
    {
        if (!Valid || !death.Target.Exists() || death.Target.Team != Team.Enemy || !IsHeroesKill(death))
            return;

        var at = CombatUtil.CenterOf(death.Target);
        handler(new KillInfo(death.Target, at, death.Info, Vector2.Distance(at, Center)));
    });

    protected void OnOwnDash(Action<PlayerDashedEvent> handler) => ListenOwn<PlayerDashedEvent>(dash =>
    {
        using var scope = Predicted();
        handler(dash);
    });

    /// <summary>After every hit that the hero has dodged, or that stealth has turned into nothing.</summary>
    protected void OnOwnDodge(Action handler)
    {
        Listen<DamageTakenEvent>(damage =>
        {
            if (damage.Result.Dodged && damage.Target == PlayerHealth)
                handler();
        });
        ListenOwn<EvadedEvent>(_ => handler());
    }

    /// <summary>After every hit of the hero that was not ignored, the effects' own included: see <see cref="AbilityFlags"/>.</summary>
    protected void OnHitLanded(Action<DamageInfo, DamageResult, IDamageable?> handler) =>
        Attach(() => Player.HitLanded += handler, () => Player.HitLanded -= handler);

    /// <summary>Rewrites every hit of the hero on its way to the target, the effects' own included.</summary>
    protected void Outgoing(Func<DamageInfo, IDamageable?, DamageInfo> modifier) =>
        Attach(() => Player.OutgoingDamageModifiers += modifier, () => Player.OutgoingDamageModifiers -= modifier);

    protected void OnPlayerDamaged(Action<DamageInfo, DamageResult> handler) =>
        Attach(() => PlayerHealth.Damaged += handler, () => PlayerHealth.Damaged -= handler);

    protected void OnShieldBroken(Action handler) =>
        Attach(() => PlayerHealth.ShieldBroken += handler, () => PlayerHealth.ShieldBroken -= handler);

    /// <summary>Rewrites every hit on the hero, the lowest priority first. None runs once the hit has been turned into nothing.</summary>
    protected void IncomingFilter(Func<DamageInfo, DamageInfo> filter, int priority) =>
        Attach(() => DamageFilterChain.Add(PlayerHealth, filter, filter, priority), () => DamageFilterChain.Remove(PlayerHealth, filter));

    /// <summary>Adds to a named sum of <see cref="AbilityMods"/>.</summary>
    protected void SkillMod(string key, float value) =>
        Attach(() => AbilityMods.Add(key, value), () => AbilityMods.Add(key, -value));

    /// <summary>Stats that the hero has as long as the effect lasts.</summary>
    protected void AddStats(params StatMod[] mods) =>
        Attach(() => m_Stats.AddMods(this, mods), () => m_Stats.RemoveSource(this));

    /// <summary>Stats that come and go. Each call replaces those of the last one.</summary>
    protected void SetBuff(params StatMod[] mods)
    {
        if (!IsDisposed)
            m_Stats.SetMods(m_Buff, mods);
    }

    protected void ClearBuff() => m_Stats.RemoveSource(m_Buff);

    /// <summary>A kill without a killer is theirs if a status did it.</summary>
    private bool IsHeroesKill(in EntityDiedEvent death) => death switch
    {
        { Info.SourceTeam: Team.Player } => true,
        _ when death.Killer.Exists() => death.Killer.IsAtOrBelow(Player.SceneObject),
        _ => death.Info.Has(DamageFlags.DamageOverTime),
    };

    private void Attach(Action attach, Action detach)
    {
        if (IsDisposed)
            return;

        attach();
        m_Cleanup.Add(detach);
    }
}
