using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class BossBodyTests : BossTest
{
    /// <summary>Blows, numbers and flames show on the body, also in a frame that has room for a lifted weapon.</summary>
    [Fact]
    public void ALiftedWeaponMovesNobodysBody()
    {
        List<string> beside = [];
        foreach (var def in ContentDB.Bosses.All)
        {
            var boss = Spawn(def);
            var picture = boss.SceneObject.GetInChildren<SpriteAnimator>()!.Renderer!;
            var standing = BodyBox.Of(picture);
            foreach (var frame in Art.Anim(def.SpriteSet + ".attack")?.Lift.Frames ?? [])
            {
                picture.Sprite = frame;
                Assert.Equal(standing, BodyBox.Of(picture));
                if (!IsDrawnAt(frame, picture.Transform.WorldMatrix.Inverse.Enclose(standing).Center))
                    beside.Add($"{def.Id} {frame.Name}");
            }

            boss.SceneObject.Destroy();
        }

        Assert.Empty(beside);
    }

    [Fact]
    public void HisFireIsAsFineAsHeIs()
    {
        GameServices.Register<ICombatComponents>(new CombatComponents());
        var boss = Spawn(ContentDB.Bosses["velkas"]);
        boss.SceneObject.Get<StatusController>()!.ApplyStatus(StatusType.Burn, power: 1f, duration: 5f);
        Step();

        var picture = boss.SceneObject.GetInChildren<SpriteAnimator>()!.Renderer!;
        var flame = picture.SceneObject.FindChild("StatusFx_Flame")!.Get<SpriteRenderer>()!;
        Assert.Equal(PixelOf(picture), PixelOf(flame), 0.0001f);
    }

    private static float PixelOf(SpriteRenderer picture) => picture.Transform.Scale.Y / picture.Sprite!.PixelsPerUnit;

    private static bool IsDrawnAt(Sprite frame, Vector2 point)
    {
        var pixel = (point - frame.Bounds.Min) * frame.PixelsPerUnit;
        return frame.GetPixels()[(int)pixel.X + (int)pixel.Y * (int)frame.Rect.Width].A > 0;
    }
}
