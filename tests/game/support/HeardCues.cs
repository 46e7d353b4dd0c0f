/*
 * Takes the guest's place in NetHooks on construction and keeps the cues it is sent, to be read
 * back by type or by kind.
 */
using Veyldrift.Net;

namespace Veyldrift.Tests;

/// <summary>Stands for the guest's game, and remembers what it was told.</summary>
internal sealed class HeardCues : ICueSink
{
    private readonly List<object> m_All = [];

    public HeardCues()
    {
        NetHooks.Active = true;
        NetHooks.Guest = this;
    }

    public Action<object>? Hearing { get; init; }

    public IEnumerable<PresentationKind> Kinds { get; private set; } = [];

    public IEnumerable<T> Of<T>() => m_All.OfType<T>();

    public void Clear()
    {
        m_All.Clear();
        Kinds = [];
    }

    void ICueSink.Take<T>(in T cue)
    {
        // Called before the cue is stored, so the callback still sees only earlier ones.
        Hearing?.Invoke(cue);
        m_All.Add(cue);
        Kinds = [.. Kinds, T.Kind];
    }
}
