using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>What the host's game asks this player.</summary>
public sealed class GuestPromptTests : GuestTest
{
    /// <summary>A slot machine may pay while the cards of an altar are on the table.</summary>
    [Fact]
    public void NewCardsWaitForTheAnswerToTheOldOnes()
    {
        Offer(id: 1, ContentDB.Blessings.All[0]);
        Settle();
        UI.Answers("RunChoiceOpen", true);
        Offer(id: 2, ContentDB.Blessings.All[1]);
        Settle();
        Step(10);
        Assert.Single(UI.CallsOf("ShowBoonChoice"));

        UI.Answers("RunChoiceOpen", false);
        Step();
        var second = UI.CallsOf("ShowBoonChoice").Last();
        ((Action<BlessingDef?>)second[1]!)(ContentDB.Blessings.All[1]);
        var answer = Hear(CoopMessage.Answer);
        Assert.Equal((2u, 0), (answer.VarUInt(), answer.VarInt()));
    }

    private void Offer(uint id, BlessingDef boon) => Ask(UiKind.BoonChoice, body =>
    {
        body.VarUInt(id);
        body.Bool(false);
        body.VarUInt(1);
        body.String(boon.Id);
    });
}
