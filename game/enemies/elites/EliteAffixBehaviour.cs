/*
 * Runs the one affix that an elite has, from Setup until its death. Setup stores the affix and
 * resets the state of all of them, so that nothing stays from the elite this body was before. Tick
 * and FixedTick then drive the continuous effects, and the damage and death calls the rest; each
 * checks m_Affix where it matters. The visuals are told of every change alongside.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>What an elite's affix does. Its body keeps it for the next elite that it becomes.</summary>
public sealed partial class EliteAffixBehaviour(EnemyController owner)
{
    private const float HasteMul = 1.4f;
    private const float HasteGhostSeconds = 0.22f;

    private const float ExplosiveRadius = 2.3f;
    private const float ExplosiveDelay = 0.8f;
    private const float ExplosiveDamageMul = 2f;

    private const int SplitCount = 2;
    private const float SplitScale = 0.8f;
    private const float SplitHealth = 0.6f;

    private readonly EliteVisuals m_Visuals = new(owner);

    private EliteAffix m_Affix;
    private Color m_Color;
    private bool m_Visible;
    private Interval m_NextGhost = new(0.07f);

    private EnemyController E => owner;

    public static string NameKeyOf(EliteAffix affix) => affix switch
    {
        EliteAffix.Vampiric  => "ui.enemies.affix.vampiric",
        EliteAffix.Shielded  => "ui.enemies.affix.shielded",
        EliteAffix.Hasted    => "ui.enemies.affix.hasted",
        EliteAffix.Explosive => "ui.enemies.affix.explosive",
        EliteAffix.Splitting => "ui.enemies.affix.splitting",
        EliteAffix.Frenzied  => "ui.enemies.affix.frenzied",
        EliteAffix.Arcane    => "ui.enemies.affix.arcane",
        _                    => "ui.enemies.affix.elite",
    };

    public void Setup(EliteAffix affix)
    {
        m_Affix = affix;
        m_Color = EnemyTuning.AffixColor(affix);
        m_Visible = true;
        // Due at once, so a Hasted elite leaves its first ghost as soon as it moves.
        m_NextGhost.DueIn(0f);
        ResetShield();
        ResetDrain();
        ResetFrenzy();
        ResetOrbs();
        // Hasted has its modifiers from the start, while Frenzied sets its own only when it
        // enrages.
        if (affix == EliteAffix.Hasted)
            E.SetAffixModifiers(HasteMul, HasteMul);
        m_Visuals.Show(m_Color, NameKeyOf(affix), affix == EliteAffix.Shielded, affix == EliteAffix.Arcane ? OrbCount : 0);
    }

    public void Tick(float deltaTime)
    {
        switch (m_Affix)
        {
            case EliteAffix.Shielded:
                RegrowShield(deltaTime);
                break;

            // A Hasted elite that is hidden or stands still matches no case, so its ghost timer
            // waits too.
            case EliteAffix.Hasted when m_Visible && E.Motor.IsMoving:
                if (m_NextGhost.Tick(deltaTime))
                    E.Ghost(m_Color.WithAlpha(0.35f), HasteGhostSeconds);
                break;

            case EliteAffix.Frenzied:
                EnrageIfHurt();
                break;

            case EliteAffix.Arcane:
                TurnOrbs(deltaTime);
                break;
        }

        m_DrainFx.Tick(deltaTime);
        // An elite without a shield has a maximum of 0, and the test avoids dividing by it.
        m_Visuals.Tick(deltaTime, E.Health.MaxShield > 0f ? E.Health.Shield / E.Health.MaxShield : 0f);
    }

    public void FixedTick(float step)
    {
        // A hidden elite's orbs must not hurt, so visibility is tested along with the affix.
        if (m_Affix == EliteAffix.Arcane && m_Visible && E.Senses.HasPlayer && !E.IsHidden)
            HitWithOrbs();
    }

    public void OnDamaged(DamageInfo info, DamageResult result)
    {
        // Started for every affix, but only RegrowShield ticks it, so it matters to Shielded
        // alone.
        m_ShieldRest.Start(ShieldRegenDelay);
        m_Visuals.OnDamaged(result.ShieldDamage > 0f);
        // Tick would notice the low health as well; asking here makes the rage answer the hit at
        // once.
        if (m_Affix == EliteAffix.Frenzied)
            EnrageIfHurt();
    }

    /// <summary>What it leaves behind as enemies, while it still counts as living.</summary>
    public void OnDeathSpawns()
    {
        var self = E.Variant;
        if (m_Affix == EliteAffix.Splitting)
        {
            // The multipliers build on the elite's own: from a scale and health of 1 come two at
            // 0.8 and 0.6, and from one already at those values, two at 0.64 and 0.36. The
            // generation counts up with them.
            E.SpawnSplits(
                E.Def, SplitCount, SplitScale * self.ScaleMul, SplitHealth * self.HealthMul, self.Generation + 1, dropsLoot: false);
        }
    }

    public void OnDeath()
    {
        if (m_Affix != EliteAffix.Explosive)
            return;

        // The blast goes off 0.8 seconds after the death, and the light below lasts just as long
        // to announce it.
        E.DelayedBlast(E.Pos, ExplosiveRadius, ExplosiveDelay, ExplosiveDamageMul, m_Color.WithAlpha(0.85f), "fx.explosion");
        E.Sfx("sfx.telegraph", 1f, 0.05f);
        Cue.LightFlash(E.Pos, m_Color, 1.5f, 1.6f * ExplosiveRadius, ExplosiveDelay);
    }

    public void SetVisible(bool visible)
    {
        m_Visible = visible;
        m_Visuals.SetVisible(visible);
    }

    public void HideVisuals()
    {
        // Besides the visuals, this stops ghosts and orb hits until SetVisible or Setup turns them
        // on again.
        m_Visible = false;
        m_Visuals.HideAll();
    }
}
