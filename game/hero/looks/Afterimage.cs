/*
 * Copies the look of a sprite once, then fades and shrinks by itself without following the source.
 * Show starts a life, OnTick plays it and at its end hands the image to AfterimagePool, which
 * switches it off until the next Show.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>A copy of a sprite that stays behind, fades and shrinks.</summary>
public sealed class Afterimage : Component
{
    private const float ShortestLife = 0.05f;
    private const float FinalSize = 0.92f;
    private const int BehindHeroes = -2;

    /// <summary>
    /// Scratch shared by all images; CopyLean refills it on each call, so nothing in it has to
    /// last.
    /// </summary>
    private static readonly PropertyBlock s_Lean = new();

    private SpriteRenderer m_Renderer = null!;
    private Color m_Color;
    private Vector2 m_Scale;
    private Countdown m_Life;

    public void Show(SpriteRenderer source, Color color, float life, Material? material)
    {
        Transform.Position = source.Transform.Position;
        Transform.Rotation = source.Transform.Rotation;
        Transform.LocalScale = m_Scale = source.Transform.Scale;
        m_Renderer.Sprite = source.Sprite;
        m_Renderer.FlipX = source.FlipX;
        m_Renderer.FlipY = source.FlipY;
        m_Renderer.Material = material;
        m_Renderer.Color = m_Color = color;
        CopyLean(source);
        // A life of zero or less still runs for 0.05 seconds.
        m_Life.Start(MathF.Max(ShortestLife, life));
        SceneObject.Active = true;
    }

    private void CopyLean(SpriteRenderer source)
    {
        source.ReadBlock(s_Lean);
        var lean = s_Lean.GetVector(SpriteProperties.Lean);
        // Clearing between read and write keeps the source's other block properties off the copy.
        s_Lean.Clear();
        s_Lean.Set(SpriteProperties.Lean, lean);
        m_Renderer.WriteBlock(s_Lean);
    }

    protected override void OnCreated()
    {
        m_Renderer = SceneObject.Add<SpriteRenderer>();
        m_Renderer.SortingLayer = DrawLayers.Entities;
        m_Renderer.SortingOrder = BehindHeroes;
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Life.Tick(deltaTime))
        {
            AfterimagePool.Return(this);
            return;
        }

        // Both values are worked out from those stored in Show, so the fade does not compound from
        // frame to frame. With Progress at 0.5, alpha is a quarter of the start and scale 0.96.
        float left = 1f - m_Life.Progress;
        m_Renderer.Color = m_Color.WithAlpha(left * left * m_Color.A);
        Transform.LocalScale = m_Scale * Maths.Lerp(FinalSize, 1f, left);
    }
}
