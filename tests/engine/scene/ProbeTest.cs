namespace Veyldrift.Engine.Tests;

/// <summary>A test that follows the hooks of probes.</summary>
public abstract class ProbeTest : HostedTest
{
    private readonly List<string> m_Hooks = [];
    private readonly Dictionary<string, Action<Component>> m_Planted = [];

    protected ProbeTest() => Probe.Heard = (probe, hook) =>
    {
        string call = $"{probe.SceneObject.Name}.{hook}";
        m_Hooks.Add(call);
        m_Planted.GetValueOrDefault(call)?.Invoke(probe);
    };

    public override void Dispose()
    {
        base.Dispose();
        Probe.Heard = null;
    }

    protected static SceneObject Probed(string name, SceneObject? parent = null, bool active = true) =>
        new SceneObject(name, parent) { Active = active }.Add<Probe>().SceneObject;

    protected void In(string call, Action<Component> deed) => m_Planted[call] = deed;

    /// <summary>The hooks heard since the last time this was asked.</summary>
    protected string TakeHooks()
    {
        string hooks = string.Join(' ', m_Hooks);
        m_Hooks.Clear();
        return hooks;
    }

    /// <summary>One frame that is too short for a fixed step.</summary>
    protected void ShortStep() => Step(1, 0.001);
}
