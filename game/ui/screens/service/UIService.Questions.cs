/*
 * Each question wraps the caller's callback first, then hands Ask a local Show and a fallback that
 * calls the same wrapped callback with a neutral answer. Ask runs Show through Safe, and the
 * fallback runs if there is no Show or it threw. Questions that can appear on the guest's screen
 * also pass their callback through Party.Wrap, and choose between GuestUI and the local view only
 * inside Show. The fallback runs before the method returns, so a caller must be ready for its
 * callback during the call itself.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.UI;

// What the caller waits for. If there is nothing to show, or showing it fails, the neutral answer comes at once.
public sealed partial class UIService
{
    public void ShowConfirm(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null) =>
        AskToConfirm(title, body, confirmText, onConfirm, onCancel, isStrict: false);

    public void ShowConfirmStrict(
        string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null, string? cancelText = null) =>
        AskToConfirm(title, body, confirmText, onConfirm, onCancel, isStrict: true, cancelText);

    /// <summary>A second question after a yes, with its buttons the other way round: two presses on one spot say no.</summary>
    public void ShowConfirmAgain(string title, string body, string confirmText, Action onConfirm) => Safe(
        () => ConfirmPopup.Enqueue(title, body, confirmText, onConfirm, onCancel: null, strict: false, mirrored: true), "ShowConfirmAgain");

    /// <summary>
    /// Show is handed over whatever the text is, so an empty line still reaches the popup, and only
    /// an exception brings onDone at once. The portrait is for the local popup; the guest's screen
    /// is not given it.
    /// </summary>
    public void ShowDialogue(string? speakerName, string? text, Sprite? portrait, Action? onDone, bool atTop = false)
    {
        onDone = new Answer().Of(Party.Wrap(onDone));
        Ask("ShowDialogue", Show, otherwise: () => CoreRefs.Invoke(onDone, "ShowDialogue.onDone"));

        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowDialogue(speakerName, text, onDone, atTop);
            else
                Dialogue.Enqueue(speakerName, text, portrait, onDone, atTop);
        }
    }

    public void ShowRewards(string? title, IReadOnlyList<RewardDef>? rewards, Action? onClose = null)
    {
        onClose = new Answer().Of(onClose);
        // A null or an empty list opens no popup and counts as closed, which is also why Show may
        // rely on rewards being there.
        Ask("ShowRewards", rewards is { Count: > 0 } ? Show : null, otherwise: () => CoreRefs.Invoke(onClose, "ShowRewards.onClose"));

        void Show() => RewardsPopup.Enqueue(title, rewards!, onClose);
    }

    public void ShowBoonChoice(BlessingDef?[]? options, Action<BlessingDef?>? onPick, bool canReroll = false, Action? onReroll = null)
    {
        // Asking for other cards is no answer: whoever is refused them still picks one of these.
        onPick = new Answer().Of(Party.Wrap(onPick));
        onReroll = Party.Wrap(onReroll);
        // The first card that is not null decides whether there is a question, and is also the
        // neutral answer: [null, A, B] gives A if showing fails. With no card at all, onPick gets
        // null.
        var first = FirstOf(options);
        Ask("ShowBoonChoice", first is null ? null : Show, otherwise: () => CoreRefs.Invoke(onPick, first, "ShowBoonChoice.onPick"));

        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowBoonChoice(options!, onPick);
            else
                Boon.Present(options!, onPick, canReroll, onReroll);
        }
    }

    public void AnswerForFriend()
    {
        // The same view shows boons and the options of ShowChoice, so this reaches both. IfMade
        // keeps the call from creating a view just to answer for it.
        IfMade<CoreBoonScreen>(static cards => cards.AnswerForFriend());
        IfMade<CoreConfirmPopup>(static popup => popup.CancelFriends());
    }

    public void ShowChoice(string? title, string? subtitle, ChoiceOption[]? options, Action<int>? onPick, bool cancellable)
    {
        onPick = new Answer().Of(Party.Wrap(onPick));
        // The neutral answer is -1, which is no index into options. It can come even when
        // cancellable is false, so onPick must check for it before it looks up an option.
        Ask("ShowChoice", options is { Length: > 0 } ? Show : null, otherwise: () => CoreRefs.Invoke(onPick, -1, "ShowChoice.onPick"));

        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowChoice(title, subtitle, options!, onPick, cancellable);
            else
                Boon.PresentChoices(title, subtitle, options!, onPick, cancellable);
        }
    }

    public void ShowBiomeChoice(BiomeDef?[]? options, Action<BiomeDef?>? onPick)
    {
        onPick = new Answer().Of(onPick);
        // One biome is no choice: [A, null] counts 1 and answers A without a screen, while [A, B]
        // counts 2 and is shown. Null options compare as false and answer null.
        bool isChoice = options?.Count(static biome => biome is not null) > 1;
        Ask("ShowBiomeChoice", isChoice ? Show : null, otherwise: () => CoreRefs.Invoke(onPick, FirstOf(options), "ShowBiomeChoice.onPick"));

        void Show() => Biome.Present(options!, onPick);
    }

    public void ShowBiomeVote(BiomeDef?[]? options, string? partnerName, Action<int>? onVote)
    {
        onVote = new Answer().Of(onVote);
        // A vote is shown even without options, as an empty list. If that fails, the vote is 0.
        Ask("ShowBiomeVote", Show, otherwise: () => CoreRefs.Invoke(onVote, 0, "ShowBiomeVote.onVote"));

        void Show() => Biome.PresentVote(options ?? [], partnerName, onVote);
    }

    public void ShowBiomeVoteResult(int hostVote, int guestVote, int winner, bool mineIsHost, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        Ask("ShowBiomeVoteResult", Show, otherwise: () => CoreRefs.Invoke(onDone, "ShowBiomeVoteResult.onDone"));

        void Show() => Biome.ShowVotes(hostVote, guestVote, winner, mineIsHost, onDone);
    }

    public void ShowActJourney(ActJourney? journey, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        Ask("ShowActJourney", journey is { FromBiome: not null, ToBiome: not null } ? Show : null, otherwise: () =>
        {
            // Show may have failed with the journey half presented, and its view lies in the layer
            // that covers the others. It is closed before onDone lets the caller go on.
            IfMade<CoreJourneyScreen>(static screen => screen.Close());
            CoreRefs.Invoke(onDone, "ShowActJourney.onDone");
        });

        void Show()
        {
            NetHooks.Raise(JourneyCue.Of(journey!));
            Journey.Present(journey, onDone);
        }
    }

    public void ShowResults(RunResult? result, Action? onContinue)
    {
        onContinue = new Answer().Of(onContinue);
        Ask("ShowResults", result is null ? null : Show, otherwise: () => CoreRefs.Invoke(onContinue, "ShowResults.onContinue"));

        void Show()
        {
            PutAwayRun();
            // This goes straight to the HUD, because SetInteractPrompt does nothing while the
            // friend's seat is acting.
            Hud.SetInteractTarget(null);

            // The floor has gone in the same moment.
            Hud.HideImmediate();
            Results.Present(result!, onContinue);
        }
    }

    public void ShowBossIntro(BossDef? boss, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        Ask("ShowBossIntro", boss is null ? null : Show, otherwise: () => CoreRefs.Invoke(onDone, "ShowBossIntro.onDone"));

        void Show()
        {
            NetHooks.Raise(new BossIntroCue(boss!.Id));
            // The floor banner and the boss intro share one layer, so a banner that is still up is
            // taken down first.
            IfMade<CoreFloorBanner>(static banner => banner.HideImmediate());
            BossIntro.Present(boss, onDone);
        }
    }

    /// <param name="what">The operation, for the log.</param>
    /// <param name="show">None if there is nothing to show.</param>
    /// <param name="otherwise">Gives the neutral answer.</param>
    private static void Ask(string what, Action? show, Action otherwise)
    {
        // Without a Show, Safe is never entered and nothing is logged: having nothing to ask is no
        // error.
        if (show is null || !Safe(show, what))
            otherwise();
    }

    private static T? FirstOf<T>(T?[]? options) where T : class => options?.FirstOrDefault(static option => option is not null);

    private void AskToConfirm(
        string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel, bool isStrict, string? cancelText = null)
    {
        // Yes and no are wrapped by one Answer, as two ends of the same question. An Answer for
        // each would treat them as unrelated.
        var answer = new Answer();
        onConfirm = answer.Of(Party.Wrap(onConfirm));
        onCancel = answer.Of(Party.Wrap(onCancel));
        // The neutral answer is the cancel, so a popup that fails to open never confirms anything.
        Ask("ShowConfirm", Show, otherwise: () => CoreRefs.Invoke(onCancel, "ShowConfirm.onCancel"));

        void Show()
        {
            // The guest's screen takes no cancelText, so a caller's own wording for the cancel
            // button shows only on the local popup.
            if (GuestUI is { } guest)
                guest.ShowConfirm(title, body, confirmText, onConfirm, onCancel, isStrict);
            else
                ConfirmPopup.Enqueue(title, body, confirmText, onConfirm, onCancel, isStrict, cancelText);
        }
    }
}
