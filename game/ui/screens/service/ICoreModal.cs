namespace Veyldrift.UI;

/// <summary>A screen or popup that going back leads out of. It stands on the back stack of the <see cref="UIService"/> while it is open.</summary>
public interface ICoreModal : ISceneThing
{
    bool ModalOpen { get; }

    /// <summary>Cancels, closes, or moves on; a popup that wants an answer may also stay.</summary>
    void OnBack();
}
