using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>
/// All that the game shows the player. A question is always answered, with a neutral answer when its screen fails; while the
/// online guest's seat acts, it is asked on the guest's screen.
/// </summary>
public interface IUIService
{
    /// <summary>A hub panel, a popup, the run's bag or the map is open.</summary>
    bool AnyPanelOpen { get; }

    /// <summary>A boon, choice or biome screen holds the run.</summary>
    bool RunChoiceOpen { get; }

    /// <summary>A confirm popup or a speaker waits for an answer.</summary>
    bool IsAsking { get; }

    /// <summary>The run stands still only until the partner has answered.</summary>
    bool AwaitsPartner { get; }

    void ShowTitle(Action? onStart);

    void ShowHud(bool show);

    /// <param name="panel">None opens nothing.</param>
    /// <param name="classId">The hero whom the choice of heroes begins with; unless set, the one who is chosen.</param>
    void OpenHubPanel(HubPanel panel, string? classId = null);

    /// <summary>Closes hub panels and popups, but not the pause menu, the run's bag or the map.</summary>
    void CloseAllPanels();

    /// <summary>Goes back one step; false when nothing was open.</summary>
    bool CloseTopPanel();

    /// <summary>Goes back on the run's bag or map; false when there was nothing to close.</summary>
    bool CloseRunOverlay(bool includePanels);

    /// <summary>Goes back on the confirm popup alone; false when there was nothing to close.</summary>
    bool CloseTopConfirm();

    void ShowToast(string? text, Sprite? icon = null, Color? color = null);

    /// <summary>What the notice says is no longer so.</summary>
    void TakeBackToast(string? text);

    void ShowConfirm(string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null);

    /// <summary>For a question of which both answers cost something: neither back, nor a tap outside, nor a hasty press answers it.</summary>
    void ShowConfirmStrict(
        string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel = null, string? cancelText = null);

    /// <summary>All that this screen asks or is still to ask is answered with no.</summary>
    void CancelConfirms();

    void ShowRewards(string? title, IReadOnlyList<RewardDef>? rewards, Action? onClose = null);

    /// <param name="atTop">The speech opens at the top of the screen, for a speaker whose wares lie below.</param>
    void ShowDialogue(string? speakerName, string? text, Sprite? portrait, Action? onDone, bool atTop = false);

    /// <summary>The pick is none when there is nothing to offer.</summary>
    void ShowBoonChoice(BlessingDef?[]? options, Action<BlessingDef?>? onPick, bool canReroll = false, Action? onReroll = null);

    /// <summary>The friend at this device leaves. What only they were asked is answered with none or no, before their seat is empty.</summary>
    void AnswerForFriend();

    /// <summary>The pick is the card's index, or -1 for none.</summary>
    void ShowChoice(string? title, string? subtitle, ChoiceOption[]? options, Action<int>? onPick, bool cancellable);

    /// <summary>With fewer than two biomes it answers at once.</summary>
    void ShowBiomeChoice(BiomeDef?[]? options, Action<BiomeDef?>? onPick);

    void ShowBiomeVote(BiomeDef?[]? options, string? partnerName, Action<int>? onVote);

    void ShowBiomeVoteResult(int hostVote, int guestVote, int winner, bool mineIsHost, Action? onDone);

    /// <summary>Says that the run stands still until this player has answered; none takes it away.</summary>
    void ShowAwaitedPartner(string? name);

    void ShowActJourney(ActJourney? journey, Action? onDone);

    void ShowResults(RunResult? result, Action? onContinue);

    /// <summary>One that asks for something takes the place of the one before, and makes room for whatever else is told meanwhile.</summary>
    void Teach(Lesson lesson);

    /// <param name="levels">How many the hero has risen by at once.</param>
    void ShowLevelUp(string? classId, int level, int levels = 1);

    void ShowBossIntro(BossDef? boss, Action? onDone);

    void ShowBossBar(IBoss? boss);

    void HideBossBar();

    void ShowItemPickup(ItemInstance? item);

    /// <summary>Compares a weapon on the floor with the one in hand; none hides the card.</summary>
    void ShowWeaponPickupPrompt(WeaponDef? weapon, WeaponDef? current);

    void ShowFloorBanner(string? title, string? subtitle);

    void ShowPause(bool show);

    void ShowLoading(bool show, string? tip = null);

    /// <summary>None hides the prompt.</summary>
    void SetInteractPrompt(IInteractable? target);
}
