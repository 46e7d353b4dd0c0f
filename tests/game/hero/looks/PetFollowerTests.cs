/*
 * Checks the pet that PetFollower.Create ties to the hero of HeroTest: how it follows, catches up
 * and disappears. The tests move or destroy the hero, let time pass, and look at the pet.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Tests;

public sealed class PetFollowerTests : HeroTest
{
    private readonly PetFollower m_Pet;

    public PetFollowerTests() => m_Pet = PetFollower.Create(ContentDB.Pets.All[0], Hero, null)!;

    [Fact]
    public void ItTrotsAlongBehindTheHero()
    {
        Intent = new PlayerIntent { Move = Vector2.Right };
        StepSeconds(1);
        var body = m_Pet.SceneObject.FindChild("Body")!;
        Assert.EndsWith(".run", body.Get<Gfx.SpriteAnimator>()!.CurrentKey);
        Assert.InRange(Hero.Position.X - m_Pet.Transform.Position.X, 1f, 4f);

        Intent = default;
        StepSeconds(2);
        Assert.EndsWith(".idle", body.Get<Gfx.SpriteAnimator>()!.CurrentKey);
        // Once the hero stands, the pet closes up to 0.95 units behind it and still faces right,
        // the way both were going.
        Assert.Equal(0.95f, Hero.Position.X - m_Pet.Transform.Position.X, 2);
        Assert.False(body.Get<SpriteRenderer>()!.FlipX);
    }

    [Fact]
    public void TooFarBehindItComesInAPuffOfSmoke()
    {
        var effects = Fake.Register<IFxService>();
        // A jump of 9 units is too far to run, so one frame must bring the pet to about 1 unit
        // from the hero.
        Hero.Transform.Position = new Vector2(9f, 0f);
        Step();
        Assert.Contains(effects.CallsOf("Spawn"), call => (string)call[0]! == "fx.smoke");
        Assert.InRange(Vector2.Distance(m_Pet.Transform.Position, Hero.Position), 0.9f, 1.1f);
    }

    [Fact]
    public void ItGoesWithItsHero()
    {
        Hero.SceneObject.Destroy();
        Step(2);
        Assert.False(m_Pet.Exists());
    }
}
