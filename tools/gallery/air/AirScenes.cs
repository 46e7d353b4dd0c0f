using Veyldrift.Data;

namespace Veyldrift.Gallery;

internal static class AirScenes
{
    private const float RunSeconds = 9f;
    private const float FrameSeconds = 1f / 60;

    private static readonly float[] s_Moments = [0.4f, AiredRoom.DashStarts, AiredRoom.DashEnds, 2.4f, 4f, 8.5f];

    private static readonly string[] s_Biomes =
        ["crypts", "cathedral", "wood", "cinder", "frost", "wastes", "mire", "trench", "citadel", "rift_rainbow"];

    [Scene("air", "a hero dashes through mist and light shafts: --biome ID --shafts N --mist 0 --caustics 1 --clock S", Size = "1920x1080")]
    private static void Air(SceneOptions options)
    {
        var room = new AiredRoom(options);
        float clock = options.Number("clock", 0f);
        Mover.Play(time =>
        {
            AirClock.Set(clock + time);
            room.Play(time % RunSeconds);
        });
    }

    [Scene("air-dash", "six moments of the dash through the mist; the options of 'air'", Size = "1920x1620")]
    private static void Dash(SceneOptions options)
    {
        var room = new AiredRoom(options);
        List<Sprite> photos = [];
        for (float time = 0f; photos.Count < s_Moments.Length; time += FrameSeconds)
        {
            AirClock.Set(options.Number("clock", 0f) + time);
            room.Play(time);
            if (time >= s_Moments[photos.Count])
                photos.Add(FloorStage.Photograph(room.Camera));
        }

        room.TakeDown();
        FloorStage.ShowSheet([.. photos], columns: 2);
    }

    [Scene("air-places", "the air of ten biomes; the options of 'air'", Size = "1920x2700")]
    private static void Places(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        FloorStage.ShowSheet(Array.ConvertAll(s_Biomes, id =>
        {
            var room = new AiredRoom(options, ContentDB.Biomes[id]);
            var photo = FloorStage.Photograph(room.Camera);
            room.TakeDown();
            return photo;
        }), columns: 2);
    }
}
