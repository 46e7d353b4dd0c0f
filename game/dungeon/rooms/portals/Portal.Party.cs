/*
 * Decides who may go through the portal, asks the players first where needed, and then runs the
 * portal's action. Use leads to Ask if there is a question, and on a yes to Agree, which may put
 * the question to the host as well before GoThrough. m_Asked remembers by seat who is still
 * reading, so that questions can be called off. MayUse is checked at the press and again after an
 * answer, because the party may have moved in between.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// In an online game nobody goes on alone.
public sealed partial class Portal
{
    /// <summary>
    /// Measured from the portal's feet to the other player, and compared squared: an offset of (3,
    /// 4) gives 25 and passes 30.25, while (4, 4) gives 32 and does not.
    /// </summary>
    private const float PartyRadius = 5.5f;
    private const float NoticeGapSeconds = 4f;

    private static readonly Color s_UseLight = new(0.8f, 0.6f, 1f);

    private static readonly Notice s_WaitForPartner = new("ui.coop.wait_partner", "Waiting for your partner to reach the gate.");
    private static readonly Notice s_PartnerWaits = new("ui.coop.partner_waits", "Your partner is waiting at the gate.");
    private static readonly Notice s_HostStarts = new("ui.coop.host_starts", "The host starts the run here.");
    private static readonly Notice s_PartnerReady = new("ui.coop.partner_ready", "Your partner is ready at the gate.");
    private static readonly Notice s_PartnerAsked = new("ui.coop.partner_asked", "Your partner is asked, too.");
    private static readonly Notice s_PartnerStays = new("ui.coop.partner_stays", "Your partner wants to stay a little longer.");

    // By seat. One of two players online may still read what the other has answered.
    private readonly PortalQuestion?[] m_Asked = new PortalQuestion?[Party.MostMembers];

    /// <summary>
    /// In real time, and for the other player's notice alone.
    /// </summary>
    private float m_NextPartnerNotice;

    /// <summary>
    /// False is also the neutral answer, so a hero whose state cannot be asked does not hold up the
    /// partner.
    /// </summary>
    private static bool IsAlive([NotNullWhen(true)] IPlayer? hero) =>
        hero.Exists() && DRefs.Guard.Ask(hero, static hero => hero.IsAlive, "portal.partner", neutral: false);

    private void Use(IPlayer user)
    {
        if (!MayUse(user))
            return;

        // Without a question, or without a UI to show it, the use goes straight on.
        if (Question?.Invoke() is { } question && GameServices.Get<IUIService>() is { } ui)
            Ask(user, question, ui);
        else
            GoThrough();
    }

    private void Ask(IPlayer user, PortalQuestion question, IUIService ui)
    {
        // Kept in a local, because the answer comes later, when another player may be the acting
        // one.
        int seat = Party.Acting.Index;
        m_Asked[seat] = question;
        ui.ShowConfirm(Loc.T(question.TitleKey), question.Body, Loc.T(question.ConfirmKey), Confirm, Cancel);

        void Cancel() => m_Asked[seat] = null;

        void Confirm()
        {
            // The seat is cleared before going on, or GoThrough would find this answered question
            // still open and call it off.
            Cancel();
            Agree(user);
        }
    }

    /// <summary>The party may have parted while one of them read.</summary>
    private void Agree(IPlayer user)
    {
        if (!MayUse(user))
            return;

        // A guest's yes is enough if the host is dead or has nothing to be asked. Otherwise the
        // host decides, and his yes comes back here with him as the user, which leads to
        // GoThrough.
        if (Party.IsGuest(user) && Party.Own.Hero.OrNone() is { IsAlive: true } host && QuestionFor(host) is { } question)
            AskHost(host, user, question);
        else
            GoThrough();
    }

    private PortalQuestion? QuestionFor(IPlayer hero)
    {
        // Question is invoked in the name of the given hero, so the answer fits that player and
        // not the one who pressed.
        using (Party.Act(hero))
            return Question?.Invoke();
    }

    /// <summary>What stays behind is lost for both, and an online guest may be a stranger.</summary>
    private void AskHost(IPlayer host, IPlayer guest, PortalQuestion question)
    {
        DRefs.ToastTo(guest, s_PartnerAsked.Text, m_Color, "portal.notice");
        // A host who is already reading gets no second question; his answer to the open one
        // decides.
        if (m_Asked[Party.Own.Index] is not null || GameServices.Get<IUIService>() is not { } ui)
            return;

        // The guest is acting up to here; the host's question has to be opened in the host's name.
        // This ends with the method, before any answer.
        using var seat = Party.Act(Party.Own);
        m_Asked[Party.Own.Index] = question;
        ui.ShowConfirm(Loc.T(question.TitleKey), question.Body, Loc.T(question.ConfirmKey), Confirm, Cancel);

        void Confirm()
        {
            m_Asked[Party.Own.Index] = null;
            Agree(host);
        }

        void Cancel()
        {
            m_Asked[Party.Own.Index] = null;
            if (guest.Exists() && !m_IsUsed)
                DRefs.ToastTo(guest, s_PartnerStays.Text, m_Color, "portal.notice");
        }
    }

    private void GoThrough()
    {
        // Set before questions are called off: AskHost's Cancel reads it, and must not tell the
        // guest that the host stays when the party is leaving.
        m_IsUsed = true;
        // A portal that just opens something for its user leaves the other player's question
        // alone.
        if (!AsksUser)
            CallOffQuestions();
        Cue.Sfx("sfx.portal", Feet);
        Cue.LightFlash(Feet + Vector2.Up, s_UseLight, intensity: 1.6f, radius: 5f, seconds: 0.5f);
        Cue.Fx(m_Frame.Exists() ? "fx.sparkle" : "fx.portal", Feet + Vector2.Up, scale: 1.3f, tint: m_Color);
        Cue.Haptic(0.3f, 0.06f);
        // Without an action the portal stays used. With one, the result of Try decides, so a
        // failed action leaves the portal usable.
        if (m_OnUse is null)
            return;

        // Where the party goes is the host's run, whoever steps through first.
        using (Party.Act(AsksUser ? Party.Acting : Party.Own))
            m_IsUsed = DRefs.Try(m_OnUse, "portal.use");
    }

    private void CallOffQuestions()
    {
        if (m_Asked[Party.Own.Index] is not null)
            GameServices.Get<IUIService>()?.CancelConfirms();
        if (m_Asked[Party.Friend.Index] is not null)
            Party.Friend.Screen?.CallOffQuestions();
    }

    /// <summary>The friend may have changed what one of them is still asked about.</summary>
    private void TickQuestions()
    {
        // Runs from every tick, so while the friend is reading, Question is invoked each time and
        // should change nothing by itself.
        if (m_Asked[Party.Friend.Index] is not { } asked || Party.Friend.Screen is not { } guest)
            return;

        using (Party.Act(Party.Friend))
        {
            if (!asked.IsMuchLike(Question?.Invoke()))
                guest.CallOffQuestions();
        }
    }

    /// <summary>
    /// The order matters, because MayPartyGo sends notices: a used portal is refused in silence.
    /// </summary>
    private bool MayUse(IPlayer user) => (Reusable || !m_IsUsed) && MayPartyGo(user);

    private bool MayPartyGo(IPlayer? user)
    {
        if (!user.Exists() || !Party.Friend.IsOnline)
            return true;

        var other = Party.OtherThan(user);
        if (HostStarts && Party.IsFriend(user))
        {
            Tell(user, s_HostStarts, other, s_PartnerReady);
            return false;
        }

        // Here the user may start. The other player holds up the portal only if alive, not away
        // and too far off.
        if (HostStarts || !IsAlive(other) || BusyHero.IsAway(other) || (other.Position - Feet).LengthSquared <= PartyRadius * PartyRadius)
            return true;

        if (BusyHero.IsNoticed(other) && Party.IsFriend(other))
            DRefs.ToastTo(user, Loc.T("ui.coop.busy", Party.Friend.Label), m_Color, "portal.notice");
        else
            Tell(user, s_WaitForPartner, other, s_PartnerWaits);
        return false;
    }

    /// <summary>The user is told at every press, the other only now and then.</summary>
    private void Tell(IPlayer user, Notice notice, IPlayer? other, Notice otherNotice)
    {
        DRefs.ToastTo(user, notice.Text, m_Color, "portal.notice");
        if (!other.Exists() || Clock.RealTime < m_NextPartnerNotice)
            return;

        DRefs.ToastTo(other, otherNotice.Text, m_Color, "portal.notice");
        // After a notice at second 10, the other player hears nothing more before second 14,
        // however often the user presses.
        m_NextPartnerNotice = Clock.RealTime + NoticeGapSeconds;
    }

    private readonly record struct Notice(string Key, string Fallback)
    {
        /// <summary>
        /// Looked up at each reading, not when the static notices are made.
        /// </summary>
        public string Text => Loc.TOr(Key, Fallback);
    }
}
