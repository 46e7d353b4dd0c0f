using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>The online guest's screen, as the host reaches it. A question still open when the guest leaves gets a neutral answer.</summary>
public interface IGuestUI
{
    void ShowChoice(string? title, string? subtitle, ChoiceOption[] options, Action<int>? onPick, bool cancellable);

    void ShowBoonChoice(BlessingDef?[] options, Action<BlessingDef?>? onPick);

    void ShowConfirm(string? title, string? body, string? confirmLabel, Action? onConfirm, Action? onCancel, bool strict);

    void ShowDialogue(string? speakerName, string? text, Action? onDone, bool atTop);

    /// <summary>
    /// The floor is left. What was asked about things on it gets a neutral answer and goes from the guest's screen; a boon may still be chosen.
    /// </summary>
    void CallOffQuestions();

    void ShowToast(string text, Color? color = null, Sprite? icon = null);

    /// <summary>Puts an item into the guest's own profile.</summary>
    void GiveGear(ItemInstance item);

    void OpenPanel(HubPanel panel);

    void ShowBiomeVote(BiomeDef?[] options, Action<int>? onVote);

    void ShowBiomeVoteResult(int hostVote, int guestVote, int winner);

    /// <summary>Lets the guest use one of the hub's stations on its own profile.</summary>
    void UseStation(byte station, Vector2 at);
}
