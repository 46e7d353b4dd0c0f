using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>The bag on the real inventory and profile, and the map.</summary>
public sealed class RunOverlayTests : ScreensTest
{
    private const string Knight = "knight";

    private readonly InventoryService m_Inventory;
    private readonly RunState m_Run = new() { BiomeId = "lost_place", Act = 8, FloorInAct = 3 };
    private readonly Fake m_Runs;
    private readonly Fake m_Time;
    private readonly ItemDef[] m_Helms;

    public RunOverlayTests()
    {
        ContentDB.EnsureInitialized();
        m_Runs = Fake.Register<IRunService>().Answers("InRun", true).Does("HostRun", _ => m_Run);
        m_Time = Fake.Register<ITimeService>();
        Fake.Register<IDungeonService>().Answers("Minimap", new List<MinimapRoom>());
        GameServices.Register<IInventoryService>(m_Inventory = new InventoryService());
        FakeHero.SpawnHost(Vector2.Zero);
        m_Helms = [.. ContentDB.Items.All.Where(item => item is { Slot: GearSlot.Helm, ClassId: null, IsSet: false }).OrderBy(item => item.Rarity)];
    }

    private IEnumerable<string> Words(CoreView view) =>
        AllIn<CanvasText>(view).Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);

    private string[] Found => [.. ShownIn(Ui.Inventory, "Loot").Select(row => Child<CanvasText>(row, "Name").Text)];

    [Fact]
    public void EitherHaltsTheGameOnceAndClosesTheOther()
    {
        Ui.ToggleRunInventory();
        Ui.ToggleRunInventory();
        Ui.ToggleMap();
        Ui.ToggleRunInventory();
        Assert.True(Ui.Inventory.ModalOpen);
        Assert.False(Ui.MapScreen.ModalOpen);
        Assert.Equal(m_Time.CallsOf("PushPause").Count(), m_Time.CallsOf("PopPause").Count() + 1);

        Assert.True(Ui.CloseRunOverlay(includePanels: false));
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Hub));
        Assert.Equal(m_Time.CallsOf("PushPause").Select(call => call[0]), m_Time.CallsOf("PopPause").Select(call => call[0]));
        Assert.False(Ui.AnyPanelOpen);
    }

    [Fact]
    public void ADeadHeroLooksIntoNoBag()
    {
        Party.Own.Hero!.Health.TakeDamage(new DamageInfo { Amount = 1000f, SourceTeam = Team.Enemy });
        Ui.ToggleRunInventory();
        Assert.False(Ui.Inventory.ModalOpen);
    }

    [Fact]
    public void InASharedWorldItHoldsTheHeroAndNotTheGame()
    {
        var hero = Party.Acting.Hero!;
        Party.Friend.IsOnline = true;
        FakeHero.SpawnFriend();
        Ui.ToggleMap();
        Assert.True(hero.ControlsLocked);
        Assert.Empty(m_Time.CallsOf("PushPause"));

        // The partner leaves, and the hero is set free all the same.
        Party.Friend.IsOnline = false;
        Ui.ToggleMap();
        Assert.False(hero.ControlsLocked);
        Assert.Empty(m_Time.CallsOf("PopPause"));
    }

    [Fact]
    public void TheMapNamesThePlace()
    {
        Ui.ToggleMap();
        Assert.Contains("Act VIII · Floor 3", Words(Ui.MapScreen));
        Assert.Contains("Lost Place", Words(Ui.MapScreen));
        StepSeconds(0.3);
        Click(Root);
        Assert.False(Ui.MapScreen.ModalOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFoundPieceIsPutOnAndTheOldOneCanBePutBack(bool isBesideAFriend)
    {
        var old = Own(m_Helms[0]);
        m_Inventory.Equip(Knight, old.Uid);
        var found = Find(m_Helms[^1]);
        if (isBesideAFriend)
            FakeHero.SpawnFriend();
        Ui.ToggleRunInventory();
        Assert.Equal([NameOf(found)], Found);
        Assert.Contains(Words(Ui.Inventory), words => words.Contains("(+"));

        StepSeconds(0.3);
        Press("Equip");
        Assert.Same(found, m_Inventory.Equipped(Knight, GearSlot.Helm));
        Assert.Equal([NameOf(found), NameOf(old)], Found);

        Press("Equip");
        Assert.Same(old, m_Inventory.Equipped(Knight, GearSlot.Helm));
        Assert.Equal(2, Profile.Data.BagOf(Knight).Count);

        Ui.ToggleRunInventory();
        m_Run.LootBag.Clear();
        m_Runs.Answers("HostRun", new RunState());
        Ui.ToggleRunInventory();
        Assert.Empty(Found);
        Assert.Contains(Words(Ui.Inventory), words => words.StartsWith("No gear found in this run yet."));
    }

    [Fact]
    public void WhatIsForAnotherHeroCannotBePutOn()
    {
        Find(ContentDB.Items.All.First(item => item.ClassId is { Length: > 0 } owner && owner != Knight));
        Ui.ToggleRunInventory();
        StepSeconds(0.3);
        Press("Other class");
        Assert.Empty(Profile.Data.BagOf(Knight));
    }

    [Fact]
    public void AFullBagTakesWhatIsPutOnAndWarns()
    {
        Profile.Data.InventoryCapacity = 1;
        Own(m_Helms[0]);
        var found = Find(m_Helms[^1]);
        FakeHero.SpawnFriend();
        Ui.ToggleRunInventory();
        StepSeconds(0.3);
        Press("Equip");
        StepSeconds(0.3);
        Assert.Same(found, m_Inventory.Equipped(Knight, GearSlot.Helm));
        Assert.Contains(AllIn<CanvasText>(Ui), text => text.Text == "Inventory over capacity: salvage at a Smith or the Forge.");
    }

    [Fact]
    public void TheCountOfNewFindsStartsAnewWithEveryLook()
    {
        Assert.Equal(0, Ui.UnseenLoot);
        Find(m_Helms[0]);
        Find(m_Helms[1]);
        Assert.Equal(2, Ui.UnseenLoot);
        Ui.ToggleRunInventory();
        Ui.ToggleRunInventory();
        Assert.Equal(0, Ui.UnseenLoot);
        Find(m_Helms[2]);
        Assert.Equal(1, Ui.UnseenLoot);

        // Selling what was seen hides no new find.
        CoreRefs.RunState!.LootBag.RemoveRange(0, 2);
        Assert.Equal(1, Ui.UnseenLoot);

        // A run that is continued.
        m_Runs.Answers("HostRun", new RunState { LootBag = [new(), new(), new()] });
        Assert.Equal(0, Ui.UnseenLoot);
    }

    private static string NameOf(ItemInstance item) => CoreText.Name(item, ContentDB.Items[item.DefId!]);

    private ItemInstance Own(ItemDef definition)
    {
        var item = new ItemInstance { DefId = definition.Id };
        m_Inventory.AddFor(Knight, item, allowOverflow: true);
        return item;
    }

    private ItemInstance Find(ItemDef definition)
    {
        var item = new ItemInstance { DefId = definition.Id, ItemLevel = 30 };
        m_Run.LootBag.Add(item);
        return item;
    }
}
