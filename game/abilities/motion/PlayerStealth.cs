/*
 * Keeps one stealth for each hidden hero in a static list, and in it a list of covers that end
 * separately. Enter finds or starts the stealth and adds a cover; the tick and Break remove
 * covers, and when the last one goes, the stealth ends. Meanwhile the sprites are pale and a
 * damage filter sets hits to zero unless they are true damage. Begin and End are a pair: whatever
 * Begin registers or changes, End has to undo.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Hides a hero: it can be seen through, and only true damage reaches it.</summary>
internal sealed class PlayerStealth : ITickable
{
    /// <summary>
    /// Lower numbers come first, as with the 25 of Unbreakable ahead of the 30 of BulwarkPassive,
    /// so evading comes ahead of both.
    /// </summary>
    private const int FilterPriority = 1;
    private const float SecondsBetweenPopups = 0.3f;

    private static readonly List<PlayerStealth> s_Hidden = [];

    private readonly IPlayer m_Player;
    private readonly List<(double Until, bool BreakOnAttack)> m_Covers = new(4);
    /// <summary>
    /// The alpha from before the first fade. Fade multiplies it and End restores it, so it must not
    /// be overwritten in between.
    /// </summary>
    private readonly List<(SpriteRenderer Renderer, float Alpha)> m_Faded = [];

    private PlayerStealth(IPlayer player) => m_Player = player;

    public static bool IsActive(IPlayer? player) => Of(player) is not null;

    /// <summary>A hero who is hidden already stays so until the last of its covers is gone.</summary>
    public static void Enter(IPlayer? player, float seconds, bool breakOnAttack)
    {
        if (seconds <= 0f || !PlayerUtil.Alive(player))
            return;

        // A second stealth for the same hero would note the faded alpha as the full one and leave
        // the hero pale at its end.
        if (Of(player) is not { } stealth)
        {
            stealth = new PlayerStealth(player);
            s_Hidden.Add(stealth);
            stealth.Begin();
        }

        // Covers run side by side and do not add up: 2 and 5 seconds taken together hide the hero
        // for 5. If only the longer one breaks on attack, a shot leaves the 2 seconds.
        stealth.m_Covers.Add((Clock.PreciseTime + seconds, breakOnAttack));
    }

    /// <summary>An attack ends the covers that do not bear one.</summary>
    public static void Break(IPlayer? player) => Of(player)?.Drop(static cover => cover.BreakOnAttack);

    internal static void ResetStatics() => s_Hidden.Clear();

    void ITickable.Tick(float deltaTime)
    {
        if (!PlayerUtil.Alive(m_Player))
        {
            End(withSmoke: false);
            return;
        }

        Drop(static cover => Clock.PreciseTime >= cover.Until);
        // Drop may just have ended the stealth and restored the sprites; fading them again would
        // leave them pale with nobody to undo it.
        if (m_Covers.Count > 0)
            Fade();
    }

    private static PlayerStealth? Of(IPlayer? player)
    {
        foreach (var stealth in s_Hidden)
        {
            if (ReferenceEquals(stealth.m_Player, player))
                return stealth;
        }

        return null;
    }

    private void Begin()
    {
        using var renderers = Borrowed<SpriteRenderer>.Empty();
        m_Player.VisualRoot.GetAllInChildren(renderers.Items);
        // Noted before the first Fade, or End would restore the pale value.
        foreach (var renderer in renderers.Items)
            m_Faded.Add((renderer, renderer.Color.A));
        Fade();

        DamageFilterChain.Add(m_Player.Health, this, Evade, FilterPriority);
        EventBus.Subscribe<WeaponFiredEvent>(OnWeaponFired);
        AbilityRunner.Add(this);
        Smoke(scale: 1.2f);
        Cue.Sfx("sfx.shadow", PlayerUtil.Center(m_Player), volume: 0.7f);
    }

    private void End(bool withSmoke)
    {
        s_Hidden.Remove(this);
        m_Covers.Clear();
        foreach (var (renderer, alpha) in m_Faded)
            SetAlpha(renderer, alpha);

        DamageFilterChain.Remove(m_Player.Health, this);
        EventBus.Unsubscribe<WeaponFiredEvent>(OnWeaponFired);
        AbilityRunner.Remove(this);
        if (withSmoke)
            Smoke(scale: 0.8f);
    }

    private static void SetAlpha(SpriteRenderer renderer, float alpha)
    {
        // A sprite can be gone by the time it is to be faded or restored.
        if (renderer.Exists())
            renderer.Color = renderer.Color.WithAlpha(alpha);
    }

    private void Drop(Predicate<(double Until, bool BreakOnAttack)> isOver)
    {
        // Ends the stealth only if this very call took the last cover. The first half matters
        // while Begin runs, when the list is still empty.
        if (m_Covers.RemoveAll(isOver) > 0 && m_Covers.Count == 0)
            End(withSmoke: true);
    }

    private void Fade()
    {
        // Swings between 0.27 and 0.37 of the noted alpha, about once in 0.7 seconds.
        float visible = 0.32f + 0.05f * (float)Math.Sin(9 * Clock.PreciseTime);
        foreach (var (renderer, alpha) in m_Faded)
            SetAlpha(renderer, visible * alpha);
    }

    private void Smoke(float scale) => Cue.Fx("fx.smoke", PlayerUtil.Center(m_Player), scale: scale, tint: Palette.Smoke);

    private DamageInfo Evade(DamageInfo hit)
    {
        if (hit.Has(DamageFlags.TrueDamage))
            return hit;

        var overHead = PlayerUtil.Center(m_Player) + HeroBody.Chest;
        Cue.Popup(overHead, "msg.abilities.evade", Palette.Smoke, scale: 0.8f, SecondsBetweenPopups);
        EventBus.Publish(new EvadedEvent(m_Player));
        // The hit is handed on with an amount of 0, and the event goes out for each one evaded.
        return hit with { Amount = 0f };
    }

    private void OnWeaponFired(WeaponFiredEvent shot)
    {
        // Shots of other heroes change nothing here, and the hero's own end only the covers that
        // break on attack.
        if (ReferenceEquals(shot.Player, m_Player))
            Break(m_Player);
    }
}
