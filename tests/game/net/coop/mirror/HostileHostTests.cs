/*
 * Plays broken and oversized mirror messages to a MirrorView and checks that it survives them
 * within bounds of memory and node count. A test calls Begin for an empty message with a header,
 * appends operations by hand through Spawn, DefineTexture or DefineSprite, and lets Play apply it
 * at once. The damage test instead records real messages from a MirrorTrip, spoils them and sends
 * them through the queued calls, which need Step to be played. Failures show as lines in Warnings,
 * not as exceptions.
 */
using System.IO.Compression;
using Veyldrift.Net;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Game.Tests;

/// <summary>A host may send anything. Its guest must neither fail nor fill its memory, and goes on with the next good message.</summary>
public sealed class HostileHostTests : GameTest
{
    private const int Mutations = 4000;
    /// <summary>
    /// The first number that a message may define itself. The sprite of these tests takes the next
    /// one.
    /// </summary>
    private const uint Texture = MirrorLimits.FirstRuntimeReference;

    private readonly NetWriter m_Message = new();
    private readonly MirrorView m_View;

    public HostileHostTests() => m_View = new SceneObject("[Mirror]").Add<MirrorView>();

    /// <summary>
    /// Only the names go to the test runner, and each test looks up its action by name. As a
    /// property it is evaluated on demand, after s_Attacks further down has been filled.
    /// </summary>
    public static TheoryData<string> Attacks => [.. s_Attacks.Keys];

    private static readonly Dictionary<string, Action<NetWriter>> s_Attacks = new()
    {
        ["no such operation"] = static message => message.Byte(6),
        ["no such kind of node"] = static message => Spawn(message, 1, (NodeKind)9),
        ["a texture of 8192 x 8192"] = static message => DefineTexture(message, 8192, []),
        ["a picture of a kind that could unpack to anything"] = static message => DefineTexture(message, 4, Paletted()),
        ["4,000 large empty textures"] = static message =>
        {
            // Each has a reference of its own, so none replaces another. At four bytes a pixel one
            // would take 64 MB and all of them about 250 GB.
            for (uint i = 0; i < 4000; i++)
                DefineTexture(message, 4096, [], Texture + i);
        },
        ["a mesh of four thousand million points"] = static message =>
        {
            Spawn(message, 1, NodeKind.Mesh);
            // No points follow. A reader that reserved room by this count would run out of memory
            // before it missed them.
            message.VarUInt(uint.MaxValue);
        },
        ["two cells a million apart"] = static message =>
        {
            Spawn(message, 1, NodeKind.Tilemap);
            message.Vec2(Vector2.One);
            message.Raw(new byte[5]);
            // The cells are (0, 0) and (1000000, 1000000). Storage for the whole rectangle between
            // them would need about 10^12 places.
            message.VarUInt(2);
            message.Raw([0, 0, 1, 0]);
            message.VarInt(1_000_000);
            message.VarInt(1_000_000);
            message.Raw([1, 0]);
        },
        ["all tiles in one place"] = static message =>
        {
            Spawn(message, 1, NodeKind.Tilemap);
            // Zeros stand where the other tilemaps write Vector2.One, so the cells have no size.
            message.Raw(new byte[8]);
        },
        ["groups within groups without end"] = static message =>
        {
            for (uint id = 1; id < 100; id++)
            {
                // Each group hangs in the one before, 99 deep. The first has parent 0, which means
                // none.
                Spawn(message, id, NodeKind.Group, parent: id - 1);
                message.Byte(0);
            }
        },
        ["more nodes than there ever are"] = static message =>
        {
            for (uint id = 1; id < 200_000; id++)
            {
                // The numbers start again after 49,999, so the batch also spawns nodes whose
                // number was used before.
                Spawn(message, id % 50_000, NodeKind.Group);
                message.Byte(0);
            }
        },
        ["a font size that is no number"] = static message =>
        {
            Spawn(message, 1, NodeKind.Text);
            message.VarUInt((uint)NodeFields.Shape);
            message.String("main");
            message.Float(float.NaN);
            message.Raw(new byte[20]);
        },
    };

    [Theory]
    [MemberData(nameof(Attacks))]
    public void AnImpossibleMessageIsReportedAndTheNextOneIsPlayed(string attack)
    {
        Begin();
        s_Attacks[attack](m_Message);
        // Taken after the message is built, so that the bytes of the attack itself do not count.
        long before = GC.GetTotalMemory(forceFullCollection: true);
        Play();
        Step(2);
        // Memory may well shrink through the collection, so the lower bound is only a formality.
        // The upper one allows 700 MB.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, -1L << 40, 700L << 20);
        Assert.Contains(Warnings, static line => line.StartsWith("[Mirror] Bad reliable batch: "));

        Begin();
        // Nodes of the bad batch that were made before its error may still be there. After the
        // clearing, exactly the one new node must remain.
        m_Message.Byte((byte)MirrorOperation.ClearAll);
        Spawn(m_Message, 7, NodeKind.Sprite);
        m_Message.Byte(0);
        Play();
        Assert.Equal(1, m_View.NodeCount);
    }

    [Fact]
    public void APictureIsUnpackedNoFurtherThanItsHeaderSays()
    {
        Begin();
        DefineTexture(m_Message, 4, Bomb());
        // Counts what this thread allocates, even if it is freed at once. Unpacking all 128 MB of
        // the picture would exceed the 32 MB allowed.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 32 << 20);
    }

    /// <summary>One wrong number in a picture of the floor, and each of thousands of cells would be painted over the whole screen.</summary>
    [Theory]
    [InlineData(16f, true)]
    [InlineData(0.02f, false)]
    public void WhatWouldTakeMinutesToDrawIsLeftOut(float pixelsPerUnit, bool isShown)
    {
        const int Cells = 400;

        Begin();
        DefineTexture(m_Message, 16, []);
        // The sprite is 16 pixels wide. At 16 pixels per unit it fills one cell, but at 0.02 it is
        // 800 units wide, and 400 of them would lie on top of each other.
        DefineSprite(m_Message, pixelsPerUnit);
        Spawn(m_Message, 1, NodeKind.Tilemap);
        m_Message.Vec2(Vector2.One);
        m_Message.Raw(new byte[5]);
        m_Message.VarUInt(Cells);
        for (int cell = 0; cell < Cells; cell++)
        {
            m_Message.VarInt(cell % 20);
            m_Message.VarInt(cell / 20);
            m_Message.VarUInt(Texture + 1);
            m_Message.Byte(0);
        }

        m_Message.VarUInt(0);
        Play();
        // The node exists in both cases; the costly one is merely inactive.
        Assert.Equal(isShown, m_View.NodeTransform(1)!.SceneObject.Active);
    }

    [Fact]
    public void AMeshThatWasCutShortCanStillBeToldOf()
    {
        Begin();
        // The message ends where the number of points should follow, so the node is left without
        // its mesh.
        Spawn(m_Message, 1, NodeKind.Mesh);
        Play();

        Begin();
        m_Message.Raw([1, 1, 0]);
        m_View.ApplyStateNow(m_Message.Buffer, 0, m_Message.Length);
        // One warning for both messages together: the later state for the unfinished node must not
        // add another.
        Assert.Single(Warnings, static line => line.StartsWith("[Mirror]"));
    }

    [Fact]
    public void DamagedMessagesHarmNobody()
    {
        // Records a scene with groups, sprites, text, light, mesh and tiles, so that the damage
        // reaches the readers of many kinds.
        var trip = MirrorTrip.Begin();
        var group = new SceneObject("Group").Add<SortingGroup>().SceneObject;
        new SceneObject("Sprite", group).Add<SpriteRenderer>().Sprite = new Sprite(new Texture(4, 4), Vector2.Zero);
        new SceneObject("Text", group).Add<WorldText>().Text = "text";
        new SceneObject("Light").Add<Light>();
        new SceneObject("Mesh").Add<MeshRenderer>().Mesh = new Mesh { Positions = [default, Vector2.Up, Vector2.Right], Triangles = [0, 1, 2] };
        new SceneObject("Tiles").Add<TileLayer>().SetTile(default, new Tile(new Sprite(Engine.Texture.White)));
        for (int frame = 0; frame < 60; frame++)
        {
            // The movement gives the host something new to tell in each frame.
            group.Transform.Position += Vector2.One;
            Step();
        }

        // Copied first, because the trip is destroyed before the damaged messages are played.
        byte[][] messages = [.. trip.Messages];
        trip.SceneObject.Destroy();
        // A fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(1);
        for (int i = 0; i < Mutations; i++)
        {
            byte[] message = Damage(messages[random.Next(messages.Length)], random);
            // Messages are drawn without regard to how they were first sent, so many also arrive
            // by the wrong call.
            if (i % 2 == 0)
                m_View.ApplyReliable(message, 0, message.Length);
            else
                m_View.ApplyState(message, 0, message.Length);
            if (i % 8 == 0)
                Step();
        }

        Assert.True(m_View.NodeCount < 10_000);
        // Thousands of bad messages may leave at most five lines, so warnings have to be limited
        // in number.
        Assert.InRange(Warnings.Count(static line => line.StartsWith("[Mirror]")), 1, 5);
    }

    /// <summary>Cuts, overwrites or extends it, but leaves the time, so that most messages are soon played.</summary>
    private static byte[] Damage(byte[] message, Random random)
    {
        // The first six bytes stay. The upper bound of Next is exclusive, hence the + 1, which
        // lets a message also stay whole. One shorter than six bytes is kept as it is.
        byte[] damaged = message[..random.Next(Math.Min(6, message.Length), message.Length + 1)];
        for (int changes = random.Next(4); changes > 0 && damaged.Length > 6; changes--)
            damaged[random.Next(6, damaged.Length)] = (byte)random.Next(256);
        return damaged;
    }

    /// <summary>
    /// Writes only the part common to all kinds. The caller must append what its kind needs, down
    /// to the closing 0 where there are no more fields.
    /// </summary>
    private static void Spawn(NetWriter message, uint id, NodeKind kind, uint parent = 0)
    {
        message.Byte((byte)MirrorOperation.Spawn);
        message.VarUInt(id);
        message.Byte((byte)kind);
        message.VarUInt(parent);
    }

    private static void DefineTexture(NetWriter message, uint side, ReadOnlySpan<byte> image, uint reference = Texture)
    {
        message.Byte((byte)MirrorOperation.Texture);
        message.VarUInt(reference);
        message.VarUInt(side);
        message.VarUInt(side);
        message.Raw([0, 1, 0]);
        message.Bytes(image);
    }

    /// <summary>
    /// Refers to Texture, which the same message must define before it. The values begin with the
    /// 16 x 16 rectangle and the pivot in its middle.
    /// </summary>
    private static void DefineSprite(NetWriter message, float pixelsPerUnit)
    {
        message.Byte((byte)MirrorOperation.Sprite);
        message.VarUInt(Texture + 1);
        message.VarUInt(Texture);
        foreach (float value in new[] { 0f, 0f, 16f, 16f, 0.5f, 0.5f, pixelsPerUnit, 0f, 0f, 0f, 0f })
            message.Float(value);
        message.String("tile");
        message.VarUInt(0);
    }

    /// <summary>A picture of 4 x 4, whose data goes on for 128 megabytes.</summary>
    private static byte[] Bomb()
    {
        using var packed = new MemoryStream();
        // The packer must be closed before the bytes are taken, or the end of the packed data
        // would be missing.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest))
        {
            for (int i = 0; i < 128; i++)
                packer.Write(new byte[1 << 20]);
        }

        byte[] picture = new Texture(4, 4).ToPng().ToArray();
        byte[] data = packed.ToArray(), length = BitConverter.GetBytes(data.Length);
        Array.Reverse(length);
        // The first 33 bytes of a PNG are its signature and header, which still says 4 x 4. The
        // handmade data chunk follows, with its length in big-endian order as PNG demands.
        return [.. picture[..33], .. length, .. "IDAT"u8, .. data, .. new byte[4]];
    }

    private static byte[] Paletted()
    {
        byte[] picture = new Texture(4, 4).ToPng().ToArray();
        // Byte 25 of a PNG is the colour type, and 3 means a palette.
        picture[25] = 3;
        return picture;
    }

    private void Begin()
    {
        m_Message.Reset();
        new MirrorHeader(1, 0, 0).Write(m_Message);
    }

    private void Play() => m_View.ApplyReliableNow(m_Message.Buffer, 0, m_Message.Length);
}
