namespace Veyldrift.Gfx;

/// <summary>Frames that are shown one after the other. Clips made at run time are played directly and never enter the registry.</summary>
public sealed class AnimClip
{
    private const float SlowestFps = 0.01f;

    public string Key { get; set; } = "";

    public Sprite[] Frames { get; set; } = [];

    public float Fps { get; set; } = 10f;

    public bool Loop { get; set; } = true;

    /// <summary>The frame in which a blow falls, after those that lift the weapon; 0 in a clip without one.</summary>
    public int Blow { get; set; }

    /// <summary>The part that lifts the weapon, and keeps it up.</summary>
    public AnimClip Lift => field ??= Part(0, Blow);

    /// <summary>The blow, and the way back from it.</summary>
    public AnimClip Strike => field ??= Part(Blow, Frames.Length);

    /// <summary>The blow without the way back, for a beam or many shots in a row.</summary>
    public AnimClip Hold => field ??= Part(Blow, Math.Min(Blow + 2, Frames.Length));

    /// <summary>Seconds of one pass.</summary>
    public float Duration => Frames.Length / Math.Max(Fps, SlowestFps);

    /// <summary>Seconds of one frame.</summary>
    public float FrameDuration => 1f / Math.Max(Fps, SlowestFps);

    /// <summary>What a clip that loops shows so many seconds after its start; none without frames.</summary>
    public Sprite? FrameAt(float seconds) => Frames.Length == 0 ? null : Frames[(int)(seconds / FrameDuration) % Frames.Length];

    private AnimClip Part(int from, int to) => Blow > 0 ? new() { Key = Key, Frames = Frames[from..to], Fps = Fps, Loop = false } : this;
}
