/*
 * Checks how a guest's build travels as bytes and what the host's side makes of values that no
 * game would send. One way in is a real build, captured, written and read back through Pass. The
 * other is the nested Record, which writes the same layout by hand with any values, and so reaches
 * cases that Capture would not give. Both end in the same Read helper, which also demands that the
 * reader stands at the end of the bytes.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Game.Tests;

/// <summary>The record as a guest may send it, honest or not.</summary>
public sealed class GuestLoadoutTests : GameTest
{
    /// <summary>
    /// Most values here differ from the defaults, and the key is negative, so that a field or a
    /// sign lost on the way makes the two pieces unequal.
    /// </summary>
    private static readonly PieceLook s_Helm = new()
    {
        Worn = true, Mat = new Ramp(0x101010, 0x202020, 0x303030, 0x404040, 0x505050), Coverage = HelmCoverage.Closed,
        Ornament = HelmOrnament.Wing, PauldronF = true, Cape = true, CapeColor = Color.White, Glow = Color.Black, Filigree = 2, Key = -77,
    };

    /// <summary>
    /// Reading a record looks up its class and skill in the content, which therefore has to be
    /// loaded before a test runs.
    /// </summary>
    public GuestLoadoutTests() => ContentDB.EnsureInitialized();

    [Fact]
    public void TheHostBuildsTheHeroThatTheGuestHas()
    {
        var sheet = new StatSheet();
        sheet.SetBase(StatType.MoveSpeed, 7f);
        sheet.AddMods("class", StatMod.Flat(StatType.MaxHealth, 40f), StatMod.Pct(StatType.Damage, 0.5f));
        sheet.AddMods(StatType.MaxShield, StatMod.Mult(StatType.Damage, 0.1f));
        // The empty effect is there to be dropped: only "passive.knight" is expected on the other
        // side.
        var builder = Fake.Register<IHeroBuilder>().Answers("BuildStats", sheet).Answers("StartingEffects", (string[])["passive.knight", ""]);

        Profile.Mark(LootService.ReaperFlag);
        // This mark stays behind. Of the two that are set, only the reaper's is expected in the
        // record.
        Profile.Mark("secret.pilgrim");
        var sent = GuestLoadout.Capture("plague");
        var received = Pass(sent)!;

        Assert.NotEmpty(builder.Calls);
        Assert.Equal(("plague", 1, sent.SpriteSet, sent.WeaponId), (received.ClassId, received.Level, received.SpriteSet, received.WeaponId));
        Assert.Equal(["passive.knight"], received.Effects);
        Assert.Equal([LootService.ReaperFlag], received.Marks);
        // The sums are compared, not the sources they come from, so each kind of modifier has to
        // survive in kind and in size. The tolerance allows for float rounding.
        foreach (var stat in Enum.GetValues<StatType>())
            Assert.Equal(sheet.Get(stat), received.BuildSheet().Get(stat), tolerance: 0.001f);
    }

    [Theory]
    [InlineData(0u, 1)]
    [InlineData(5000u, 999)]
    public void ALevelStaysWithinTheGames(uint sent, int expected) => Assert.Equal(expected, Read(new Record { Level = sent })!.Level);

    [Theory]
    [InlineData(20f, 12f)]
    [InlineData(-1f, 0f)]
    [InlineData(float.NaN, 0f)]
    public void SoDoGearPoints(float sent, float expected) => Assert.Equal(expected, Read(new Record { GearPoints = sent })!.GearPoints);

    [Fact]
    public void WhatMakesNoSenseIsLeftOutAndTheRestIsKept()
    {
        // Used as an id just past the known stats, to show that such an entry is skipped without
        // losing its neighbours.
        byte unknownStat = (byte)StatSheet.StatCount;
        var loadout = Read(new Record
        {
            Bases = [(unknownStat, 1f), ((byte)StatType.MaxShield, 5f), ((byte)StatType.MoveSpeed, float.PositiveInfinity)],
            Mods = [((byte)StatType.MaxShield, 3, 100f), ((byte)StatType.MaxShield, 0, 2f), (unknownStat, 0, 1f), ((byte)StatType.MaxShield, 0, float.NaN)],
            Aim = 7,
            SkillId = "no_such_skill",
        })!;

        // The base of 5 and the flat 2 remain and make 7. The entry with operation 3 and the one
        // with NaN are left out; had the first counted, the shield would be far from 7.
        Assert.Equal(7f, loadout.BuildSheet().Get(StatType.MaxShield));
        // The infinite base is skipped, so the stat has the value of a fresh sheet.
        Assert.Equal(new StatSheet().Get(StatType.MoveSpeed), loadout.BuildSheet().Get(StatType.MoveSpeed));
        Assert.Equal((AimMode.Hybrid, ""), (loadout.Aim, loadout.SkillId));
    }

    [Fact]
    public void AnUnknownClassAndTooLongListsSpoilTheWholeRecord()
    {
        Assert.Null(Read(new Record { ClassId = "lich" }));
        // A list of 65 entries throws, whereas an unknown class gives null. Callers have to expect
        // both outcomes.
        Assert.Throws<NetReadException>(() => Read(new Record { Mods = [.. Enumerable.Repeat(((byte)0, (byte)0, 1f), 65)] }));
        Assert.Throws<NetReadException>(() => Read(new Record { Effects = 65 }));
    }

    [Fact]
    public void APieceOfGearLooksTheSameOnBothSides()
    {
        var writer = new NetWriter();
        GuestLoadout.WritePiece(writer, default);
        // An empty piece costs a single byte, which is why Record.Write can stand in a false for
        // each of its four pieces.
        Assert.Equal(1, writer.Length);
        GuestLoadout.WritePiece(writer, s_Helm);

        var reader = new NetReader();
        reader.Reset(writer.Written.ToArray());
        Assert.Equal(default, GuestLoadout.ReadPiece(reader));
        Assert.Equal(s_Helm, GuestLoadout.ReadPiece(reader));
        Assert.True(reader.AtEnd);
    }

    private static GuestLoadout? Pass(GuestLoadout loadout)
    {
        var writer = new NetWriter();
        loadout.Write(writer);
        return Read(writer);
    }

    private static GuestLoadout? Read(NetWriter writer)
    {
        var reader = new NetReader();
        reader.Reset(writer.Written.ToArray());
        var loadout = GuestLoadout.Read(reader);
        // This holds for a refused record too: one with an unknown class has to be read to its end
        // before null is returned, or this line fails before the test sees the null.
        Assert.True(reader.AtEnd);
        return loadout;
    }

    private static GuestLoadout? Read(Record record) => Read(record.Write());

    /// <summary>A record as it travels, with any values.</summary>
    private sealed record Record
    {
        public string ClassId { get; init; } = "knight";
        public uint Level { get; init; } = 1;
        /// <summary>
        /// A count and not a list: Write repeats the same short effect this many times.
        /// </summary>
        public int Effects { get; init; }
        public (byte Stat, float Value)[] Bases { get; init; } = [];
        public (byte Stat, byte Op, float Value)[] Mods { get; init; } = [];
        public float GearPoints { get; init; }
        public byte Aim { get; init; }
        public string SkillId { get; init; } = "";

        /// <summary>
        /// The order and types of these writes have to match what GuestLoadout.Read expects.
        /// Whoever changes the format there has to change it here, or the values land in the wrong
        /// fields.
        /// </summary>
        public NetWriter Write()
        {
            var writer = new NetWriter();
            writer.String(ClassId);
            writer.VarUInt(Level);
            writer.String("");
            writer.Color32(Color.White);
            writer.String("");
            writer.VarUInt((uint)Effects);
            for (int i = 0; i < Effects; i++)
                writer.String("e");
            writer.VarUInt(0);
            writer.VarUInt((uint)Bases.Length);
            foreach (var (stat, value) in Bases)
            {
                writer.Byte(stat);
                writer.Float(value);
            }

            // One source named "gear" holds all of Mods, so entries for the same stat meet within
            // a single source.
            writer.VarUInt(1);
            writer.String("gear");
            writer.VarUInt((uint)Mods.Length);
            foreach (var (stat, op, value) in Mods)
            {
                writer.Byte(stat);
                writer.Byte(op);
                writer.Float(value);
            }

            for (int piece = 0; piece < 4; piece++)
                writer.Bool(false);
            writer.Color32(default);
            writer.Color32(default);
            writer.Bool(false);
            writer.Byte(0);
            writer.Int(0);
            writer.Float(GearPoints);
            writer.Byte(Aim);
            writer.Bool(true);
            writer.String(SkillId);
            writer.VarUInt(1);
            return writer;
        }
    }
}
