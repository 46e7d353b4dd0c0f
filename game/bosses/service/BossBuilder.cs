/*
 * Assembles a boss's scene object from its definition and hands the pieces to its BossController.
 * Build creates an inactive root, BuildParts hangs the components on it and gathers them in a
 * BossParts record, and Init receives that record before the root is switched on. Sizes flow from
 * one step to the next: the collider's radius and the drawn size of the sprite decide where the
 * muzzle sits and how wide the shadow is. Health comes from ScaledHealth, so the definition alone
 * does not settle it.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Bosses;

/// <summary>Builds a boss's body for its definition.</summary>
internal static partial class BossBuilder
{
    private const float Mass = 200f;
    private const float Damping = 6f;
    private const float UsualScale = 2f;
    private const float UsualRadius = 0.9f;
    private const float SmallestSetting = 0.05f;
    private const float OutlineBrightness = 1.8f;

    /// <summary>Leaves nothing behind when it fails.</summary>
    public static BossController Build(BossDef def, Vector2 position, Rect arena, BossService service)
    {
        var world = BossSvc.Guard.Ask(GameServices.Get<IGameFlow>(), static flow => flow.WorldRoot, "world", null);
        // Stays inactive until the parts are in place and Init has run, so the boss never becomes
        // active half built.
        var root = new SceneObject("Boss_" + def.Id, world.OrNone(), position) { Active = false, Layer = Layers.Enemy };
        try
        {
            var parts = BuildParts(root, def);
            var boss = root.Add<BossController>();
            boss.Init(def, arena, service, parts);
            root.Active = true;
            return boss;
        }
        catch
        {
            // Half-built children go with the root. The exception travels on to BossService.Spawn,
            // which logs it and returns null.
            root.Destroy();
            throw;
        }
    }

    /// <summary>A hovering body casts a fainter shadow.</summary>
    public static float ShadowAlpha(BossProfile profile) => profile.Floating ? 0.25f : 0.45f;

    private static BossParts BuildParts(SceneObject root, BossDef def)
    {
        var profile = BossProfile.For(def.Id, def.BiomeId);
        // A scale of 0.05 or less, such as an unset 0, counts as not given and becomes 2. The
        // collider's radius follows the same rule and falls back to 0.9.
        float scale = def.Scale > SmallestSetting ? def.Scale : UsualScale;
        var (body, collider) = AddBody(root, def.ColliderRadius > SmallestSetting ? def.ColliderRadius : UsualRadius);

        var (set, tint) = BossLook.Of(def, HeroSet());
        var clips = EnemyClipSet.Resolve(set);
        // Only the picture goes under the sorting group. Shadow and muzzle hang on the root and so
        // stay outside it.
        var sorted = new SceneObject("Sort", root) { Layer = Layers.Enemy };
        sorted.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        var picture = AddPicture(sorted, def, tint);
        var animator = picture.SceneObject.Add<SpriteAnimator>();
        // The animator gets its clip or static picture first, because the standing sprite and the
        // drawn size below are read back from the renderer.
        if (clips.Idle is { } idle)
            animator.Play(idle);
        else
            animator.SetStatic(clips.Static);
        animator.Standing = picture.Sprite;

        // A missing or tiny sprite counts as half a unit each way before scaling. One of 1 by 1.5
        // at scale 2 counts as 2 by 3.
        var drawn = Vector2.Max(Vector2.Half, picture.Sprite.OrNone()?.Bounds.Size ?? Vector2.Half) * scale;
        var muzzle = new SceneObject("Muzzle", root);
        // Shots leave from 0.45 of the drawn height, but never from below the collider's radius: a
        // height of 3 and a radius of 0.9 give 1.35.
        muzzle.Transform.LocalPosition = new Vector2(0f, MathF.Max(collider.Radius, 0.45f * drawn.Y));
        var status = BossSvc.Guard.Ask(root, static body => GameServices.Get<ICombatComponents>()?.AttachStatus(body), "status", null);
        return new()
        {
            Profile = profile,
            Body = body,
            Collider = collider,
            VisualRoot = picture.SceneObject,
            Renderer = picture,
            Animator = animator,
            Clips = clips,
            Shadow = AddShadow(root, MathF.Max(2.4f * collider.Radius, 0.8f * drawn.X), ShadowAlpha(profile)),
            Muzzle = muzzle,
            Light = AddLight(muzzle, def, profile, radius: scale + 3.5f),
            Status = status,
            Health = AddHealth(root, def, profile),
            Tint = tint,
            VisualScale = scale,
            SpriteHalfWidth = drawn.X / 2f,
        };
    }

    private static (PhysicsBody, CircleCollider) AddBody(SceneObject root, float radius)
    {
        var body = root.Add<PhysicsBody>();
        body.Mass = Mass;
        body.Damping = Damping;
        var collider = root.Add<CircleCollider>();
        collider.Radius = radius;
        // The root stands at the feet, so the circle is raised: with a radius of 0.9 it reaches
        // from 0.36 below them to 1.44 above.
        collider.Offset = new Vector2(0f, 0.6f * radius);
        return (body, collider);
    }

    private static SpriteRenderer AddPicture(SceneObject parent, BossDef def, Color tint)
    {
        var picture = new SceneObject("Visual", parent) { Layer = Layers.Enemy }.Add<SpriteRenderer>();
        picture.SortingLayer = DrawLayers.Entities;
        CombatMaterials.Apply(picture, BossSprites.Lit);
        picture.Color = tint;
        BossSprites.ApplyOutline(picture, def.LightColor, OutlineBrightness, pixels: 1f);
        BossSprites.ClearRoundHeroes(picture);
        return picture;
    }

    private static SpriteRenderer AddShadow(SceneObject root, float width, float alpha)
    {
        var shadow = CombatMaterials.NewRenderer(root, "Shadow", BossSprites.Shadow, CombatMaterials.Unlit, DrawLayers.Shadows);
        shadow.Color = Color.Black.WithAlpha(alpha);
        shadow.Transform.LocalPosition = new Vector2(0f, 0.05f);
        shadow.Transform.LocalScale = Vector2.One * (width / 2f);
        shadow.Enabled = true;
        return shadow;
    }

    private static Light? AddLight(SceneObject muzzle, BossDef def, BossProfile profile, float radius)
    {
        // A colour with next to no alpha means a boss without a light, and BossParts.Light is then
        // null.
        if (def.LightColor.A <= 0.01f)
            return null;

        float intensity = 0.7f * profile.LightIntensity * (def.IsSecret ? 1.35f : 1f);
        // The cue may bring no object, or one without a light in it, and then a plain point light
        // is made. Configure runs in both cases, so colour, strength and radius do not depend on
        // which one it was.
        var light = Cue.AttachLight(muzzle, def.LightColor, intensity, radius).OrNone()?.GetInChildren<Light>(includeInactive: true);
        if (!light.Exists())
            light = CombatLights.CreatePoint(muzzle, "Light")!;
        CombatLights.Configure(light, def.LightColor, intensity, radius);
        light.Enabled = true;
        return light;
    }

    private static Health AddHealth(SceneObject root, BossDef def, BossProfile profile)
    {
        var health = root.Add<Health>();
        float most = ScaledHealth(def);
        // The shield is a share of the scaled health and grows with it: a fraction of 0.2 on 3600
        // health gives 720.
        health.Setup(Team.Enemy, most, profile.ShieldFraction * most, boss: true);
        return health;
    }

    /// <summary>That of the run's hero, whom the boss mirrors.</summary>
    private static string? HeroSet() => BossSvc.Run?.HostRun?.Config.ClassId is { Length: > 0 } id
        ? PlayerLoadout.ResolveSpriteSet(id, ContentDB.Classes.TryGet(id, out var heroClass) ? heroClass : null)
        : null;
}
