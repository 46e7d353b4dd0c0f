using System.Reflection;
using Veyldrift.Core;

namespace Veyldrift.Playtest;

/// <summary>What the running game holds.</summary>
/// <param name="Active">What stands in the world and is seen: neither pools and screens, which are kept, nor anything hidden.</param>
/// <param name="Parts">The active objects by the names of the two outermost ones around them.</param>
internal readonly record struct Holdings(int Objects, int Active, int Components, int Handlers, long Bytes, Dictionary<string, int> Parts)
{
    private const string Services = "[GameRoot]";
    private const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <param name="without">The name of an object that is left out with all below it.</param>
    public static Holdings Count(string without = "")
    {
        int objects = 0, components = 0;
        var parts = new Dictionary<string, int>();
        foreach (var root in Scene.Roots)
            Walk(root, root.Name, depth: 0, isActive: root.Name != Services);
        return new Holdings(objects, parts.Values.Sum(), components, CountHandlers(), GC.GetTotalMemory(forceFullCollection: true), parts);

        void Walk(SceneObject node, string part, int depth, bool isActive)
        {
            if (node.Name == without)
                return;

            isActive &= node.Active;
            objects++;
            components += node.Components.Length;
            if (isActive)
                parts[part] = parts.GetValueOrDefault(part) + 1;
            foreach (var child in node.Children)
                Walk(child, depth == 0 ? $"{part}/{child.Name}" : part, depth + 1, isActive);
        }
    }

    /// <summary>Where the most has come, for a finding.</summary>
    public string GrowthSince(Holdings before) => string.Join(", ", Parts
        .Select(part => (part.Key, More: part.Value - before.Parts.GetValueOrDefault(part.Key)))
        .Where(static part => part.More > 0).OrderByDescending(static part => part.More).Take(5)
        .Select(static part => $"{part.More} in {part.Key}"));

    /// <summary>Every kind of event keeps its own list, which only its reset routine gives away.</summary>
    private static int CountHandlers()
    {
        var resets = (List<Action>)typeof(EventBus).GetField("s_Resetters", AnyStatic)!.GetValue(null)!;
        return resets.Sum(reset => ((Delegate?)reset.Method.DeclaringType!.GetField("Handlers", AnyStatic)!.GetValue(null))?.GetInvocationList().Length ?? 0);
    }
}
