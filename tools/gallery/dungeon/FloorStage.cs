using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>What the dungeon's scenes share: a floor from the command line, a camera on it, and a hero for scale.</summary>
internal static class FloorStage
{
    private const int MostFloorsSearched = 300;

    private static readonly Vector2Int s_ViewPixels = new(480, 270);

    /// <summary>One floor stands at a time, as in the game.</summary>
    public static DungeonService Dungeon => Scene.Find<DungeonService>().OrNone() ?? new SceneObject("dungeon").Add<DungeonService>();

    /// <summary>Places take their light and air from it.</summary>
    public static FxService Effects
    {
        get
        {
            if (GameServices.Get<IFxService>() is FxService known)
                return known;

            var effects = new SceneObject("effects").Add<FxService>();
            GameServices.Register<IFxService>(effects);
            return effects;
        }
    }

    public static BiomeDef Biome(SceneOptions options, string fallback = "crypts")
    {
        ContentDB.EnsureInitialized();
        return ContentDB.Biomes[options.Text("biome", fallback)];
    }

    /// <summary>Takes --biome, --seed, --act, --floor, --boss 1, --tutorial 1 and --secret 1.</summary>
    public static FloorInstance Build(SceneOptions options, BiomeDef? biome = null, int seedOffset = 0, bool hasBoss = false)
    {
        biome ??= Biome(options);
        bool showsSecret = options.Number("secret", 0) != 0;
        var wish = DungeonService.ParamsFor(
            biome, options.Number("seed", 1) + seedOffset, options.Number("act", Math.Max(1, biome.Act)), options.Number("floor", 1),
            hasBoss || options.Number("boss", 0) != 0, options.Number("tutorial", 0) != 0 ? RunMode.Tutorial : RunMode.Normal);
        var effects = Effects;
        Dungeon.BuildFloor(biome, wish with { ForceSecret = showsSecret });

        // A picture may be taken long before the light has faded over.
        effects.SetEncounterGloom(0f, seconds: 0f);
        var floor = Dungeon.Floor ?? throw new ArgumentException("This seed gives no floor.");
        if (showsSecret)
            Dungeon.RevealSecret(floor);
        return floor;
    }

    /// <summary>The room of --room. For a --kind, floors are built until one has a room of this type or variant.</summary>
    public static RoomPlan Find(SceneOptions options)
    {
        string kind = options.Text("kind", "");
        if (kind.Length == 0)
            return Room(Build(options), options.Number("room", 1));

        return Enumerable.Range(0, MostFloorsSearched)
            .Select(offset => Build(options, seedOffset: offset).Plan.Rooms.Find(room => $"{room.Type}" == kind || $"{room.Variant}" == kind))
            .FirstOrDefault(room => room is not null) ?? throw new ArgumentException($"No floor has a room of the kind '{kind}'.");
    }

    /// <summary>The room of --room, counted round and round.</summary>
    public static RoomPlan Room(FloorInstance floor, int number)
    {
        var rooms = floor.Plan.Rooms.FindAll(room => !room.Hidden);
        return rooms[number % rooms.Count];
    }

    public static Camera Look(Vector2 at) => new SceneObject("camera", null, at).Add<Camera>();

    /// <summary>As far north of the room's middle as shows its torches, however tall it is.</summary>
    public static Vector2 ViewOf(RoomPlan room) =>
        new(room.WorldCenter.X, MathF.Max(room.WorldCenter.Y + 0.5f, room.Rect.YMax + 2f - Camera.DefaultSize));

    /// <summary>In the middle of the room, or beside what stands there.</summary>
    public static SceneObject Hero(FloorInstance floor, RoomPlan room, string spriteSet = "hero.knight_m")
    {
        var middle = CellGrid.CellCenter(room.CenterCell);
        var spot = floor.Room(room.Index).OrNone()?.FreeSpotNear(middle, orOn: true) ?? middle;
        var hero = ShownHero.Put(spot, spriteSet).SceneObject;
        hero.SetParent(floor.Root, keepWorldPlacement: true);
        return hero;
    }

    /// <summary>What the camera sees, one pixel to an art pixel.</summary>
    public static Sprite Photograph(Camera camera, Vector2Int? pixels = null)
    {
        var (width, height) = pixels ?? s_ViewPixels;
        var film = camera.Target = new RenderTarget(width, height);
        Graphics.ReadPicture().Destroy();

        var photo = new Texture(film.Width, film.Height, "photo");
        photo.SetPixels(Array.ConvertAll(film.ReadBack(), color => color.WithAlpha(1f)));
        film.Destroy();
        camera.Target = null;
        return new Sprite(photo);
    }

    public static void ShowSheet(Sprite[] photos, int columns)
    {
        Graphics.PostProcessing = null;
        foreach (var (number, photo) in photos.Index())
            Pin(photo, number, columns, photo.Bounds.Size);
        LookAtTable(photos.Length, columns, photos[0].Bounds.Size);
    }

    /// <summary>A picture that takes no light, in the cell of a table that is filled from the upper left.</summary>
    public static void Pin(Sprite picture, int number, int columns, Vector2 cellSize)
    {
        var center = new Vector2(number % columns + 0.5f, -(number / columns + 0.5f)) * cellSize - picture.Bounds.Center;
        PropFactory.Flat(null, picture.Name, picture, center, Color.White, DrawLayers.Entities, order: 0, PropFactory.Unlit);
    }

    public static Camera LookAtTable(int count, int columns, Vector2 cellSize)
    {
        var size = new Vector2(columns, Maths.CeilToInt((float)count / columns)) * cellSize;
        var camera = Look(new Vector2(size.X, -size.Y) / 2f);
        camera.Size = MathF.Max(size.Y, size.X / camera.Aspect) / 2f;
        return camera;
    }
}
