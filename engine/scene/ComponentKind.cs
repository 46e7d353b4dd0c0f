using System.Reflection;

namespace Veyldrift.Engine;

/// <summary>Which hooks a component class overrides, so that the others cost nothing, and how it is copied.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> s_Kinds = [];

    private readonly Type m_Type;

    private ComponentKind(Type type)
    {
        m_Type = type;
        var order = type.GetCustomAttribute<TickOrderAttribute>() ?? new TickOrderAttribute();
        Orders = [order.FixedTick, order.Tick, order.LateTick, 0];
        Phases = [.. Enum.GetValues<Phase>().Where(phase => Overrides("On" + phase))];
        HasStart = Overrides("OnStart");
        WatchesPlace = Overrides(nameof(Component.OnMoved));

        // The name alone does not tell: the class may have other methods that are called the same.
        bool Overrides(string hook) => type.GetMember(hook, BindingFlags.Instance | BindingFlags.NonPublic).OfType<MethodInfo>()
            .Any(method => method.DeclaringType != typeof(Component) && method.GetBaseDefinition().DeclaringType == typeof(Component));
    }

    public int[] Orders { get; }
    public Phase[] Phases { get; }
    public bool HasStart { get; }
    public bool WatchesPlace { get; }
    public TemplateMember[] TemplateValues => field ??= [.. TemplateMember.AllOf(m_Type)];

    public static ComponentKind Of(Type type) => s_Kinds.TryGetValue(type, out var kind) ? kind : s_Kinds[type] = new ComponentKind(type);

    public Component Create() => (Component)Activator.CreateInstance(m_Type, nonPublic: true)!;
}
