using Veyldrift.Gfx;

namespace Veyldrift.UI;

/// <summary>A figure that moves inside the interface.</summary>
public sealed class HubAnimImage : UIComponent
{
    private const float LatestStart = 0.2f;

    private AnimClip? m_Clip;
    private UIPixelFit? m_Fit;
    private float m_Time;
    private int m_Frame;

    public float Speed { get; set; } = 1f;

    public Image Image { get; private set; } = null!;

    public static HubAnimImage On(Image image)
    {
        var anim = image.SceneObject.GetOrAdd<HubAnimImage>();
        anim.Image = image;
        if (image.Rect.Size is { X: > 1f, Y: > 1f } && !anim.m_Fit.Exists())
            anim.m_Fit = UIKit.PixelFitInPlace(image);
        return anim;
    }

    /// <summary>The idle figure of a set; false when there is no picture of it.</summary>
    public bool PlaySet(string? set)
    {
        if (string.IsNullOrEmpty(set))
            return false;

        if ((Art.Anim(set + ".idle") ?? Art.Anim(set + ".run") ?? Art.Anim(set)) is { } clip)
        {
            Play(clip);
            return true;
        }

        var still = CoreSprites.Character(set);
        SetStatic(still);
        return still.Exists();
    }

    public void Play(AnimClip? clip)
    {
        if (clip is not null && clip == m_Clip)
            return;

        m_Clip = clip;
        m_Frame = 0;
        m_Time = SharedRandom.Range(0f, LatestStart);
        Show(clip is { Frames.Length: > 0 } ? clip.Frames[0] : null);
    }

    public void SetStatic(Sprite? sprite)
    {
        m_Clip = null;
        Show(sprite);
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Clip is not { Frames.Length: > 1 } clip)
            return;

        float frameSeconds = 1f / MathF.Max(0.01f, clip.Fps);
        for (m_Time += Clock.RealDeltaTime * Speed; m_Time >= frameSeconds; m_Time -= frameSeconds)
            m_Frame = m_Frame + 1 < clip.Frames.Length ? m_Frame + 1 : clip.Loop ? 0 : m_Frame;
        Image.Sprite = clip.Frames[m_Frame];
    }

    private void Show(Sprite? sprite)
    {
        CoreWidgets.SetIcon(Image, sprite);
        m_Fit.OrNone()?.Refit();
    }
}
