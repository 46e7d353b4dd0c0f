/*
 * Draws one HeroActions snapshot per tick by comparing it with m_Shown, the snapshot drawn before.
 * Show hands both to one method per control and stores the new one last, so that all of them
 * compare with the same old state. A null m_Shown, left by SetMode and Bind, counts as a change
 * for every control and so redraws the whole set. The ready flash and the most dashes seen are
 * kept apart from the snapshot, because they depend on time and on earlier ticks.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

// Only what has changed since the last frame is drawn, and swells if the player should notice.
internal sealed partial class HudControls
{
    private static readonly Color s_Unaffordable = new(0.45f, 0.45f, 0.55f);
    private static readonly Color s_EmptyFlask   = new(0.4f, 0.4f, 0.45f, 0.8f);
    private static readonly Color s_SpentDash    = new(0.25f, 0.22f, 0.28f, 0.9f);

    private void Show(in HeroActions now, float deltaTime)
    {
        var last = m_Shown;
        ShowWeapon(now, last);
        ShowOther(now, last);
        ShowCharge(now.Charge01, last?.Charge01);
        ShowSkill(now, last);
        ShowReadyFlash(deltaTime);
        ShowDash(now, last);
        ShowFlask(now.FlaskCharges, last?.FlaskCharges);
        ShowPotion(now.Potion, last);
        m_Buttons.RefreshGlyphs();
        m_Shown = now;
    }

    /// <summary>
    /// Rarity and upgrade are compared along with the weapon, since each of them alters the rim,
    /// the aura or the corner text.
    /// </summary>
    private void ShowWeapon(in HeroActions now, in HeroActions? last)
    {
        if (last is { } old && (old.Weapon, old.WeaponRarity, old.WeaponUpgrade) == (now.Weapon, now.WeaponRarity, now.WeaponUpgrade))
            return;

        var attack = m_Buttons.Attack;
        var color = RarityColors.Of(now.WeaponRarity);
        bool isCommon = now.WeaponRarity == Rarity.Common;
        CoreWidgets.SetWeaponIcon(attack.Icon, now.Weapon, "ui.btn_attack");
        // The rim moves 40% of the way to Ember for a common weapon but only 12% for others, so a
        // rarer colour stays recognisable.
        attack.Rim!.Color = now.Weapon is null ? UITheme.Ember : Color.Lerp(color, UITheme.Ember, isCommon ? 0.4f : 0.12f);
        attack.SetAura(color.WithAlpha(now.Weapon is null || isCommon ? 0f : 0.35f));
        attack.Corner!.Text = now.WeaponUpgrade > 0 ? $"+{now.WeaponUpgrade}" : "";
        // Nothing swells on the first draw or when the hero had no weapon before, as there was
        // nothing to change from.
        if (last?.Weapon is not null)
            attack.Punch.Punch(0.2f, 0.3f);
    }

    private void ShowOther(in HeroActions now, in HeroActions? last)
    {
        if (last is { } old && (old.Other, old.OtherRarity) == (now.Other, now.OtherRarity))
            return;

        var swap = m_Buttons.Swap;
        // TouchCluster.SetMode switches this button off, and the redraw that follows in a run
        // brings it back here if there is a second weapon.
        swap.Root.Active = now.Other is not null;
        swap.Glyph?.SetLit(now.Other is not null);
        if (now.Other is null)
            return;

        CoreWidgets.SetWeaponIcon(swap.Icon, now.Other, "ui.btn_swap");
        swap.Rim!.Color = RarityColors.Of(now.OtherRarity);
        swap.SetAura(swap.Rim.Color.WithAlpha(0.4f));
        swap.Punch.Punch(0.25f, 0.3f);
    }

    /// <summary>
    /// Runs on every tick without a comparison, because a charge moves all the time while it builds
    /// up.
    /// </summary>
    private void ShowCharge(float charge, float? last)
    {
        m_Buttons.Charge.Active = charge > 0.001f;
        m_Buttons.ChargeFill.FillAmount = charge;
        m_Buttons.ChargeFill.Color = charge < 1f ? UITheme.Gold : Color.White;
        // Swells once, on reaching full: 0.97 to 1 does it, 1 to 1 does not, and a null last
        // compares as false.
        if (charge >= 1f && last < 1f)
            m_Buttons.Attack.Punch.Punch(0.12f, 0.2f);
    }

    private void ShowSkill(in HeroActions now, in HeroActions? last)
    {
        var button = m_Buttons.Skill;
        bool isNew = last is null || last.Value.Skill != now.Skill;
        if (isNew)
            ShowNewSkill(button, now.Skill);
        // Set before the early return, so that the glyph also goes dark when the skill is taken
        // away.
        button.Glyph?.SetLit(now.Skill is not null && now.SkillReady && now.SkillAffordable);
        if (now.Skill is null)
            return;

        button.Shade!.FillAmount = now.SkillCooldown01;
        // HeroActions.Of rounds the seconds up, so 0.2 seconds left still reads 1 and the number
        // goes only when the cooldown is over.
        if (now.SkillSeconds > 0)
            button.Center!.SetNumber(now.SkillSeconds);
        else
            button.Center!.SetText("");
        button.Icon.Color = now.SkillAffordable ? Color.White : s_Unaffordable;
        button.Corner!.Color = now.SkillAffordable ? UITheme.Energy : UITheme.Bad;

        // Only a skill that was already shown and was cooling down flashes; one newly equipped and
        // ready at once does not. As isNew is false here, last cannot be null.
        if (!isNew && now.SkillReady && !last!.Value.SkillReady)
        {
            button.Punch.Punch(0.3f, 0.35f);
            m_ReadyFlash = 1f;
        }
    }

    private static void ShowNewSkill(ActionButton button, SkillDef? skill)
    {
        button.Root.Active = skill is not null;
        if (skill is null)
            return;

        // The skill's own key is tried first, then a key made from its id, and the general skill
        // button picture comes last.
        var icon = CoreSprites.Try(skill.IconKey).OrNone() ?? CoreSprites.Try("icon.skill." + skill.Id);
        CoreWidgets.SetIcon(button.Icon, icon.OrNone() ?? CoreSprites.Try("ui.btn_skill"));
        button.Corner!.Text = skill.EnergyCost > 0f ? $"{Maths.RoundToInt(skill.EnergyCost)}" : "";
    }

    /// <summary>
    /// Called after ShowSkill, so a flash set to 1 loses its first step in the same tick. At 2.5
    /// per second it is gone after 0.4 seconds, and the rim is then back at the Xp colour and its
    /// usual opacity.
    /// </summary>
    private void ShowReadyFlash(float deltaTime)
    {
        m_ReadyFlash = MathF.Max(0f, m_ReadyFlash - ReadyFlashFadePerSecond * deltaTime);
        var rim = m_Buttons.Skill.Rim!;
        rim.Color = Color.Lerp(UITheme.Xp, Color.White, m_ReadyFlash);
        rim.Tint = Color.White.WithAlpha(Maths.Lerp(ActionButton.RimAlpha, 1f, m_ReadyFlash));
    }

    private void ShowDash(in HeroActions now, in HeroActions? last)
    {
        int charges = Math.Max(0, now.DashCharges);
        // The shade shows the recharge only when no charge is left. It is set before the early
        // return, because the recharge moves on while the number of charges stands still.
        m_Buttons.Dash.Shade!.FillAmount = charges == 0 ? now.DashRecharge01 : 0f;
        if (last?.DashCharges == now.DashCharges)
            return;

        // The number of pips only grows until Bind sets it back to 1, so a spent dash stays
        // visible as a dark pip: after 2 were seen, 1 charge still shows 2 pips.
        m_MostDashesSeen = Math.Clamp(charges, m_MostDashesSeen, ActionButtons.MostDashes);
        m_Buttons.Dash.Glyph?.SetLit(charges > 0);
        for (int i = 0; i < m_Buttons.DashPips.Length; i++)
        {
            var (root, face) = m_Buttons.DashPips[i];
            root.Active = m_MostDashesSeen > 1 && i < m_MostDashesSeen;
            // Centres the row on the button: with a spacing of 6, two pips stand at -3 and 3, and
            // three at -6, 0 and 6.
            root.AnchoredPosition = root.AnchoredPosition with { X = m_Buttons.PipSpacing * (i - (m_MostDashesSeen - 1) / 2f) };
            face.Color = i < charges ? UITheme.Text : s_SpentDash;
        }

        // Only the return from no charges at all swells; a null last compares as false and stays
        // still.
        if (last?.DashCharges <= 0)
            m_Buttons.Dash.Punch.Punch(0.2f, 0.25f);
    }

    private void ShowFlask(int charges, int? last)
    {
        // A null last never equals a number, so the first draw passes here but skips the swelling
        // below.
        if (charges == last)
            return;

        var flask = m_Buttons.Flask;
        flask.Corner!.SetNumber(charges);
        flask.Corner.Color = charges > 0 ? UITheme.Text : UITheme.Bad;
        flask.Icon.Color = charges > 0 ? Color.White : s_EmptyFlask;
        flask.Glyph?.SetLit(charges > 0);
        if (last is not null)
            flask.Punch.Punch(0.2f, 0.25f);
    }

    private void ShowPotion(PotionDef? potion, in HeroActions? last)
    {
        if (last is { } old && old.Potion == potion)
            return;

        var button = m_Buttons.Potion;
        button.Root.Active = potion is not null;
        // The ghost picture is optional, and shows only while no potion is carried.
        if (button.Ghost.Exists())
            button.Ghost.Enabled = potion is null;
        button.Glyph?.SetLit(potion is not null);
        if (potion is null)
            return;

        CoreWidgets.SetIcon(button.Icon, CoreSprites.Or(potion.IconKey, CoreSprites.FirstFrame("item.flask_blue")));
        button.Rim!.Color = RarityColors.Of(potion.Rarity);
        button.SetAura(button.Rim.Color.WithAlpha(0.4f));
        button.Punch.Punch(0.35f, 0.3f);
    }
}
