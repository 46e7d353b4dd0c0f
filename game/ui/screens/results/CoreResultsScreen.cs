/*
 * Runs the results screen through three stages. Present fills it and starts the reveal, the end of
 * the reveal moves it to Revealed, and Continue closes it and hands control back through the
 * caller's callback. A confirming press skips during the reveal and continues after it. PutAway
 * ends it from any stage.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What a run has brought, revealed piece by piece until the player has seen enough.</summary>
public sealed partial class CoreResultsScreen : CoreView
{
    private const float ShowSeconds = 0.35f;
    private const float HideSeconds = 0.3f;

    // A press that was meant to skip the reveal does not leave the screen.
    private const float ContinueAfterSeconds = 0.75f;

    private Stage m_Stage;
    /// <summary>
    /// The reveal's steps poll this through IsSkipping. Only Present clears it.
    /// </summary>
    private bool m_Skips;
    private double m_RevealedAt;
    private Action? m_OnContinue;

    private enum Stage { Closed, Revealing, Revealed }

    public override Cover Cover => IsVisible ? Cover.Screen : Cover.None;

    public override Asked Asks => Asked.Everyone;

    internal override bool BelongsToRun => true;

    /// <summary>
    /// Show must come before the reveal starts, since the reveal walks the rows, cells and badges
    /// that Show turned on.
    /// </summary>
    public void Present(RunResult result, Action? onContinue)
    {
        m_OnContinue = onContinue;
        m_Stage = Stage.Revealing;
        m_Skips = false;
        Show(result);
        ShowView(ShowSeconds);
        PlaySequence(Reveal(result.Won));
    }

    /// <summary>
    /// Unlike Continue, this drops the callback without calling it. The routines stop first, so
    /// that no running reveal can set the stage to Revealed afterwards.
    /// </summary>
    public override void PutAway()
    {
        StopRoutines();
        m_Stage = Stage.Closed;
        m_OnContinue = null;
        HideImmediate();
    }

    protected override void Tick(float deltaTime)
    {
        m_Experience.Tick(deltaTime);
        if (m_Stage == Stage.Closed || !CoreKeys.Confirms(this))
            return;

        if (m_Stage == Stage.Revealing)
            Skip();
        else if (Clock.PreciseRealTime - m_RevealedAt > ContinueAfterSeconds)
            Continue();
    }

    private void Skip() => m_Skips = true;

    private void Continue()
    {
        // Also keeps a second click from calling back again while the view fades out.
        if (m_Stage != Stage.Revealed)
            return;

        // Cleared before the call, so that a callback which presents another result keeps the one
        // it sets.
        var onContinue = m_OnContinue;
        m_OnContinue = null;
        m_Stage = Stage.Closed;
        Cue.UiSound("sfx.ui_confirm");
        HideView(HideSeconds);
        CoreRefs.Invoke(onContinue, "Results.onContinue");
    }

    private void LookAt(SpoilCell cell)
    {
        if (cell.Item is not { } item)
            return;

        // Whoever studies a piece does not have to wait for the rest to appear.
        Skip();
        // Held until the method returns, so the description is asked for within this turn.
        using var turn = Party.Act(Party.Own);
        string? description = CoreRefs.Ask(CoreRefs.Inventory, inventory => inventory.Describe(item, false), "IInventoryService.Describe");
        string words = !string.IsNullOrEmpty(description) ? description : NameAndTag(item, cell.Definition);
        string fate = cell.Fate is { } key ? CoreText.Colorize(Loc.T(key), UITheme.Ember) + "\n" : "";
        m_Tooltip.Text = fate + words;
        cell.Touch();
    }

    private static string NameAndTag(ItemInstance item, ItemDef? definition) =>
        $"{CoreText.Colorize(CoreText.Name(item, definition), CoreText.ItemColor(definition, item.Rarity))}  {CoreText.ItemTag(definition, item.Rarity)}";
}
