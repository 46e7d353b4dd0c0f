/*
 * Owns the systems that draw and time the effects, makes them once in OnCreated and drives them
 * from the component's callbacks. OnTick advances sprites, lights, texts and debris; OnLateTick
 * then flushes the combat feedback and steps shake, air and overlay. Two events steer it while it
 * is enabled: a settings change reapplies the quality budgets, and a change of game state clears
 * whatever belongs to a moment. The properties that OnCreated fills are null before it runs, so
 * nothing may reach for them earlier.
 */
using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>
/// Everything that the player sees and feels of a fight, and the light and air of every place. Gameplay asks for it through
/// <see cref="IFxService"/>; ordinary hits, kills and heals are answered by themselves (<see cref="CombatFeedback"/>).
/// </summary>
[TickOrder(LateTick = AfterTheFightBeforeTheCamera)]
public sealed partial class FxService : Component, IWeatherFx
{
    private const int AfterTheFightBeforeTheCamera = 100;

    private static readonly Guard s_Guard = new("FX");

    private readonly Subscriptions m_Heard = new();
    private SceneObject m_World = null!;
    /// <summary>
    /// No quality is -1, since FxSettings clamps from 0 upwards, so the first ApplyQuality gets
    /// past its comparison.
    /// </summary>
    private int m_Quality = -1;

    private static bool IsPaused => GameServices.Get<ITimeService>() is { IsPaused: true };

    internal ExplicitFxLog Explicit { get; } = new();
    internal FeelController Feel { get; } = new();
    internal SpriteFxSystem Sprites { get; } = new();
    internal FloatingTextSystem Text { get; private set; } = null!;
    internal LightFlashPool Flashes { get; private set; } = null!;
    internal FxSpawner Spawner { get; private set; } = null!;
    internal TelegraphSystem Telegraphs { get; private set; } = null!;
    internal DebrisSystem Debris { get; private set; } = null!;
    internal FxTemplates Templates { get; private set; } = null!;
    internal LightingController Lighting { get; private set; } = null!;
    internal AmbientController Ambient { get; private set; } = null!;
    internal CombatFeedback Feedback { get; private set; } = null!;
    internal PostFxController Post { get; } = new();
    internal ScreenOverlay Overlay { get; } = new();

    protected override void OnCreated()
    {
        m_World = new SceneObject("[FX World]", SceneObject);
        Text = new FloatingTextSystem(m_World);
        Flashes = new LightFlashPool(m_World);
        Spawner = new FxSpawner(m_World);
        Telegraphs = new TelegraphSystem(m_World);
        Debris = new DebrisSystem(m_World);
        Templates = new FxTemplates(SceneObject);
        Lighting = new LightingController(SceneObject);
        Ambient = new AmbientController(SceneObject);
        // Receives the whole service and plays its effects through the systems made above, so it
        // is made after them.
        Feedback = new CombatFeedback(this);

        Try(static fx => fx.Post.Build(), "post-processing");
        Try(static fx => fx.Overlay.Build(fx.SceneObject), "screen overlay");
        Try(static fx => fx.Lighting.EnsureGlobalLight(), "global light");
        // Writes budgets into Ambient, Flashes, Spawner and Debris, so it has to wait until they
        // exist.
        ApplyQuality();
    }

    protected override void OnEnabled()
    {
        // What is enabled and listened to here is undone in OnDisabled; the two must stay in step,
        // or an event would be answered twice after the component is switched off and on.
        Feedback.Enable();
        m_Heard.Listen<SettingsChangedEvent>(_ => ApplyQuality());
        m_Heard.Listen<GameStateChangedEvent>(_ => Try(static fx => fx.ClearTransient(), "clear transient fx"));
    }

    protected override void OnDisabled()
    {
        Feedback.Disable();
        m_Heard.Clear();
    }

    /// <summary>The first blows of a fight shall not have to make objects.</summary>
    protected override void OnStart() => Try(static fx =>
    {
        fx.Spawner.Prewarm(sprites: 16);
        fx.Telegraphs.Prewarm(circles: 4, lines: 2);
    }, "prewarm");

    protected override void OnTick(float deltaTime)
    {
        Sprites.Tick(deltaTime);
        Flashes.Tick();
        Lighting.Tick(Clock.RealDeltaTime);
        Post.Tick(Clock.RealDeltaTime);
        // Texts are stepped by the clock's real delta, so the pause is checked by hand before
        // them. The four systems above go on during a pause.
        if (IsPaused)
            return;

        Text.Tick(Clock.RealDeltaTime);
        Debris.Tick(deltaTime);
    }

    protected override void OnLateTick(float deltaTime)
    {
        // Flushed before Feel is stepped, so that whatever the flush hands to Feel already counts
        // in this frame.
        Feedback.Flush();
        Feel.LateTick(Clock.RealDeltaTime, IsPaused);
        Ambient.LateTick();
        // The weights come from Post in either case, but the overlay draws its edge only while
        // post-processing is inactive.
        Overlay.Tick(Post.DamageWeight, Post.LowHealthWeight, drawEdge: !Post.PostActive);
    }

    protected override void OnDestroyed() => Post.Dispose();

    /// <summary>
    /// Passes the service in as an argument, so the callers' lambdas can be static and capture
    /// nothing.
    /// </summary>
    private void Try(Action<FxService> step, string name) => s_Guard.Try(this, step, name);

    private void ApplyQuality()
    {
        int quality = FxSettings.Quality;
        // Changes of other settings end up here too, and they leave the budgets alone.
        if (quality == m_Quality)
            return;

        m_Quality = quality;
        Post.ApplyQuality(quality);
        (Ambient.Budget, Flashes.Budget, Spawner.Bursts.Budget, Debris.Budget, Debris.SplatBudget) = quality switch
        {
            0 => (0.5f,  8,  0.5f,  140, 12),
            1 => (0.75f, 12, 0.75f, 240, 20),
            _ => (1f,    16, 1f,    360, 28),
        };
    }

    /// <summary>What belongs to a moment ends with its scene. Light, look, air and attached lights stay.</summary>
    private void ClearTransient()
    {
        Spawner.ClearAll();
        Telegraphs.ClearAll();
        Debris.Clear();
        Flashes.Clear();
        Text.Clear();
        Sprites.ClearFlashes();
        Overlay.ClearFlash();
        Feel.ClearShake();
        Feedback.Clear();
        Explicit.Clear();
    }
}
