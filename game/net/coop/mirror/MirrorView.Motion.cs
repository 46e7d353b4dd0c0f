/*
 * Turns the placements read from messages into motion. MoveTo either puts a node down at once or
 * gives it a glide towards the new place and lists it in m_Gliding. After a frame's due messages
 * have played, AdvanceGlides moves the listed nodes to where they belong at RenderTime and drops
 * those that have arrived. FollowGuest then places the nodes pinned to the guest's hero once more,
 * since the hero may have moved. Place and Turn also record what they show, and the next MoveTo
 * starts from that record.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Net.Mirror;

// States come thirty times a second. Between two of them everything glides, so that it moves at the guest's own frame rate.
public sealed partial class MirrorView
{
    private const float FurthestGlide = 3f;
    private const float LongestCoast = 0.075f;
    private const float SamePlaceSquared = 1e-8f;
    private const float SameDegrees = 0.01f;
    private const double SameTime = 0.001;

    private readonly List<MirrorNode> m_Gliding = new(256);
    private readonly HashSet<MirrorNode> m_AtGuest = [];
    private bool m_MustSortGliding;

    /// <param name="snap">Shows it there at once, as a leap is in any case.</param>
    private void MoveTo(MirrorNode node, Vector2 position, float rotation, bool snap)
    {
        // A node without a position has nothing to glide from, and a way of more than 3 units
        // counts as a leap.
        if (snap || node.Position is not { } shown || (position - shown).LengthSquared > FurthestGlide * FurthestGlide)
        {
            node.IsGliding = false;
            Place(node, position);
            Turn(node, rotation);
            return;
        }

        double start = HasClock ? m_GlideStart : RenderTime;
        var (from, fromRotation) = (shown, node.Rotation);
        if (node.IsGliding)
        {
            // The same target again leaves the running glide alone; a new one would stretch the
            // rest of the way over another gap.
            if (IsSame(node.Glide.To, node.Glide.ToRotation, position, rotation))
                return;

            // The new way begins where the old glide is at the start time, not where the node was
            // last drawn, so a coasted stretch is not built upon.
            float share = Maths.Clamp01(node.Glide.ShareAt(start));
            (from, fromRotation) = (node.Glide.PositionAt(share), node.Glide.RotationAt(share));
        }

        if (IsSame(from, fromRotation, position, rotation))
        {
            node.IsGliding = false;
            Place(node, position);
            Turn(node, rotation);
            return;
        }

        node.Glide = new MirrorGlide(from, position, fromRotation, Maths.DeltaAngle(fromRotation, rotation), start, m_GlideSeconds);
        node.IsGliding = true;
        if (node.IsListed)
            return;

        node.IsListed = true;
        m_Gliding.Add(node);
        m_MustSortGliding = true;
    }

    private void AdvanceGlides()
    {
        if (m_Gliding.Count == 0)
            return;

        // A group takes its members along, so it is placed before them.
        if (m_MustSortGliding)
            m_Gliding.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        m_MustSortGliding = false;

        // Nodes that go on are moved to the front of the same list in their order, so it stays
        // sorted without another sort. The span holds only while nothing is added to the list.
        var gliding = CollectionsMarshal.AsSpan(m_Gliding);
        int kept = 0;
        foreach (var node in gliding)
        {
            node.IsListed = node.IsGliding && Advance(node);
            if (node.IsListed)
                gliding[kept++] = node;
        }

        m_Gliding.RemoveRange(kept, m_Gliding.Count - kept);
    }

    /// <summary>False at the end of the way. While the next state is late, a node runs on for a moment in its direction.</summary>
    private bool Advance(MirrorNode node)
    {
        var glide = node.Glide;
        // Only a glide that ends at the newest played state may coast. Once a newer state has
        // played, a node without a new target goes back to its exact end.
        bool coasts = RenderTime > m_LastState && Math.Abs(glide.End - m_LastState) < SameTime;
        float share = HasClock ? glide.ShareAt(RenderTime) : 1f;
        // A gap of 1/30 s is shorter than the longest coast, so the limit is 2, a whole further
        // gap; a gap of 0.25 s gives 1 + 0.075 / 0.25 = 1.3.
        float limit = coasts ? 1f + MathF.Min(LongestCoast, glide.Duration) / glide.Duration : 1f;
        float shown = Maths.Clamp(share, 0f, limit);
        Place(node, glide.PositionAt(shown));
        Turn(node, glide.RotationAt(shown));
        return node.IsGliding = share < 1f || coasts;
    }

    private void FollowGuest()
    {
        foreach (var node in m_AtGuest)
        {
            if (node.Position is { } position)
                Place(node, position);
        }
    }

    private void NoteAtGuest(MirrorNode node, bool isAtGuest)
    {
        if (node.IsAtGuest == isAtGuest)
            return;

        node.IsAtGuest = isAtGuest;
        if (isAtGuest)
            m_AtGuest.Add(node);
        else
            m_AtGuest.Remove(node);
        // The switch changes what the stored position is measured from, so the object is placed
        // again at once.
        if (node.Position is { } position)
            Place(node, position);
    }

    private void Place(MirrorNode node, Vector2 position)
    {
        // The position is stored before the hero's place is added, so that glides compare and
        // blend places as they were received.
        node.Position = position;
        // ReadPlacement has already added Offset, which must not count for a place relative to the
        // hero, so it is taken off again.
        if (node.IsAtGuest && GuestAnchor?.Invoke() is { } hero)
            position += hero - Offset;
        node.Object.Transform.Position = position;
    }

    private static void Turn(MirrorNode node, float rotation)
    {
        node.Rotation = rotation;
        node.Object.Transform.LocalRotation = rotation;
    }

    private static bool IsSame(Vector2 a, float rotationOfA, Vector2 b, float rotationOfB) =>
        (a - b).LengthSquared < SamePlaceSquared && MathF.Abs(Maths.DeltaAngle(rotationOfA, rotationOfB)) < SameDegrees;
}
