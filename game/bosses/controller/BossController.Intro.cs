/*
 * Brings the boss in and opens the fight. Introduce fades the figure in under an invulnerability
 * lock, waits for either the short roar of a mini-boss or the card of a full boss, and hands over
 * to StartFight, which lifts the lock, turns contact on and starts the fight's clock. The rest is
 * what the introduction shares with the endings: the hold on the hero, the health bar and the
 * messages to be taken back. Each of these remembers what the boss itself has done, so undoing it
 * twice, or when nothing was done, is harmless.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Localization;

namespace Veyldrift.Bosses;

// How it comes: a mini-boss with a roar, a boss with a card while the hero stands and looks.
internal sealed partial class BossController
{
    private const float FadeInSeconds = 0.45f;
    private const float MiniRoarSeconds = 0.9f;
    private const float ShortestCardSeconds = 2.2f;
    private const float LongestCardSeconds = 4.5f;
    private const float FirstAttackSeconds = 0.6f;

    private readonly List<string> m_ToldOfFight = [];
    /// <summary>
    /// The hero whose controls this boss has locked, or null while it holds nobody.
    /// </summary>
    private IPlayer? m_LockedPlayer;
    /// <summary>
    /// True only while a bar that this boss has put up is showing.
    /// </summary>
    private bool m_BarShown;
    private bool m_FightStarted;
    private bool m_HasHurtFriend;
    private double m_FightStartTime;

    /// <summary>The hero whom it hunts has not been hurt since the fight began.</summary>
    public bool NoHitSoFar { get; private set; } = true;

    /// <summary>Game time since the introduction ended.</summary>
    private float FightSeconds => m_FightStarted ? (float)(Clock.PreciseTime - m_FightStartTime) : 0f;

    private IEnumerator<Wait> Introduce()
    {
        State = BossState.Intro;
        // Given back in StartFight. If the boss dies before that, OnHealthDied gives it back.
        AddLifeInvuln();
        float size = MathF.Max(1.2f, 1.3f * CenterHeight);
        Cue.Fx(Profile.SpawnFx, Center, scale: size);
        Cue.Fx("fx.spawn", Position, scale: MathF.Max(1.2f, 2f * BodyRadius));
        Cue.LightFlash(Center, Def.LightColor, intensity: 1.6f, radius: 5f, seconds: 0.5f);

        double start = m_ShowTime.Seconds;
        while (ShownSince(start) < FadeInSeconds)
        {
            // Halfway through the 0.45 seconds the figure has half of BaseAlpha.
            Figure.Alpha = BaseAlpha * ShownSince(start) / FadeInSeconds;
            yield return NextFrame;
        }

        Figure.Alpha = BaseAlpha;
        yield return Engine.Wait.For(Def.IsMiniBoss ? RoarAsMini() : ShowCard());
        StartFight();
    }

    private IEnumerator<Wait> RoarAsMini()
    {
        Roar(big: false);

        // That something hunts the hero was told when it grew dark. Only a name is news.
        if (!SecretMinis.IsHidden(Def))
            Toast(Def.IsSecret ? "ui.bosses.secret_hunts" : "ui.bosses.miniboss_appears", Def.LightColor);
        yield return WaitRealtime(MiniRoarSeconds);
    }

    private IEnumerator<Wait> ShowCard()
    {
        // The hero can't dodge from here on, so enemy shots already in the air are removed next.
        HoldPlayer();
        BossSvc.Guard.Tell(BossSvc.Projectiles, Team.Enemy, static (shots, team) => shots.ClearTeam(team, withFx: false), "shots.clear");
        BossSvc.Guard.Tell(
            BossSvc.Camera, Center, static (camera, center) => camera.Focus(center, ShortestCardSeconds, zoom: 1.2f), "camera.focus");

        bool isRead = false;
        Action onRead = () => isRead = true;
        // Without a card nobody would ever call onRead, so it counts as read and the wait ends at
        // the shortest time.
        if (!BossSvc.Guard.Tell(BossSvc.UI, onRead, (ui, onRead) => ui.ShowBossIntro(Def, onRead), "card"))
            isRead = true;

        double start = m_ShowTime.Seconds;
        yield return WaitRealtime(FadeInSeconds);
        Roar(big: true);
        // The card stands for at least 2.2 seconds, 0.45 before the roar and 1.75 after it, even
        // if it is read sooner. Beyond that it waits for the reader, but no longer than 4.5
        // seconds in all.
        yield return WaitRealtime(ShortestCardSeconds - FadeInSeconds);
        while (!isRead && ShownSince(start) < LongestCardSeconds)
            yield return NextFrame;
        ReleasePlayer();
    }

    private void StartFight()
    {
        m_BarShown = BossSvc.Guard.Tell(BossSvc.UI, this, static (ui, boss) => ui.ShowBossBar(boss), "bar");
        RemoveLifeInvuln();
        ContactEnabled = true;
        m_FightStarted = true;
        // FightSeconds answers 0 until the flag above is set, so the introduction never counts
        // towards the time of the fight.
        m_FightStartTime = Clock.PreciseTime;
        SpareWhomItTouches();
        Brain.Rest(FirstAttackSeconds);
        TellFlair(static flair => flair.OnFightStarted(), "flair.started");
    }

    private void Roar(bool big)
    {
        EnemyVoices.PlayBossIntro(Def, Center, m_Parts.VisualScale, big ? 1f : 0.85f);
        // Quieter where the boss has an intro voice of its own, which plays along with it.
        Sfx("sfx.boss_roar", EnemyVoices.HasOwnVoice(Def, "intro") ? 0.4f : 1f);
        Figure.Punch(1.2f, 0.84f);
        Figure.SetAnim(BossAnim.Lift);
        Cue.Shake(big ? 0.4f : 0.2f);
        if (big)
            Cue.ChromaticPulse(0.5f, 0.35f);
        Cue.LightFlash(Center, Def.LightColor, big ? 2.2f : 1.4f, big ? 7f : 4f, 0.45f);
        Cue.Fx("fx.dust", Position, scale: MathF.Max(1.5f, 2.5f * BodyRadius));
        BossSvc.Rumble(big ? 0.6f : 0.3f, 0.15f);
    }

    /// <summary>Unless something else already holds the hero, who then is not the boss's to let go.</summary>
    private void HoldPlayer()
    {
        if (Player.OrNone() is not { ControlsLocked: false } hero)
            return;

        hero.ControlsLocked = true;
        m_LockedPlayer = hero;
    }

    private void ReleasePlayer()
    {
        // Frees the hero who was remembered, not the current Player, who in a party may by now be
        // the other one. ShowCard, LeaveFight and Despawn all call this, and after the first call
        // there is nobody left to free.
        if (m_LockedPlayer.Exists())
            m_LockedPlayer.ControlsLocked = false;
        m_LockedPlayer = null;
    }

    private void HideBar()
    {
        // Flight, defeat and removal all come here. Clearing the flag lets only the first of them
        // reach the UI.
        if (m_BarShown)
            BossSvc.Guard.Try(BossSvc.UI, static ui => ui?.HideBossBar(), "bar");
        m_BarShown = false;
    }

    /// <summary>
    /// Subtracts in double and narrows only the small difference, so long sessions cost no
    /// precision.
    /// </summary>
    private float ShownSince(double start) => (float)(m_ShowTime.Seconds - start);

    /// <summary>A message with the boss's name in it.</summary>
    private void Toast(string locKey, Color color) => Cue.Toast(Loc.T(locKey, BossText.Name(Def)), color: color);

    /// <summary>A message that is only true while it fights.</summary>
    private void TellOfFight(string? text, Color color)
    {
        // Kept word for word, because TakeBackToldOfFight hands the UI the text itself to say
        // which toast is meant.
        if (text is not null)
            m_ToldOfFight.Add(text);
        Cue.Toast(text, color: color);
    }

    private void TakeBackToldOfFight()
    {
        foreach (string text in m_ToldOfFight)
            BossSvc.Guard.Tell(BossSvc.UI, text, static (ui, text) => ui.TakeBackToast(text), "ui.toast");
        m_ToldOfFight.Clear();
    }
}
