using System.Reflection;

namespace Veyldrift.Tests;

/// <summary>Stands in for any service: it notes every call, and answers as it was told, else with the default.</summary>
public class Fake : DispatchProxy
{
    private readonly Dictionary<string, Func<object?[], object?>> m_Answers = [];
    private Type m_Contract = null!;

    /// <summary>Properties appear under their own names, without "get_".</summary>
    public List<(string Name, object?[] Arguments)> Calls { get; } = [];

    public static T Of<T>() where T : class
    {
        var service = Create<T, Fake>();
        ((Fake)(object)service).m_Contract = typeof(T);
        return service;
    }

    public static Fake Register<T>() where T : class
    {
        var service = Of<T>();
        GameServices.Register(service);
        return (Fake)(object)service;
    }

    public Fake Answers(string member, object? value) => Does(member, _ => value);

    public Fake Fails(string member) => Does(member, _ => throw new InvalidOperationException($"{member} is broken"));

    public Fake Does(string member, Func<object?[], object?> answer)
    {
        m_Answers[Known(member)] = answer;
        return this;
    }

    /// <summary>The arguments of every call of the member so far.</summary>
    public IEnumerable<object?[]> CallsOf(string member)
    {
        Known(member);
        return Calls.Where(call => call.Name == member).Select(call => call.Arguments);
    }

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        string name = targetMethod!.Name.Replace("get_", "");
        Calls.Add((name, args ?? []));
        if (m_Answers.TryGetValue(name, out var answer))
            return answer(args ?? []);

        var result = targetMethod.ReturnType;
        return result.IsValueType && result != typeof(void) ? Activator.CreateInstance(result) : null;
    }

    /// <summary>A misspelt name would make an answer that is never given, or a count that is always 0.</summary>
    private string Known(string member) => m_Contract.GetInterfaces().Append(m_Contract).Any(type => type.GetMember(member).Length > 0)
        ? member
        : throw new ArgumentException($"{m_Contract.Name} has no member {member}.", nameof(member));
}
