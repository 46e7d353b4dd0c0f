/*
 * Checks that the Hub shows one dialogue when the melted-weapon counter is above zero and none at
 * zero, with the notice flag set either way.
 */
using Veyldrift.Contracts;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class WeaponMeltNoticeTests : GameTest
{
    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 1)]
    public void TheSmithTellsOnceWhatHeMelted(int melted, int dialogues)
    {
        Profile.Data.SetFlag("migr.weapon_items_melted");
        Profile.Data.Flags.Remove("migr.weapon_items_notice");
        Profile.Data.AddCounter("migr.weapon_items.count", melted);
        WeaponMeltNotice.Install();
        // This arrival comes before the fake IUIService is registered. The dialogue expected below
        // shows that it must not use up the notice.
        EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));
        var ui = Fake.Register<IUIService>().Does("ShowDialogue", arguments =>
        {
            ((Action)arguments[3]!)();
            return null;
        });

        EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));

        Assert.Equal(dialogues, ui.CallsOf("ShowDialogue").Count());
        Assert.True(Profile.Data.HasFlag("migr.weapon_items_notice"));
    }
}
