/*
 * Builds the boon screen and deals a set of faces onto its reusable cards. Build creates all
 * widgets once. Show reads the current m_Question to decide which buttons and hints appear and
 * where a gamepad starts, then halts the world if needed, lays the cards down unseen and starts
 * dealing them out. Tick keeps the streaks moving and listens for the wish to leave.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.UI;

// What it shows, and where.
public sealed partial class CoreBoonScreen
{
    private const int MaxCards = 4;
    private const float CardGap = 14f;
    private const float RowMargin = 12f;

    // How far the HUD reaches in from either side.
    private const float HudColumnWidth = 156f;

    private static readonly Vector2 s_ButtonSize = new(96f, 22f);

    private readonly ChoiceCard[] m_Cards = new ChoiceCard[MaxCards];
    private UIRect m_Row = null!;
    private WhoseChoice m_Whose = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Subtitle = null!;
    private CanvasText m_Hint = null!;
    private Button m_Reroll = null!;
    private Button m_Leave = null!;
    private CoreSparkleBurst m_Burst = null!;
    /// <summary>
    /// Kept between showings and passed by reference, so that the gamepad's starting point can be
    /// replaced for each question.
    /// </summary>
    private UIPadDefault? m_PadDefault;

    /// <summary>For a heading at the top of the screen, which the HUD leaves room for only in the middle.</summary>
    internal static void BetweenHudColumns(CanvasText heading, float fromTop, float height) => heading.Rect.Stretch(
        Anchor.TopLeft, Anchor.TopRight, new Padding(HudColumnWidth, HudColumnWidth, Top: fromTop, Bottom: -fromTop - height));

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.84f);
        CoreWidgets.Glow(Rt, new Color(1f, 0.5f, 0.2f, 0.16f), new(620f, 300f), "Hearth").Rect.AnchoredPosition = new(0f, -30f);
        CoreEmberField.Create(Rt, count: 20).Intensity = 0.6f;

        var area = UIKit.SafeArea(Rt);
        m_Whose = new WhoseChoice(area);
        m_Title = CoreWidgets.Header(area, null, 16f, UITheme.Gold, "Title");
        m_Subtitle = UIKit.Text(area, null, 10f, UITheme.TextDim, name: "Subtitle");
        m_Row = area.AddChild("Cards");
        for (int i = 0; i < MaxCards; i++)
        {
            // Copied for each pass, so that every card's click reports its own index and not the
            // loop's last value.
            int index = i;
            m_Cards[i] = new ChoiceCard(m_Row, i, () => Pick(index));
        }

        m_Hint = UIKit.Text(area, null, 8f, UITheme.TextDim, name: "Hint");
        m_Reroll = CoreWidgets.IconTextButton(
            area, CoreSprites.Try("ui.icon_ad"), null, Reroll, ButtonStyle.Gold, 10f, out var rerollLabel, "Reroll");
        m_Leave = UIKit.LocButton(area, "ui.core.choice.leave", LeaveChoice, ButtonStyle.Ghost, 10f, "Leave");
        m_Burst = CoreSparkleBurst.Create(Rt, count: 24);

        UIKit.Localize(rerollLabel, "ui.core.boon.reroll");
        CorePadPrompt.HideForPad(m_Hint);
        Place();
    }

    protected override void Tick(float deltaTime)
    {
        // Runs for all cards, the inactive ones too; it only sets a colour and a position, so that
        // does no harm.
        foreach (var card in m_Cards)
            card.TickStreak();

        // Not while they are dealt: the same button has just used what asks.
        if (CanLeave && InputFocus.Hears(this) && WantsBack())
            LeaveChoice();
    }

    /// <summary>By its key, an online guest always comes to the menu, whatever the host asks.</summary>
    private bool WantsBack() => CoreKeys.ScreenPad?.WasPressed(Deed.Back) == true
        || (!GuestSeat.Active && PlayerDevices.HasKeys(Asks) && Array.Exists(Deeds.Of(Deed.Back).Keys, Keyboard.WasPressed));

    private void Place()
    {
        m_Subtitle.Rect.Place(Anchor.Top, new(500f, 14f), new(0f, -38f));
        // Four cards with three gaps need 4 * 150 + 3 * 14 = 642 units, which this width holds.
        m_Row.Place(Anchor.Middle, new(656f, ChoiceCard.Height), new(0f, -4f));
        m_Hint.Rect.Place(Anchor.Bottom, new(300f, 10f), new(0f, 10f));
        m_Reroll.Rect.Place(Anchor.BottomRight, s_ButtonSize, new(-10f, 18f));
        // At the bottom in the middle on desktop, in the left corner elsewhere.
        m_Leave.Rect.Place(GamePlatform.IsDesktop ? Anchor.Bottom : Anchor.BottomLeft, s_ButtonSize, new(GamePlatform.IsDesktop ? 0f : 10f, 8f));

        UIKit.FitLine(m_Title, min: 8f);
        UIKit.FitLine(m_Subtitle, min: 7f);
        UIKit.FitLine(m_Hint, min: 6f);
        m_Subtitle.Style = TextStyle.Italic;
    }

    /// <summary>
    /// Needs m_Question to be set beforehand, as most of what is shown or hidden here depends on
    /// it. A reroll uses the same path, with its own fade time and a fresh start for gamepad
    /// navigation.
    /// </summary>
    private void Show(string? title, string? subtitle, CardFace[] faces, bool isReroll = false)
    {
        m_Whose.Show();
        // Read after m_Whose.Show, which settles whether its line takes up the top of the screen
        // and pushes the title down.
        BetweenHudColumns(m_Title, fromTop: m_Whose.IsShown ? WhoseChoice.Height : 14f, height: m_Whose.IsShown ? 18f : 20f);
        m_Title.Text = title;
        m_Subtitle.Text = subtitle;
        m_Hint.Rect.Active = m_Question!.IsBoonOffer;
        UIKit.Localize(m_Hint, faces.Length == 1 ? "ui.core.boon.hint_one" : "ui.core.boon.hint");
        m_Reroll.Rect.Active = m_Question.Reroll is not null;
        // Enabled again with each deal, whatever state the last one left it in.
        m_Reroll.Interactable = true;
        // A leaving card takes the place of this button, so it appears only if leaving is allowed
        // and no card does that job.
        m_Leave.Rect.Active = m_Question is { CanLeave: true, LeavingCard: < 0 };

        // Where one card changes nothing, a gamepad begins with that.
        int first = m_Question.LeavingCard < 0 ? m_Question.FirstCard : m_Question.LeavingCard;
        // An index outside the cards gives null here, and so no card to begin with, instead of an
        // exception.
        UIPadDefault.Set(ref m_PadDefault, m_Cards.ElementAtOrDefault(first)?.Face);

        if (isReroll)
            CorePadNav.BeginAnew(Rt);
        HaltWorld();
        // Before DealOut, so that the cards have their faces and places, and are hidden, when the
        // dealing begins.
        LayDown(faces);
        ShowView(isReroll ? ShowSecondsOnReroll : ShowSeconds);
        PlaySequence(DealOut(faces.Length, isReroll));
    }

    /// <summary>Between two acts the game stands still already, and a guest's hero is in the host's care.</summary>
    private void HaltWorld()
    {
        // The pattern also holds when there is no Time at all, so the halt begins then too. It is
        // left out only for a guest or when the game is paused already.
        if (!GuestSeat.Active && CoreRefs.Time is not { IsPaused: true })
            m_Halt.Begin();
    }

    /// <summary>More cards than fit side by side are dealt smaller.</summary>
    private void LayDown(CardFace[] faces)
    {
        float pitch = ChoiceCard.Width + CardGap;
        // The last card has no gap after it, hence the one taken off.
        float width = pitch * faces.Length - CardGap;
        // As long as the parent has no usable width, the reference width is used to work out the
        // scale.
        float room = m_Row.Parent!.Width > 1f ? m_Row.Parent.Width : UIKit.ReferenceSize.X;
        // Only ever shrinks the row. Four cards are 642 wide; in a room of 600 they get (600 - 12)
        // / 642, about 0.92, which leaves the margin free.
        m_Row.Scale = Vector2.One * MathF.Min(1f, (room - RowMargin) / width);

        foreach (var (i, card) in m_Cards.Index())
        {
            card.Root.Active = i < faces.Length;
            // Offsets are taken from the middle, before the row's scale: four cards stand at -246,
            // -82, 82 and 246.
            if (i < faces.Length)
                card.LayDown(faces[i], (i - (faces.Length - 1) / 2f) * pitch);
        }
    }
}
