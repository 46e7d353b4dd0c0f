using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Ticks the effects and timed actions, runs their routines, and is the parent of all that abilities put into the world.</summary>
[TickOrder(FixedTick = AfterHeroes)]
internal sealed class AbilityRunner : Component
{
    // A skill's dash has the last word on the hero's velocity.
    private const int AfterHeroes = 100;

    private static AbilityRunner? s_Instance;

    private readonly TickList<ITickable> m_Ticked = new(static (item, deltaTime) => item.Tick(deltaTime));
    private readonly TickList<IFixedTickable> m_FixedTicked = new(static (item, step) => item.FixedTick(step));
    private readonly Subscriptions m_Heard = new();

    /// <summary>None while the game ends.</summary>
    public static SceneObject? Root => Instance.OrNone()?.SceneObject;

    private static AbilityRunner? Instance
    {
        get
        {
            if (!s_Instance.Exists() && App.IsRunning)
                new SceneObject("[Abilities]").Add<AbilityRunner>();
            return s_Instance.OrNone();
        }
    }

    public static void Add(ITickable item) => Instance.OrNone()?.m_Ticked.Add(item);

    public static void Remove(ITickable item) => s_Instance.OrNone()?.m_Ticked.Remove(item);

    public static void AddFixed(IFixedTickable item) => Instance.OrNone()?.m_FixedTicked.Add(item);

    public static void RemoveFixed(IFixedTickable item) => s_Instance.OrNone()?.m_FixedTicked.Remove(item);

    /// <summary>For what unfolds over several frames, such as a chain of lightning.</summary>
    public static Routine? Begin(IEnumerator<Wait> steps) => Instance.OrNone()?.StartRoutine(steps);

    internal static void ResetStatics() => s_Instance = null;

    protected override void OnCreated() => s_Instance = this;

    protected override void OnEnabled()
    {
        m_Heard.Listen<FloorStartedEvent>(static _ => AbilityWorld.ClearAll());
        m_Heard.Listen<GameStateChangedEvent>(static _ => AbilityWorld.ClearAll());
        m_Heard.Listen<PlayerDiedEvent>(static _ => AbilityWorld.ClearAll());
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime) => m_Ticked.Tick(deltaTime);

    protected override void OnFixedTick(float step) => m_FixedTicked.Tick(step);
}
