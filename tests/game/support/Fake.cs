using System.Reflection;
using Veyldrift.Core;

namespace Veyldrift.Tests;

/// <summary>Stands in for any service: it notes every call, and answers as it was told, else with the default.</summary>
public class Fake : DispatchProxy
{
    private readonly Dictionary<string, Func<object?[], object?>> m_Answers = [];

    /// <summary>Properties appear under their own names, without "get_".</summary>
    public List<(string Name, object?[] Arguments)> Calls { get; } = [];

    public static T Of<T>() where T : class => Create<T, Fake>();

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
        m_Answers[member] = answer;
        return this;
    }

    /// <summary>The arguments of every call of the member so far.</summary>
    public IEnumerable<object?[]> CallsOf(string member) => Calls.Where(call => call.Name == member).Select(call => call.Arguments);

    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        string name = targetMethod!.Name.Replace("get_", "");
        Calls.Add((name, args ?? []));
        if (m_Answers.TryGetValue(name, out var answer))
            return answer(args ?? []);

        var result = targetMethod.ReturnType;
        return result.IsValueType && result != typeof(void) ? Activator.CreateInstance(result) : null;
    }
}
