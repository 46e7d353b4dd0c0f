using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The air of a floor or of the hub: mist, caustics and wisps.</summary>
public sealed partial class BiomeAtmosphere : Component
{
    private const int SeedSalt = 0x41A7;
    private const float VeilShare = 0.4f;
    private const float TrialShare = 0.5f;
    private const float CorridorShare = 0.85f;
    private const float CorridorChance = 0.5f;
    private const int SmallestRoom = 3;

    /// <summary>Steps by this share of a round never come back to where one has been.</summary>
    private const float PhaseStep = 0.618034f;

    private const float CorridorPhase = 0.31f;
    private const float VeilPhase = 0.37f;

    // Mist lies over the floor's decals and under its liquids and pits, or a hole in the ground would look like more of the floor.
    // Water light lies under everything else.
    private const int CausticOrder = -5;
    private const int MistOrder = 1;
    private const int VeilOrder = -1000;

    private Air m_Air;

    /// <summary>None where the air is clear, as everywhere at the lowest quality.</summary>
    public static BiomeAtmosphere? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists() || QualityTier.Current == 0)
            return null;

        var air = AirFor(floor.BiomeId);
        if (air == default)
            return null;

        var atmosphere = Create("Atmosphere", floor.Root, air);

        // Whoever still stands here comes from the floor before, and must not change what is drawn for this one.
        atmosphere.Populate(floor, new Rng(floor.Seed ^ SeedSalt));
        atmosphere.LookAround();
        return atmosphere;
    }

    public static BiomeAtmosphere? BuildHub(SceneObject parent, params RectInt[] areas) => Lay(parent, HubAir(), areas);

    /// <summary>Fills these areas with air, without wisps.</summary>
    internal static BiomeAtmosphere? Lay(SceneObject parent, Air air, params RectInt[] areas)
    {
        if (QualityTier.Current == 0)
            return null;

        var atmosphere = Create("Mist", parent, air);
        foreach (var (number, area) in areas.Index())
        {
            atmosphere.AddMist(area, number * PhaseStep, air.Mist.A);
            atmosphere.AddCaustics(area, number * PhaseStep);
        }

        atmosphere.LookAround();
        return atmosphere;
    }

    protected override void OnTick(float deltaTime)
    {
        LookAround();
        if (m_Wisps.Count > 0 && deltaTime > 0f)
            TickWisps(MathF.Min(deltaTime, LongestStep));
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (m_HasFogShare)
            FogField.Tick(Art.Registry?.AtmosphereMaterial);
    }

    protected override void OnDestroyed() => DestroyMaterials();

    private static BiomeAtmosphere Create(string name, SceneObject parent, Air air)
    {
        var atmosphere = new SceneObject(name, parent).Add<BiomeAtmosphere>();
        atmosphere.m_Air = air;
        atmosphere.MakeMaterials();
        return atmosphere;
    }

    /// <summary>Shops stay clear, and most events too: they want to be read at a glance.</summary>
    private static float MistShare(RoomPlan room) => room.Type switch
    {
        RoomType.Shop  => 0f,
        RoomType.Event => EventRooms.IsPathTrial(room.Variant) ? TrialShare : 0f,
        _              => 1f,
    };

    private void Populate(FloorInstance floor, Rng rng)
    {
        m_Floor = floor;
        m_Rng = rng;
        foreach (var (number, room) in floor.Plan.Rooms.Index())
        {
            if (room.Hidden || Math.Min(room.Rect.Width, room.Rect.Height) < SmallestRoom)
                continue;

            AddMist(room.Rect, number * PhaseStep, m_Air.Mist.A * MistShare(room));
            AddCaustics(room.Rect, number * PhaseStep);
            if (m_Air.Signature == Signature.Wisps)
                AddWisps(room);
        }

        if (!m_Mist.Exists())
            return;

        foreach (var (number, corridor) in floor.Plan.Corridors.Index())
        {
            if (corridor.Hidden || !rng.Chance(CorridorChance))
                continue;

            foreach (var piece in corridor.Pieces)
                AddMist(piece, number * PhaseStep + CorridorPhase, m_Air.Mist.A * CorridorShare);
        }
    }

    private void AddMist(RectInt area, float phase, float strength)
    {
        if (strength <= 0f)
            return;

        Cover(area, m_Mist, phase, strength, DrawLayers.FloorDecal, MistOrder);
        Cover(area, m_Veil, phase + VeilPhase, strength * VeilShare, DrawLayers.Projectiles, VeilOrder);
    }

    private void AddCaustics(RectInt area, float phase) =>
        Cover(area, m_Caustics, phase, m_Air.Tint.A, DrawLayers.FloorDecal, CausticOrder);

    /// <summary>The programs of the air read the area's size, its phase and its strength from the colour.</summary>
    private void Cover(RectInt area, Material? material, float phase, float strength, SortingLayer layer, int order)
    {
        if (!material.Exists())
            return;

        var data = new Color(area.Width / 64f, area.Height / 64f, Maths.Repeat(phase, 1f), strength);
        var quad = PropFactory.Flat(SceneObject, material.Name, AtmosphereArt.White, area.Center, data, layer, order, material);
        quad.Transform.LocalScale = new Vector2(area.Width, area.Height);
    }

    private void LookAround()
    {
        m_Heroes.Clear();
        Vector2? first = HeroPlaces.Of(Party.Own.Hero), second = HeroPlaces.Of(Party.Friend.Hero);
        if (first is { } one)
            m_Heroes.Add(one);
        if (second is { } two)
            m_Heroes.Add(two);
        AirClock.ShowTime();
        HeroPlaces.Show(first, second);
    }
}
