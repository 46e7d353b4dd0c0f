/*
 * Keeps a pool of sprite renderers for fading afterimages. Spawn takes a spare one or makes one,
 * copies the source's sprite and flip and adds it to m_Live; Tick fades the live ones and hands
 * those that are over to Recycle, which parks them in m_Free. New ghosts go to the end of m_Live,
 * so index 0 is the oldest.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>Fading copies of their sprites, which fast enemies leave behind.</summary>
public sealed class EnemyAfterimages(SceneObject root)
{
    private const int MaxGhosts = 64;

    private const int BehindTheBodies = -5;

    private readonly List<Ghost> m_Live = new(MaxGhosts);
    private readonly Stack<SpriteRenderer> m_Free = new(MaxGhosts);

    /// <summary>The oldest ghost makes room when there are too many.</summary>
    public void Spawn(SpriteRenderer? source, Vector2 position, Vector2 scale, Color color, float duration)
    {
        if (!source.Exists() || !source.Sprite.Exists() || duration <= 0f)
            return;

        if (m_Live.Count >= MaxGhosts)
            Recycle(0);
        // A parked renderer may have been destroyed meanwhile; it is then dropped and a new one
        // made.
        var ghost = m_Free.TryPop(out var free) && free.Exists() ? free : Create();
        ghost.Transform.Position = position;
        ghost.Transform.LocalScale = scale;
        ghost.Sprite = source.Sprite;
        ghost.FlipX = source.FlipX;
        ghost.Color = color;
        ghost.SceneObject.Active = true;
        m_Live.Add(new Ghost(ghost, color, new Countdown(duration)));
    }

    public void Tick(float deltaTime)
    {
        // Backwards, as Recycle removes the entry and shifts those after it.
        for (int i = m_Live.Count - 1; i >= 0; i--)
        {
            var ghost = m_Live[i];
            ghost.Life.Tick(deltaTime);
            if (ghost.Life.IsOver || !ghost.Renderer.Exists())
            {
                Recycle(i);
                continue;
            }

            float left = 1f - ghost.Life.Progress;
            // Squared, so that a ghost halfway through its life has a quarter of its alpha.
            ghost.Renderer.Color = ghost.Color.WithAlpha(ghost.Color.A * left * left);
            // Ghost is a struct, so the advanced countdown must be written back or it would never
            // end.
            m_Live[i] = ghost;
        }
    }

    public void Clear()
    {
        while (m_Live.Count > 0)
            Recycle(m_Live.Count - 1);
    }

    private SpriteRenderer Create()
    {
        var ghost = new SceneObject("EnemyGhost", root).Add<SpriteRenderer>();
        ghost.Material = CombatMaterials.Additive;
        ghost.SortingLayer = DrawLayers.Entities;
        ghost.SortingOrder = BehindTheBodies;
        return ghost;
    }

    private void Recycle(int index)
    {
        var renderer = m_Live[index].Renderer;
        m_Live.RemoveAt(index);
        // A destroyed renderer leaves the live list but does not go back to the pool.
        if (!renderer.Exists())
            return;

        renderer.SceneObject.Active = false;
        m_Free.Push(renderer);
    }

    private record struct Ghost(SpriteRenderer Renderer, Color Color, Countdown Life)
    {
        /// <summary>
        /// A field instead of the record's property, whose getter would hand Tick a copy to
        /// advance.
        /// </summary>
        public Countdown Life = Life;
    }
}
