/*
 * Compares what is drawn with the boss's own body: the frames of each boss's attack animation, and
 * the flame of a burn, whose pixels must be as large as those of his picture.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class BossBodyTests : BossTest
{
    [Fact]
    public void ALiftedWeaponMovesNoLordsBody()
    {
        List<string> beside = [];
        foreach (var def in ContentDB.Bosses.All)
        {
            var boss = Spawn(def);
            // Gathered over all bosses and asserted once at the end, so a failure names every
            // frame at fault.
            beside.AddRange(BodyCheck.FramesBesideBody(boss.SceneObject.GetInChildren<SpriteAnimator>()!, Art.Anim(def.SpriteSet + ".attack")));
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

    /// <summary>
    /// Height of one sprite pixel in the world: a scale of 2 at 32 pixels per unit gives 0.0625.
    /// </summary>
    private static float PixelOf(SpriteRenderer picture) => picture.Transform.Scale.Y / picture.Sprite!.PixelsPerUnit;
}
