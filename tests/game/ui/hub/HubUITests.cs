/*
 * Checks HubUI's static helpers for wording rewards, fading buttons, scrolling lists and telling
 * time. Rewards are tried first with HubUI's own wording, then with a fake IRewardService whose
 * answer comes first until it fails. The remaining tests build small controls in fixed boxes, or
 * set Clock.UtcNow, so that colours, offsets and times can be worked out by hand.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubUITests : KitTest
{
    /// <summary>
    /// Amount is compared exactly, text only as a part of the whole. Gold is shortened to 12.5K in
    /// the amount but written in full in the text, and kinds that cannot be counted give an empty
    /// amount.
    /// </summary>
    public static TheoryData<RewardDef, string, string> Rewards => new()
    {
        { RewardDef.Gold(12_500), "12.5K", "12,500 Gold" },
        { RewardDef.Gems(1), "1", "1 Gems" },
        { RewardDef.Skin("skin_knight_wyrmslayer"), "", "Wyrmslayer" },
        { RewardDef.Chest("gold", 3), "×3", "Golden Chest" },
        { RewardDef.PassXp(250), "250", "250 season XP" },
        { RewardDef.Gear(Rarity.Epic), "", "Random gear" },
    };

    [Theory]
    [MemberData(nameof(Rewards))]
    public void ARewardIsCountedAndNamedByItsKind(RewardDef reward, string amount, string text)
    {
        ContentDB.EnsureInitialized();

        Assert.Equal(amount, HubUI.RewardAmount(reward));
        Assert.Contains(text, HubUI.RewardText(reward));
        Assert.True(HubUI.RewardIcon(reward).Exists());
    }

    [Fact]
    public void TheRewardServiceHasTheFirstWordAndMayFail()
    {
        var icon = Art.Sprite("ui.icon_key");
        var service = Fake.Register<IRewardService>().Answers("Describe", "A key").Answers("Icon", icon);
        Assert.Equal("A key", HubUI.RewardText(RewardDef.Gold(1)));
        Assert.Same(icon, HubUI.RewardIcon(RewardDef.Gold(1)));

        ExpectFault("IRewardService.");
        // Once both calls fail, text and icon must come from the reward itself.
        service.Fails("Describe").Fails("Icon");
        Assert.Equal("1 Gold", HubUI.RewardText(RewardDef.Gold(1)));
        Assert.Same(Art.Sprite("ui.icon_gold"), HubUI.RewardIcon(RewardDef.Gold(1)));
    }

    [Fact]
    public void ADisabledButtonStaysFadedWhateverItsStyle()
    {
        var button = HubUI.Button(Box(), "Forge", null, ButtonStyle.Normal, 10f, width: -1f, height: 20f);
        HubUI.SetEnabled(button, false);
        // The style comes after the disabling because a new style colours the label again and
        // could undo the fade.
        UIKit.SetStyle(button, ButtonStyle.Primary);

        Assert.Equal(UITheme.Text.WithAlpha(0.55f), UIKit.LabelOf(button)!.Color);
    }

    [Fact]
    public void AHorizontalListBringsAChildToItsMiddleAsFarAsItsEndsAllow()
    {
        var list = HubUI.HScroll(Box(100f, 20f), out var scroll, spacing: 0f, padding: 0f);
        var cells = Enumerable.Range(0, 10).Select(_ => HubUI.Icon(list, CoreSprites.White, 30f).Rect).ToList();

        // Ten cells of 30 make 300 in a view of 100, so offsets run from 0 to 200. Cell 4 has its
        // middle at 135, and 135 - 50 = 85. Cell 9 would need 235 and cell 0 -35, so both stop at
        // an end.
        HubUI.ScrollToChild(scroll, cells[4]);
        Assert.Equal(85f, scroll.Offset, Near);
        HubUI.ScrollToChild(scroll, cells[9]);
        Assert.Equal(200f, scroll.Offset, Near);
        HubUI.ScrollToChild(scroll, cells[0]);
        Assert.Equal(0f, scroll.Offset, Near);
    }

    [Fact]
    public void TimesRunToMidnightAndNeverBelowZero()
    {
        Clock.UtcNow = new DateTimeOffset(2025, 3, 1, 23, 59, 30, TimeSpan.Zero);
        Assert.Equal(TimeSpan.FromSeconds(30), HubUI.UntilNextUtcDay());
        Assert.Equal("0:00", HubUI.Timer(TimeSpan.FromSeconds(-5)));

        // Midnight itself counts as the start of a day, so a whole day is left and not zero.
        Clock.UtcNow = new DateTimeOffset(2025, 3, 2, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal(TimeSpan.FromDays(1), HubUI.UntilNextUtcDay());
    }
}
