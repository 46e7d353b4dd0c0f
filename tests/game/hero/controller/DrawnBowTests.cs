using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Tests;

public sealed class DrawnBowTests : HeroTest
{
    public DrawnBowTests()
    {
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        GameServices.Register<IProjectileService>(new SceneObject("[Projectiles]").Add<ProjectileService>());
    }

    /// <summary>The menu stops the game, and the bag of an online game does not. Neither may cost the arrow.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABowStaysDrawnBehindWhateverOpens(bool pauses)
    {
        var time = Fake.Register<ITimeService>();
        var bag = FakeCover.Lay();
        Hero.Weapons.PickUp(ContentDB.Weapons["w_longbow"]);
        Step(30);
        Intent = new() { Fire = true };
        Step(20);
        float charge = Hero.Weapons.Charge01;
        Assert.InRange(charge, 0.1f, 0.9f);

        Open(true);
        Step(20);
        Assert.True(Hero.Weapons.Charge01 >= charge);
        Open(false);
        Step(2);
        Assert.True(Hero.Weapons.Charge01 >= charge);
        Assert.Empty(ProjectileService.Instance!.Active);

        Intent = default;
        Step(2);
        Assert.Single(ProjectileService.Instance.Active);

        void Open(bool isOpen)
        {
            time.Answers("IsPaused", pauses && isOpen);
            bag.Cover = isOpen ? Cover.Menu : Cover.None;
        }
    }

    /// <summary>The thumb that lets the arrow go is off the screen by then, and a foe stands nearer behind the hero.</summary>
    [Fact]
    public void TheArrowFliesWhereTheThumbHasDrawnTheBow()
    {
        UseRealInput();
        Hero.Weapons.PickUp(ContentDB.Weapons["w_longbow"]);
        ExtraAimTargets.All.Add(new SceneObject("Foe", null, 3f * Vector2.Left).Transform);
        Step(30);

        PutFinger(1, new(900f, 360f));
        Step();
        MoveFinger(1, new(1000f, 360f));
        Step(20);
        LiftFinger(1);
        Step(2);
        Assert.True(Assert.Single(ProjectileService.Instance!.Active).Transform.Position.X > 0f);
    }

    /// <summary>Whoever lets go of a gamepad's stick and trigger together has let go of the stick a moment sooner.</summary>
    [Fact]
    public void TheArrowFliesWhereTheStickHasDrawnTheBow()
    {
        Hero.Weapons.PickUp(ContentDB.Weapons["w_longbow"]);
        ExtraAimTargets.All.Add(new SceneObject("Foe", null, 3f * Vector2.Left).Transform);
        Step(30);

        Intent = new() { Fire = true, AimActive = true, Aim = Vector2.Right };
        Step(20);
        Intent = new() { Fire = true };
        Step(3);
        Intent = default;
        Step(2);
        Assert.True(Assert.Single(ProjectileService.Instance!.Active).Transform.Position.X > 0f);
    }
}
