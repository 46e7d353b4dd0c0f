/*
 * Runs the knight's skill tree panel by mouse and by pad, and checks the result in the progression
 * service rather than in the panel alone. xUnit builds the class anew for each test, so the
 * constructor raises the knight to level 12 before a test opens the panel. Where a test needs a
 * count of points to compare with, it reads that count before the first click. Time moves by
 * explicit steps, which decides whether two clicks count as one.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class SkillTreePanelTests : HubPanelTest
{
    /// <summary>
    /// The first match in the order of the content table. The double click test needs the panel to
    /// offer this same node first.
    /// </summary>
    private static readonly SkillNodeDef s_First = ContentDB.Nodes.All.First(node => node is { ClassId: "knight", Tier: 0, Branch: 0 });

    public SkillTreePanelTests() => Profile.Data.GetClass("knight").Level = 12;

    [Fact]
    public void ADoubleClickSpendsOnePointOnTheNodeThatCanBeLearned()
    {
        Open(HubPanel.SkillTree);
        ClickOn("RankBtn");
        // No time is stepped between the two clicks, so they may spend one point together. The
        // reset test waits 0.6 seconds between its clicks and spends two.
        ClickOn("RankBtn");
        Assert.Equal(1, Profile.Data.GetClass("knight").Rank(s_First.Id));
        Assert.True(Shows($"1/{s_First.MaxRank}"));
    }

    [Fact]
    public void ABranchThatWasBegunIsOfferedFirst()
    {
        // Ranks are written directly and filled to the top, so the click has to go to a later node
        // of the same branch.
        foreach (var node in ContentDB.Nodes.All.Where(node => node is { ClassId: "knight", Tier: 0, Branch: 0 }))
            Profile.Data.GetClass("knight").NodeRanks[node.Id] = node.MaxRank;
        var progression = GameServices.Get<IProgressionService>()!;
        int spent = progression.PointsSpentInBranch("knight", 0);
        Open(HubPanel.SkillTree);
        ClickOn("RankBtn");
        Assert.Equal(spent + 1, progression.PointsSpentInBranch("knight", 0));
    }

    [Fact]
    public void AResetGivesEveryPointBackAfterAQuestion()
    {
        var progression = GameServices.Get<IProgressionService>()!;
        int points = progression.SkillPoints("knight");
        Open(HubPanel.SkillTree);
        ClickOn("RankBtn");
        StepSeconds(0.6);
        ClickOn("RankBtn");
        ClickOn("Respec");
        // The reset button has been clicked, yet both points are still spent. They come back when
        // its question is answered.
        Assert.Equal(points - 2, progression.SkillPoints("knight"));
        Press(Loc.T("ui.hub.tree.respec"));
        StepSeconds(0.5);
        Assert.Equal(points, progression.SkillPoints("knight"));
    }

    [Fact]
    public void ByPadTheRitesBeginAnewAfterAReset()
    {
        Open(HubPanel.SkillTree);
        ClickOn("RankBtn");
        var pad = SimulatedInput.PlugPad();

        // Along the upper row, up to the reset, and yes to its question.
        Press(PadButton.South, PadButton.Right, PadButton.Right, PadButton.Right, PadButton.Up, PadButton.South, PadButton.Right, PadButton.South);
        Assert.Equal(0, Spent());
        Assert.Equal("Node", CorePadNav.Focused.OrNone()?.SceneObject.Name);

        // A press too many learns nothing yet.
        Press(PadButton.South);
        Assert.Equal(0, Spent());
        Press(PadButton.South);
        Assert.Equal(1, Spent());

        static int Spent() => GameServices.Get<IProgressionService>()!.PointsSpentInBranch("knight", 0);

        void Press(params PadButton[] buttons)
        {
            foreach (var button in buttons)
            {
                SimulatedInput.Tap(pad, button);
                StepSeconds(1);
            }
        }
    }

    [Fact]
    public void ASkillThatIsNotLearnedIsShownButNotTaken()
    {
        var progression = GameServices.Get<IProgressionService>()!;
        // May be null when nothing is equipped; the comparison at the end holds for that too.
        string? equipped = progression.EquippedSkill("knight")?.Id;
        Open(HubPanel.SkillTree);
        // Index 1 is the class's second skill, the same one that SkillIds[1] names below.
        Click(ShownIn(Ui, "Skill")[1]);
        StepSeconds(0.2);
        Assert.True(Shows(Loc.T("ui.hub.tree.skill_locked")));
        Assert.True(Shows(Loc.T("ui.hub.tree.skill_meta", 1, ContentDB.Skills[ContentDB.Classes["knight"].SkillIds[1]].Cooldown)));
        Assert.Equal(equipped, progression.EquippedSkill("knight")?.Id);
    }
}
