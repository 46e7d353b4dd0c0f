using System.Reflection;
using Veyldrift.Core;

namespace Veyldrift.Playtest;

/// <summary>What the running game holds.</summary>
internal readonly record struct Holdings(int Objects, int Components, int Handlers, long Bytes)
{
    private const BindingFlags AnyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <param name="without">The name of an object that is left out with all below it.</param>
    public static Holdings Count(string without = "")
    {
        int objects = 0, components = 0;
        foreach (var root in Scene.Roots)
            Walk(root);
        return new Holdings(objects, components, CountHandlers(), GC.GetTotalMemory(forceFullCollection: true));

        void Walk(SceneObject node)
        {
            if (node.Name == without)
                return;

            objects++;
            components += node.Components.Length;
            foreach (var child in node.Children)
                Walk(child);
        }
    }

    /// <summary>Every kind of event keeps its own list, which only its reset routine gives away.</summary>
    private static int CountHandlers()
    {
        var resets = (List<Action>)typeof(EventBus).GetField("s_Resetters", AnyStatic)!.GetValue(null)!;
        return resets.Sum(reset => ((Delegate?)reset.Method.DeclaringType!.GetField("Handlers", AnyStatic)!.GetValue(null))?.GetInvocationList().Length ?? 0);
    }
}
