/*
 * Checks how Fx.Spawn places, fades, follows, reuses and scales effect sprites. Each test spawns
 * by key, moves the clock with Step or StepSeconds, and then reads the returned SceneObject and
 * its SpriteRenderer. Spawn may answer null, so tests of refusal look at the result itself and the
 * others assert it with an exclamation mark. The sprites share a pool of FxSpawner.MostSprites,
 * which one test fills to its limit.
 */
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class FxSpawnerTests : FxTest
{
    [Fact]
    public void APoisonPuddleLiesFaintAndSmallOnTheFloorForLessThanASecond()
    {
        var puddle = Fx.Spawn("fx.poison", Vector2.One)!.Get<SpriteRenderer>()!;

        Assert.Equal(DrawLayers.FloorDecal, puddle.SortingLayer);
        Assert.InRange(puddle.SortingOrder, 60, 79);
        Assert.Equal(0.5f, puddle.Color.A);
        Assert.Equal(new Vector2(0.5f, 0.5f), puddle.Transform.LocalScale);

        // After 0.5 s the alpha is still whole, after 0.66 s about half of it is left, and after
        // 0.82 s the sprite is gone.
        StepSeconds(0.5);
        Assert.Equal(0.5f, puddle.Color.A);
        StepSeconds(0.16);
        Assert.InRange(puddle.Color.A, 0.2f, 0.3f);
        StepSeconds(0.16);
        Assert.Empty(Shown("FxSprite"));
    }

    [Fact]
    public void OnlyWhatFollowsABodyIsShownOutOfSight()
    {
        float edge = Camera.Main!.View.XMax;
        var body = new SceneObject("Body", null, new Vector2(edge + 9f, 0f));

        // The margin beyond the right edge ends between 3.4 and 3.6 units. A NaN position is
        // refused as well, while a followed body may be 9 units out.
        Assert.True(Fx.Spawn("fx.hit", new Vector2(edge + 3.4f, 0f)).Exists());
        Assert.Null(Fx.Spawn("fx.hit", new Vector2(edge + 3.6f, 0f)));
        Assert.Null(Fx.Spawn("fx.hit", new Vector2(float.NaN, 0f)));
        Assert.True(Fx.Spawn("fx.hit", body.Transform.Position, follow: body.Transform).Exists());
    }

    [Fact]
    public void AnEffectKeepsItsDistanceFromItsBodyAndFadesWhereThatIsLost()
    {
        var body = new SceneObject("Body");
        var heal = Fx.Spawn("fx.heal", Vector2.Up, follow: body.Transform)!;
        body.Transform.Position = new Vector2(3f, 1f);
        Step();
        Assert.Equal(new Vector2(3f, 2f), heal.Transform.Position);

        // An inactive body counts as lost: its later move to the origin must not drag the effect
        // along.
        body.Active = false;
        body.Transform.Position = Vector2.Zero;
        StepSeconds(0.1);
        Assert.Equal(new Vector2(3f, 2f), heal.Transform.Position);
        Assert.InRange(heal.Get<SpriteRenderer>()!.Color.A, 0.01f, 0.9f);
        StepSeconds(0.3);
        Assert.False(heal.Active);
    }

    [Fact]
    public void TheOldestEffectMakesRoomAndItsObjectIsUsedAgain()
    {
        var first = Fx.Spawn("fx.explosion", default)!;
        // Counting starts at 1 because the first explosion already takes a place, so the pool is
        // exactly full afterwards.
        for (int count = 1; count < FxSpawner.MostSprites; count++)
            Fx.Spawn("fx.explosion", default);
        Assert.True(first.Active);

        Assert.Same(first, Fx.Spawn("fx.hit", Vector2.One));
        Assert.Equal(FxSpawner.MostSprites, Shown("FxSprite").Count);
    }

    [Theory]
    [InlineData("fx.explosion",       1f,   46)]
    [InlineData("fx.explosion",       2f,   80)]
    [InlineData("fx.explosion_small", 4f,   124)]
    [InlineData("fx.explosion",       4f,   184)]
    public void ABlastIsDrawnAtItsSizeInsteadOfBeingMagnified(string key, float scale, int pixels)
    {
        var blast = Fx.Spawn(key, default, scale: scale)!;
        // The width grows with the scale, from 46 at 1 to 184 at 4, so the transform has little
        // left to stretch.
        Assert.Equal(pixels, blast.Get<SpriteRenderer>()!.Sprite!.Rect.Width);
        Assert.InRange(blast.Transform.LocalScale.X, 0.75f, 1.35f);
    }

    [Fact]
    public void ABigSlashIsTurnedUprightAndATintKeepsItsAlpha()
    {
        var slash = Fx.Spawn("fx.slash_big", default, rotationDeg: 30f, tint: new Color(1f, 0f, 0f, 0.4f))!;

        // The 30 degrees asked for come out as 120, a quarter turn more.
        Assert.Equal(120f, slash.Transform.Rotation, 0.001f);
        Assert.Equal(new Color(1f, 0f, 0f, 0.4f), slash.Get<SpriteRenderer>()!.Color);
        Assert.Same(FxMaterials.Additive, slash.Get<SpriteRenderer>()!.Material);
    }
}
