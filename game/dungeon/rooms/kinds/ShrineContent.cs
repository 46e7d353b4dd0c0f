/*
 * Decides what happens when a hero uses the shrine. Use leads to one of three ways by the room's
 * variant: the flask is refilled, or boons are offered, with or without a payment in blood first.
 * m_IsBusy holds off further use while a choice is open, and MarkUsed ends the shrine's service
 * through m_IsUsed. A refusal leaves both flags alone, so the hero may try again.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>An altar or a fountain that blesses once: with a boon, with a boon paid for in blood, or with a full flask.</summary>
internal sealed partial class ShrineContent : RoomContent
{
    private const float BloodPrice = 0.2f;

    private static readonly Color s_RefusalColor = new(1f, 0.45f, 0.45f);
    private static readonly Color s_FlaskColor = new(0.55f, 0.75f, 1f);
    private static readonly Color s_BloodFlash = new(0.6f, 0f, 0.05f, 0.35f);
    private static readonly Color s_UsedAltar = new(0.5f, 0.5f, 0.55f);

    private bool m_IsUsed;

    // A choice of boons is open, so the other hero has to wait.
    private bool m_IsBusy;

    private bool IsBlood => Plan.Variant == RoomVariant.ShrineBlood;

    private bool IsMana => Plan.Variant == RoomVariant.ShrineMana;

    /// <summary>
    /// The first test keeps a flask without any charges from counting as full: 3 of 3 is full, 0 of
    /// 0 is not.
    /// </summary>
    private static bool IsFull(IPotionService flask) => flask.FlaskMaxCharges >= 1 && flask.FlaskCharges >= flask.FlaskMaxCharges;

    private void Use(IPlayer hero)
    {
        if (m_IsUsed || m_IsBusy)
            return;

        if (IsMana)
            FillFlask();
        else if (IsBlood)
            Sacrifice(hero);
        else
            OfferBoons();
    }

    private void FillFlask()
    {
        if (DRefs.Potions is not { } potions)
        {
            StaySilent();
            return;
        }

        // A full flask returns before MarkUsed, so the blessing is kept for later.
        if (DRefs.Guard.Ask(potions, IsFull, "potions.query", neutral: false))
        {
            Cue.Tell(Loc.T("msg.dungeon.flask_full"));
            return;
        }

        DRefs.Try(potions, static potions => potions.RefillFlask(), "potions.refill");
        MarkUsed();
        Cue.Tell(Loc.T("msg.dungeon.flask_refilled"), color: s_FlaskColor);
    }

    private void Sacrifice(IPlayer hero)
    {
        // Checked with the same price that is taken below, and before anything is lost.
        if (!RoomKit.CanBleed(hero, BloodPrice))
        {
            Cue.Tell(Loc.T("msg.dungeon.blood_too_weak"), color: s_RefusalColor);
            Cue.UiSound("sfx.ui_error");
            return;
        }

        // Paid before the boons are drawn, which is why OfferBoons and ShowChoice treat a blood
        // shrine differently when they have nothing to show.
        RoomKit.Bleed(hero, BloodPrice, Room.SceneObject);
        Cue.ScreenFlash(s_BloodFlash, 0.25f);
        OfferBoons();
    }

    private static void StaySilent() => Cue.Tell(Loc.T("msg.dungeon.altar_silent"));

    /// <summary>
    /// Meant to run once: a second call would darken the altar again. Each colour channel goes
    /// halfway to the used one, so a white altar's red falls from 1 to 0.75.
    /// </summary>
    private void MarkUsed()
    {
        m_IsUsed = true;
        m_Light = DungeonLights.Dim(m_Light, 0.35f);
        if (m_Altar.Exists())
            m_Altar.Color = Color.Lerp(m_Altar.Color, s_UsedAltar, 0.5f);
    }
}
