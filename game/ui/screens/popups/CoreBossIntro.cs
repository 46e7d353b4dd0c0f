using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The card that names a boss before its fight. Until it is drawn, the fight begins at once.</summary>
public sealed class CoreBossIntro : CoreView
{
    public void Present(BossDef boss, Action? onDone) => CoreRefs.Invoke(onDone, "BossIntro.onDone");

    /// <summary>Takes the card away, and lets the fight begin if it has not.</summary>
    public void ForceClose() { }

    protected override void Build() { }
}
