/*
 * Moves a fixed set of specks, each of which rises, sways, fades and then begins again with new
 * random values. The constructor makes the renderers once and Rise reuses them. Restart has to
 * come before Tick, because it takes the spread and height from the body.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>A few glowing specks that rise around an elite.</summary>
internal sealed class EliteMotes
{
    private const int Count = 6;
    private const float LifeSeconds = 1.1f;

    private readonly Mote[] m_Motes = new Mote[Count];
    private float m_HalfWidth;
    private float m_Height;

    public EliteMotes(SceneObject parent)
    {
        for (int index = 0; index < Count; index++)
            m_Motes[index].Renderer = EliteVisuals.Add("Mote", parent, EnemySprites.Mote, DrawLayers.FX, order: 0);
    }

    public void Restart(EnemyController body)
    {
        m_HalfWidth = MathF.Max(0.35f, 1.6f * body.Radius);
        m_Height = MathF.Max(0.8f, body.BodyHeight);
        // By reference, since Mote is a struct and Rise must change the one in the array.
        foreach (ref var mote in m_Motes.AsSpan())
        {
            Rise(ref mote);

            // Each is at another point of its way.
            mote.Life.Tick(SharedRandom.Range(0f, LifeSeconds));
        }
    }

    public void Tick(float deltaTime, Color color, float intensity)
    {
        for (int index = 0; index < Count; index++)
        {
            ref var mote = ref m_Motes[index];
            mote.Life.Tick(deltaTime);
            // A life lasts 0.825 to 1.375 seconds, so the head start of up to 1.1 from Restart may
            // already have ended it; such a mote simply rises anew here.
            if (mote.Life.IsOver)
                Rise(ref mote);

            float t = mote.Life.Progress;
            // One full swing per life, with the index as phase so that the motes don't sway in
            // step.
            float sway = mote.Drift * MathF.Sin(2f * MathF.PI * t + index);
            mote.Renderer.Transform.LocalPosition = mote.Start + new Vector2(sway, t * mote.Climb);
            // The sine is 0 at both ends of the life, which hides the jump back to a new start.
            mote.Renderer.Color = color.WithAlpha(0.85f * MathF.Min(1.4f, intensity) * MathF.Sin(MathF.PI * t));
        }
    }

    private void Rise(ref Mote mote)
    {
        mote.Life.Start(LifeSeconds * SharedRandom.Range(0.75f, 1.25f));
        mote.Start = new Vector2(SharedRandom.Range(-m_HalfWidth, m_HalfWidth), SharedRandom.Range(-0.05f, 0.2f));
        mote.Climb = m_Height * SharedRandom.Range(0.6f, 1.1f);
        mote.Drift = SharedRandom.Range(0.04f, 0.12f);
        mote.Renderer.Transform.LocalScale = Vector2.One * SharedRandom.Range(0.8f, 1.4f);
    }

    private struct Mote
    {
        public SpriteRenderer Renderer;
        public Countdown Life;
        public Vector2 Start;
        public float Climb;
        public float Drift;
    }
}
