/*
 * Opens the credits with a fake that has seen only the ending asked for with false, and expects
 * only that ending to be offered again.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Tests;

public sealed class CreditsPanelTests : HubPanelTest
{
    [Fact]
    public void OnlyAnEndingThatWasSeenCanBeWatchedAgain()
    {
        Fake.Register<ICinematics>().Answers("CanRewatchEnding", true).Does("SeenEnding", static ending => ending[0] is false);
        Open(HubPanel.Credits);
        Assert.True(Shows(Loc.T("ui.hub.credits.watch_ending")));
        Assert.False(Shows(Loc.T("ui.hub.credits.watch_true")));
    }
}
