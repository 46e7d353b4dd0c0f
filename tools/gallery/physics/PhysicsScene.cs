/*
 * Shows the physics debug view in two settings. Build turns the signs of s_Plan into tiles,
 * colliders and bodies, while OnARealFloor searches generated floors for a room that has a pit, a
 * crate and a column. Both place a Hero, who walks right until a key steers him. Chasers come only
 * from the plan and head for that Hero. Bodies are moved by setting their velocity on the fixed
 * tick, which leaves the collisions to the physics.
 */
using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class PhysicsScene
{
    private const float WalkingSpeed = 5f;
    private const int SeedsToSearch = 100;

    // . floor, o pit, I column, x crate, = shut gate, $ something to reach for, @ hero, e enemy, B boss
    private static readonly string[] s_Plan =
    [
        "...............           ",
        ".xx.......ooo..    .......",
        ".x.......oooo..    ..e.e..",
        "..........oo...    .e...e.",
        "...............==......e..",
        ".@...I.........==.....B...",
        "...............==.........",
        "..........e....    .......",
        "....I.......e..    ..$..x.",
        "...............    .......",
        ".....    ..e...           ",
        ".$.x.    ......           ",
        ".....    ..x...           ",
    ];

    [Scene("physics", "the physics debug view: a hero slides round a column while enemies close in; W A S D take over", Time = 0.8f)]
    private static void Build()
    {
        Physics.ShowsDebugView = true;
        var camera = new SceneObject("camera", null, new Vector2(s_Plan[0].Length, s_Plan.Length) / 2f).Add<Camera>();
        camera.ClearColor = Color.FromRgb(0x0B0A12);

        var floor = new SceneObject("floor").Add<TileLayer>();
        // Pits are triggers, so bodies can overlap them, while walls hold bodies back.
        var (walls, pits) = (AddCollisionLayer(Layers.Walls, isTrigger: false), AddCollisionLayer(Layers.Pit, isTrigger: true));
        var square = new Sprite(Texture.White, pixelsPerUnit: 1f);
        Tile[] flags = [new(square, Color.FromRgb(0x262338)), new(square, Color.FromRgb(0x2B283F))];
        var solid = new Tile(null) { IsSolid = true };

        // Starts one cell before the plan and ends one after it, so that floor at the very edge
        // gets its wall too.
        for (int y = -1; y <= s_Plan.Length; y++)
        {
            for (int x = -1; x <= s_Plan[0].Length; x++)
            {
                var cell = new Vector2Int(x, y);
                if (SignAt(x, y) == 'o')
                    pits.SetTile(cell, solid);
                else if (SignAt(x, y) != ' ')
                    floor.SetTile(cell, flags[(x + y) & 1]);
                else if (Enumerable.Range(0, 9).Any(i => SignAt(x + i % 3 - 1, y + i / 3 - 1) != ' '))
                    walls.SetTile(cell, solid);
                // Runs for blank, floor and pit cells too, whose signs Furnish ignores. The half
                // moves the place from the cell's corner to its centre.
                Furnish(SignAt(x, y), cell + Vector2.Half);
            }
        }
    }

    [Scene("floor-physics", "the debug view in the first room with a pit, a column and a crate; the options of 'floor'", Time = 0.45f)]
    private static void OnARealFloor(SceneOptions options)
    {
        Physics.ShowsDebugView = true;
        // Each offset gives another floor to try. The search ends at the first room that fits and
        // leaves that floor standing.
        for (int seedOffset = 0; seedOffset < SeedsToSearch; seedOffset++)
        {
            var floor = FloorStage.Build(options, FloorStage.Biome(options, "wastes"), seedOffset);
            foreach (var room in floor.Plan.Rooms.Where(room => floor.Grid.HasAny(room.Rect, CellFlags.Pit)))
            {
                // Skips a room without a crate or without a column; otherwise the first column
                // found decides where the hero starts.
                if (PlacesOf("Crate", floor, room.Rect) is [] || PlacesOf("Column", floor, room.Rect) is not [var column, ..])
                    continue;

                // Left of the column and a little above its centre, since an unsteered hero walks
                // right.
                AddBody(Layers.Player, column + new Vector2(-2f, 0.8f), radius: 0.32f, mass: 1f).Add<Hero>();
                FloorStage.Look(room.WorldCenter).Size = room.Rect.Height / 2f + 2f;
                return;
            }

            // Clears the floor that did not fit before the next is built in the scene.
            floor.Destroy();
        }

        throw new ArgumentException("No such room was found; try a biome with pits.");
    }

    private static Vector2[] PlacesOf(string name, FloorInstance floor, Rect room) =>
    [
        .. from prop in floor.PropsRoot.Children.ToArray()
           where prop.Name == name && room.Contains(prop.Transform.Position)
           select prop.Transform.Position,
    ];

    /// <summary>
    /// Row 0 is the bottom line of the plan, so y grows upwards: SignAt(1, 1) reads the last line
    /// but one and finds '$'. Places outside the plan count as blank, which lets callers ask about
    /// neighbours beyond the edge.
    /// </summary>
    private static char SignAt(int x, int y) =>
        s_Plan.ElementAtOrDefault(s_Plan.Length - 1 - y)?.ElementAtOrDefault(x) is > ' ' and var sign ? sign : ' ';

    private static TileLayer AddCollisionLayer(int layer, bool isTrigger)
    {
        var holder = new SceneObject(Layers.Names[layer]) { Layer = layer };
        holder.Add<TileCollider>().IsTrigger = isTrigger;
        return holder.Add<TileLayer>();
    }

    private static void Furnish(char sign, Vector2 place)
    {
        switch (sign)
        {
            case 'I': Add<CircleCollider>(Layers.Walls, place).Radius = 0.7f; break;
            case 'x': Add<BoxCollider>(Layers.Destructible, place).Size = new Vector2(0.8f, 0.6f); break;
            case '=': Add<BoxCollider>(Layers.Walls, place); break;
            case '$': Add<CircleCollider>(Layers.Interactable, place).IsTrigger = true; break;
            // The hero shares a row with the column to his right. The 0.3 makes him meet it off
            // centre, so that he slides round it instead of stopping dead.
            case '@': AddBody(Layers.Player, place + Vector2.Up * 0.3f, radius: 0.32f, mass: 1f).Add<Hero>(); break;
            case 'e': AddBody(Layers.Enemy, place, radius: 0.4f, mass: 1f).Add<Chaser>(); break;
            case 'B': AddBody(Layers.Enemy, place, radius: 0.9f, mass: 200f).Add<Chaser>(); break;
        }
    }

    private static T Add<T>(int layer, Vector2 place) where T : Collider, new() =>
        new SceneObject(Layers.Names[layer], null, place) { Layer = layer }.Add<T>();

    private static SceneObject AddBody(int layer, Vector2 place, float radius, float mass)
    {
        var circle = Add<CircleCollider>(layer, place);
        circle.Radius = radius;
        circle.SceneObject.Add<PhysicsBody>().Mass = mass;
        return circle.SceneObject;
    }

    private sealed class Hero : Component
    {
        /// <summary>
        /// Stays true after the first steering key, so that letting go then stops the hero instead
        /// of sending him right again.
        /// </summary>
        private bool m_IsSteered;

        protected override void OnFixedTick(float step)
        {
            var wish = new Vector2(Tilt(Key.A, Key.D), Tilt(Key.S, Key.W)).Normalized;
            m_IsSteered |= wish != Vector2.Zero;
            SceneObject.Get<PhysicsBody>()!.Velocity = (m_IsSteered ? wish : Vector2.Right) * WalkingSpeed;
        }

        protected override void OnTick(float deltaTime)
        {
            // Neither cast affects the hero's movement, which OnFixedTick alone decides.
            Physics.CastCircle(Transform.Position, 0.25f, Vector2.FromAngle(55f), 20f, Layers.BlocksProjectiles);
            Physics.CastRay(Transform.Position, Vector2.FromAngle(135f), 20f, Layers.Mask(Layers.Walls, Layers.Destructible));
        }

        private static float Tilt(Key less, Key more) => (Keyboard.IsHeld(more) ? 1f : 0f) - (Keyboard.IsHeld(less) ? 1f : 0f);
    }

    private sealed class Chaser : Component
    {
        protected override void OnFixedTick(float step)
        {
            // Needs a Hero in the scene, so a plan with 'e' or 'B' must also have '@'.
            var toHero = Scene.Find<Hero>()!.Transform.Position - Transform.Position;
            SceneObject.Get<PhysicsBody>()!.Velocity = toHero.Normalized * (WalkingSpeed * 0.7f);
        }
    }
}
