/*
 * Fills a dark room with a spiral of shots, each a soft halo under a small core, and checks how
 * few draws they take. The shots are children of one swarm object, so Mover turns them together by
 * setting a single rotation. The check at the end counts the draws of the room's camera and throws
 * when there are too many.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class ShotsScene
{
    private const int Shots = 1500;
    private const int Flashing = 300;
    private const int Outlined = 50;
    private const float GoldenAngle = 137.508f;

    [Scene("shots", "1,500 glowing shots in a dark room, 300 of them flashing and 50 outlined, in a handful of draws")]
    private static void Build()
    {
        var room = new DarkRoom();
        var swarm = new SceneObject("Shots", null, room.Camera.Transform.Position);
        var glow = Stage.Glow();
        for (int i = 0; i < Shots; i++)
        {
            // The radius grows from 3 units to 3 + 0.009 * 1499, about 16.5.
            var place = swarm.Transform.Position + Vector2.FromAngle(GoldenAngle * i) * (3f + 0.009f * i);
            // Halos have order 10 and cores 11, so draws of one material lie together instead of
            // alternating from shot to shot.
            var halo = Stage.Put(glow, place, DrawLayers.Projectiles, 10, swarm);
            (halo.Material, halo.Color) = (Stage.Additive, Color.FromHsv(0.92f + i / 4000f, 0.8f, 1f).WithAlpha(0.7f));

            var core = Stage.Put(Art.Sprite("proj.orb_small"), place, DrawLayers.Projectiles, 11, swarm);
            core.Color = halo.Color.WithAlpha(1f);
            if (i % (Shots / Outlined) == 0)
                core.Outline(new Color(2f, 1.4f, 0.3f));
            else
                core.Material = Stage.Unlit;
            // 1500 / 300 = 5, so each fifth core flashes. The outlined ones, each 30th, are among
            // them and keep their outline, because Write reads the block before it changes it.
            if (i % (Shots / Flashing) == 0)
                core.Write(block => block.Set(SpriteProperties.FlashAmount, 0.8f));
        }

        Mover.Play(time => swarm.Transform.Rotation = 10f * time);
        // Batch counts from zero, so the last draw's number plus one is the total.
        int draws = Graphics.ListDraws(room.Camera)[^1].Batch + 1;
        Stage.Check(draws < 10, $"the room and its shots take fewer than 10 draws ({draws})");
    }
}
