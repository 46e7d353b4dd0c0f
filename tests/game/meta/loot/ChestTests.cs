/*
 * Checks loot chests from the first interaction to what lies on the floor: key cost, tier, rewards
 * for two heroes, and mimics. Most tests spawn a chest at Spot, let a hero interact, and step the
 * simulation, because opening and landing take time. They then read the run's keys, the pickups on
 * the floor and the ChestOpenedEvents gathered in m_Opened. The gloom test skips the interaction
 * and asks for the chest's loot directly.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;

namespace Veyldrift.Tests;

public class ChestTests : LootTest
{
    /// <summary>
    /// Filled by the subscription in the constructor, so it also shows when a chest opens twice or
    /// not at all.
    /// </summary>
    private readonly List<ChestOpenedEvent> m_Opened = [];

    public ChestTests() => EventBus.Subscribe<ChestOpenedEvent>(m_Opened.Add);

    [Fact]
    public void AGoldenChestTakesAKey()
    {
        // The tier is given in capitals and the event must still report "gold".
        var chest = Chest("GOLD");
        chest.Interact(Hero);
        StepSeconds(2);
        Assert.False(chest.Opened);

        Run.Keys = 2;
        chest.Interact(Hero);
        // A second use while the chest is opening must not cost another key: 2 less 1 leaves 1.
        chest.Interact(Hero);
        StepSeconds(2);
        Assert.True(chest.Opened);
        Assert.False(chest.CanInteract);
        Assert.Equal(1, Run.Keys);
        Assert.Equal("gold", Assert.Single(m_Opened).ChestTier);
        Assert.NotEmpty(OnFloor<GearPickup>());
        Assert.NotEmpty(OnFloor<WeaponPickup>());
    }

    [Fact]
    public void AChestIsRicherDeepDownAndInGloom()
    {
        Runs.Answers("ItemLevel", 20);
        Run.GlobalFloor = 25;
        Run.Config.GloomTier = 10;
        Loot.SpawnChestLoot(Chest("gold"));

        var gear = Assert.Single(OnFloor<GearPickup>()).Item!;
        var weapon = Assert.Single(OnFloor<WeaponPickup>()).Weapon!.Instance!;
        Assert.Equal((20, Rarity.Epic), (gear.ItemLevel, gear.Rarity));
        Assert.Equal((20, Rarity.Epic), (weapon.ItemLevel, weapon.Rarity));
        Assert.InRange(Amounts(PickupKind.Gold).Sum(), 75, 150);
    }

    [Fact]
    public void NothingOfWorthLandsBehindAPortal()
    {
        Run.Keys = 20;
        var feet = Spot + new Vector2(1.9f, -1.5f);
        var portal = WorldInteractable.Add(new SceneObject("Portal", null, feet), "", null, radius: 1.1f, default, UsePriority.Portal, isForGood: true);
        portal.HiddenGround = new(-1.2f, 0f, 2.4f, 2.8f);
        // Landing places can differ from chest to chest, so twelve are tried. Twenty keys cover
        // them, and the sweep at the end keeps each round to its own drops.
        for (int i = 0; i < 12; i++)
        {
            var chest = Chest("gold");
            chest.Interact(Hero);
            StepSeconds(2);
            // HiddenGround is relative to the portal's feet, hence the subtraction.
            Assert.All(OnFloor<WeaponPickup>(), weapon => Assert.False(portal.HiddenGround.Contains(weapon.Transform.Position - feet)));
            Loot.ClearWorldPickups();
        }
    }

    [Fact]
    public void TheChestOfALordFallsAndPaysEachHero()
    {
        JoinFriend(online: false, new RunState());
        Loot.DropBossLoot(Spot, new BossDef { Id = "lord", Gold = default, Gems = 0, GuaranteedDrop = Rarity.Epic });
        var chest = Scene.Find<LootChest>()!;
        // The chest is still falling and cannot be used until it has landed, which the single slam
        // sound confirms.
        Assert.False(chest.CanInteract);
        StepSeconds(0.6);
        Assert.Single(Sound.CallsOf("PlaySfx"), call => (string)call[0]! == "sfx.boss_slam");

        chest.Interact(Hero);
        StepSeconds(2);
        Assert.Single(m_Opened);
        Assert.InRange(OnFloor<GearPickup>().Count, 4, 6);
        var promised = OnFloor<GearPickup>().Where(gear => gear.Item!.Rarity == Rarity.Epic);
        // One Epic piece for each hero: Order puts false, the host's, before true, the friend's.
        Assert.Equal([false, true], promised.Select(gear => gear.IsFriends).Order());
        Assert.Equal([false, true], OnFloor<WeaponPickup>().Select(weapon => weapon.IsFriends).Order());
    }

    /// <summary>The display counts the keys for both of them.</summary>
    [Fact]
    public void TwoPlayersAtOneDeviceShareTheirKeys()
    {
        var friend = JoinFriend(online: false, new RunState());
        Run.Keys = 1;
        var chest = Chest("gold");
        // The friend acts, but the key was given to the host's run. It must be spent from there.
        using (Party.Act(friend))
            chest.Interact(friend);
        StepSeconds(2);

        Assert.True(chest.Opened);
        Assert.Equal(0, Run.Keys);
    }

    [Fact]
    public void AMimicTurnsIntoTheEnemyThatItIs()
    {
        var enemies = Fake.Register<IEnemyService>().Answers("Spawn", Fake.Of<IEnemy>());
        var chest = Chest("mimic");
        chest.Interact(Hero);
        StepSeconds(2);

        var enemy = (EnemyDef)Assert.Single(enemies.CallsOf("Spawn"))[0]!;
        Assert.Equal(EnemyArchetype.Mimic, enemy.Archetype);
        Assert.Contains("crypts", enemy.Biomes);
        Assert.Equal(new ChestOpenedEvent("mimic", Spot, Hero), Assert.Single(m_Opened));
        Assert.False(chest.Exists());
        Assert.Empty(OnFloor<PickupBase>());
    }

    [Fact]
    public void TheGuiseOfAMimicIsWhole()
    {
        var gold = Chest("gold");
        // The third argument is the tier whose looks the mimic takes on.
        var mimic = Loot.SpawnChest(Spot, "mimic", "gold")!.Get<LootChest>()!;
        Assert.Equal(gold.Prompt, mimic.Prompt);
        mimic.Interact(Hero);
        // Without a key the mimic must refuse just as a gold chest does, or it would give itself
        // away.
        Assert.True(mimic.IsClosed);

        Run.Keys = 1;
        Assert.Equal(gold.Prompt, mimic.Prompt);
        mimic.Interact(Hero);
        Assert.False(mimic.IsClosed);
        // The key is needed to set it off but is not spent.
        Assert.Equal(1, Run.Keys);
    }

    /// <summary>
    /// No enemy service is registered here, so nothing can be spawned. The bite reaches somewhere
    /// between 2.1 and 2.3 units, and the loot is paid in both cases.
    /// </summary>
    [Theory]
    [InlineData(2.1f, 10f)]
    [InlineData(2.3f, 0f)]
    public void AMimicThatCannotTurnBitesWhoIsNearAndPays(float distance, float damage)
    {
        Hero.Transform.Position = Spot + new Vector2(distance, 0f);
        Chest("mimic").Interact(Hero);
        StepSeconds(1);

        Assert.Equal(100f - damage, Hero.Health.Current);
        Assert.Equal("mimic", Assert.Single(m_Opened).ChestTier);
        Assert.Single(OnFloor<WeaponPickup>());
    }

    private LootChest Chest(string tier) => Loot.SpawnChest(Spot, tier)!.Get<LootChest>()!;
}
