/*
 * Ends the fight in one of three ways: by death, by flight or by plain removal. Death and flight
 * both pass through LeaveFight, which marks the boss Dead and undoes what it holds or has
 * inflicted, and then start a routine that shows the exit and finishes in Vanish. Despawn needs
 * neither the state nor a routine and destroys the object in the same call. State and m_IsRemoved
 * are the guards they share: a boss that is dying or flying can't die or flee again, but it can
 * still be despawned.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Net;

namespace Veyldrift.Bosses;

// How the fight ends.
internal sealed partial class BossController
{
    private const int Blasts = 9;
    /// <summary>
    /// Nine blasts at 2/15 of a second make 1.2 seconds between the fall and the last blast.
    /// </summary>
    private const float BlastSeconds = 2f / 15f;
    private const float FadeOutSeconds = 1.1f;
    private const float SmokeSeconds = 0.07f;
    private const float AfterFadeSeconds = 0.2f;
    /// <summary>
    /// Also keeps FlyAway from dividing by zero: Flee(0) still takes 0.3 seconds.
    /// </summary>
    private const float ShortestFlight = 0.3f;
    private const float FlightHeight = 9f;
    private const float FlightGrowth = 0.35f;
    private const float FlightFadeFrom = 0.55f;

    private static readonly StatusType[] s_Lingering = [StatusType.Burn, StatusType.Poison, StatusType.Bleed];
    private static readonly Color s_Smoke = new(0.72f, 0.64f, 0.66f, 0.8f);

    /// <summary>It has left the fight alive.</summary>
    public bool Fled { get; private set; }

    /// <summary>Leaves the fight through the air, without a defeat.</summary>
    public void Flee(float seconds)
    {
        // Flight leaves the state at Dead too, so this also turns away a second call.
        if (m_IsRemoved || State == BossState.Dead)
            return;

        // A change of phase that has ordered the flight still runs to its end.
        Fled = true;
        Brain.Interrupt();
        // From here on the state is Dead, so FilterDamage cuts every hit to 0 and nothing can kill
        // the boss while it flies off.
        LeaveFight();
        HideBar();
        EventBus.Publish(new BossFledEvent(Def));
        StartRoutine(FlyAway(MathF.Max(ShortestFlight, seconds)));
    }

    /// <summary>Removes it at once, without a death.</summary>
    public void Despawn()
    {
        // The state is not asked, so this also cuts short a death or a flight under way. A death
        // cut short during its blasts has not reached PublishDefeat, and then brings neither the
        // defeat event nor the loot.
        if (m_IsRemoved)
            return;

        m_IsRemoved = true;
        StopRoutines();
        StopPatterns();
        ReleasePlayer();
        HideBar();
        TellFlair(static flair => flair.OnDespawn(), "flair.despawn");
        SceneObject.Destroy();
    }

    private void OnHealthDied(DamageInfo info)
    {
        if (State == BossState.Dead || m_IsRemoved)
            return;

        // Must come before Perish is started, or it would stop that as well.
        StopRoutines();
        Brain.Interrupt();
        // A stopped introduction or change of phase no longer reaches its own RemoveLifeInvuln, so
        // the locks it took are handed back here, both in the boss's count and in that of Health.
        while (m_LifeInvulnLocks > 0)
            RemoveLifeInvuln();
        LeaveFight();
        m_Parts.Body.IsSimulated = false;
        Shield.Drop();
        TellFlair(static flair => flair.OnDeath(), "flair.death");
        EventBus.Publish(new BossDyingEvent(Def, Center));
        StartRoutine(Perish(info.Source));
    }

    /// <summary>
    /// The part common to death and flight. The state changes first, so that whatever the later
    /// calls set off already finds the boss Dead: ApplyKnockback, OnHealthDamaged and OnArmorBroken
    /// then do nothing. The bar is not hidden here, because a flight hides it at once and a death
    /// only when the defeat is published.
    /// </summary>
    private void LeaveFight()
    {
        State = BossState.Dead;
        TakeBackToldOfFight();
        ContactEnabled = false;
        Motor.Halt();
        m_Parts.Collider.Enabled = false;
        ReleasePlayer();
        KillSummons();
        ClearArena();
    }

    private IEnumerator<Wait> Perish(SceneObject? killer)
    {
        // Time, record and place are taken before the first wait, so the 1.2 seconds of blasts
        // can't alter what the defeat event reports or where the loot falls.
        float seconds = FightSeconds;
        var (noHit, noHitOfFriend) = (NoHitSoFar, !m_HasHurtFriend);
        var feet = Position;
        ShowFall();
        for (int i = 0; i < Blasts; i++)
        {
            // Every third blast is large, those with i at 2, 5 and 8, so the row ends on a large
            // one.
            ShowBlast(isLarge: i % 3 == 2);
            yield return WaitRealtime(BlastSeconds);
        }

        ShowLastBlast();
        PublishDefeat(new BossDefeatedEvent(Def, seconds, noHit, noHitOfFriend), killer, feet);

        // The first puff is due at once. After that the due time moves in fixed steps, not from
        // the current frame, so a long frame is made up for by one puff in each of the next ones.
        double start = m_ShowTime.Seconds, nextSmoke = start;
        float alpha = Figure.Alpha;
        while (ShownSince(start) < FadeOutSeconds)
        {
            if (m_ShowTime.Seconds >= nextSmoke)
            {
                nextSmoke += SmokeSeconds;
                ShowSmoke();
            }

            // Scales the opacity the figure had when the fade began: after 0.55 of the 1.1
            // seconds, half of it is left.
            Figure.Alpha = alpha * (1f - ShownSince(start) / FadeOutSeconds);
            yield return NextFrame;
        }

        // The last pass of the loop ends a little short of the full time and leaves a trace of
        // opacity.
        Figure.Alpha = 0f;
        yield return WaitRealtime(AfterFadeSeconds);
        Vanish();
    }

    private void ShowFall()
    {
        bool isMini = Def.IsMiniBoss;
        BossSvc.SlowMo(isMini ? 0.4f : 0.3f, isMini ? 0.75f : 1.1f);
        FocusOnDeath(isMini ? 1.4f : 2f);
        Cue.Shake(0.7f);
        Cue.ScreenFlash(Color.White.WithAlpha(0.85f), 0.25f);
        Cue.ChromaticPulse(0.8f, 0.5f);
        BossSvc.Rumble(1f, 0.35f);
        EnemyVoices.PlayBossDeath(Def, Health, Center, m_Parts.VisualScale);
        // The common sound steps back to half volume where the boss has a death voice of its own.
        Sfx("sfx.boss_die", EnemyVoices.HasOwnVoice(Def, "death") ? 0.5f : 1f);
        Figure.SetAnim(BossAnim.Death);
        Renderer.Color = Color.Lerp(Figure.Tint, Color.White, 0.5f);
    }

    /// <summary>The view turns to the boss, but keeps the hero in it.</summary>
    private void FocusOnDeath(float seconds)
    {
        // Raised in every case. What follows concerns only the local camera and is skipped when
        // there is none or it is already focusing.
        NetHooks.Raise(new CameraFocusCue(Center, seconds, Zoom: -1f));
        if (BossSvc.Camera is not { IsFocusing: false } camera)
            return;

        var point = BossTuning.DeathFocusPoint(camera.Camera, Center, PlayerAlive ? PlayerPosition : null);
        NetHooks.Unforwarded(() => BossSvc.Guard.Tell(
            camera, (point, seconds), static (camera, it) => camera.FocusStepIn(it.point, it.seconds), "camera.focus"));
    }

    private void ShowBlast(bool isLarge)
    {
        // Half the size of the box in which blasts may appear. The lower limit of 0.5 keeps them
        // scattered on a very small boss.
        var spread = new Vector2(MathF.Max(0.5f, 0.9f * SpriteHalfWidth), MathF.Max(0.5f, 0.9f * CenterHeight));
        var at = Center + spread * new Vector2(SharedRandom.Range(-1f, 1f), SharedRandom.Range(-1f, 1f));
        string key = isLarge ? "fx.explosion" : "fx.explosion_small";
        Cue.Fx(key, at, SharedRandom.Range(0f, 360f), SharedRandom.Range(0.8f, 1.3f));
        Cue.LightFlash(at, Def.LightColor, intensity: 1.6f, radius: 2.5f, seconds: 0.25f);
        Cue.Flash(Renderer, Color.White, 0.05f);
        Cue.Shake(0.22f);
        Cue.Sfx("sfx.explosion_small", at, volume: 0.8f, pitchVariance: 0.15f);
        Figure.Punch(1.06f, 0.94f);
        Figure.Jitter(BlastSeconds);
    }

    /// <summary>It hangs over the place for as long as the figure takes to fade.</summary>
    private void ShowSmoke()
    {
        var spread = new Vector2(MathF.Max(0.6f, 0.8f * SpriteHalfWidth), MathF.Max(0.4f, 0.6f * CenterHeight));
        var at = Center + spread * new Vector2(SharedRandom.Range(-1f, 1f), SharedRandom.Range(-0.6f, 1f));
        Cue.Fx("fx.smoke", at, scale: 1f, tint: s_Smoke);
    }

    private void ShowLastBlast()
    {
        Cue.Fx("fx.explosion", Center, scale: MathF.Max(2f, 1.6f * CenterHeight));
        Cue.LightFlash(Center, Def.LightColor, intensity: 3f, radius: 8f, seconds: 0.6f);
        Cue.ScreenFlash(Def.LightColor.WithAlpha(0.5f), 0.3f);
        Cue.Shake(0.6f);
        // Given the same length as the fade that Perish starts right after, so both run out
        // together.
        Cue.Dissolve(Renderer, FadeOutSeconds, Def.LightColor);
        Cue.Sfx("sfx.explosion", Center, pitchVariance: 0.05f);
    }

    /// <summary>Whoever strikes the last blow, the news is for both.</summary>
    private void PublishDefeat(BossDefeatedEvent defeat, SceneObject? killer, Vector2 feet)
    {
        using var host = Party.Act(Party.Own);

        // Before what the player has earned by it, unless its name comes to light only now.
        bool hasName = !SecretMinis.IsHidden(Def);
        if (hasName)
            Toast("ui.bosses.defeated", Def.LightColor);
        // Whether the name was known is read before the events go out. One toast is shown, before
        // or after them, even if a handler brings the name to light.
        EventBus.Publish(defeat);
        EventBus.Publish(new EnemyKilledEvent(Def: null, Def, feet, IsElite: Def.IsMiniBoss, IsBoss: true, killer));
        BossSvc.Guard.Tell(BossSvc.Loot, (feet, Def), static (loot, it) => loot.DropBossLoot(it.feet, it.Def), "loot");
        HideBar();
        if (!hasName)
            Toast("ui.bosses.defeated", Def.LightColor);
    }

    private IEnumerator<Wait> FlyAway(float duration)
    {
        double start = Clock.PreciseTime;
        float scale = Figure.Size;
        // t runs from 0 to 1 over the duration. Halfway the figure is 2.25 up, a quarter of the
        // full height because t is squared, and 1.175 times its size. Fading starts at 0.55, and
        // at 0.775 half the opacity is left.
        for (float t = 0f; t < 1f; t = (float)(Clock.PreciseTime - start) / duration)
        {
            Figure.Height = FlightHeight * t * t;
            Figure.Size = scale * (1f + FlightGrowth * t);
            Figure.Alpha = 1f - Maths.InverseLerp(FlightFadeFrom, 1f, t);
            Renderer.Color = Renderer.Color.WithAlpha(Figure.Alpha);
            yield return NextFrame;
        }

        Vanish();
    }

    private void Vanish()
    {
        // Set before the object goes, so a later Despawn returns at once.
        m_IsRemoved = true;
        SceneObject.Destroy();
    }

    /// <summary>What it, its minions and its arena have sent out or inflicted ends with it: nobody dies of a fight that is won.</summary>
    private void ClearArena()
    {
        ClearBullets();
        BossSvc.Guard.Tell(BossSvc.Area, Team.Enemy, static (area, team) => area.ClearTeam(team), "area.clear");
        Cure(Party.Own.Hero);
        Cure(Party.Friend.Hero);

        void Cure(IPlayer? hero)
        {
            if (CombatUtil.StatusOf(hero.OrNone()?.SceneObject).OrNone() is not { } status)
                return;

            // First what this boss has inflicted, then burn, poison and bleed whatever their
            // source, since its minions and arena may have caused them.
            status.ClearFrom(SceneObject);
            foreach (var ailment in s_Lingering)
                status.ClearStatus(ailment);
        }
    }

    /// <summary>
    /// Takes the shots of the whole enemy team, not just the boss's own. A change of phase uses it
    /// too.
    /// </summary>
    private void ClearBullets() =>
        BossSvc.Guard.Tell(BossSvc.Projectiles, Team.Enemy, static (shots, team) => shots.ClearTeam(team, withFx: true), "shots.clear");
}
