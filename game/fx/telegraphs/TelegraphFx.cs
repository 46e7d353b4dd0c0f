using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>A warning on the floor: it fills until the attack lands, pulses ever faster, flashes and is gone.</summary>
internal abstract class TelegraphFx : Component
{
    private const float ShortestWarning = 0.05f;
    private const float LongestWarning = 15f;
    private const float FadeInSeconds = 0.08f;
    private const float BlinksFrom = 0.85f;
    private const float LeastAlpha = 0.01f;

    private IPaced? m_Attacker;
    private Vector2? m_FromAttacker;
    private int m_BrokenOff;
    private float m_Seconds;
    private float m_Age;

    /// <summary>How far the shade stands out around a warning.</summary>
    protected const float DarkEdge = 1.5f / Sprite.ArtPixelsPerUnit;

    /// <summary>Darkens the floor under a warning and around it, so that it also tells on a bright one, or on one of its own colour.</summary>
    protected static Color Shade => Color.Black.WithAlpha(0.6f);

    /// <summary>Until the attack lands; below 0 while the warning flashes.</summary>
    public float SecondsLeft => m_Seconds - m_Age;

    protected Color Color { get; private set; }

    protected Color Bright { get; private set; }

    protected abstract float FlashSeconds { get; }

    /// <summary>How far the warning's own colour goes towards white when it blinks.</summary>
    protected abstract float Brightening { get; }

    /// <summary>Pulses a second at the start, and how many more at the end.</summary>
    protected abstract (float AtFirst, float More) Pulses { get; }

    /// <param name="attacker">The warning keeps to its time. When it is gone, what is left runs out in game time.</param>
    protected void Begin(Vector2 at, float rotation, float seconds, Color color, IPaced? attacker, bool follows)
    {
        m_Attacker = attacker;
        m_FromAttacker = follows && attacker.Exists() ? at - attacker.Transform.Position : null;
        m_BrokenOff = attacker.Exists() ? attacker.BrokenOff : 0;
        m_Age = 0f;
        m_Seconds = Maths.Clamp(seconds, ShortestWarning, LongestWarning);
        Color = color.A > LeastAlpha ? color.WithAlpha(1f) : Danger.Red;
        Bright = Color.Lerp(Color, Color.White, Brightening);
        Transform.Position = at;
        Transform.Rotation = rotation;
        SceneObject.Active = true;
        Draw();
    }

    protected override void OnTick(float deltaTime)
    {
        bool isPaced = m_Age < m_Seconds && m_Attacker.Exists();
        m_Age += isPaced ? m_Attacker!.Pace * deltaTime : deltaTime;
        if (isPaced && m_FromAttacker is { } way)
            Transform.Position = m_Attacker!.Transform.Position + way;
        if (m_Age >= m_Seconds + FlashSeconds || (isPaced && m_Attacker!.BrokenOff != m_BrokenOff))
            SceneObject.Active = false;
        else
            Draw();
    }

    /// <param name="progress">From 0 at the start to 1 when the attack lands.</param>
    /// <param name="fadeIn">From 0 to 1 within the first moment.</param>
    /// <param name="pulse">Swings between 0 and 1.</param>
    /// <param name="rim">The colour of its edge, which blinks just before the attack.</param>
    protected abstract void DrawWarning(float progress, float fadeIn, float pulse, Color rim);

    /// <param name="left">From 1 when the attack lands to 0.</param>
    protected abstract void DrawFlash(float left);

    protected SpriteRenderer AddPart(string name, int order, Sprite? sprite = null)
    {
        var part = new SceneObject(name, SceneObject).Add<SpriteRenderer>();
        part.Sprite = sprite;
        part.Material = FxMaterials.Unlit;
        part.SortingLayer = DrawLayers.FloorDecal;
        part.SortingOrder = order;
        return part;
    }

    private void Draw()
    {
        if (m_Age >= m_Seconds)
        {
            DrawFlash(Maths.Clamp01(1f - (m_Age - m_Seconds) / FlashSeconds));
            return;
        }

        float progress = m_Age / m_Seconds;
        float perSecond = Pulses.AtFirst + Pulses.More * progress * progress;
        float pulse = 0.5f + 0.5f * MathF.Sin(MathF.Tau * m_Age * perSecond);
        var rim = progress > BlinksFrom && pulse > 0.5f ? Bright : Color;
        DrawWarning(progress, MathF.Min(1f, m_Age / FadeInSeconds), pulse, rim);
    }
}
