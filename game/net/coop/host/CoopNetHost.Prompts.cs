using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

// The guest's screen, as the host's game code asks for it.
public sealed partial class CoopNetHost
{
    public void ShowChoice(string? title, string? subtitle, ChoiceOption[] options, Action<int>? onPick, bool cancellable) { }

    public void ShowBoonChoice(BlessingDef?[] options, Action<BlessingDef?>? onPick) { }

    public void ShowConfirm(string? title, string? body, string? confirmLabel, Action? onConfirm, Action? onCancel, bool strict) { }

    public void ShowDialogue(string? speakerName, string? text, Action? onDone) { }

    public void ShowToast(string text, Color? color = null) { }

    public void OpenPanel(HubPanel panel) { }

    public void ShowBiomeVote(BiomeDef?[] options, Action<int>? onVote) { }

    public void ShowBiomeVoteResult(int hostVote, int guestVote, int winner) { }

    public void UseStation(byte station, Vector2 at) { }

    private static void Toast(string text) { }

    private void SendUi(UiKind kind, Action<NetWriter>? body) { }

    private void OnAnswer() { }

    private void ResolveAllPending() { }
}
