/*
 * Checks how the host of the hub panels builds, reuses and replaces them. The constructor puts
 * Build in place of the real factory, and Build records each request in m_Built before it answers,
 * so the tests can count attempts to build even when no panel comes of them.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubPanelHostTests : ScreensTest
{
    private readonly List<HubPanel> m_Built = [];

    public HubPanelHostTests() => Ui.HubPanelHost.Create = Build;

    [Fact]
    public void APanelIsBuiltOnceForEachLanguageButNeverWhileItIsOpen()
    {
        var first = Ui.HubPanelHost.Open(HubPanel.Forge);
        Loc.SetLanguage(Language.Russian);
        // An open panel survives the change of language; only the next opening after CloseAll
        // builds a new one and destroys the old.
        Assert.Same(first, Ui.HubPanelHost.Open(HubPanel.Forge));

        Ui.HubPanelHost.CloseAll();
        var second = Ui.HubPanelHost.Open(HubPanel.Forge);
        Ui.HubPanelHost.CloseAll();
        Assert.Same(second, Ui.HubPanelHost.Open(HubPanel.Forge));

        Assert.False(first.Exists());
        Assert.Equal([HubPanel.Forge, HubPanel.Forge], m_Built);
    }

    [Theory]
    [InlineData(HubPanel.Shop)]
    [InlineData(HubPanel.Codex)]
    public void APanelThatCannotBeBuiltIsTriedOnceAndSaysThatItIsClosed(HubPanel panel)
    {
        ExpectFault("Building hub panel Codex failed");
        Ui.OpenHubPanel(panel);
        Ui.OpenHubPanel(panel);

        // Two openings but one attempt: a null and an exception are both remembered as failures.
        Assert.Equal([panel], m_Built);
        Assert.False(Ui.CloseTopPanel());
        Assert.Contains(AllIn<CanvasText>(Ui), text => text.Text == Loc.T("ui.core.coming_soon"));
    }

    private UIScreen? Build(HubPanel panel, UIRect layer)
    {
        m_Built.Add(panel);
        return panel switch
        {
            HubPanel.Shop  => null,
            HubPanel.Codex => throw new InvalidOperationException("no book"),
            _              => TestPanel.Add(layer, panel),
        };
    }
}
