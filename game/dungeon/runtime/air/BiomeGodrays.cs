using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The light that falls into a floor's rooms: one shaft each, on what the room is about.</summary>
public sealed partial class BiomeGodrays : Component
{
    private const int SeedSalt = 0x6A11;
    private const float Intensity = 1.4f;

    private Style m_Style;
    private int m_Placed;

    /// <summary>None where no light falls in.</summary>
    public static BiomeGodrays? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists() || floor.Mode == RunMode.Tutorial)
            return null;

        var presence = PresenceIn(floor.BiomeId);
        if (presence == Presence.None)
            return null;

        // The sun stands in one place, so all shafts of a floor lean the same way.
        var rng = new Rng(floor.Seed ^ SeedSalt);
        float lean = rng.Range(16f, 26f);
        if (!rng.Chance(0.5f))
            lean = -lean;

        var godrays = Create(floor.Root, StyleFor(floor.BiomeId));
        foreach (var room in floor.Plan.Rooms)
        {
            if (!room.Hidden && room.Variant != RoomVariant.AmbientDark && IsWideEnough(room, presence))
                godrays.Aim(floor.Grid, floor.Painter, room.Rect, room.Index, CellGrid.CellCenter(room.CenterCell), lean, rng);
        }

        return godrays.Finish();
    }

    internal static BiomeGodrays Create(SceneObject parent, Style style)
    {
        var godrays = new SceneObject("Godrays", parent).Add<BiomeGodrays>();
        godrays.m_Style = style;
        godrays.MakeMaterials();
        return godrays;
    }

    /// <summary>To be called after the last shaft; none if there is no shaft at all.</summary>
    internal BiomeGodrays? Finish()
    {
        AirClock.ShowTime();
        if (m_Placed > 0)
            return this;

        SceneObject.Destroy();
        return null;
    }

    protected override void OnTick(float deltaTime) => AirClock.ShowTime();

    protected override void OnDestroyed() => DestroyMaterials();

    private static bool IsWideEnough(RoomPlan room, Presence presence) =>
        presence == Presence.Sparse ? room.Rect is { Width: >= 14, Height: >= 8 } : room.Rect is { Width: >= 5, Height: >= 4 };
}
