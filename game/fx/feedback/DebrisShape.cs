/*
 * Plays one flat shape that grows, fades and then makes its own object inactive. DebrisSystem
 * calls Wear for the looks, then Play, then Tick as time passes; Tick turns age into a progress
 * from 0 to 1, and Draw turns that into scale and alpha by Kind.
 */
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>A slash of light, a flash, a ring that runs over the floor, or a stain that stays on it.</summary>
internal sealed class DebrisShape : Component
{
    private const float RingFlatness = 0.62f;
    private const float StainFadeShare = 0.3f;

    private SpriteRenderer m_Renderer = null!;
    private Kind m_Kind;
    private Color m_Color;
    private float m_From;
    private float m_To;
    private float m_Age;
    private float m_Life;

    public enum Kind { Streak, Pop, Ring, Splat }

    /// <summary>Grows from one scale to the other and fades.</summary>
    public void Play(Kind kind, Vector2 at, Color color, float from, float to, float seconds, float rotation = 0f)
    {
        m_Kind = kind;
        m_Color = color;
        m_From = from;
        m_To = to;
        m_Age = 0f;
        m_Life = seconds;
        Transform.Position = PixelGrid.Nearest(at);
        Transform.Rotation = rotation;
        SceneObject.Active = true;
        // Sets size and colour at once, or a reused shape would first appear as its last use left
        // it.
        Draw(0f);
    }

    public SpriteRenderer Wear(Sprite sprite, Material material, SortingLayer layer, int order)
    {
        m_Renderer.Sprite = sprite;
        m_Renderer.Material = material;
        m_Renderer.SortingLayer = layer;
        m_Renderer.SortingOrder = order;
        // Handed back so that the caller can set more on it, such as the flips of a stain.
        return m_Renderer;
    }

    public void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        // Tested before the division, so a life of zero simply ends the shape.
        if (m_Age >= m_Life)
            SceneObject.Active = false;
        else
            Draw(m_Age / m_Life);
    }

    protected override void OnCreated() => m_Renderer = SceneObject.Add<SpriteRenderer>();

    private void Draw(float progress)
    {
        // Quick at first, then slowing: half the time gives three quarters of the growth.
        float eased = 1f - (1f - progress) * (1f - progress);
        float size = Maths.Lerp(m_From, m_To, eased);
        // A streak's height ignores its size, so it gets longer while thinning to half. A stain
        // keeps full alpha for 70 percent of its life; at a progress of 0.85 it is at half.
        var (height, alpha) = m_Kind switch
        {
            Kind.Streak => (1f - 0.5f * progress, 1f - progress),
            Kind.Pop    => (size, 1f - progress * progress),
            Kind.Ring   => (RingFlatness * size, 1f - progress * progress),
            _           => (size, Maths.Clamp01((1f - progress) / StainFadeShare)),
        };
        Transform.LocalScale = new Vector2(size, height);
        m_Renderer.Color = m_Color.WithAlpha(m_Color.A * alpha);
    }
}
