/*
 * Shares one fog simulation among its users and tells shaders where to read it. The first Acquire
 * starts listening for shots, dashes and blasts, which become gusts in s_Movers through Push and
 * Burst. Tick keeps the fluid over the camera, steps it with the gathered movers and publishes the
 * map and its area as shader globals. The last Release undoes all of this, so each Acquire needs
 * its own Release.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>The fluid that lets heroes, foes and shots stir the mist. It runs while anyone holds a share of it.</summary>
public static class FogField
{
    /// <summary>
    /// A slow frame counts as no more than this: after 0.2 seconds the fog moves on by 0.05, not in
    /// one great leap.
    /// </summary>
    private const float LongestStep = 0.05f;

    // Blows start at the chest, a dash at the waist.
    private const float ChestHeight = 0.35f;
    private const float WaistHeight = 0.3f;

    private static readonly PropertyId s_Map = "_FogMap";
    private static readonly PropertyId s_MapArea = "_FogMapRect";
    private static readonly PropertyId s_MapTexel = "_FogMapTexel";

    private static readonly FogMovers s_Movers = new();
    private static readonly Subscriptions s_Heard = new();

    /// <summary>
    /// Made by the first Tick that gets through its checks, not by Acquire, since it needs a
    /// template material.
    /// </summary>
    private static FogFluid? s_Fluid;
    /// <summary>
    /// Remembers a failed creation, so that it is not tried again every frame. It outlasts Release;
    /// only ResetStatics clears it.
    /// </summary>
    private static bool s_IsUnsupported;
    private static int s_Shares;
    private static int s_LastFrame;

    internal static FogMovers Movers => s_Movers;

    public static void Acquire()
    {
        // Only the step from zero to one subscribes; listening again for each holder would double
        // every gust.
        if (s_Shares++ > 0)
            return;

        s_Heard.Listen<WeaponFiredEvent>(OnFired);
        s_Heard.Listen<PlayerDashedEvent>(OnDashed);
        CombatFx.Blasted += Burst;
        // Blasted is a static event, so its handler must be detached explicitly; s_Heard keeps
        // that beside the other two.
        s_Heard.AtEnd(static () => CombatFx.Blasted -= Burst);
    }

    public static void Release()
    {
        // Held at zero, so a surplus Release cannot make the next Acquire miss its start.
        s_Shares = Math.Max(s_Shares - 1, 0);
        if (s_Shares > 0)
            return;

        s_Heard.Clear();
        s_Movers.Forget();
        s_Fluid?.Destroy();
        s_Fluid = null;
        // Lets a new holder tick even within the frame in which the last one let go.
        s_LastFrame = 0;
        Hide();
        Graphics.Globals.Remove(s_Map);
    }

    /// <summary>Moves the fog on, once a frame however many ask.</summary>
    public static void Tick(Material? template)
    {
        if (s_LastFrame == Clock.Frame)
            return;

        // Set before the checks, so the frame is spent even if they end it: the first caller's
        // template decides.
        s_LastFrame = Clock.Frame;
        if (!Graphics.IsWatched)
            return;

        var camera = Camera.Main;
        // FluidOf comes last, so that no maps are made without a usable camera.
        if (!template.Exists() || !camera.Exists() || !camera.IsOrthographic || FluidOf(template) is not { } fluid)
        {
            Hide();
            return;
        }

        // Follow must precede Gather, which needs the new area. When it keeps nothing of the old
        // field, the movers' paths are dropped too.
        if (!fluid.Follow(camera))
            s_Movers.ForgetPaths();

        float seconds = Maths.Clamp(Clock.DeltaTime, 0f, LongestStep);
        s_Movers.Gather(fluid.Area, seconds);
        fluid.Step(s_Movers, seconds);

        var area = fluid.Area;
        // Read after Step, because each step swaps which target holds the current fog.
        Graphics.Globals.Set(s_Map, fluid.Fog);
        // Origin and inverse size turn a world place into map coordinates: with X 10 and width 30,
        // world x 25 gives (25 - 10) / 30 = 0.5.
        Graphics.Globals.Set(s_MapArea, new Vector4(area.X, area.Y, 1f / area.Width, 1f / area.Height));
        Graphics.Globals.Set(s_MapTexel, new Vector4(1f / fluid.Fog.Width, 1f / fluid.Fog.Height, 0f, 0f));
    }

    /// <summary>A gust that blows one way.</summary>
    public static void Push(Vector2 at, Vector2 velocity, float radius, float thin, float life)
    {
        if (s_Shares > 0)
            s_Movers.Add(new Gust(at, velocity, radius, thin, Drag: 1f, Expand: 0f, life));
    }

    /// <summary>A gust that blows outwards.</summary>
    public static void Burst(Vector2 center, float radius)
    {
        if (s_Shares == 0 || radius <= 0.05f)
            return;

        radius = Maths.Clamp(radius, 0.5f, 5f);
        // Expand times radius stays 14: a radius of 0.5 gets 28, one of 5 gets 2.8.
        s_Movers.Add(new Gust(center, Vector2.Zero, radius, Thin: 0.75f, Drag: 0f, Expand: 14f / radius, Life: 0.14f));
    }

    internal static void ResetStatics()
    {
        s_Heard.Clear();
        s_Movers.Forget();
        s_Fluid = null;
        s_IsUnsupported = false;
        s_Shares = s_LastFrame = 0;
    }

    private static void OnFired(WeaponFiredEvent fired)
    {
        var hero = fired.Player;
        var way = fired.Direction.Normalized;
        if (!hero.Exists() || way == Vector2.Zero)
            return;

        var chest = hero.Position + new Vector2(0f, ChestHeight);
        // Bounds both place and size of a swing's gust: range 2 blows 1.2 ahead with radius 1.6,
        // and any range above 3 counts as 3.
        float reach = Maths.Clamp(fired.Weapon.Range, 0.8f, 3f);
        switch (fired.Weapon.Attack)
        {
            case AttackKind.Swing:
                Push(chest + 0.6f * reach * way, 10f * way, 0.8f * reach, thin: 0.35f, life: 0.16f);
                break;
            case AttackKind.Thrust:
                Push(chest + 0.7f * reach * way, 14f * way, radius: 0.8f, thin: 0.3f, life: 0.12f);
                break;
            // Other attacks leave reach aside: the gust is a small puff just before the hero,
            // however far the shot flies.
            default:
                Push(chest + 0.8f * way, 8f * way, radius: 0.6f, thin: 0.2f, life: 0.08f);
                break;
        }
    }

    private static void OnDashed(PlayerDashedEvent dashed)
    {
        if (dashed.Player.Exists())
            Push(dashed.Player.Position + new Vector2(0f, WaistHeight), 16f * dashed.Direction.Normalized, radius: 1.4f, thin: 0.7f, life: 0.18f);
    }

    private static FogFluid? FluidOf(Material template)
    {
        if (s_Fluid is null && !s_IsUnsupported)
        {
            s_Fluid = FogFluid.Create(template);
            s_IsUnsupported = s_Fluid is null;
        }

        return s_Fluid;
    }

    /// <summary>The mist is drawn as if nothing had ever stirred it.</summary>
    private static void Hide() => Graphics.Globals.Set(s_MapArea, Vector4.Zero);
}
