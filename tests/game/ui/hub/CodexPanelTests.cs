/*
 * Checks what the codex tells a player before and after a subject becomes known. Knowledge lives
 * in the profile as flags and counters, which the tests write directly; CodexSection then decides
 * what is listed and CodexPage what is written. The tests of tabs and hidden names go through the
 * open panel, the others ask those two classes without any panel. Subject pairs an entry with the
 * action that makes it known, so one test can read the same page twice.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class CodexPanelTests : HubPanelTest
{
    [Theory]
    [InlineData("ui.hub.codex.lore")]
    [InlineData("ui.hub.codex.bestiary")]
    [InlineData("ui.hub.codex.relics")]
    public void ANewPlayerReadsNoNameOfWhatWaitsBelow(string tabKey)
    {
        // Only rift biomes belong here; the names of the other biomes may be read from the start.
        Def[] hidden =
        [
            .. ContentDB.Lore.All, .. ContentDB.Secrets.All, .. ContentDB.Enemies.All, .. ContentDB.Bosses.All,
            .. CodexSection.AllRelics(), .. ContentDB.Biomes.All.Where(static biome => biome.IsRift),
        ];

        Open(HubPanel.Codex);
        Press(Loc.T(tabKey));
        StepSeconds(0.1);

        // Inactive objects are left out because a text that is built but not shown gives nothing
        // away. The comparison is with whole labels, so a name inside a longer sentence would not
        // be found.
        var shown = AllIn<CanvasText>(Ui).Where(static text => text.Rect.SceneObject.IsActiveInScene).Select(static text => text.Text).ToHashSet();
        Assert.DoesNotContain(hidden, def => shown.Contains(Loc.T(def.NameKey)));
    }

    [Theory]
    [InlineData("lore", "ui.hub.codex.lost_page")]
    [InlineData("secret", "ui.npcx.codex.unfound")]
    [InlineData("enemy", "ui.hub.codex.unknown_beast")]
    [InlineData("boss", "ui.hub.codex.unknown_boss")]
    [InlineData("relic", "ui.hub.codex.relic_unknown")]
    public void APageIsWrittenWhenItsSubjectIsKnown(string kind, string unknownKey)
    {
        var (entry, learn) = Subject(kind);
        // Only a lore page has a biome to hint at; for the other kinds the place is made from
        // null.
        string riddle = Loc.T(unknownKey, CodexKnowledge.PlaceName(entry is LoreDef page ? ContentDB.Biomes.Get(page.BiomeId) : null));

        var before = CodexPage.Of(entry);
        Assert.Equal(Loc.T("ui.hub.unknown"), before.Title);
        Assert.StartsWith(riddle, before.Body);

        // The page is built anew after this, since the one in before was made while the subject
        // was unknown.
        learn();
        var after = CodexPage.Of(entry);
        Assert.Equal(Loc.T(entry.NameKey), after.Title);
        Assert.DoesNotContain(riddle, after.Body);
    }

    [Fact]
    public void TheReaperAndTheHuntersAreListedOnlyAfterAMeeting()
    {
        var reaper = ContentDB.Bosses.Get(ReaperRule.BossId)!;
        var hunter = ContentDB.Bosses.All.First(static boss => boss.IsSecret);
        Assert.Empty(CodexSection.Beasts().Intersect([reaper, hunter]));

        Profile.Data.SetFlag(ReaperRule.MetFlag);
        Profile.Data.SetFlag(SecretMinis.MetFlag(hunter.Id));

        // Intersect keeps the order of its first sequence, so this also requires the reaper to be
        // listed ahead of the hunter.
        Assert.Equal([reaper, hunter], CodexSection.Beasts().Intersect([reaper, hunter]));
        Assert.Equal(Loc.T(reaper.NameKey), CodexPage.Of(reaper).Title);
        // A meeting puts the hunter in the list but does not name it, while the reaper is named by
        // its meeting alone.
        Assert.Equal(Loc.T("ui.hub.unknown"), CodexPage.Of(hunter).Title);
    }

    [Fact]
    public void EveryPageCanBeRead()
    {
        IEnumerable<Def> all = [.. ContentDB.Enemies.All, .. ContentDB.Bosses.All, .. CodexSection.AllRelics()];
        foreach (var def in all)
        {
            // Both marks are set for every entry without asking which one counts: foes are known
            // by their counter, relics by their flag.
            Profile.Data.AddCounter((def is BossDef ? "boss." : "kill.") + def.Id, 1);
            Profile.Data.SetFlag(RiftTuning.FlagFound(def.Id));
            var page = CodexPage.Of(def);
            // A text that still holds "ui." is a key that was never turned into words.
            Assert.DoesNotContain("ui.", page.Subtitle + page.Body);
        }
    }

    [Fact]
    public void EachTabKeepsWhatWasOpen()
    {
        // The flag must be set before the panel opens, or the row would lead to an unfound page
        // and the title at the end would not match.
        Profile.Data.SetFlag(((LoreDef)CodexSection.Lore().First().Entries[0]).FoundFlag);
        string title = Loc.T(CodexSection.Lore().First().Entries[0].NameKey);
        Open(HubPanel.Codex);
        Assert.True(Shows(Loc.T("ui.hub.codex.pick_lore")));

        Click(ShownIn(Ui, "Row")[1]);
        StepSeconds(0.1);
        Assert.False(Shows(Loc.T("ui.hub.codex.pick_lore")));
        Press(Loc.T("ui.hub.codex.bestiary"));
        StepSeconds(0.1);
        Assert.True(Shows(Loc.T("ui.hub.codex.pick_beast")));

        // Closing everything proves that the open tab and the page within the lore tab both
        // outlast the panel.
        Ui.CloseAllPanels();
        Open(HubPanel.Codex);
        Assert.True(Shows(Loc.T("ui.hub.codex.pick_beast")));
        Press(Loc.T("ui.hub.codex.lore"));
        StepSeconds(0.1);
        Assert.Equal(title, Child<CanvasText>(ShownIn(Ui, "Reader")[0], "Title").Text);
    }

    /// <summary>
    /// Takes the first entry of the asked kind and returns it still unknown. The action writes the
    /// one flag or counter that reveals it, and a kind that has no case is treated as a relic.
    /// </summary>
    private static (Def Entry, Action Learn) Subject(string kind)
    {
        switch (kind)
        {
            case "lore":
                var page = ContentDB.Lore.All[0];
                return (page, () => Profile.Data.SetFlag(page.FoundFlag));
            case "secret":
                var secret = ContentDB.Secrets.All[0];
                return (secret, () => Profile.Data.SetFlag(secret.Flag));
            case "enemy":
                var enemy = ContentDB.Enemies.All[0];
                return (enemy, () => Profile.Data.AddCounter("kill." + enemy.Id, 1));
            case "boss":
                var boss = ContentDB.Bosses.All[0];
                return (boss, () => Profile.Data.AddCounter("boss." + boss.Id, 1));
            default:
                var relic = CodexSection.AllRelics().First();
                return (relic, () => Profile.Data.SetFlag(RiftTuning.FlagFound(relic.Id)));
        }
    }
}
