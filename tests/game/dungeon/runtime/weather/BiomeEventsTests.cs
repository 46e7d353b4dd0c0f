/*
 * Runs the storms of the different biomes and checks what they do to fighters, what they pay, that
 * they leave nothing behind and in which fight they break out. Begin builds a floor, moves the two
 * fighters into a combat room and starts a storm there directly, while FightsUntilStorm plays
 * through the rooms and waits for the floor's own storm. The constructor registers recording fakes
 * for effects, camera, loot and area damage, and the tests read the storm's behaviour from their
 * calls.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class BiomeEventsTests : FloorTest
{
    private readonly Fake m_Effects;
    private readonly Fake m_Camera;
    private readonly Fake m_Loot;
    private readonly Fake m_Area;
    private readonly Dummy[] m_Fighters;

    public BiomeEventsTests()
    {
        var effects = Fake.Of<IWeatherFx>();
        // One object plays both parts: it is registered as the effects service and kept as the
        // Fake whose calls are read. It is made from IWeatherFx because Mood looks for calls which
        // that interface declares.
        m_Effects = (Fake)(object)effects;
        GameServices.Register<IFxService>(effects);
        m_Camera = Fake.Register<ICameraRig>();
        m_Loot = Fake.Register<ILootService>();
        m_Area = Fake.Register<IAreaDamage>();
        m_Fighters = [MakeFighter(Layers.Enemy), MakeFighter(Layers.Player)];
        Fake.Register<IRunService>().Answers("EnemyHealthMultiplier", 3f);
    }

    /// <summary>The last word on the darkness, on the zoom and on the air.</summary>
    private (float Darkness, bool Zoom, float Rate) Mood => (
        (float)(m_Effects.CallsOf(nameof(IWeatherFx.SetWeatherDarkness)).LastOrDefault()?[0] ?? 0f),
        (bool)(m_Camera.CallsOf(nameof(ICameraRig.SetZoomIn)).LastOrDefault()?[1] ?? false),
        (float)(m_Effects.CallsOf(nameof(IWeatherFx.SetWeatherBoost)).LastOrDefault()?[1] ?? 1f));

    [Theory]
    [InlineData("wastes",     true,  false, 0f)]
    [InlineData("stormspire", false, false, 72f)]
    [InlineData("frost",      true,  true,  0f)]
    [InlineData("cinder",     false, false, 60f)]
    [InlineData("mire",       false, false, 0f)]
    public void EveryStormHasAWayOfItsOwnAndPaysWhoOutlivesIt(string biome, bool pushes, bool chills, float hurtsFoes)
    {
        var storm = Begin(biome);
        // The friend is far away from the storm, yet must be paid as much as the hero, and at the
        // friend's own place.
        var friend = FakeHero.SpawnFriend(new(-900f, 0f));
        StepSeconds(11.5);

        Assert.All(m_Fighters, fighter => Assert.Equal(pushes, fighter.Pushes > 0));
        Assert.All(m_Fighters, fighter => Assert.Equal(chills, fighter.SceneObject.Get<IStatusReceiver>()!.HasStatus(StatusType.Chill)));
        // A strike is sorted by the team it comes from: those of Team.Player hurt foes, those of
        // Team.Enemy hurt heroes. A lookup gives an empty sequence for a missing team, so storms
        // without strikes need no special case.
        var strikes = m_Area.CallsOf(nameof(IAreaDamage.Explode)).Select(static call => (DamageInfo)call[2]!).ToLookup(static hit => hit.SourceTeam);
        // A biome that hurts foes needs 3 to 15 strikes, and for the others the range shrinks to 0
        // to 0.
        Assert.InRange(strikes[Team.Player].Count(), hurtsFoes > 0f ? 3 : 0, hurtsFoes > 0f ? 15 : 0);
        Assert.All(strikes[Team.Player], hit => Assert.Equal(hurtsFoes, hit.Amount));
        // Equal counts for both teams: foes take the full amount from the table, heroes at most
        // 15.
        Assert.Equal(strikes[Team.Player].Count(), strikes[Team.Enemy].Count());
        Assert.All(strikes[Team.Enemy], static hit => Assert.InRange(hit.Amount, 0f, 15f));
        Assert.False(storm.Finished);

        StepSeconds(5);
        Assert.True(storm.Finished);
        var pay = m_Loot.CallsOf(nameof(ILootService.Drop)).Select(call => ((Vector2)call[0]!, ((DropSpec)call[1]!).Amount));
        // Both get 8 times the act plus 12, which is 20 in act 1, and the storm pays nothing else.
        Assert.Equal([(Hero.Position, 8 * Floor.Act + 12), (friend.Position, 8 * Floor.Act + 12)], pay);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(6)]
    [InlineData(13)]
    public void HoweverItEndsNothingOfItStays(double afterSeconds)
    {
        // The storm is ended by itself, by the loss of its object, by clearing or replacing the
        // floor, or by time, as 20 seconds outlast what is left of it.
        Action<BiomeEvents>[] ways =
        [
            storm => storm.Finish(),
            storm => storm.SceneObject.Destroy(),
            _ => Dungeon.ClearFloor(),
            _ => Build("crypts"),
            _ => StepSeconds(20),
        ];
        foreach (var end in ways)
        {
            var storm = Begin("frost");
            StepSeconds(afterSeconds);
            // Makes sure that the storm is visible at this moment, since the calm values below
            // would also hold if it had never begun.
            Assert.True(NetHooks.LastVeilStrength > 0f);

            end(storm);
            Step();
            Assert.Equal((0f, false, 1f), Mood);
            Assert.Equal(0f, NetHooks.LastVeilStrength);
            // The values must be calm after one step, while the veil's renderers have until the
            // second.
            Step();
            Assert.DoesNotContain(Veils(), renderer => renderer.Enabled);
        }
    }

    /// <summary>The veil lies behind the figures, and would leave out what lies before them.</summary>
    [Fact]
    public void ItVeilsTheWholeRoof()
    {
        var storm = Begin("frost");
        StepSeconds(1);
        Assert.Equal(DrawLayers.Entities, Floor.Painter.RoofFront.SortingLayer);

        storm.Finish();
        // Read without a step in between, so Finish itself has to put the layer back.
        Assert.Equal(DrawLayers.FX, Floor.Painter.RoofFront.SortingLayer);
    }

    [Fact]
    public void ItBreaksOutInTheSecondThirdOrFourthFight()
    {
        // Twelve seeds have to give at least one calm floor and at least three different results,
        // and the first fight never brings the storm.
        var breaks = Enumerable.Range(1, 12).Select(FightsUntilStorm).ToList();

        Assert.Contains(0, breaks);
        Assert.All(breaks, fights => Assert.True(fights is 0 or 2 or 3 or 4, $"storm in fight {fights}"));
        Assert.True(breaks.Distinct().Count() > 2);
    }

    private static Dummy MakeFighter(int layer)
    {
        var fighter = new SceneObject("Dummy") { Layer = layer };
        fighter.Add<CircleCollider>();
        fighter.Add<CircleCollider>().IsTrigger = true;
        // Gives the fighter the IStatusReceiver that the storm test reads for Chill without a null
        // check.
        new CombatComponents().AttachStatus(fighter);
        return fighter.Add<Dummy>();
    }

    private static List<SpriteRenderer> Veils()
    {
        List<WeatherVeil> veils = [];
        Scene.FindAll(veils);
        return veils.ConvertAll(veil => veil.SceneObject.GetInChildren<SpriteRenderer>()!);
    }

    /// <summary>
    /// Starts the storm without a visit to the room, so no fight is needed. The fighters are moved
    /// after Build because the room's place is known only then, and the fixed seed makes each run
    /// alike.
    /// </summary>
    private BiomeEvents Begin(string biome)
    {
        Build(biome);
        var room = RoomOf(RoomType.Combat);
        foreach (var fighter in m_Fighters)
            fighter.Transform.Position = room.Center;
        var storm = BiomeEvents.Create(Floor, new Rng(1))!;
        storm.BeginIn(room);
        return storm;
    }

    /// <summary>0 for a floor that stays calm.</summary>
    private int FightsUntilStorm(int seed)
    {
        Build("frost", seed);
        var storm = Floor.Root.GetInChildren<BiomeEvents>();
        int fights = 0;
        foreach (var room in Floor.Rooms.Where(room => room.StartsFightOnEntry).ToList())
        {
            // Looks back at the fight before: if the storm began in the third, fights is 3 when
            // the next room comes up, and 3 is returned before it is counted. A floor without a
            // storm returns 0 at the first room.
            if (!storm.Exists() || storm.Started)
                return fights;

            fights++;
            Visit(room);
            StepSeconds(0.3);
            Enemies.KillAll(silent: true);
        }

        // The loop cannot look back at the last room, so a storm that began there is caught here.
        return storm.OrNone() is { Started: true } ? fights : 0;
    }

    private sealed class Dummy : Component, IKnockbackable
    {
        public int Pushes { get; private set; }

        public void ApplyKnockback(Vector2 impulse) => Pushes++;
    }
}
