namespace Veyldrift.Gfx;

/// <summary>Frames that are shown one after the other. Clips made at run time are played directly and never enter the registry.</summary>
public sealed class AnimClip
{
    private const float SlowestFps = 0.01f;

    public string Key { get; set; } = "";

    public Sprite[] Frames { get; set; } = [];

    public float Fps { get; set; } = 10f;

    public bool Loop { get; set; } = true;

    /// <summary>Seconds of one pass.</summary>
    public float Duration => Frames.Length / Math.Max(Fps, SlowestFps);

    /// <summary>Seconds of one frame.</summary>
    public float FrameDuration => 1f / Math.Max(Fps, SlowestFps);

    /// <summary>What a clip that loops shows so many seconds after its start; none without frames.</summary>
    public Sprite? FrameAt(float seconds) => Frames.Length == 0 ? null : Frames[(int)(seconds / FrameDuration) % Frames.Length];
}
