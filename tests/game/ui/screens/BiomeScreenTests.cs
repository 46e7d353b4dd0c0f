/*
 * Checks the screen on which the next biome is chosen, either by one player or by a vote of two.
 * For a single choice the callback gets the biome; for a vote it gets the index of the card, and
 * the screen then stays open until ShowBiomeVoteResult names the winner. Cards and Marks read what
 * is shown at that moment, while Answers records which callbacks ran and in what order.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class BiomeScreenTests : ScreensTest
{
    /// <summary>
    /// Long enough for the cards to accept a click, and also for a chosen card to give its answer.
    /// </summary>
    private const double RiseSeconds = 1.2;

    private readonly BiomeDef[] m_Biomes;

    public BiomeScreenTests()
    {
        ContentDB.EnsureInitialized();
        m_Biomes = [.. ContentDB.Biomes.All.Where(biome => biome.Act > 0).Take(3)];
    }

    private List<UIRect> Cards => ShownIn(Ui.Biome, "Card");

    /// <summary>
    /// Lists who voted for what as card index and name, with the host's mark before the guest's on
    /// one card. A single own vote for the second card reads "1 You".
    /// </summary>
    private List<string> Marks =>
        [.. Cards.SelectMany((card, i) => ShownIn(card, "HostMark").Concat(ShownIn(card, "GuestMark")).Select(mark => $"{i} {mark.Get<CanvasText>()!.Text}"))];

    [Fact]
    public void ThePlayerTakesOneRoad()
    {
        // The null gets no card, so Cards[1] stands for m_Biomes[1].
        Ui.ShowBiomeChoice([null, .. m_Biomes[..2]], biome => Answers.Add(biome!.Id));
        StepSeconds(0.3);
        // After 0.3 seconds the cards are still rising and a click is lost, not kept for later.
        Click(Cards[1]);
        StepSeconds(RiseSeconds);
        Assert.Empty(Answers);

        Click(Cards[1]);
        Click(Cards[0]);
        StepSeconds(RiseSeconds);
        Assert.Equal([m_Biomes[1].Id], Answers);
        Assert.False(Ui.RunChoiceOpen || Ui.Biome.SceneObject.Active);
    }

    [Fact]
    public void ADroppedQuestionGetsNoAnswer()
    {
        Ui.ShowBiomeChoice(m_Biomes, biome => Answers.Add(biome!.Id));
        StepSeconds(RiseSeconds);
        Click(Cards[0]);
        // The card is already picked but its answer has not gone out yet, and putting the screen
        // away must stop it.
        Ui.Biome.PutAway();
        StepSeconds(RiseSeconds);
        Assert.Empty(Answers);
    }

    [Fact]
    public void AHostWhoseFriendHasLeftChoosesAlone()
    {
        Party.Friend.IsOnline = true;
        Ui.ShowBiomeVote(m_Biomes, "Ann", index => Answers.Add($"vote {index}"));
        StepSeconds(RiseSeconds);
        var subtitle = ShownIn(Ui.Biome, "Subtitle").Single().Get<CanvasText>()!;
        Assert.Contains("Ann votes too", subtitle.Text);

        Party.Friend.IsOnline = false;
        // The subtitle follows the friend's leaving only when a frame runs.
        Step();
        Assert.DoesNotContain("Ann", subtitle.Text);
    }

    [Fact]
    public void AVoteIsCastOnceAndTheCardsWaitForTheResult()
    {
        Ui.ShowBiomeVote(m_Biomes, "<b>Ann</b>", index => Answers.Add($"vote {index}"));
        StepSeconds(RiseSeconds);
        Click(Cards[1]);
        Click(Cards[0]);
        StepSeconds(5);
        // Cards[0] was clicked after the vote and changes nothing, and even five seconds later the
        // screen still waits for the result.
        Assert.Equal(["vote 1"], Answers);
        Assert.Equal(["1 You"], Marks);

        Ui.ShowBiomeVoteResult(hostVote: 1, guestVote: 1, winner: 1, mineIsHost: true, Note("road"));
        // With mineIsHost true the host's vote is marked "You" and the guest's bears the name. The
        // name is escaped, so its tags are shown as text and do not style the label.
        Assert.Equal(["1 You", "1 " + RichText.Escape("<b>Ann</b>")], Marks);
        StepSeconds(2.1);
        Assert.Equal(["vote 1", "road"], Answers);
        Assert.False(Ui.RunChoiceOpen);
    }

    /// <summary>The rhyme ends on the card that wins, whosever it is; without two different votes there is none.</summary>
    [Theory]
    [InlineData(0, 2, 0, 9)]
    [InlineData(0, 2, 2, 10)]
    [InlineData(2, 2, 2, 0)]
    [InlineData(1, -1, 1, 0)]
    public void AResultEndsTheVoteAtAnyTime(int host, int guest, int winner, int words)
    {
        Ui.ShowBiomeVote(m_Biomes, null, index => Answers.Add($"vote {index}"));
        StepSeconds(0.2);
        Audio.Calls.Clear();
        Ui.ShowBiomeVoteResult(host, guest, winner, mineIsHost: false, Note("road"));
        UIRect? last = null;
        // The loop has no step of its own, so Click must move the time on. The clicks also show
        // that no vote can be cast any more, and the largest card seen last is taken as the
        // winner.
        while (Ui.RunChoiceOpen)
        {
            Click(Cards[0]);
            last = Cards.MaxBy(card => card.Scale.X);
        }

        StepSeconds(1);
        Assert.Equal(["road"], Answers);
        Assert.Equal($"Card{winner}", last!.SceneObject.Name);
        Assert.Equal(words, Sounds.Count(sound => sound is "sfx.ui_tab"));
    }

    /// <summary>
    /// With three cards 3 and -1 are no valid winners; in the last row the winner is valid but no
    /// vote is open. The callback runs at once in all three, and an open vote stays open.
    /// </summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(-1, true)]
    [InlineData(0, false)]
    public void AResultThatCannotBeShownIsOverAtOnce(int winner, bool isOpen)
    {
        if (isOpen)
            Ui.ShowBiomeVote(m_Biomes, null, index => Answers.Add($"vote {index}"));
        Ui.ShowBiomeVoteResult(0, 1, winner, mineIsHost: true, Note("road"));
        Assert.Equal(["road"], Answers);
        Assert.Equal(isOpen, Ui.RunChoiceOpen);
    }
}
