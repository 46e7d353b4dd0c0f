/*
 * Runs the choice when two players share it. PresentVote opens the screen with a callback that
 * marks and reports the local vote, after which the screen waits. ShowVotes later brings both
 * votes and the winner, marks them and plays DrawRoad, which counts out a disagreement, celebrates
 * the winner, closes the screen and reports that it is done. WatchPartner, called from Tick, turns
 * the vote back into a plain choice for a host whose friend goes offline before the host has
 * voted.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// Two players vote. Where they disagree, a counting rhyme swings between their cards and ends on the one that the host has drawn.
public sealed partial class CoreBiomeScreen
{
    private const float OtherCardsAlpha = 0.55f;

    private const float VotesSeconds = 0.6f;
    private const float RoadSeconds = 0.9f;

    // The first word falls on the host's card, so an even number of further words brings it back there.
    private const int StepsToHost = 8;
    /// <summary>
    /// Even steps fall on the host's card and odd ones on the guest's, so this has to stay odd and
    /// StepsToHost even.
    /// </summary>
    private const int StepsToGuest = 9;
    /// <summary>
    /// Each word lasts 1.2 times as long as the last, from 0.12 seconds until the ninth reaches the
    /// limit of 0.45. Nine words take about 2.4 seconds.
    /// </summary>
    private const float FirstWordSeconds = 0.12f;
    private const float SlowerByWord = 1.2f;
    private const float LongestWordSeconds = 0.45f;
    private const float CountedScale = 1.08f;
    private const float UncountedAlpha = 0.6f;

    private string m_Partner = "";
    private bool m_HasPartner;

    private static string You => Loc.T("ui.coop.vote_you");

    public void PresentVote(BiomeDef?[] options, string? partner, Action<int>? onVote)
    {
        m_HasPartner = true;
        // The name goes into rich text, so it is escaped to be shown as written and not read as
        // markup.
        m_Partner = string.IsNullOrEmpty(partner) ? Loc.T("ui.coop.p2") : RichText.Escape(partner);
        Open(options, Loc.T("ui.coop.vote_sub", m_Partner), index => Vote(index, onVote));
    }

    /// <summary>Nobody votes with a host whose friend has left.</summary>
    private void WatchPartner()
    {
        // A null m_OnPick means that the host has voted or the result is being shown; the subtitle
        // then says something else and must stay.
        if (!m_HasPartner || m_OnPick is null || GuestSeat.Active || Party.Friend.IsOnline)
            return;

        m_HasPartner = false;
        m_Subtitle.Text = Loc.T("ui.core.biome.subtitle");
    }

    /// <summary>Shows how both have voted, and which road is taken. A result that cannot be shown is over at once.</summary>
    /// <param name="hostVote">-1 for none, as <paramref name="guestVote"/>.</param>
    public void ShowVotes(int hostVote, int guestVote, int winner, bool mineIsHost, Action? onDone)
    {
        // The callback still runs on this path, so a caller that waits for it is not left hanging.
        if (!m_IsOpen || winner < 0 || winner >= m_Options.Count)
        {
            CoreRefs.Invoke(onDone, "BiomeChoice.votes");
            return;
        }

        // From here on a click on a card does nothing. The cards are then brought to rest, as the
        // result may arrive while they are rising or dimmed.
        m_OnPick = null;
        foreach (var card in m_Cards)
        {
            card.Stand();
            card.HideMarks();
        }

        MarkVote(hostVote, isHost: true, mineIsHost ? You : m_Partner);
        MarkVote(guestVote, isHost: false, mineIsHost ? m_Partner : You);
        PlaySequence(DrawRoad(hostVote, guestVote, winner, onDone));
    }

    /// <summary>
    /// Reached through Pick, which has already cleared m_OnPick, so each opening gives one vote at
    /// most.
    /// </summary>
    private void Vote(int index, Action<int>? onVote)
    {
        MarkVote(index, isHost: !GuestSeat.Active, You);
        for (int i = 0; i < m_Options.Count; i++)
            m_Cards[i].Alpha = i == index ? 1f : OtherCardsAlpha;
        m_Subtitle.Text = Loc.T("ui.coop.vote_waiting", m_Partner);
        CoreRefs.Invoke(onVote, index, "BiomeChoice.onVote");
    }

    private void MarkVote(int index, bool isHost, string name)
    {
        // Skips -1, which stands for no vote, and any index without a card.
        if (index >= 0 && index < m_Options.Count)
            m_Cards[index].Mark(isHost, name);
    }

    private IEnumerator<Wait> DrawRoad(int hostVote, int guestVote, int winner, Action? onDone)
    {
        yield return Wait.RealSeconds(VotesSeconds);
        // Counting needs two votes that differ; otherwise the winner is celebrated straight away.
        if (hostVote >= 0 && guestVote >= 0 && hostVote != guestVote)
            yield return Wait.For(CountOut(hostVote, guestVote, winner));

        Celebrate(winner);
        // Counting or an earlier vote may have dimmed the winner, and SingleOut changes only its
        // scale.
        m_Cards[winner].Alpha = 1f;
        m_Subtitle.Text = Loc.T("ui.coop.vote_road", CoreText.Name(m_Options[winner]));
        yield return Wait.For(CoreTween.Run(FlourishSeconds, progress => SingleOut(winner, progress)));
        yield return Wait.RealSeconds(RoadSeconds);
        // Closes before reporting, so that a callback which opens the screen again is not undone
        // by this.
        Leave();
        CoreRefs.Invoke(onDone, "BiomeChoice.votes");
    }

    private IEnumerator<Wait> CountOut(int hostVote, int guestVote, int winner)
    {
        // The translation holds the rhyme's words, parted by bars. There may be fewer than steps,
        // as the index wraps round; Split returns at least one entry, so the remainder is never
        // taken by zero.
        string[] words = Loc.T("ui.coop.vote_rhyme").Split('|');
        int lastStep = winner == hostVote ? StepsToHost : StepsToGuest;
        float seconds = FirstWordSeconds;
        for (int step = 0; step <= lastStep; step++)
        {
            int counted = step % 2 == 0 ? hostVote : guestVote;
            for (int i = 0; i < m_Options.Count; i++)
            {
                m_Cards[i].Scale = i == counted ? CountedScale : 1f;
                m_Cards[i].Alpha = i == counted ? 1f : UncountedAlpha;
            }

            m_Subtitle.Text = words[step % words.Length];
            Cue.UiSound("sfx.ui_tab");
            Cue.Haptic(0.2f, 0.03f);
            yield return Wait.RealSeconds(seconds);
            seconds = MathF.Min(LongestWordSeconds, seconds * SlowerByWord);
        }
    }
}
