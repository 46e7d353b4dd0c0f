/*
 * Checks how a hero's stats and starting effects are put together from class, level, skill tree,
 * gear, sets, pet and the alchemist's upgrades. The builder gets its input from the profile and
 * the registered services, so each test fills those first and then builds. Gear goes through a
 * real inventory, which the constructor registers for the builder to find. Each part of the stats
 * is kept under a source name of its own, and the tests look values up by that name.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class HeroBuilderTests : ContentTest
{
    private readonly HeroBuilder m_Builder = new();
    private readonly InventoryService m_Inventory;

    public HeroBuilderTests()
    {
        m_Inventory = new InventoryService();
        GameServices.Register<IInventoryService>(m_Inventory);
    }

    [Fact]
    public void AHeroIsMadeOfClassLevelTreeGearSetsAndPet()
    {
        Fake.Register<IProgressionService>().Answers("Level", 10).Answers("EquippedPet", ContentDB.Pets.All[0].Id);
        var node = ContentDB.Nodes.All.First(row => row.ClassId == "knight" && row.ModsPerRank.Count > 0);
        string foreign = ContentDB.Nodes.All.First(row => row.ClassId == "witch" && row.ModsPerRank.Count > 0).Id;
        // The rank of 99 is far too high and must be cut to the node's highest rank. The witch's
        // node must not count for a knight, so no source of that name may appear.
        Profile.Data.GetClass("knight").NodeRanks = new() { [node.Id] = 99, [foreign] = 1 };
        // Two pieces are enough for the set's own source, beside one source for each item.
        foreach (string piece in ContentDB.Sets["vigil"].PieceIds.Take(2))
            Wear(piece);

        var sources = new Dictionary<string, IReadOnlyList<StatMod>>();
        m_Builder.BuildStats("knight").ForEachSource((source, mods) => sources[(string)source] = mods);

        Assert.Equal(
            ["meta.class", "meta.item.1", "meta.item.2", "meta.level", $"meta.node.{node.Id}", "meta.pet", "meta.set.vigil"],
            sources.Keys.Order());
        // Level 10 counts nine times, as the first level adds nothing.
        Assert.Equal(ContentDB.Classes["knight"].PerLevel[0].Value * 9f, sources["meta.level"][0].Value, 0.001f);
        Assert.Equal(node.ModsPerRank[0].Value * node.MaxRank, sources["meta.node." + node.Id][0].Value, 0.001f);
    }

    /// <summary>
    /// Each purchase adds a charge to the first one, and 0.1 strength. Both have a limit: nine
    /// purchases count as three for the charges, making 4, and as five for the strength, making
    /// 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 1f, 0f)]
    [InlineData(2, 3f, 0.2f)]
    [InlineData(9, 4f, 0.5f)]
    public void EveryHeroHasWhatTheAlchemistHasMadeOfTheFlask(int bought, float charges, float strength)
    {
        Profile.Data.AddCounter("alchemist.flask_charges", bought);
        Profile.Data.AddCounter("alchemist.flask_potency", bought);

        var stats = m_Builder.BuildStats("knight");
        Assert.Equal(charges, stats.Get(StatType.FlaskCharges));
        Assert.Equal(strength, stats.Get(StatType.FlaskStrength), 0.001f);
    }

    [Fact]
    public void AHeroStartsWithItsPassiveAndThePowersOfItsGear()
    {
        // The passive is also named among the keystones, yet it may appear only once in the
        // result, and it comes first.
        Fake.Register<IProgressionService>().Answers("ActiveKeystones", new[] { "keystone.knight.valor", "passive.bulwark" });
        foreach (string piece in ContentDB.Sets["vigil"].PieceIds)
            Wear(piece);
        Wear("u_ember_heart");

        Assert.Equal(
            ["passive.bulwark", "keystone.knight.valor", "set.vigil.4", "unique.ember_heart"], m_Builder.StartingEffects("knight"));
        // A class id without any match gives an empty list and does not throw.
        Assert.Empty(m_Builder.StartingEffects("jester"));
    }

    /// <summary>
    /// The item has to be in the inventory before it can be equipped, since Equip knows it only by
    /// its Uid. The check stops a test whose gear was never put on.
    /// </summary>
    private void Wear(string defId)
    {
        var item = new ItemInstance { DefId = defId };
        m_Inventory.Add(item);
        Assert.True(m_Inventory.Equip("knight", item.Uid));
    }
}
