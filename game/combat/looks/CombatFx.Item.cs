/*
 * Holds the data and drawing of one pooled effect. Show in CombatFx fills a Shape and hands it to
 * a free Item, or to a new one when none is free, whose Begin stores it, stamps the start time and
 * draws the first frame. OnTick then reads Progress and calls Draw until it reaches 1, when the
 * Shape is copied out and Hide readies the Item for reuse. Shape's fields change meaning with its
 * Kind, so the code that fills one and its case in Draw must agree.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public sealed partial class CombatFx
{
    private enum Kind { Pop, FollowGlow, Zap, Ring, Telegraph, Slash, Streak, Spark }

    /// <summary>All that an effect's formula needs.</summary>
    private record struct Shape(Kind Kind, Vector2 Position, Color Color, float Duration)
    {
        /// <summary>The way to a line's end, a spark's flight without drag, or the offset from what is followed.</summary>
        public Vector2 Reach;

        /// <summary>The scale at the start; for a slash, the angle.</summary>
        public float From;

        /// <summary>The scale at the end; for a slash, the angle.</summary>
        public float To;

        /// <summary>The width of a line, or the size of a slash, which is negative when it is mirrored.</summary>
        public float Width;

        public Transform? Follow;

        /// <summary>
        /// Once the followed object is gone this falls back to Position, which Draw keeps
        /// rewriting, so the glow stays where it was last seen.
        /// </summary>
        public readonly Vector2 FollowedPosition => Follow.Exists() ? Follow.Position + Reach : Position;
    }

    /// <summary>One pooled sprite, with a second one inside it that fills a warning circle.</summary>
    private sealed class Item
    {
        /// <summary>
        /// TelegraphCircle draws its ring at order 10 on the same layer, so the fill lies just
        /// beneath it.
        /// </summary>
        private const int FillOrder = 9;

        private readonly SpriteRenderer m_Main;
        private readonly SpriteRenderer m_Fill;
        private readonly SeatOwned m_Seat;
        private Shape m_Shape;
        private double m_Start;

        public Item(SceneObject parent)
        {
            var unlit = CombatMaterials.Unlit;
            m_Main = CombatMaterials.NewRenderer(parent, "CombatFx", null, unlit, DrawLayers.FX);
            m_Seat = m_Main.SceneObject.Add<SeatOwned>();
            m_Fill = CombatMaterials.NewRenderer(m_Main.SceneObject, "Fill", ProceduralSprites.Disc, unlit, DrawLayers.FloorDecal, FillOrder);
        }

        public Shape Shape => m_Shape;

        /// <summary>
        /// Runs past 1 when a frame overshoots; a duration of 0 or less counts as finished, which
        /// also avoids dividing by zero.
        /// </summary>
        public float Progress => m_Shape.Duration > 0f ? (float)(Clock.PreciseTime - m_Start) / m_Shape.Duration : 1f;

        public void Begin(in Shape shape, Sprite sprite, Material material, SortingLayer layer, int order)
        {
            m_Shape = shape;
            m_Start = Clock.PreciseTime;
            // Set on every Begin, since a reused item still carries the value of its last effect.
            m_Seat.HostOnly = NetHooks.GuestTurn;
            m_Main.Sprite = sprite;
            m_Main.Material = material;
            m_Main.SortingLayer = layer;
            m_Main.SortingOrder = order;
            m_Main.Enabled = true;
            m_Fill.Enabled = shape.Kind == Kind.Telegraph;
            // Without this a reused sprite would show its old place, size and colour until the
            // next tick.
            Draw(0f);
        }

        public void Hide()
        {
            m_Main.Enabled = false;
            m_Fill.Enabled = false;
            m_Shape.Follow = null;
        }

        /// <summary>
        /// Expects t from 0 to 1: above 1 the fractional powers of 1 - t would be NaN.
        /// </summary>
        public void Draw(float t)
        {
            float eased = CombatUtil.EaseOutCubic(t);
            float between = Maths.Lerp(m_Shape.From, m_Shape.To, eased);
            switch (m_Shape.Kind)
            {
                case Kind.Pop:
                    DrawRound(m_Shape.Position, between, alpha: MathF.Pow(1f - t, 1.5f));
                    break;

                case Kind.Ring:
                    DrawRound(m_Shape.Position, between, alpha: 1f - t);
                    break;

                case Kind.Spark:
                    // The speed falls evenly to zero, so a spark covers 0.375 of Reach at half
                    // time and 0.5 at the end.
                    DrawRound(m_Shape.Position + m_Shape.Reach * ((1f - 0.5f * t) * t), (1f - 0.6f * t) * m_Shape.From, alpha: 1f - t * t);
                    break;

                case Kind.FollowGlow:
                    m_Shape.Position = m_Shape.FollowedPosition;
                    float pulse = 1f + 0.15f * MathF.Sin(40f * t);
                    DrawRound(m_Shape.Position, pulse * (0.25f + 0.75f * eased) * m_Shape.To, alpha: 0.35f + 0.6f * t);
                    break;

                case Kind.Telegraph:
                    DrawRound(m_Shape.Position, m_Shape.To, alpha: 0.55f + 0.35f * t * MathF.Sin(30f * t));
                    // The fill is a child of the ring and inherits its scale, so it grows from 5%
                    // to 100% of the ring sprite's unscaled size.
                    m_Fill.Transform.LocalScale = (0.05f + 0.95f * t) * m_Main.Sprite!.Bounds.Size;
                    m_Fill.Color = Faded(0.15f + 0.25f * t);
                    break;

                case Kind.Zap:
                    DrawLine(SharedRandom.Range(0.6f, 1.2f) * m_Shape.Width, alpha: 1f - t * t);
                    break;

                case Kind.Streak:
                    DrawLine((1f - 0.8f * t) * m_Shape.Width, alpha: 1f - t);
                    break;

                case Kind.Slash:
                    // Only the height keeps the sign of Width, so a negative one mirrors the
                    // crescent across its own axis.
                    var size = new Vector2(MathF.Abs(m_Shape.Width), m_Shape.Width) * (0.85f + 0.2f * eased);
                    Place(m_Shape.Position, between, size, alpha: MathF.Pow(1f - t, 1.4f));
                    break;
            }
        }

        private void DrawRound(Vector2 position, float size, float alpha) => Place(position, 0f, Vector2.One * size, alpha);

        private void DrawLine(float width, float alpha) =>
            Place(m_Shape.Position + m_Shape.Reach / 2f, m_Shape.Reach.Angle, new Vector2(m_Shape.Reach.Length, width), alpha);

        private void Place(Vector2 position, float rotation, Vector2 scale, float alpha)
        {
            var transform = m_Main.Transform;
            transform.Position = position;
            transform.LocalRotation = rotation;
            transform.LocalScale = scale;
            m_Main.Color = Faded(alpha);
        }

        /// <summary>
        /// Scales the colour's own alpha, so a translucent effect stays proportionally fainter
        /// throughout.
        /// </summary>
        private Color Faded(float alpha) => m_Shape.Color.WithAlpha(m_Shape.Color.A * alpha);
    }
}
