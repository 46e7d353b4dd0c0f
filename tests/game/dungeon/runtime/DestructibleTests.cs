/*
 * Follows a breakable crate from the first hit to its removal, and checks the gold it drops. Crate
 * places one with 10 health on the single cell of m_Grid, and Hit damages it through its Health as
 * the player would. Breaking takes effect in two stages: the blow does the damage, and the next
 * step sees the crate gone.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class DestructibleTests : GameTest
{
    private readonly CellGrid m_Grid = Sketch.Grid(".");

    [Fact]
    public void ACrateWobblesWhenHitAndFreesItsCellWhenItBreaks()
    {
        var (crate, sprite) = Crate(lootScale: 1f);
        int breaks = 0;
        crate.Broken += _ => breaks++;

        // Leaves 4 of 10 health, so the crate only wobbles; the second hit of 6 breaks it.
        Hit(crate, 6f);
        Step();
        Assert.NotEqual(Vector2.One, sprite.Transform.LocalScale);
        Step(12);
        Assert.Equal(Vector2.One, sprite.Transform.LocalScale);
        Assert.False(m_Grid.IsWalkable(0, 0));

        // What follows the blow still finds the crate; then it is gone.
        Hit(crate, 6f);
        Assert.True(crate.Exists());
        Step();
        // Broken fired once, the crate is gone and its cell can be walked on again.
        Assert.Equal((1, false, true), (breaks, crate.Exists(), m_Grid.IsWalkable(0, 0)));
        // The collider has to go along with the crate, or an invisible obstacle would remain.
        Assert.False(Physics.AnyInCircle(Vector2.Half, 1f, Physics.AllLayers));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// A scale of 0 gives no gold at all. At 2.5 on floor 10, the amounts seen over 20 crates are
    /// exactly 2, 5 and 8.
    /// </summary>
    [Theory]
    [InlineData(0f, new int[0])]
    [InlineData(2.5f, new[] { 2, 5, 8 })]
    public void GoldGrowsWithTheFloor(float lootScale, int[] amounts)
    {
        var loot = Fake.Register<ILootService>();
        var run = new RunState { GlobalFloor = 10 };
        Fake.Register<IRunService>().Answers("InRun", true).Answers("LootRng", new Rng(1)).Answers("HostRun", run);

        // A hit of 99 breaks a new crate at once, so each round gives one set of drops.
        for (int i = 0; i < 20; i++)
            Hit(Crate(lootScale).Crate, 99f);

        // The drop is the second argument of the recorded call; other kinds of loot are left out.
        var gold = loot.CallsOf("Drop").Select(call => (DropSpec)call[1]!).Where(drop => drop.Kind == PickupKind.Gold);
        Assert.Equal(amounts, gold.Select(drop => drop.Amount).Distinct().Order());
    }

    private static void Hit(Destructible crate, float amount) =>
        crate.SceneObject.Get<Health>()!.TakeDamage(new DamageInfo { Amount = amount, SourceTeam = Team.Player });

    private (Destructible Crate, SpriteRenderer Sprite) Crate(float lootScale)
    {
        // The crate is made on the sprite's root while the sprite is passed separately, so the
        // wobble scales the picture and not the root.
        var sprite = PropFactory.Standing(null, "Crate", ProceduralSprites.White, Vector2.Half, Color.White);
        var root = PropFactory.RootOf(sprite)!;
        return (Destructible.Make(root, sprite, m_Grid, default, hp: 10f, lootScale, Vector2.One, Color.White), sprite);
    }
}
