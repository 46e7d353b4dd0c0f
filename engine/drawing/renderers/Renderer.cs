using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>Something that shows in the world's picture, at a place in its order.</summary>
[TemplateSettings]
public abstract class Renderer : Component
{
    private Material? m_Material;
    private PropertyBlock? m_Block;

    private protected Renderer() { }

    public SortingLayer SortingLayer { get => Read(field); set => field = CanWrite ? value : field; }

    public int SortingOrder { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Shared, never copied; setting none brings back <see cref="Material.Default"/>.</summary>
    [AllowNull]
    public Material Material
    {
        get => Read(m_Material) ?? DefaultMaterial;
        set => m_Material = CanWrite ? value : m_Material;
    }

    /// <summary>The upright box around it in the world, also while it is switched off or inactive.</summary>
    public abstract Bounds Bounds { get; }

    public bool HasBlock => Read(Block) is not null;

    /// <summary>None while it is empty.</summary>
    internal PropertyBlock? Block => m_Block is { IsEmpty: false } ? m_Block : null;

    /// <summary>A backdrop lies behind all else of its order and finds out for itself which of its parts are in view.</summary>
    internal virtual bool IsBackdrop => false;

    /// <summary>Its place in <see cref="RendererList"/>.</summary>
    internal RendererList? List { get; set; }

    internal int Slot { get; set; }

    private protected virtual Material DefaultMaterial => Material.Default;

    /// <summary>Empties the list and fills it with all renderers of a kind on active objects, those switched off included.</summary>
    public static void FindAll<T>(List<T> results) where T : Renderer
    {
        results.Clear();
        RendererList.Live.AppendTo(results);
        RendererList.SwitchedOff.AppendTo(results);
    }

    /// <summary>Makes the caller's block a copy of the renderer's, to change some values and write it back.</summary>
    public void ReadBlock(PropertyBlock copy)
    {
        if (Read(m_Block) is { } block)
            copy.CopyFrom(block);
        else
            copy.Clear();
    }

    /// <summary>Keeps a copy of the values; an empty block removes them all.</summary>
    public void WriteBlock(PropertyBlock values)
    {
        if (CanWrite)
            (m_Block ??= new PropertyBlock()).CopyFrom(values);
    }

    public void RemoveBlock()
    {
        if (CanWrite)
            m_Block?.Clear();
    }

    /// <summary>Called in its turn from back to front, while it is live and its bounds are in view.</summary>
    internal abstract void Draw(DrawList list);

    internal override void OnCopied(Component template)
    {
        if (((Renderer)template).Block is { } block)
            WriteBlock(block);
    }

    internal override void OnInSceneChanged(bool inScene) => Join(inScene ? RendererList.SwitchedOff : null);

    internal override void OnLiveChanged(bool live)
    {
        if (List is not null)
            Join(live ? RendererList.Live : RendererList.SwitchedOff);
    }

    internal override void OnMoved() => InvalidateBounds();

    /// <summary>To be called whenever something other than the object's placement changes <see cref="Bounds"/>.</summary>
    private protected void InvalidateBounds() => List?.Invalidate(Slot);

    /// <summary>The setter of a value that changes <see cref="Bounds"/>.</summary>
    private protected void Reshape<T>(ref T setting, T value)
    {
        if (!CanWrite)
            return;

        setting = value;
        InvalidateBounds();
    }

    private void Join(RendererList? list)
    {
        List?.Remove(this);
        list?.Add(this);
    }
}
