/*
 * Pins down the bytes that NetWriter produces and how NetReader takes them back or refuses them.
 * AssertBytes compares single values as hex; the other tests feed the reader raw bytes or what the
 * writer holds. Values carry no mark of their type, so they have to be read in the order in which
 * they were written.
 */
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

public sealed class CodecTests
{
    private readonly NetWriter m_Writer = new();
    private readonly NetReader m_Reader = new();

    [Fact]
    public void EveryFormHasItsBytes()
    {
        AssertBytes("00", w => w.VarUInt(0));
        AssertBytes("7F", w => w.VarUInt(127));
        AssertBytes("AC02", w => w.VarUInt(300));
        AssertBytes("FFFFFFFF0F", w => w.VarUInt(uint.MaxValue));
        // Signed numbers are folded so that small ones stay short: -1 becomes 1, and int.MinValue
        // the largest unsigned number.
        AssertBytes("01", w => w.VarInt(-1));
        AssertBytes("FFFFFFFF0F", w => w.VarInt(int.MinValue));
        // A coordinate counts in 64ths and is then folded: 1 gives 64, then 128, then 80 01.
        // Halves go to the even neighbour: half a step becomes 0, and 1.5 steps become 2, written
        // as 4.
        AssertBytes("8001", w => w.Coord(1f));
        AssertBytes("00", w => w.Coord(0.0078125f));
        AssertBytes("04", w => w.Coord(0.0234375f));
        // A full turn is 256 steps: -90 is 270 degrees and so 192, or C0, while 359.9 rounds to
        // 256 and wraps to 0.
        AssertBytes("C0", w => w.Angle(-90f));
        AssertBytes("00", w => w.Angle(359.9f));
        AssertBytes("01020304", w => w.Color32(new Color32(1, 2, 3, 4)));
        AssertBytes("0201", w => w.UShort(258));
        AssertBytes("0000803F", w => w.Float(1f));
        AssertBytes("00", w => w.String(null));
        AssertBytes("02C3A9", w => w.String("é"));
        AssertBytes("00", w => w.Bytes([]));
    }

    /// <summary>
    /// In turn: a length that never ends, a length of 10 with 4 bytes behind it, a length of
    /// 4294967295 with one, and nothing.
    /// </summary>
    [Theory]
    [InlineData("8080808080")]
    [InlineData("0A41424344")]
    [InlineData("FFFFFFFF0F41")]
    [InlineData("")]
    public void AMessageThatBreaksOffIsRefused(string hex)
    {
        m_Reader.Reset(Convert.FromHexString(hex));
        Assert.Throws<NetReadException>(() => m_Reader.String());
    }

    [Fact]
    public void NoTextAndNoEffectIsLongerThanTheGamesOwn()
    {
        // 81 40 is a length of 1 + 64 * 128 = 8193, written by hand: it does not follow
        // LongestText if that changes.
        m_Reader.Reset([0x81, 0x40, .. new byte[NetReader.LongestText + 1]]);
        Assert.Throws<NetReadException>(() => m_Reader.String());

        m_Reader.Reset(BitConverter.GetBytes(3e38f));
        Assert.InRange(m_Reader.Seconds(), 1f, 60f);
    }

    [Fact]
    public void AFailedReadOfAFixedWidthMovesNothing()
    {
        m_Reader.Reset([1, 2, 3]);
        Assert.Throws<NetReadException>(() => m_Reader.UInt());
        Assert.Equal(0, m_Reader.Position);
        Assert.Throws<NetReadException>(() => m_Reader.Skip(-1));
    }

    [Fact]
    public void WhatIsWrittenIsRead()
    {
        m_Writer.Vec2(new Vector2(-3.25f, 1000.5f));
        m_Writer.VarInt(-70000);
        m_Writer.Scale(1.5f);
        m_Writer.String("Вейл <b>");
        m_Writer.Bytes([9, 8]);

        m_Reader.Reset(m_Writer.Buffer, 0, m_Writer.Length);
        Assert.Equal(new Vector2(-3.25f, 1000.5f), m_Reader.Vec2());
        Assert.Equal(-70000, m_Reader.VarInt());
        Assert.Equal(1.5f, m_Reader.Scale());
        Assert.Equal("Вейл <b>", m_Reader.String());
        Assert.Equal([9, 8], m_Reader.Bytes());
        Assert.True(m_Reader.AtEnd);
    }

    private void AssertBytes(string hex, Action<NetWriter> write)
    {
        m_Writer.Reset();
        write(m_Writer);
        Assert.Equal(hex, Convert.ToHexString(m_Writer.Written));
    }
}
