using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.UI;

// What the caller waits for. If there is nothing to show, or showing it fails, the neutral answer comes at once.
public sealed partial class UIService
{
    public void ShowConfirm(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null) =>
        AskToConfirm(title, body, confirmText, onConfirm, onCancel, isStrict: false);

    public void ShowConfirmStrict(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null) =>
        AskToConfirm(title, body, confirmText, onConfirm, onCancel, isStrict: true);

    /// <summary>A second question after a yes, with its buttons the other way round: two presses on one spot say no.</summary>
    public void ShowConfirmAgain(string title, string body, string confirmText, Action onConfirm) => Safe(
        () => ConfirmPopup.Enqueue(title, body, confirmText, onConfirm, onCancel: null, strict: false, mirrored: true), "ShowConfirmAgain");

    public void ShowDialogue(string? speakerName, string? text, Sprite? portrait, Action? onDone)
    {
        onDone = new Answer().Of(CoopSeat.Wrap(onDone));
        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowDialogue(speakerName, text, onDone);
            else
                Dialogue.Enqueue(speakerName, text, portrait, onDone);
        }

        if (!Safe(Show, "ShowDialogue"))
            CoreRefs.Invoke(onDone, "ShowDialogue.onDone");
    }

    public void ShowRewards(string? title, IReadOnlyList<RewardDef>? rewards, Action? onClose = null)
    {
        onClose = new Answer().Of(onClose);
        if (rewards is not { Count: > 0 } || !Safe(() => RewardsPopup.Enqueue(title, rewards, onClose), "ShowRewards"))
            CoreRefs.Invoke(onClose, "ShowRewards.onClose");
    }

    public void ShowBoonChoice(BlessingDef?[]? options, Action<BlessingDef?>? onPick, bool canReroll = false, Action? onReroll = null)
    {
        // Asking for other cards is no answer: whoever is refused them still picks one of these.
        onPick = new Answer().Of(CoopSeat.Wrap(onPick));
        onReroll = CoopSeat.Wrap(onReroll);
        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowBoonChoice(options!, onPick);
            else
                Boon.Present(options!, onPick, canReroll, onReroll);
        }

        var first = FirstOf(options);
        if (first is null || !Safe(Show, "ShowBoonChoice"))
            CoreRefs.Invoke(onPick, first, "ShowBoonChoice.onPick");
    }

    public void ShowChoice(string? title, string? subtitle, ChoiceOption[]? options, Action<int>? onPick, bool cancellable)
    {
        onPick = new Answer().Of(CoopSeat.Wrap(onPick));
        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowChoice(title, subtitle, options!, onPick, cancellable);
            else
                Boon.PresentChoices(title, subtitle, options!, onPick, cancellable);
        }

        if (options is not { Length: > 0 } || !Safe(Show, "ShowChoice"))
            CoreRefs.Invoke(onPick, -1, "ShowChoice.onPick");
    }

    public void ShowBiomeChoice(BiomeDef?[]? options, Action<BiomeDef?>? onPick)
    {
        onPick = new Answer().Of(onPick);
        bool isChoice = options?.Count(static biome => biome is not null) > 1;
        if (!isChoice || !Safe(() => Biome.Present(options!, onPick), "ShowBiomeChoice"))
            CoreRefs.Invoke(onPick, FirstOf(options), "ShowBiomeChoice.onPick");
    }

    public void ShowBiomeVote(BiomeDef?[]? options, string? partnerName, Action<int>? onVote)
    {
        onVote = new Answer().Of(onVote);
        if (!Safe(() => Biome.PresentVote(options ?? [], partnerName, onVote), "ShowBiomeVote"))
            CoreRefs.Invoke(onVote, 0, "ShowBiomeVote.onVote");
    }

    public void ShowBiomeVoteResult(int hostVote, int guestVote, int winner, bool mineIsHost, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        if (!Safe(() => Biome.ShowVotes(hostVote, guestVote, winner, mineIsHost, onDone), "ShowBiomeVoteResult"))
            CoreRefs.Invoke(onDone, "ShowBiomeVoteResult.onDone");
    }

    public void ShowActJourney(ActJourney? journey, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        void Show()
        {
            NetHooks.RaiseJourney(journey);
            Hud.ReleaseControls();
            Journey.Present(journey!, onDone);
        }

        if (journey is { FromBiome: not null, ToBiome: not null })
        {
            if (Safe(Show, "ShowActJourney"))
                return;

            IfMade<CoreJourneyScreen>(static screen => screen.Close());
        }

        CoreRefs.Invoke(onDone, "ShowActJourney.onDone");
    }

    public void ShowResults(RunResult? result, Action? onContinue)
    {
        onContinue = new Answer().Of(onContinue);
        void Show()
        {
            PutAwayRun();
            Hud.SetInteractTarget(null);
            Results.Present(result!, onContinue);
        }

        if (result is null || !Safe(Show, "ShowResults"))
            CoreRefs.Invoke(onContinue, "ShowResults.onContinue");
    }

    public void ShowBossIntro(BossDef? boss, Action? onDone)
    {
        onDone = new Answer().Of(onDone);
        void Show()
        {
            NetHooks.RaiseBossIntro(boss!.Id);
            IfMade<CoreFloorBanner>(static banner => banner.HideImmediate());
            BossIntro.Present(boss, onDone);
        }

        if (boss is null || !Safe(Show, "ShowBossIntro"))
            CoreRefs.Invoke(onDone, "ShowBossIntro.onDone");
    }

    private static T? FirstOf<T>(T?[]? options) where T : class => options?.FirstOrDefault(static option => option is not null);

    private void AskToConfirm(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel, bool isStrict)
    {
        var answer = new Answer();
        (onConfirm, onCancel) = (answer.Of(CoopSeat.Wrap(onConfirm)), answer.Of(CoopSeat.Wrap(onCancel)));
        void Show()
        {
            if (GuestUI is { } guest)
                guest.ShowConfirm(title, body, confirmText, onConfirm, onCancel, isStrict);
            else
                ConfirmPopup.Enqueue(title, body, confirmText, onConfirm, onCancel, isStrict);
        }

        if (!Safe(Show, "ShowConfirm"))
            CoreRefs.Invoke(onCancel, "ShowConfirm.onCancel");
    }
}
