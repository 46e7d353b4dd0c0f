namespace Veyldrift.Gfx;

/// <summary>Plays clips on a sprite renderer: every figure, prop, pickup and effect of the game moves through one of these.</summary>
public sealed class SpriteAnimator : Component
{
    private float m_SecondsOnFrame;
    private bool m_HasCompleted;

    /// <summary>Once a play, when a clip that does not loop has shown its last frame for a whole frame's time.</summary>
    public event Action<AnimClip>? Completed;

    /// <summary>With the index of every frame that is shown, the first one and those passed within one tick included.</summary>
    public event Action<int>? FrameChanged;

    /// <summary>The clip that plays from the animator's creation on; for templates.</summary>
    [TemplateValue]
    public string? StartKey { get; set; }

    /// <summary>Runs on real time, so also in a pause and in slow motion.</summary>
    [TemplateValue]
    public bool UnscaledTime { get; set; }

    /// <summary>A factor on time; 0 freezes the frame. Frames never step backwards.</summary>
    [TemplateValue]
    public float Speed { get; set; } = 1f;

    /// <summary>The one on the same object, unless another is set.</summary>
    [TemplateValue]
    public SpriteRenderer? Renderer { get; set; }

    /// <summary>The figure as it stands, by which its <see cref="BodyBox"/> is found.</summary>
    public Sprite? Standing { get; set; }

    /// <summary>None while a still is shown. Setting it swaps the clip in mid-stride: it shows from the next frame change on.</summary>
    public AnimClip? Current { get; set; }

    public string? CurrentKey => Current?.Key;

    public int Frame { get; private set; }

    public bool IsPlaying => Current is { } clip && (clip.Loop || !m_HasCompleted);

    /// <summary>Whether the key names a clip, also when that was playing already.</summary>
    public bool Play(string? key, bool restart = false)
    {
        var clip = Art.Anim(key);
        Play(clip, restart);
        return clip is not null;
    }

    public void Play(AnimClip? clip, bool restart = false)
    {
        if (clip is not { Frames.Length: > 0 } || (clip == Current && !restart))
            return;

        Current = clip;
        m_SecondsOnFrame = 0f;
        m_HasCompleted = false;
        ShowFrame(clip, 0);
    }

    public void PlayOr(string? key, string? fallback, bool restart = false) => Play(Art.AnimOr(key, fallback), restart);

    /// <summary>Stops animating and shows one sprite, or nothing.</summary>
    public void SetStatic(Sprite? sprite)
    {
        Current = null;
        Show(sprite);
    }

    protected override void OnCreated()
    {
        FindRenderer();
        if (!string.IsNullOrEmpty(StartKey))
            Play(StartKey);
    }

    protected override void OnTick(float deltaTime)
    {
        if (Current is null)
            return;

        m_SecondsOnFrame += (UnscaledTime ? Clock.RealDeltaTime : deltaTime) * Speed;

        // The clip is read anew in every round, because a listener may have played another one.
        while (Current is { Frames.Length: > 0 } clip && m_SecondsOnFrame >= clip.FrameDuration)
        {
            m_SecondsOnFrame -= clip.FrameDuration;
            if (Frame + 1 < clip.Frames.Length)
                ShowFrame(clip, Frame + 1);
            else if (clip.Loop)
                ShowFrame(clip, 0);
            else
                Complete(clip);
        }
    }

    private void ShowFrame(AnimClip clip, int frame)
    {
        Frame = frame;
        Show(clip.Frames[frame]);
        FrameChanged?.Invoke(frame);
    }

    private void Complete(AnimClip clip)
    {
        m_SecondsOnFrame = 0f;
        if (m_HasCompleted)
            return;

        m_HasCompleted = true;
        Completed?.Invoke(clip);
    }

    private void Show(Sprite? sprite)
    {
        FindRenderer();
        if (Renderer.Exists())
            Renderer.Sprite = sprite;
    }

    private void FindRenderer()
    {
        if (!Renderer.Exists())
            Renderer = SceneObject.Get<SpriteRenderer>();
    }
}
