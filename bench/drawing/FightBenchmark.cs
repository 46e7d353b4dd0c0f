/*
 * Draws a whole fight in a real window and times it twice, with the costly effects on and then
 * off. The host is started before anything else, because the builders read art, materials and the
 * wall layer that must be there by then. They fill the scene from the sizes below and return just
 * what the frames still need: the parent of the shots, which is turned, and one lamp, whose
 * shadows are switched. The local Frame drives both measurements, so the scene and its motion are
 * the same in the two.
 */
using Veyldrift.Core;
using Veyldrift.Dungeon;
using Veyldrift.Gallery;
using Veyldrift.Gfx;

namespace Veyldrift.Bench;

internal static class FightBenchmark
{
    private const int Foes = 40;
    private const int Shots = 500;
    private const int Lights = 40;
    private const int Shafts = 4;
    /// <summary>
    /// The number of shots that stir the mist in a frame. It must not exceed Shots, since Stir
    /// slices that many children off the front.
    /// </summary>
    private const int Gusts = 16;
    /// <summary>
    /// Side of the glow texture and also its pixels per unit, which makes the glow one unit wide
    /// whatever the value.
    /// </summary>
    private const int GlowPixels = 32;

    private static readonly RectInt s_Floor = new(-20, -12, 40, 24);
    /// <summary>
    /// Lies within the floor and leaves a rim of rock: 8 cells to the left and right, 5 below and 6
    /// above.
    /// </summary>
    private static readonly RectInt s_Room = new(-12, -7, 24, 13);

    [Benchmark("fight", "a lit floor with 40 foes, 500 shots, 40 lights, mist and 4 light shafts at 1280 x 720, at quality 2 and 0")]
    public static void Fight()
    {
        using var host = new Host(new HostOptions { Title = "fight", Size = new(1280, 720), Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        var camera = new SceneObject("Camera").Add<Camera>();
        PaintFloor();
        AddFoes();
        var shots = AddShots();
        var aura = AddLights();
        var mist = new SceneObject("Mist");
        AirHall.AddMist(mist, s_Room, "crypts");
        AirHall.AddShafts(new SceneObject("Light"), s_Room, "cathedral", Shafts);

        Graphics.PostProcessing = new PostProcessing { BloomIntensity = 0.8f, Contrast = 8f, VignetteIntensity = 0.3f, HasGrain = true };
        aura.CastsShadows = true;

        // The driver compiles each program at its first draw.
        Frame();
        Measure.Rounds("fight at quality 2", Frame, goalMs: 33, count: 100);
        // Batches are numbered from 0, so the number of the last draw plus one is their count. It
        // has to be read here, before the next line switches the effects off.
        Measure.Print("fight", Graphics.ListDraws(camera)[^1].Batch + 1, "draws", goal: 60);
        // One assignment turns off post-processing, the lamp's shadows and the mist. With the mist
        // inactive, Frame skips Stir too.
        camera.UsesPostProcessing = aura.CastsShadows = mist.Active = false;
        Measure.Rounds("fight at quality 0", Frame, goalMs: 20, count: 100);

        void Frame()
        {
            // Turning the parent carries the 500 shots around its origin, so they move without
            // being touched one by one.
            shots.LocalRotation += 0.2f;
            if (mist.Active)
                Stir(shots.SceneObject);
            host.Step();
        }
    }

    private static void Stir(SceneObject movers)
    {
        foreach (var mover in movers.Children[..Gusts])
            FogField.Push(mover.Transform.Position, Vector2.Right * 4f, radius: 0.8f, thin: 0.45f, life: 0.1f);
    }

    /// <summary>
    /// The cast to float picks the overload for fractions. With whole numbers on both sides the
    /// places would fall on cell corners.
    /// </summary>
    private static Vector2 Anywhere() =>
        new(SharedRandom.Range((float)s_Room.XMin, s_Room.XMax), SharedRandom.Range((float)s_Room.YMin, s_Room.YMax));

    private static void PaintFloor()
    {
        var floor = new SceneObject("Floor").Add<TileLayer>();
        var walls = new SceneObject("Walls") { Layer = Light.WallLayer!.Value }.Add<TileLayer>();
        (floor.SortingLayer, walls.SortingLayer, walls.SortingOrder) = (DrawLayers.Floor, DrawLayers.Entities, -30000);
        var flags = new Tile(Art.Sprite("tile.kit_crypts.floor_1"));
        var rock = new Tile(Art.Sprite("tile.kit_crypts.wall_mid")) { IsSolid = true };
        foreach (var cell in s_Floor)
        {
            floor.SetTile(cell, flags);
            // The floor covers its 960 cells, also below the rock. The walls leave out the 24 x 13
            // cells of the room, which makes 648 solid tiles.
            walls.SetTile(cell, s_Room.Contains(cell) ? null : rock);
        }
    }

    private static void AddFoes()
    {
        var block = new PropertyBlock();
        block.Set(SpriteProperties.OutlineColor, new Color(0.85f, 0.85f, 0.9f, 0.55f));
        block.Set(SpriteProperties.OutlineSize, 1f);
        for (int i = 0; i < Foes; i++)
        {
            var foe = new SceneObject("Foe", null, Anywhere());
            foe.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
            // One block serves the whole loop, so the amount is set for each foe, also to 0;
            // otherwise foe 1 would take over the 0.7 of foe 0. Foes 0, 8, 16, 24 and 32 flash.
            block.Set(SpriteProperties.FlashAmount, i % 8 == 0 ? 0.7f : 0f);
            Add(foe, Art.Sprite("enemy.orc_warrior.idle"), DrawLayers.Entities, 0).WriteBlock(block);
            Add(foe, Art.Sprite("weapon.rusty_sword"), DrawLayers.Entities, 1);
        }
    }

    /// <summary>
    /// A shot is two sprites with different materials, an additive glow at order 10 and an unlit
    /// orb above it at 11, so 500 shots make 1,000 renderers.
    /// </summary>
    private static Transform AddShots()
    {
        var texture = new Texture(GlowPixels, GlowPixels) { Filter = TextureFilter.Bilinear };
        texture.Edit().Fill(Color.White.WithAlpha(0.2f));
        var glow = new Sprite(texture, pixelsPerUnit: GlowPixels);
        var shots = new SceneObject("Shots");
        for (int i = 0; i < Shots; i++)
        {
            var shot = new SceneObject("Shot", shots, Anywhere());
            Add(shot, glow, DrawLayers.Projectiles, 10).Material = Art.Registry!.SpriteAdditiveMaterial;
            Add(shot, Art.Sprite("proj.enemy_orb"), DrawLayers.Projectiles, 11).Material = Art.Registry.SpriteUnlitMaterial;
        }

        return shots.Transform;
    }

    /// <summary>
    /// Returns the last lamp, to be the one that casts shadows. If Lights were 0, the global light
    /// would be returned instead.
    /// </summary>
    private static Light AddLights()
    {
        var ambient = new SceneObject("Ambient").Add<Light>();
        (ambient.Type, ambient.Intensity) = (LightType.Global, 0.2f);
        var light = ambient;
        for (int i = 0; i < Lights; i++)
        {
            light = new SceneObject("Lamp", null, Anywhere()).Add<Light>();
            (light.Color, light.Intensity, light.OuterRadius) = (Color.FromRgb(0xffb070), 0.3f, 4.5f);
        }

        return light;
    }

    private static SpriteRenderer Add(SceneObject parent, Sprite sprite, SortingLayer layer, int order)
    {
        var renderer = new SceneObject(sprite.Name, parent).Add<SpriteRenderer>();
        (renderer.Sprite, renderer.SortingLayer, renderer.SortingOrder) = (sprite, layer, order);
        return renderer;
    }
}
