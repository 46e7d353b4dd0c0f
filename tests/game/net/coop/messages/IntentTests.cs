/*
 * Checks how a guest's input and hero pose travel to the host through IntentCodec. The tests write
 * into the shared Writer, then either compare its raw bytes or read them back through Reader,
 * which starts again at the first byte. Button presses go as counters beside the intent.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class IntentTests : WireTest
{
    private static readonly byte[] s_Presses = [.. Enumerable.Range(1, IntentCodec.Counters).Select(static count => (byte)count)];
    private static readonly Rect s_View = new(-2f, -1f, 4f, 2f);

    [Fact]
    public void EveryFieldHasItsBytes()
    {
        var intent = new PlayerIntent { Move = new(1f, 1f), AimActive = true, Aim = Vector2.Down, Fire = true, AimFromMouse = true, AimPoint = new(1f, -1f) };
        var pose = new GuestPose
        {
            Has = true, Epoch = 300, Position = new(2f, 0f), Velocity = new(0f, -0.5f), Dashing = true, Slot = 1, HandVersion = 4, Aim = Vector2.Up,
        };
        IntentCodec.Write(Writer, intent, s_Presses, s_View, sequence: 200, pose);
        string presses = Convert.ToHexString(s_Presses);
        // Whole numbers are varints, signed ones zigzagged, so C801 is 200 and AC02 is 300.
        // Lengths count 64 steps to a unit: the aim point (1, -1) becomes 64 and -64, sent as 8001
        // and 7F. Aiming down is C0, which is 192 of 256 parts of a turn.
        Assert.Equal($"C801 FFFF 07 C0 8001 7F {presses} 00 00 8004 8002 01 AC02 8002 00 00 3F 03 04 8008".Replace(" ", ""), Bytes);
    }

    [Fact]
    public void TheHostReadsWhatTheGuestWants()
    {
        var intent = new PlayerIntent { Move = new(1f, 1f), AimActive = true, Aim = Vector2.Down, Fire = true, FirePressed = true };
        var pose = new GuestPose { Has = true, Position = new(-30.25f, 7f), Velocity = new(5f, 0f), Aim = Vector2.Left, AimEngaged = true, Slot = 1 };
        IntentCodec.Write(Writer, intent, s_Presses, s_View, sequence: 7, pose);

        byte[] presses = new byte[IntentCodec.Counters];
        IntentCodec.Read(Reader, out var read, presses, out var view, out uint sequence, out var readPose);
        // A move of (1, 1) is longer than 1, and the reader brings it back to length 1.
        Assert.Equal(1f, read.Move.Length, 0.0001f);
        Assert.Equal(-1f, read.Aim.Y, 0.0001f);
        Assert.True(read.Fire);
        // The flag itself does not travel, since the counters tell of presses.
        Assert.False(read.FirePressed);
        Assert.Equal(Vector2.Zero, read.AimPoint);
        Assert.Equal(s_Presses, presses);
        Assert.Equal(s_View, view);
        Assert.Equal(7u, sequence);
        Assert.Equal(-1f, readPose.Aim.X, 0.0001f);
        // -30.25 is exactly -1936 steps of 1/64, so the position returns unchanged. The aim comes
        // back from a rounded angle and is compared apart.
        Assert.Equal(pose, readPose with { Aim = pose.Aim });
    }

    [Fact]
    public void APoseOutsideTheWorldIsDroppedAndTheWishesStay()
    {
        IntentCodec.Write(Writer, new PlayerIntent { Fire = true }, s_Presses, s_View, 1, new GuestPose { Has = true, Position = new(150_000f, 0f) });
        IntentCodec.Read(Reader, out var intent, new byte[IntentCodec.Counters], out _, out _, out var pose);
        Assert.False(pose.Has);
        Assert.True(intent.Fire);
    }

    /// <summary>
    /// The byte is 128 + 127 × value, with the value first held within -1 and 1. So -1 gives 1, 2
    /// gives 255, and NaN gives the middle, as zero does.
    /// </summary>
    [Theory]
    [InlineData(0f, 128)]
    [InlineData(-1f, 1)]
    [InlineData(2f, 255)]
    [InlineData(-2f, 1)]
    [InlineData(float.NaN, 128)]
    public void ADirectionTakesOneByte(float value, byte expected) => Assert.Equal(expected, IntentCodec.Quant(value));
}
