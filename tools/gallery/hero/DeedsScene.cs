/*
 * Lines up six heroes of different classes and films them as they strike or dash at the same
 * moment. Show spawns them as friends, because SpawnFriend takes a function for the player's
 * intent, and hands them the same local function, Wish. Wish compares the clock with Start, the
 * moment the film strip begins, so the heroes rest until then and act together afterwards.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Player;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

/// <summary>How the heroes go with what they do.</summary>
internal static class DeedsScene
{
    private const float Start = 0.3f;

    private static readonly Vector2 s_Above = new(0.6f, 0.8f);

    [Scene("deeds", "all six heroes strike, or with --dash 1 they dash, picture by picture: --weapon ID --aim DEGREES --frames N --every S",
        Size = "1920x1340")]
    private static void Show(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        FightServices.Install();
        // No floor is built here, so a fake dungeon answers that a cell is walkable.
        Fake.Register<IDungeonService>().Answers("IsWalkable", true);
        bool dashes = options.Number("dash", 0) != 0;
        // Dashing heroes need more room before they reach the next one's place.
        float spacing = dashes ? 5f : 2.8f;
        var aim = Vector2.FromAngle(options.Number("aim", 0f));
        var weapon = ContentDB.Weapons.Get(options.Text("weapon", "w_regular_sword"));
        foreach (var (number, kind) in ContentDB.Classes.All.Take(6).Index())
        {
            var hero = new PlayerFactory().SpawnFriend(kind.Id, new Vector2(number * spacing, 0f), new RunState(), Wish);
            hero.Weapons.SetSlot(0, weapon);
        }

        Party.Friend.Hero = null;
        Stage.Ambient(Color.White, 0.8f);
        var size = new Vector2(6f * spacing, 2.6f);
        // Puts the left edge 0.6 units before the first hero: with a spacing of 2.8 the view is
        // 16.8 wide, centred on 8.4 - 1.2 + 0.6 = 7.8.
        var camera = FloorStage.Look(new Vector2(size.X / 2f - 1.2f, 0f) + s_Above);
        camera.ClearColor = Color.FromRgb(0x4d4860);
        camera.Size = size.Y / 2f;
        var strip = FilmStrip.Shoot(camera, options, every: 1f / 30f, frames: 16);
        strip.Columns = 1;
        strip.Pixels = new Vector2Int((int)(size.X * Sprite.ArtPixelsPerUnit), (int)(size.Y * Sprite.ArtPixelsPerUnit));
        strip.StartAfter(Start);

        PlayerIntent Wish() => new()
        {
            Aim = aim,
            AimActive = true,
            Move = dashes && Clock.Time > Start ? aim : Vector2.Zero,
            Fire = !dashes && Clock.Time > Start,
            DashPressed = dashes && Clock.Time > Start,
        };
    }
}
