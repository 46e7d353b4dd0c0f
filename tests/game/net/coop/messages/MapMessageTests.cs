/*
 * Pins down the bytes in which the host describes walls, props, foes and item uids, and how the
 * guest's readers meet bad input. Most tests write a message, compare its hex and read it back;
 * the rest feed handmade hex to a reader. An impossible floor is answered with false and no bits,
 * while an overlong or truncated list throws NetReadException.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Tests;

/// <summary>What the host tells of walls, props and enemies, and of single items.</summary>
public sealed class MapMessageTests : WireTest
{
    [Fact]
    public void WallsAreBitsFromTheLowestRowUp()
    {
        // Cells are numbered along each row, lowest bit first. The three walls have the numbers 0,
        // 2 and 2 × 3 + 2 = 8, so the bytes are 05 and 01. The corner (-1, 2) is zigzagged to 01
        // 04.
        NetWalls.Write(Writer, new RectInt(-1, 2, 3, 3), static (x, y) => (x, y) is (-1, 2) or (1, 2) or (1, 4));
        Assert.Equal("0104030305" + "01", Bytes);

        Assert.True(NetWalls.Read(Reader, out var cells, out byte[] bits));
        Assert.Equal(new RectInt(-1, 2, 3, 3), cells);
        Assert.Equal([0x05, 0x01], bits);
    }

    /// <summary>
    /// In turn: no width, a width of uint.MaxValue, two sides of 2^28 whose product overflows 32
    /// bits, a row of 4,194,304 cells, and a corner 2,097,152 cells away.
    /// </summary>
    [Theory]
    [InlineData("00 00 00 05")]
    [InlineData("00 00 FFFFFFFF0F 01")]
    [InlineData("00 00 8080808001 8080808001")]
    [InlineData("00 00 80808002 01")]
    [InlineData("80808002 00 03 03 FFFF")]
    public void AnEmptyOrImpossibleFloorIsNoFloor(string hex)
    {
        Assert.False(NetWalls.Read(Read(hex), out _, out byte[] bits));
        Assert.Empty(bits);
    }

    [Fact]
    public void PropsTravelInPixels()
    {
        // There are 16 pixels to a unit. A negative height is sent as 0, and 0.09375 is 1.5
        // pixels, rounded to 2 and read as 0.125. The second prop has no flag in the shorter list
        // and counts as false.
        NetProps.Write(Writer, [new Rect(1f, -1f, 0.5f, -1f), new Rect(0f, 0f, 2f, 0.09375f)], [true]);
        Assert.Equal("02 20 1F 08 00 01 00 00 20 02 00".Replace(" ", ""), Bytes);

        var boxes = NetProps.Read(Reader, out bool[] stopsShots);
        Assert.Equal([new Rect(1f, -1f, 0.5f, 0f), new Rect(0f, 0f, 2f, 0.125f)], boxes);
        Assert.Equal([true, false], stopsShots);
    }

    [Fact]
    public void FoesTravelWithARadiusOfAtLeastAPixel()
    {
        NetFoes.Write(Writer, [new GuestFoe(300, new(0.5f, -0.25f), 0.01f), new GuestFoe(1, Vector2.Zero, 20f)]);
        Assert.Equal("02 AC02 10 07 01 01 00 00 FF01".Replace(" ", ""), Bytes);

        // The foe already in the list must be gone afterwards, because reading replaces the
        // contents.
        List<GuestFoe> foes = [new(9, Vector2.Zero, 1f)];
        NetFoes.Read(Reader, foes);
        // Radii are held within 1 and 255 pixels, so 0.01 becomes 0.0625 and 20 becomes 15.9375.
        Assert.Equal([new GuestFoe(300, new(0.5f, -0.25f), 0.0625f), new GuestFoe(1, Vector2.Zero, 15.9375f)], foes);
    }

    [Fact]
    public void LongListsAreCutByTheHostAndRefusedByTheGuest()
    {
        NetFoes.Write(Writer, [.. Enumerable.Repeat(new GuestFoe(1, Vector2.Zero, 1f), 300)]);
        List<GuestFoe> foes = [];
        NetFoes.Read(Reader, foes);
        Assert.Equal(NetFoes.Most, foes.Count);

        // 8102 is a count of 257 and 8110 one of 2049. Enough zero bytes follow for that many
        // entries, so it is the count that is refused. The last case announces 2048 props but
        // brings only two bytes.
        Assert.Throws<NetReadException>(() => NetFoes.Read(Read("8102" + new string('0', 4000)), foes));
        Assert.Throws<NetReadException>(() => NetProps.Read(Read("8110" + new string('0', 40000)), out _));
        Assert.Throws<NetReadException>(() => NetProps.Read(Read("80100000"), out _));
    }

    [Theory]
    [InlineData(5L << 32 | 7, "0705")]
    [InlineData(-1L, "FFFFFFFF0FFFFFFFFF0F")]
    public void AnItemsUidTravelsLowHalfFirst(long uid, string bytes)
    {
        NetBagOp.WriteUid(Writer, uid);
        Assert.Equal(bytes, Bytes);
        Assert.Equal(uid, NetBagOp.ReadUid(Reader));
    }
}
