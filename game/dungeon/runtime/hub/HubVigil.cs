using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The heroes round the fire, as they wait on the title. They can neither be met nor run into.</summary>
internal static class HubVigil
{
    /// <summary>From the foot of the fire, and at what length a hero there casts a shadow.</summary>
    private static readonly (Vector2 Place, float Shadow)[] s_Places =
    [
        (new(-2.45f, 1.2f), 1.5f), (new(2.55f, 1.25f), 1.5f), (new(-3.2f, 0.05f), 1.8f), (new(3.4f, 0.3f), 1.8f),
        (new(-2.35f, -0.95f), 1.6f), (new(2.45f, -0.95f), 1.6f),
    ];

    private static readonly Color s_Firelight = new(1f, 0.62f, 0.32f);

    public static SceneObject Gather(HubInstance hub)
    {
        var vigil = new SceneObject("Vigil", hub.Root);
        var heroes = ContentDB.Classes.All.OrderBy(static hero => hero.SortOrder);
        foreach (var (hero, (place, shadow)) in heroes.Zip(s_Places))
        {
            var feet = hub.HearthPosition + place;
            var figure = PropFactory.StandingAnim(vigil, hero.Id, hero.SpriteSet + ".idle", null, feet, Color.White, shadowWidth: 0.8f);
            figure.SceneObject.Get<SpriteRenderer>()!.FlipX = place.X > 0f;
            CastShadow(vigil, feet, place, shadow);
        }

        DungeonLights.CreateLocal(vigil, s_Firelight, intensity: 0.9f, radius: 6f, flicker: true).Transform.Position = hub.HearthPosition + Vector2.Up;
        return vigil;
    }

    /// <summary>Away from the fire.</summary>
    private static void CastShadow(SceneObject vigil, Vector2 feet, Vector2 fromFire, float length)
    {
        var way = fromFire.Normalized;
        var shadow = PropFactory.Flat(
            vigil, "CastShadow", ProceduralSprites.SoftBlob, feet + 0.45f * length * way, Color.Black.WithAlpha(0.75f), DrawLayers.Shadows, order: 0);
        shadow.Transform.LocalScale = new Vector2(length, 0.5f);
        shadow.Transform.Rotation = MathF.Atan2(way.Y, way.X) / Maths.DegreesToRadians;
    }
}
