/*
 * Draws bodies towards a point while its fuse burns, then explodes there. OnCreated builds three
 * sprites once, Show recolours them for each new shot, and Play animates them from Progress and
 * Age and pulls at a fixed interval. GoOff deals the damage and plays the effects.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

internal sealed class Vortex : SignatureBlast
{
    private const float PullSeconds = 0.1f;
    private const float PullRadius = 3.4f;
    private const float StillRadius = 0.25f;
    private const int MostPulled = 32;

    private static readonly Color s_Abyss = new(0.04f, 0f, 0.08f, 0.92f);

    private Interval m_Pull = new(PullSeconds);
    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Ring = null!;
    private SpriteRenderer m_Core = null!;

    protected override void OnCreated()
    {
        m_Glow = AddPart(ProceduralSprites.Glow, CombatMaterials.Additive, order: 40);
        m_Ring = AddPart(RoundShapes.Ring(PullRadius), CombatMaterials.Additive, order: 41);
        m_Core = AddPart(ProceduralSprites.Disc, CombatMaterials.Unlit, order: 42, s_Abyss);
    }

    protected override void Show()
    {
        m_Glow.Color = Color.WithAlpha(0.6f);
        m_Ring.Color = Color.WithAlpha(0.85f);
        // A reused vortex may still hold part of an old interval, so the first pull is made due at
        // once.
        m_Pull.DueIn(0f);
        Play();
    }

    protected override void Play()
    {
        // The ring closes slowly at first and then faster: radius 3.4 at the start, about 2.66 at
        // half time and 0.45 at the end.
        m_Ring.Transform.LocalScale = Vector2.One * RoundShapes.Scale(m_Ring.Sprite!, PullRadius - 2.95f * Progress * Progress);
        m_Ring.Transform.LocalRotation = -540f * Age;
        m_Core.Transform.LocalScale = Vector2.One * (0.25f + 0.95f * Progress);
        m_Glow.Transform.LocalScale = Vector2.One * ((1.5f + 1.7f * Progress) * (1f + 0.15f * MathF.Sin(30f * Age)));
        if (m_Pull.Tick(Clock.DeltaTime))
            Pull();
    }

    protected override void GoOff()
    {
        Explode(radius: 2.4f, "fx.explosion");
        Cue.ScreenFlash(Color.WithAlpha(0.28f), seconds: 0.12f);
        Cue.LightFlash(At, Color, intensity: 3.2f, radius: 6f, seconds: 0.3f);
        CombatAudio.Play("sfx.explosion", At, volume: 0.9f, minInterval: 0.05f);
        Cue.Shake(0.4f);
    }

    /// <summary>The farther away, the harder.</summary>
    private void Pull()
    {
        // Gathers bodies before pushing, because one body may own several colliders and would
        // otherwise be knocked back once for each.
        using var pulled = Borrowed<IKnockbackable>.Empty();
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(At, PullRadius, Layers.HittableByPlayer, MostPulled))
        {
            if (collider.SceneObject.GetInParents<IKnockbackable>().OrNone() is { } body && !pulled.Items.Contains(body))
                pulled.Items.Add(body);
        }

        foreach (var body in pulled.Items)
        {
            var way = At - body.Transform.Position;
            // Strength grows from about 1.8 at StillRadius to 4.2 at PullRadius. The clamp holds
            // it at 4.2 for a body whose collider reaches into the circle while its position lies
            // outside. Nearer than StillRadius nothing is pushed, which also spares a zero-length
            // direction.
            if (way.Length >= StillRadius)
                body.ApplyKnockback(way.Normalized * (1.6f + 2.6f * Maths.Clamp01(way.Length / PullRadius)));
        }
    }
}
