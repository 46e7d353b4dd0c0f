namespace Veyldrift.Engine.Synthesis;

/// <summary>Voices that have died away are used again for the next note of the same layer.</summary>
internal sealed class VoicePool
{
    private readonly EnsembleTables m_Tables = new();
    private readonly Dictionary<Layer, Stack<Voice>> m_Free = [];

    public Voice Take(Layer layer) =>
        m_Free.TryGetValue(layer, out var free) && free.TryPop(out var voice) ? voice : new Voice(layer, m_Tables);

    public void Return(Voice voice)
    {
        if (!m_Free.TryGetValue(voice.Layer, out var free))
            m_Free[voice.Layer] = free = new();
        free.Push(voice);
    }
}
