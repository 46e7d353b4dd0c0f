using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const double SecondsBetweenSamePopups = 0.8;

    private static readonly Vector2 s_CenterToPopup = new(0f, 0.9f);

    private string? m_LastPopup;
    private double m_LastPopupTime;

    internal void ShowPopup(string textKey, Color color)
    {
        if (textKey == m_LastPopup && Clock.PreciseRealTime - m_LastPopupTime < SecondsBetweenSamePopups)
            return;

        m_LastPopup = textKey;
        m_LastPopupTime = Clock.PreciseRealTime;
        Cue.Sfx("sfx.ui_error", Position, 0.3f, pitchVariance: 0f);
        Cue.TextPopup(Center + s_CenterToPopup, Loc.T(textKey), color, 0.8f);
    }

    internal void OnSkillCast(SkillDef skill)
    {
        m_Visuals.OnCast();
        EventBus.Publish(new SkillUsedEvent(skill));
    }

    private void HandleButtons()
    {
        // The online guest's own game draws its weapon, and the puppet is told which one. The press would take it back.
        if (m_Intent.SwapPressed && !Puppet)
            m_Weapons.Swap();
        if (m_Intent.SkillPressed && IsHubMode)
            ShowPopup("ui.player.not_here", PlayerTuning.WarnRed);
        else if (m_Intent.SkillPressed)
            m_Skill.PressFromInput();

        if (IsHubMode || GuestOwn || (IsCompanion && CoopSeat.CompanionRun is null) || PlayerServices.Potions is not { } potions)
            return;

        if (m_Intent.FlaskPressed)
            PlayerServices.Try((Hero: this, potions), static it => it.Hero.UseFlask(it.potions), "potions.UseFlask");
        if (m_Intent.PotionPressed)
            PlayerServices.Try((Hero: this, potions), static it => it.Hero.DrinkPotion(it.potions), "potions.DrinkCarried");
    }

    private void UseFlask(IPotionService potions)
    {
        if (potions.UseFlask())
            m_Visuals.OnCast();
        else
            ShowPopup(potions.FlaskCharges < 1 ? "ui.player.flask_empty" : "ui.player.full_health", PlayerTuning.WarnRed);
    }

    private void DrinkPotion(IPotionService potions)
    {
        if (potions.CarriedPotion is null)
            ShowPopup("ui.player.no_potion", PlayerTuning.WarnRed);
        else if (potions.DrinkCarried())
            m_Visuals.OnCast();
    }
}
