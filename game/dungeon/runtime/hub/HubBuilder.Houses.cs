using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// The town around the yard. Nobody gets there, so nothing of it stands in the way.
public sealed partial class HubBuilder
{
    private const float Lamplight = 0.75f;
    private const float LamplightRadius = 3.6f;

    /// <summary>For everybody who has been freed, one house more is lit and has a fire.</summary>
    private const int HousesAlwaysLit = 6;

    private static readonly Color s_Smoke = new(0.42f, 0.39f, 0.46f, 0.3f);

    private static readonly Color s_Lamplight = new(1f, 0.7f, 0.36f);

    // The cell column of the left end, and the height of the foot. The first are lit first. They stand behind the north walls,
    // beside chapel and market, and south of the yard with their roofs below its wall.
    private static readonly (string Key, float X, float Foot)[] s_Houses =
    [
        ("prop.town_house_4", -13.4f,  12.2f), ("prop.town_house_1",   7.8f,  12.2f), ("prop.town_house_2",   4.4f,  12.2f),
        ("prop.town_house_1",  -2.2f, -15.2f), ("prop.town_house_4",   6.6f, -15.4f), ("prop.town_house_2",  18.9f,   5.2f),
        ("prop.town_house_5",  -7.4f,  12.2f), ("prop.town_house_1", -23.4f,   6.2f), ("prop.town_house_5",  22.2f,   5.2f),
        ("prop.town_house_3",  13.2f,  12.2f), ("prop.town_house_3", -17.6f,  12.2f), ("prop.town_house_2",     3f, -15.4f),
        ("prop.town_house_5",  12.8f, -14.9f),
    ];

    // The wood around the town: how far it reaches from the walls, and the share of its cells on which a tree stands.
    private const int WoodCells = 13;
    private const float TreeShare = 0.13f;

    // A tree here would hide a house.
    private static readonly Vector2 s_HouseSize = new(6f, 5.5f);

    // Small enough to step over, like all that lies about.
    private static readonly (string Key, float X, float Y)[] s_Belongings =
    [
        // Round the fire. A table stands behind its bench.
        ("prop.town_table_1", -5.9f, -2.5f), ("prop.town_bench", -5.9f, -3.3f), ("prop.town_table_2", 6.9f, -2.5f), ("prop.town_bench", 6.9f, -3.3f),
        ("prop.town_bench", -4.6f, 3.5f), ("prop.town_bench", 5.6f, 3.5f),
        ("prop.town_stool", -2.2f, -1.6f), ("prop.town_stool", 3.3f, -1.4f), ("prop.town_stool", 3.9f, 0.9f), ("prop.town_firewood", -3.2f, 0.4f),
        ("prop.town_cat", 2.3f, -2f), ("prop.town_jug", -1.5f, -1.9f),

        // Smith, alchemist, herald, tailor.
        ("prop.town_firewood", -13.2f, 5.1f), ("prop.town_jug", -9.4f, 4.2f), ("prop.town_flowers", -13.1f, -2.1f), ("prop.town_basket", -10.2f, -3.1f),
        ("prop.town_books", 11f, 4.2f), ("prop.town_basket", 11.4f, -4.2f), ("prop.town_cat", 15.6f, -5.6f),

        // Market and chapel.
        ("prop.town_basket", 19.4f, 0.6f), ("prop.town_basket", 20.3f, 0.2f), ("prop.town_flowers", 22.6f, 2.2f), ("prop.town_jug", 19.2f, -2.6f),
        ("prop.town_flowers", -21.5f, 1.2f), ("prop.town_flowers", -18.7f, 1.2f), ("prop.town_books", -18.8f, -2.4f),
    ];

    private static readonly (string Key, float X, float Y)[] s_Rugs =
        [("prop.town_rug_2", 21f, -1.2f), ("prop.town_rug_1", -20.1f, -0.6f), ("prop.town_rug_2", 12.2f, -3.4f)];

    /// <summary>What people leave lying about.</summary>
    private void LayOutBelongings()
    {
        foreach (var (key, x, y) in s_Rugs)
            PropFactory.Flat(Props, "Rug", Art.TrySprite(key), new(x, y), Tinted(m_Theme.FloorTint, 0.5f), DrawLayers.FloorDecal, order: 5);
        foreach (var (key, x, y) in s_Belongings)
            PropFactory.Standing(Props, "Belonging", Art.TrySprite(key), new(x, y), Tinted(m_Theme.FloorTint, 0.25f), shadowWidth: 0.6f);
    }

    private void BuildHouses()
    {
        foreach (var (number, (key, x, foot)) in s_Houses.Index())
        {
            var picture = Art.TrySprite(key);
            if (!picture.Exists())
                continue;

            var feet = new Vector2(x + picture.Bounds.Size.X / 2f, foot);
            var house = PropFactory.Standing(Props, "House", picture, feet, Color.White);
            if (number < HousesAlwaysLit + m_Freed)
                LiveIn(house, key);
        }
    }

    /// <summary>Dark pines, the darker the farther from the walls.</summary>
    private void PlantWood()
    {
        var whole = RectInt.FromEdges(s_Chapel.XMin, s_Graveyard.YMin, s_Market.XMax, s_Apse.YMax).Grown(WoodCells);
        foreach (var (x, y) in whole)
        {
            int fromWall = 1;
            while (fromWall <= WoodCells && !s_Areas.Any(area => area.Grown(fromWall).Contains(x, y)))
                fromWall++;

            float roll = CellHash.Roll(x, y, Seed);
            if (fromWall is < 3 or > WoodCells || roll > TreeShare || s_Houses.Any(house => IsBefore(house.X, house.Foot)))
                continue;

            string key = roll < TreeShare / 2f ? "prop.town_pine_1" : "prop.town_pine_2";
            var tint = Color.White.Scaled(Maths.Lerp(1f, 0.45f, (float)fromWall / WoodCells)).WithAlpha(1f);
            PropFactory.Standing(Props, "Tree", Art.TrySprite(key), new(x + 3f * roll, y + 5f * roll), tint);

            bool IsBefore(float left, float foot) => x > left - 1.5f && x < left + s_HouseSize.X && y > foot - 1.5f && y < foot + s_HouseSize.Y;
        }
    }

    private static void LiveIn(SpriteRenderer house, string key)
    {
        var windows = Art.TrySprite(key + "_light");
        if (!windows.Exists())
            return;

        var at = house.Transform.Position;
        PropFactory.FlatAnim(house.SceneObject, "Smoke", key + "_smoke", null, at, s_Smoke, DrawLayers.Entities, order: 2, PropFactory.Unlit);
        var light = PropFactory.Part(house.SceneObject, "Windows", windows, DrawLayers.Entities, order: 1, PropFactory.Unlit);
        DungeonLights.Attach(light.SceneObject, s_Lamplight, Lamplight, LamplightRadius, flicker: false);
    }
}
