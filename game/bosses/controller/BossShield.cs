/*
 * Raise puts the shield up with a time limit and, if given, the minions that hold it. Tick counts
 * the time down, forgets holders that have died and ends the shield through Break, which plays the
 * effects, tells the flair and may stun the boss. Drop is the silent end that Break builds on.
 * Repel only answers a hit with sound and text; it changes neither the time nor the holders.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

/// <summary>Takes every hit while it is up. It breaks after its time, or as soon as the last of the minions that hold it up has died.</summary>
internal sealed class BossShield(BossController boss)
{
    private const float ShortestSeconds = 0.5f;
    private const float StunSeconds = 1.5f;

    private static readonly Color s_ImmuneColor = new(0.8f, 0.9f, 1f);

    private readonly List<IEnemy> m_Holders = new(4);
    private BossShieldBubble? m_Bubble;
    private Countdown m_Time;
    private Countdown m_ClangPause;
    private Countdown m_WordPause;

    public bool IsUp { get; private set; }

    public void Raise(float seconds, IReadOnlyList<IEnemy>? holders = null)
    {
        IsUp = true;
        // Zero or a negative time still gives half a second.
        m_Time.Start(MathF.Max(ShortestSeconds, seconds));
        m_Holders.Clear();
        foreach (var enemy in holders ?? [])
        {
            if (BossController.IsAliveEnemy(enemy))
                m_Holders.Add(enemy);
        }

        if (!m_Bubble.Exists())
            m_Bubble = BossShieldBubble.Create(boss.SceneObject);
        // The largest of three sizes wins: body radius 0.5, centre height 1 and half width 0.8
        // give 0.85, 1.25 and 1.04, so the radius is 1.25.
        float radius = MathF.Max(1.7f * boss.BodyRadius, MathF.Max(1.25f * boss.CenterHeight, 1.3f * boss.SpriteHalfWidth));
        m_Bubble.Show(radius, new Vector2(0f, boss.CenterHeight), boss.AttackColor);
        boss.Sfx("sfx.holy", 0.9f);
        Cue.LightFlash(boss.Center, boss.AttackColor, intensity: 1.5f, radius: 2.5f * radius, seconds: 0.35f);
        boss.Popup("ui.bosses.shield_up", boss.AttackColor, 1f);
    }

    public void Tick(float deltaTime)
    {
        // Both pauses run on while the shield is down, so they must come before the check of IsUp.
        m_ClangPause.Tick(deltaTime);
        m_WordPause.Tick(deltaTime);
        if (!IsUp)
            return;

        m_Time.Tick(deltaTime);
        // Taken before the dead are removed: a shield raised without living holders has none to
        // lose and ends by time alone.
        bool wasHeld = m_Holders.Count > 0;
        for (int i = m_Holders.Count - 1; i >= 0; i--)
        {
            if (!BossController.IsAliveEnemy(m_Holders[i]))
                m_Holders.RemoveAt(i);
        }

        if (m_Time.IsOver || (wasHeld && m_Holders.Count == 0))
            Break(stagger: true);
    }

    public void Break(bool stagger)
    {
        if (!IsUp)
            return;

        // IsUp is false before the flair hears of it, so a second Break from there returns at
        // once.
        Drop();
        Cue.Fx("fx.shield_break", boss.Center, scale: 1.4f * MathF.Max(1f, boss.CenterHeight), tint: boss.AttackColor);
        boss.Sfx("sfx.shield_break", 1f);
        Cue.Shake(0.35f);
        Cue.LightFlash(boss.Center, Color.White, intensity: 2f, radius: 4f, seconds: 0.25f);
        boss.Popup("ui.bosses.shield_broken", Color.White, 1.15f);
        BossSvc.Guard.Try(boss.Flair, static flair => flair.OnShieldBroken(), "flair.shield");
        if (stagger)
            boss.Brain.Stun(StunSeconds);
    }

    /// <summary>It is gone without a word.</summary>
    public void Drop()
    {
        IsUp = false;
        m_Holders.Clear();
        m_Bubble.OrNone()?.Hide();
    }

    /// <summary>A hit has met it.</summary>
    public void Repel()
    {
        m_Bubble.OrNone()?.Hit();
        if (m_ClangPause.IsOver)
        {
            m_ClangPause.Start(0.15f);
            boss.Sfx("sfx.hit_armor", 0.7f);
        }

        if (m_WordPause.IsOver)
        {
            m_WordPause.Start(0.6f);
            boss.Popup("ui.bosses.immune", s_ImmuneColor, 0.9f);
        }
    }
}
