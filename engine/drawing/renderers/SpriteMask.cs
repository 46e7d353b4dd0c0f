namespace Veyldrift.Engine;

/// <summary>Lets the masked sprites of its sorting group show where its own sprite is at least half opaque.</summary>
[TemplateSettings]
public sealed class SpriteMask : Component
{
    public Sprite? Sprite { get => Read(field); set => field = CanWrite ? value : field; }

    internal static List<SpriteMask> Live { get; } = [];

    internal override void OnLiveChanged(bool live)
    {
        if (live)
            Live.Add(this);
        else
            Live.Remove(this);
    }
}
