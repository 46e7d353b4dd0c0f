using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The cards of a boon offer, or of any other choice. Until they are drawn, it answers as if the player took the first.</summary>
public sealed class CoreBoonScreen : CoreView
{
    public void Present(BlessingDef?[] options, Action<BlessingDef?>? onPick, bool canReroll, Action? onReroll) =>
        CoreRefs.Invoke(onPick, options.First(static option => option is not null), "BoonChoice.onPick");

    public void PresentChoices(string? title, string? subtitle, ChoiceOption[] options, Action<int>? onPick, bool cancellable) =>
        CoreRefs.Invoke(onPick, cancellable ? -1 : Array.FindIndex(options, static option => !option.Disabled), "Choice.onPick");

    /// <summary>Drops the question without an answer.</summary>
    public void Cancel() => HideImmediate();

    protected override void Build() { }
}
