/*
 * Packs one intent of the guest's player, with its view and the pose of its hero, into a compact
 * message and unpacks it again. Write and Read mirror each other field by field: a flags byte
 * tells which aim fields follow, and a leading boolean whether a pose does. Movement and the
 * pose's aim are rounded to fixed steps to save space, so they come back slightly changed. A new
 * field has to go into both directions at the same place.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// What the guest's player wants, up to 30 times a second and without a guarantee to arrive. Presses travel as running counts, so that a
/// lost message loses none of them.
/// </summary>
public static class IntentCodec
{
    /// <summary>One for each of <see cref="Deeds.OfHeroes"/>.</summary>
    public static readonly int Counters = Deeds.OfHeroes.Length;

    /// <summary>
    /// The largest distance from the origin, on either axis, at which a received pose still counts.
    /// </summary>
    private const float FurthestHero = 100_000f;
    private const float MoveSteps = 127f;
    private const int MoveCentre = 128;
    /// <summary>
    /// Steps in a full turn, each about 0.09 degrees.
    /// </summary>
    private const int AimSteps = 4096;

    [Flags]
    private enum IntentFlags : byte { AimActive = 1, AimFromMouse = 2, Fire = 4 }

    [Flags]
    private enum PoseFlags : byte { Dashing = 1, SecondSlot = 2, AimEngaged = 4, Covered = 8 }

    public static void Write(NetWriter writer, in PlayerIntent intent, ReadOnlySpan<byte> counters, Rect view, uint sequence, in GuestPose pose)
    {
        writer.VarUInt(sequence);
        writer.Byte(Quant(intent.Move.X));
        writer.Byte(Quant(intent.Move.Y));
        writer.Byte((byte)((intent.AimActive ? IntentFlags.AimActive : 0)
            | (intent.AimFromMouse ? IntentFlags.AimFromMouse : 0) | (intent.Fire ? IntentFlags.Fire : 0)));
        // Sent only when its flag is set; Read tests the same flag, and otherwise leaves the aim
        // at its default.
        if (intent.AimActive)
            writer.Angle(intent.Aim.Angle);
        if (intent.AimFromMouse)
            writer.Vec2(intent.AimPoint);
        // No length is sent, so both sides must agree on Counters. A span shorter than that
        // throws, here and in Read.
        writer.Raw(counters[..Counters]);
        writer.Vec2(view.Center);
        writer.Vec2(view.Size);
        WritePose(writer, pose);
    }

    public static void Read(
        NetReader reader, out PlayerIntent intent, Span<byte> counters, out Rect view, out uint sequence, out GuestPose pose)
    {
        intent = default;
        sequence = reader.VarUInt();
        float x = Unquant(reader.Byte());
        // Each axis is decoded by itself, so two full bytes give (1, 1), about 1.41 long; the
        // limit is therefore put on the pair.
        intent.Move = new Vector2(x, Unquant(reader.Byte())).Limited(1f);
        var flags = (IntentFlags)reader.Byte();
        intent.AimActive = flags.HasFlag(IntentFlags.AimActive);
        intent.AimFromMouse = flags.HasFlag(IntentFlags.AimFromMouse);
        intent.Fire = flags.HasFlag(IntentFlags.Fire);
        if (intent.AimActive)
            intent.Aim = Vector2.FromAngle(reader.Angle());
        if (intent.AimFromMouse)
            intent.AimPoint = reader.Vec2();
        reader.Raw(counters[..Counters]);
        var centre = reader.Vec2();
        var size = reader.Vec2();
        // The view travels as centre and size, but Rect takes a corner: centre (100, 50) and size
        // (40, 20) start at (80, 40).
        view = new Rect(centre - size / 2f, size);
        pose = ReadPose(reader);
    }

    /// <summary>From -1 to 1 in one byte, in which 128 is 0.</summary>
    public static byte Quant(float value) => (byte)Math.Clamp(Maths.RoundToInt(value * MoveSteps) + MoveCentre, 1, byte.MaxValue);

    /// <summary>
    /// Quant does not produce 0, but a received 0 would give about -1.008.
    /// </summary>
    public static float Unquant(byte value) => (value - MoveCentre) / MoveSteps;

    private static void WritePose(NetWriter writer, in GuestPose pose)
    {
        writer.Bool(pose.Has);
        if (!pose.Has)
            return;

        writer.VarUInt(pose.Epoch);
        writer.Vec2(pose.Position);
        writer.Vec2(pose.Velocity);
        writer.Byte((byte)((pose.Dashing ? PoseFlags.Dashing : 0)
            | (pose.Slot == 1 ? PoseFlags.SecondSlot : 0) | (pose.AimEngaged ? PoseFlags.AimEngaged : 0)
            | (pose.Covered ? PoseFlags.Covered : 0)));
        writer.VarUInt(pose.HandVersion);
        // The remainder comes after the rounding because 359.99 degrees rounds up to step 4096,
        // which is the same direction as step 0. 90 degrees is step 1024.
        writer.VarUInt((uint)Maths.RoundToInt(Maths.Repeat(pose.Aim.Angle, 360f) / 360f * AimSteps) % AimSteps);
    }

    /// <summary>Reads a pose; one that would throw the hero out of the world counts as none.</summary>
    private static GuestPose ReadPose(NetReader reader)
    {
        if (!reader.Bool())
            return default;

        var pose = new GuestPose { Has = true, Epoch = reader.VarUInt(), Position = reader.Vec2(), Velocity = reader.Vec2() };
        var flags = (PoseFlags)reader.Byte();
        pose.Dashing = flags.HasFlag(PoseFlags.Dashing);
        pose.Slot = flags.HasFlag(PoseFlags.SecondSlot) ? 1 : 0;
        pose.AimEngaged = flags.HasFlag(PoseFlags.AimEngaged);
        pose.Covered = flags.HasFlag(PoseFlags.Covered);
        pose.HandVersion = reader.VarUInt();
        pose.Aim = Vector2.FromAngle(reader.VarUInt() % AimSteps * 360f / AimSteps);
        // NaN fails this comparison as well, so such a position also counts as no pose. The other
        // fields stay filled, so callers must look at Has first.
        pose.Has = MathF.Max(MathF.Abs(pose.Position.X), MathF.Abs(pose.Position.Y)) <= FurthestHero;
        return pose;
    }
}
