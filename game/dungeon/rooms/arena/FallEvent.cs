using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>After a warning, one strike after the other comes down on and around the heroes, each in a circle that fills.</summary>
internal abstract class FallEvent : ArenaEvent
{
    private const float WarnSeconds = 0.9f;
    private const float OmenSeconds = 0.07f;
    private const float WallInset = 0.6f;
    private const float HeroRadius = 0.3f;
    private const float SparkAt = 0.6f;
    private const float FallHeight = 7.5f;
    private const float FadeInShare = 0.15f;

    private readonly List<Strike> m_Strikes = new(24);
    private int m_Asked;
    private int m_Made;
    private Countdown m_Warning;
    private Interval m_Omen = new(OmenSeconds);
    private Interval m_Gap;

    /// <summary>How many strikes come down in a calm fight; the fiercest has six more.</summary>
    protected virtual int FewestStrikes => 7;

    /// <summary>A factor on the pause between two strikes.</summary>
    protected virtual float Pace => 1f;

    /// <summary>The seconds between a strike's circle and the strike in a calm fight.</summary>
    protected virtual float SlowestSeconds => 1.15f;

    protected abstract float Radius { get; }

    /// <summary>The colour of the warning circles. Without one they have their usual colour.</summary>
    protected virtual Color Mark => Color.Clear;

    /// <summary>What is seen falling. Light from above has no body.</summary>
    protected virtual FallingBody? Body => null;

    public override void Start()
    {
        Busy = true;
        m_Made = 0;
        m_Asked = Maths.RoundToInt(FewestStrikes + 6f * Arena.Intensity);
        m_Warning.Start(WarnSeconds);
        m_Omen.DueIn(0f);
        m_Gap = new Interval(Pace * (0.22f - 0.08f * Arena.Intensity));
        ShowStart();
    }

    public override void Tick(float deltaTime)
    {
        if (!Busy)
            return;

        if (m_Warning.IsRunning)
            TickWarning(deltaTime);
        else if (m_Made < m_Asked && m_Gap.Tick(deltaTime))
            AddStrike(m_Made++);

        for (int i = m_Strikes.Count - 1; i >= 0; i--)
        {
            var strike = m_Strikes[i];
            strike.Age += deltaTime;
            Draw(strike);
            if (strike.Age < strike.Delay)
                continue;

            Land(strike);
            strike.Clear();
            m_Strikes.RemoveAt(i);
        }

        Busy = m_Warning.IsRunning || m_Made < m_Asked || m_Strikes.Count > 0;
    }

    public override void Stop()
    {
        base.Stop();
        m_Strikes.ForEach(static strike => strike.Clear());
        m_Strikes.Clear();
    }

    protected abstract void ShowStart();

    /// <summary>Called in every frame of the warning.</summary>
    protected virtual void ShowWarning() { }

    /// <summary>Shows something small that comes down near the heroes before the strikes.</summary>
    protected abstract void ShowOmen(Vector2 at);

    /// <summary>Called shortly before a strike lands.</summary>
    protected virtual void ShowSpark(Vector2 at) { }

    protected abstract void ShowImpact(Vector2 at, float radius);

    protected abstract DamageInfo MakeHit();

    /// <summary>Shows a bolt that reaches from the ceiling down to the point.</summary>
    protected static void ShowBolt(Vector2 at, Color? tint, Color light, float seconds)
    {
        Cue.Fx("fx.fenwy_traps.lightningtrap_level_1", at + new Vector2(0f, 3.1f), scale: 1.5f, tint: tint);
        Cue.LightFlash(at, light, intensity: 2.2f, radius: 4f, seconds);
    }

    private void TickWarning(float deltaTime)
    {
        m_Warning.Tick(deltaTime);
        if (m_Omen.Tick(deltaTime))
            ShowOmen(Arena.FreePointNear(Arena.HeroNear(Arena.Center, out _), 7f));
        ShowWarning();
    }

    private void AddStrike(int index)
    {
        float delay = SlowestSeconds - 0.15f * Arena.Intensity;
        var inside = Arena.Area.Grown(-WallInset);
        var at = Vector2.Min(Vector2.Max(Target(index, delay), inside.Min), inside.Max);
        float radius = Radius * Arena.Rng.Range(0.9f, 1.1f);
        Arena.WarnAround(at, radius, delay, Danger.Of(Mark));

        var strike = new Strike(at, radius, delay);
        if (Body is { } body)
        {
            strike.Shadow = PropFactory.Flat(
                Arena.Root, "FallShadow", FxTextures.SoftGlow, at, Color.Clear, DrawLayers.Shadows, order: 12, PropFactory.Unlit);
            strike.Body = PropFactory.Flat(
                Arena.Root, "Falling", body.Sprite, at, body.Tint, DrawLayers.FX, order: 20, PropFactory.Unlit);
            strike.Body.Transform.LocalScale = body.Scale * Vector2.One;
            strike.Body.Transform.LocalRotation = body.Rotation;
        }

        Draw(strike);
        m_Strikes.Add(strike);
    }

    /// <summary>Strikes come down on the hero, ahead of the hero, nearby and anywhere in the room, in turn.</summary>
    private Vector2 Target(int index, float delay)
    {
        var hero = Arena.HeroNear(Arena.BossPosition, out var velocity);
        return (index % 3) switch
        {
            0 when index == 0 => hero,
            0                 => Arena.FreePointNear(Arena.Center, 9f),
            1                 => hero + 0.9f * delay * velocity,
            _                 => Arena.FreePointNear(hero, 3.5f),
        };
    }

    private void Draw(Strike strike)
    {
        float progress = Maths.Clamp01(strike.Age / strike.Delay);
        if (!strike.HasSparked && progress > SparkAt)
        {
            strike.HasSparked = true;
            ShowSpark(strike.At);
        }

        if (!strike.Shadow.Exists() || !strike.Body.Exists())
            return;

        var ellipse = strike.Radius * (0.35f + 0.65f * progress) * new Vector2(2.3f, 1.25f);
        strike.Shadow.Transform.LocalScale = ellipse / FxTextures.SoftGlow.Bounds.Size.X;
        strike.Shadow.Color = Color.Black.WithAlpha(0.12f + 0.43f * progress);
        float height = 0.9f + FallHeight * (1f - progress * progress);
        strike.Body.Transform.Position = PixelGrid.Nearest(strike.At + new Vector2(0f, height));
        strike.Body.Color = strike.Body.Color.WithAlpha(Maths.Clamp01(progress / FadeInShare));
    }

    private void Land(Strike strike)
    {
        ShowImpact(strike.At, strike.Radius);
        var hit = MakeHit();
        foreach (var hero in Party.Standing)
        {
            if (Vector2.Distance(hero.Position + HeroBody.Middle, strike.At) <= strike.Radius + HeroRadius)
                ArenaHazards.HitHero(hero, hit);
        }
    }

    protected sealed record FallingBody(Sprite Sprite, Color Tint, float Scale = 1f, float Rotation = 0f);

    private sealed record Strike(Vector2 At, float Radius, float Delay)
    {
        public float Age { get; set; }
        public bool HasSparked { get; set; }
        public SpriteRenderer? Shadow { get; set; }
        public SpriteRenderer? Body { get; set; }

        public void Clear()
        {
            Shadow.OrNone()?.SceneObject.Destroy();
            Body.OrNone()?.SceneObject.Destroy();
        }
    }
}
