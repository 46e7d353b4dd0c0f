using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Net;

// The guest's screen, as the host's game code asks for it.
public sealed partial class CoopNetHost
{
    /// <summary>The guest votes for the next biome, for which the host's game waits.</summary>
    private bool m_Voting;

    /// <summary>The version of the weapons that the guest was last told of; 0 before the first.</summary>
    private uint m_SentHand;

    public void ShowChoice(string? title, string? subtitle, ChoiceOption[] options, Action<int>? onPick, bool cancellable) { }

    public void ShowBoonChoice(BlessingDef?[] options, Action<BlessingDef?>? onPick) { }

    public void ShowConfirm(string? title, string? body, string? confirmLabel, Action? onConfirm, Action? onCancel, bool strict) { }

    public void ShowDialogue(string? speakerName, string? text, Action? onDone) { }

    public void ShowToast(string text, Color? color = null) { }

    public void OpenPanel(HubPanel panel) { }

    public void ShowBiomeVote(BiomeDef?[] options, Action<int>? onVote) => m_Voting = m_Joined;

    public void ShowBiomeVoteResult(int hostVote, int guestVote, int winner) { }

    public void UseStation(byte station, Vector2 at) { }

    private static void Toast(string text) { }

    private void SendUi(UiKind kind, Action<NetWriter>? body) { }

    /// <summary>Tells the guest which weapons its hero has, if they have changed.</summary>
    private void SendHand(PlayerController mate) { }

    private void SendBoons() { }

    /// <summary>Tells the guest which weapon its hero could take, if another one lies there.</summary>
    private void SendCompare(PlayerController? mate, bool inRun) { }

    /// <summary>In a new world the guest is told anew of its weapons, its boons and what lies near.</summary>
    private void ForgetSentHand() => m_SentHand = 0;

    private void OnAnswer() { }

    private void ResolveAllPending() { }
}
