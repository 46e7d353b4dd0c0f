/*
 * Carries out the button presses found in m_Intent: weapon swap, skill, flask and potion. What
 * cannot be done is told through ShowPopup, which also holds back quick repeats. A puppet's
 * messages go out through NetHooks and Cue.TellTo instead of being played here, and it never swaps
 * weapons from a press.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const double SecondsBetweenSamePopups = 0.8;

    private static readonly Vector2 s_CenterToPopup = new(0f, 0.9f);
    private static readonly Vector2 s_CenterToPopupOverName = new(0f, 1.4f);

    /// <summary>
    /// Only the latest text is remembered, so two different texts in turn are both shown.
    /// </summary>
    private string? m_LastPopup;
    private double m_LastPopupTime;

    /// <summary>Two players who meet online have their names over their heroes.</summary>
    private bool HasName => GuestOwn || Party.Friend.IsOnline;

    internal void ShowPopup(string textKey, Color color)
    {
        // The online guest's own game knows of its weapons, and has said so.
        if (Puppet && NetHooks.GuestTurn)
            return;
        // A repeat that is dropped does not renew the time: with a text shown at 0 s, the same one
        // is dropped at 0.5 s and shown at 0.9 s, even if the button is hammered.
        if (textKey == m_LastPopup && Clock.PreciseRealTime - m_LastPopupTime < SecondsBetweenSamePopups)
            return;

        m_LastPopup = textKey;
        m_LastPopupTime = Clock.PreciseRealTime;
        if (Puppet)
        {
            NetHooks.Raise(new SoundCue("sfx.ui_error", Position, 0.3f, Pitch: 1f, Variance: 0f));
            Cue.TellTo(this, Loc.T(textKey), color);
            return;
        }

        Cue.Sfx("sfx.ui_error", Position, 0.3f, pitchVariance: 0f);
        Cue.TextPopup(Center + (HasName ? s_CenterToPopupOverName : s_CenterToPopup), Loc.T(textKey), color, 0.8f);
    }

    internal void OnSkillCast(SkillDef skill)
    {
        m_Visuals.OnCast();
        EventBus.Publish(new SkillUsedEvent(skill, this));
    }

    /// <summary>
    /// Swap and skill come before the return below, so they are still handled where flask and
    /// potion are not. In town a skill press only brings the message.
    /// </summary>
    private void HandleButtons()
    {
        // The online guest's own game draws its weapon, and the puppet is told which one. The press would take it back.
        if (m_Intent.SwapPressed && !Puppet)
            m_Weapons.Swap();
        if (m_Intent.SkillPressed && IsHubMode)
            SayNotInTown();
        else if (m_Intent.SkillPressed)
            m_Skill.PressFromInput();

        // Flask and potion presses pass without a message in town, for GuestOwn, for a friend
        // without a run, and while there is no potion service.
        if (IsHubMode || GuestOwn || (IsFriend && Party.Friend.Run is null) || PlayerServices.Potions is not { } potions)
            return;

        // Hero and service travel in the tuple because a static lambda cannot capture them.
        if (m_Intent.FlaskPressed)
            PlayerServices.Try((Hero: this, potions), static it => it.Hero.UseFlask(it.potions), "potions.UseFlask");
        if (m_Intent.PotionPressed)
            PlayerServices.Try((Hero: this, potions), static it => it.Hero.DrinkPotion(it.potions), "potions.DrinkCarried");
    }

    private void SayNotInTown()
    {
        if (!Puppet)
            ShowPopup("ui.player.not_here", PlayerTuning.WarnRed);
    }

    private void UseFlask(IPotionService potions)
    {
        // The reason is worked out after the refusal: with no charge left the flask is called
        // empty, and any other refusal is put down to full health.
        if (potions.UseFlask())
            m_Visuals.OnCast();
        else
            ShowPopup(potions.FlaskCharges < 1 ? "ui.player.flask_empty" : "ui.player.full_health", PlayerTuning.WarnRed);
    }

    private void DrinkPotion(IPotionService potions)
    {
        // Having no potion is checked first, so that it gets its own message. A carried potion
        // that is not drunk brings neither the cast nor a popup.
        if (potions.CarriedPotion is null)
            ShowPopup("ui.player.no_potion", PlayerTuning.WarnRed);
        else if (potions.DrinkCarried())
            m_Visuals.OnCast();
    }
}
