using System.Collections;

namespace Veyldrift.Engine;

/// <summary>Makes one copy of a template, and knows meanwhile which of its parts stands for which of the template's.</summary>
internal sealed class TemplateCopier
{
    private readonly Dictionary<object, object> m_Counterparts = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Component Template, Component Copy)> m_Components = [];

    /// <summary>The copy comes inactive and without a parent, so that no hook has run yet.</summary>
    public static SceneObject Copy(SceneObject template)
    {
        var copier = new TemplateCopier();
        var root = new SceneObject(template.Name) { Active = false };
        copier.CopyTree(template, root);
        foreach (var (original, copy) in copier.m_Components)
            copier.CopyValues(original, copy);
        return root;
    }

    private void CopyTree(SceneObject template, SceneObject copy)
    {
        m_Counterparts[template] = copy;
        m_Counterparts[template.Transform] = copy.Transform;
        copy.Layer = template.Layer;
        copy.Transform.CopyLocalPlacement(template.Transform);

        for (int i = 0; i < template.Components.Length; i++)
        {
            // A component may have brought the next one with it, as a world text does its renderer.
            var original = template.Components[i];
            bool isThere = i < copy.Components.Length && copy.Components[i].Kind == original.Kind;
            var component = isThere ? copy.Components[i] : original.Kind.Create();
            if (!isThere)
                copy.Attach(component);
            m_Counterparts[original] = component;
            m_Components.Add((original, component));
        }

        // It may have brought children too, as a text field does its label.
        List<SceneObject> brought = [.. copy.Children];
        foreach (var child in template.Children)
        {
            var twin = brought.Find(candidate => candidate.Name == child.Name) ?? new SceneObject(child.Name, copy);
            brought.Remove(twin);
            twin.MoveToLast();
            twin.Active = child.Active;
            CopyTree(child, twin);
        }
    }

    private void CopyValues(Component template, Component copy)
    {
        copy.Enabled = template.Enabled;
        foreach (var member in template.Kind.TemplateValues)
            member.Set(copy, Translate(member.Get(template)));
        copy.OnCopied(template);
    }

    private object? Translate(object? value) => value switch
    {
        null or ValueType or IList { IsReadOnly: true } => value,
        Array array => TranslateEntries((IList)array.Clone()),
        IList list => TranslateEntries((IList)Activator.CreateInstance(list.GetType(), list)!),
        _ => m_Counterparts.GetValueOrDefault(value, value),
    };

    private IList TranslateEntries(IList entries)
    {
        if (entries is Array array && array.GetType().GetElementType()!.IsValueType)
            return entries;

        for (int i = 0; i < entries.Count; i++)
            entries[i] = Translate(entries[i]);
        return entries;
    }
}
