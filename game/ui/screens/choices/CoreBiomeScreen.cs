/*
 * Opens the screen, guards the pick and closes it again. Present and PresentVote both go through
 * Open, which stores what a pick should do, fills and shows the cards and raises them one by one.
 * Pick accepts a click only once the cards stand, and uses the stored callback up. Alone,
 * ShowPicked then plays the flourish, leaves and hands over the chosen biome; in a vote the screen
 * stays open until ShowVotes.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// The roads that lead on from a cleared act. Alone, the player takes one; with an online partner both vote, and the screen stays until
/// the host has the result.
/// </summary>
public sealed partial class CoreBiomeScreen : CoreView
{
    private const float ShowSeconds = 0.3f;
    private const float HideSeconds = 0.25f;
    private const float CardSeconds = 0.14f;
    private const float SettleSeconds = 0.35f;
    private const float FlourishSeconds = 0.45f;
    private const float FlourishGrowth = 0.1f;

    private bool m_IsOpen;
    /// <summary>
    /// False while the cards are rising, which makes Pick ignore clicks.
    /// </summary>
    private bool m_CardsStand;

    // Hears the first card that is picked, and no other.
    private Action<int>? m_OnPick;

    public override Cover Cover => IsVisible ? Cover.Screen : Cover.None;

    internal override bool BelongsToRun => true;

    public void Present(BiomeDef?[] options, Action<BiomeDef?>? onPick)
    {
        m_HasPartner = false;
        Open(options, Loc.T("ui.core.biome.subtitle"), index => PlaySequence(ShowPicked(index, onPick)));
    }

    /// <summary>
    /// Closes at once and without reporting: running sequences are stopped, and neither the pick
    /// nor the votes callback is called.
    /// </summary>
    public override void PutAway()
    {
        StopRoutines();
        m_IsOpen = false;
        m_OnPick = null;
        HideImmediate();
    }

    private void Open(BiomeDef?[] options, string subtitle, Action<int> onPick)
    {
        m_IsOpen = true;
        m_OnPick = onPick;
        ShowTitle(subtitle);
        // Must come before RaiseCards, which goes by the number of options that this fills in.
        ShowCards(options);
        ShowView(ShowSeconds);
        PlaySequence(RaiseCards());
        Cue.UiSound("sfx.ui_open");
    }

    private void Pick(int index)
    {
        if (!m_CardsStand || m_OnPick is not { } onPick)
            return;

        // Cleared before the callback runs, so a second click during the flourish finds nothing to
        // call.
        m_OnPick = null;
        Celebrate(index);
        onPick(index);
    }

    private void Celebrate(int index)
    {
        Cue.UiSound("sfx.ui_confirm");
        Cue.Haptic(0.5f, 0.06f);
        m_Burst.PlayFrom(m_Cards[index].Root, m_Cards[index].Color, speed: 170f, life: 1f);
    }

    private IEnumerator<Wait> RaiseCards()
    {
        m_CardsStand = false;
        for (int i = 0; i < m_Options.Count; i++)
        {
            // Not waited for, so the rises overlap: a card starts every 0.14 seconds and takes
            // 0.45.
            StartRoutine(m_Cards[i].Rise());
            yield return Wait.RealSeconds(CardSeconds);
        }

        // On some gamepads the button that has used the portal also takes a road.
        yield return Wait.RealSeconds(MathF.Max(SettleSeconds, InputFocus.HabitSeconds - m_Options.Count * CardSeconds));
        // The last card started 0.14 seconds before the loop ended and at least 0.35 have passed
        // since, so its rise is over.
        m_CardsStand = true;
    }

    private IEnumerator<Wait> ShowPicked(int picked, Action<BiomeDef?>? onPick)
    {
        yield return Wait.For(CoreTween.Run(FlourishSeconds, progress => SingleOut(picked, progress)));
        Leave();
        // The options outlast the closing; they are replaced only when cards are shown again.
        CoreRefs.Invoke(onPick, m_Options[picked], "BiomeChoice.onPick");
    }

    private void SingleOut(int index, float progress)
    {
        for (int i = 0; i < m_Options.Count; i++)
        {
            // Taking the smaller alpha keeps a card that is dimmed already from lighting up again.
            // One at 0.55 stays there until progress passes 0.45, then fades with the rest.
            if (i == index)
                m_Cards[i].Scale = 1f + FlourishGrowth * progress;
            else
                m_Cards[i].Alpha = MathF.Min(m_Cards[i].Alpha, 1f - progress);
        }
    }

    private void Leave()
    {
        m_IsOpen = false;
        HideView(HideSeconds);
    }
}
