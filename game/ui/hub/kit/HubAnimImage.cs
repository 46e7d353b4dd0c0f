using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>A figure that moves inside the interface.</summary>
public sealed class HubAnimImage : UIComponent
{
    private const float LatestStart = 0.2f;

    private AnimClip? m_Clip;
    private float m_Time;
    private int m_Frame;

    public float Speed { get; set; } = 1f;

    public Image Image { get; private set; } = null!;

    public static HubAnimImage On(Image image)
    {
        var anim = image.Rect.Add<HubAnimImage>();
        anim.Image = image;
        if (image.Rect.Size is { X: > 1f, Y: > 1f })
            UIKit.PixelFitInPlace(image);
        return anim;
    }

    /// <summary>Shows the figure of that sprite set standing, or nothing when there is no picture of it.</summary>
    public void PlaySet(string? set)
    {
        if (!string.IsNullOrEmpty(set) && (Art.Anim(set + ".idle") ?? Art.Anim(set + ".run") ?? Art.Anim(set)) is { } clip)
        {
            Play(clip);
            return;
        }

        m_Clip = null;
        CoreWidgets.SetIcon(Image, CoreSprites.Character(set));
    }

    /// <summary>Shows the hero of a class in the gear that it wears, always in the same size.</summary>
    public void PlayHero(string classId)
    {
        string set = PlayerLoadout.ResolveSpriteSet(classId, ContentDB.Classes.Get(classId));
        if (GearLook.Dress(Art.Anim(set + ".idle"), set, GearLook.Resolve(classId), keepsSize: true) is { } clip)
            Play(clip);
        else
            PlaySet(set);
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

    /// <summary>Neighbours do not move in step. One that plays already goes on.</summary>
    private void Play(AnimClip clip)
    {
        if (clip == m_Clip)
            return;

        m_Clip = clip;
        m_Frame = 0;
        m_Time = SharedRandom.Range(0f, LatestStart);
        CoreWidgets.SetIcon(Image, clip.Frames.ElementAtOrDefault(0));
    }
}
