using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class DrawnBowTests : HeroTest
{
    /// <summary>The menu stops the game, and the bag of an online game does not. Neither may cost the arrow.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABowStaysDrawnBehindWhateverOpens(bool pauses)
    {
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        GameServices.Register<IProjectileService>(new SceneObject("[Projectiles]").Add<ProjectileService>());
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
}
