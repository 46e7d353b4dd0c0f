/*
 * Films a row of heroes, each showing one thing a hero can do, so that poses and effects can be
 * compared. Show pairs names with actions, keeps those asked for, puts one ShownHero in place per
 * action and runs that action once. Aim and Velocity stay as set and are read by the hero on later
 * ticks, while calls on Visuals start an effect. Dash and DieAndRise have a second half, which
 * they leave to a Mover callback.
 */
using Veyldrift.Data;

namespace Veyldrift.Gallery;

internal static class HeroScene
{
    private const float Spacing = 2f;
    private const float DashSeconds = 0.22f;
    private const float DeadSeconds = 0.5f;

    [Scene("moves", "all that a hero shows, picture by picture: [--hero SET] [--weapon ID] [--outfit TEXT] [--only TEXT] [--every S] [--frames N]",
        Size = "1600x1200", Time = 2f)]
    private static void Show(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        (string Name, Action<ShownHero> Act)[] acts =
        [
            ("stands", _ => { }),
            ("aims up", hero => hero.Aim = new Vector2(-0.4f, 1f)),
            ("walks", hero => hero.Velocity = 4.9f * Vector2.Right),
            ("is hit", hero => hero.Visuals.OnHit()),
            ("casts", hero => hero.Visuals.OnCast()),
            ("strikes", hero => hero.Visuals.OnRecoil(new WeaponDef { Attack = AttackKind.Swing })),
            ("strikes hard", hero => hero.Visuals.OnRecoil(new WeaponDef { Attack = AttackKind.Swing, Recoil = 2f })),
            ("shoots", hero => hero.Visuals.OnRecoil(new WeaponDef { Attack = AttackKind.Shoot, Recoil = 2f })),
            ("swaps", hero => hero.Visuals.OnSwap()),
            ("dies", hero => hero.Visuals.PlayDeath(stays: false, blood: true)),
            ("dies and rises", DieAndRise),
            ("dashes", Dash),
        ];

        // An empty text keeps them all. The match is on part of the name, so "dies" keeps both
        // "dies" and "dies and rises".
        acts = [.. acts.Where(act => act.Name.Contains(options.Text("only", "")))];
        // Without a text the outfit is null and no gear look is set; a text that matches no outfit
        // makes First throw.
        var outfit = options.Text("outfit", "") is { Length: > 0 } words ? Outfit.All.First(outfit => outfit.Name.Contains(words)) : null;
        foreach (var (number, (_, act)) in acts.Index())
        {
            var feet = new Vector2(number * Spacing, 0f);
            var hero = ShownHero.Put(feet, options.Text("hero", "hero.knight_m"), options.Text("weapon", "w_regular_sword"), outfit);
            hero.Visuals.Aura.Enabled = false;
            act(hero);
        }

        Stage.Ambient(Color.White, 0.8f);
        // The extra 3 units leave 4 to the right of the last hero, which is the dashing one by
        // default: 15 units a second for 0.22 seconds carries it about 3.3.
        var size = new Vector2(acts.Length * Spacing + 3f, 2.25f);
        var camera = FloorStage.Look(new Vector2(size.X / 2f - 1f, 0.9f));
        camera.ClearColor = Color.FromRgb(0x2a2636);
        camera.Size = size.Y / 2f;
        var strip = FilmStrip.Shoot(camera, options, every: 0.05f, frames: 22);
        strip.Columns = 1;
        strip.Pixels = new Vector2Int((int)(size.X * Sprite.ArtPixelsPerUnit), (int)(size.Y * Sprite.ArtPixelsPerUnit));
    }

    private static void Dash(ShownHero hero)
    {
        (hero.Velocity, hero.Dashing) = (15f * Vector2.Right, true);
        hero.Visuals.OnDashStart(Vector2.Right);
        Mover.Play(time =>
        {
            // Dashing doubles as the flag that the end is still to come, so OnDashEnd runs once.
            if (!hero.Dashing || time < DashSeconds)
                return;

            (hero.Velocity, hero.Dashing) = (Vector2.Zero, false);
            hero.Visuals.OnDashEnd();
        });
    }

    private static void DieAndRise(ShownHero hero)
    {
        bool lies = true;
        hero.Visuals.PlayDeath(stays: true, blood: false);
        Mover.Play(time =>
        {
            if (!lies || time < DeadSeconds)
                return;

            // Cleared first, so that the rising is started once although the callback goes on
            // being called.
            lies = false;
            hero.Visuals.ResetAfterDeath();
            hero.Visuals.PlayRevive();
            hero.Visuals.Blink(2f);
        });
    }
}
