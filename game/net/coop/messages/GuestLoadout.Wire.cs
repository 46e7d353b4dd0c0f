/*
 * Turns the guest's record into bytes and back. The format has no field names or lengths to skip
 * by, so Write and Read, and each pair of helpers below them, must handle the same fields in the
 * same order and change together. Read consumes a value before it judges it, so a dropped entry
 * does not shift what follows. Lists go through ReadCount, whose exception Hello turns into a
 * missing loadout; single numbers and enums are clamped or replaced instead.
 */
using Veyldrift.Data;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Net;

// A single value that makes no sense is dropped or replaced; a count beyond its limit makes the whole message a bad one.
public sealed partial class GuestLoadout
{
    private const int MaxLevel = 999;
    private const int MaxSkillRank = 255;
    /// <summary>
    /// Multiplied by the number of equipment slots, this gives the highest GearPoints that Read
    /// accepts.
    /// </summary>
    private const float PointsPerSlot = 2f;

    // Keeps what the guest's profile grants apart from what the host's run grants the same hero.
    private const string SourcePrefix = "remote.";

    /// <summary>
    /// These bits are part of the format: a changed value would make the two sides read different
    /// pieces from the same byte.
    /// </summary>
    [Flags]
    private enum PieceFlags : byte { None = 0, NoPlume = 1, PauldronB = 2, PauldronF = 4, Cape = 8, HasPeak = 16 }

    public void Write(NetWriter writer)
    {
        writer.String(ClassId);
        // Raised to 1 before the cast, because a negative level would turn into a huge unsigned
        // number.
        writer.VarUInt((uint)Math.Max(Level, 1));
        writer.String(SpriteSet);
        writer.Color32(SetTint);
        writer.String(WeaponId);

        writer.VarUInt((uint)Effects.Count);
        foreach (string key in Effects)
            writer.String(key);

        writer.VarUInt((uint)Marks.Count);
        foreach (string mark in Marks)
            writer.String(mark);

        writer.VarUInt((uint)m_Bases.Count);
        foreach (var (stat, value) in m_Bases)
        {
            writer.Byte((byte)stat);
            writer.Float(value);
        }

        writer.VarUInt((uint)m_Sources.Count);
        foreach (var (name, mods) in m_Sources)
        {
            writer.String(name);
            WriteMods(writer, mods);
        }

        WritePiece(writer, Look.Helm);
        WritePiece(writer, Look.Armor);
        WritePiece(writer, Look.Gloves);
        WritePiece(writer, Look.Boots);
        writer.Color32(Look.Aura);
        writer.Color32(Look.Spark);
        writer.Bool(Look.FullSet);
        writer.Byte((byte)Look.BestRarity);
        writer.Int(Look.Hash);

        writer.Float(GearPoints);
        writer.Byte((byte)Aim);
        writer.Bool(Desktop);
        writer.String(SkillId);
        writer.VarUInt((uint)Math.Clamp(SkillRank, 1, MaxSkillRank));
    }

    /// <summary>None if the class is unknown here.</summary>
    public static GuestLoadout? Read(NetReader reader)
    {
        var loadout = new GuestLoadout
        {
            ClassId = reader.String(),
            Level = ReadClamped(reader, MaxLevel),
            SpriteSet = reader.String(),
            SetTint = reader.Color32(),
            WeaponId = reader.String(),
        };

        for (int left = ReadCount(reader, MaxEffects); left > 0; left--)
            loadout.Effects.Add(reader.String());
        for (int left = ReadCount(reader, MaxMarks); left > 0; left--)
            loadout.Marks.Add(reader.String());
        for (int left = ReadCount(reader, StatSheet.StatCount); left > 0; left--)
        {
            // The tuple is evaluated from left to right, so the byte is read before the float, as
            // written. The check on the index comes afterwards and keeps BuildSheet from setting a
            // stat that does not exist.
            var (stat, value) = (reader.Byte(), reader.Float());
            if (stat < StatSheet.StatCount && float.IsFinite(value))
                loadout.m_Bases.Add((stat, value));
        }

        for (int left = ReadCount(reader, MaxSources); left > 0; left--)
        {
            string name = reader.String();
            // Read even for a source without a name, because its mods still lie in the message
            // before the next source.
            var mods = ReadMods(reader);
            if (name.Length > 0)
                loadout.m_Sources.Add((SourcePrefix + name, mods));
        }

        loadout.Look = ReadLook(reader);
        float points = reader.Float();
        // NaN and infinity are sorted out before the clamp and count as 0.
        loadout.GearPoints = float.IsFinite(points) ? Maths.Clamp(points, 0f, PointsPerSlot * GearSlots.Equipment.Length) : 0f;
        loadout.Aim = Known((AimMode)reader.Byte(), AimMode.Hybrid);
        loadout.Desktop = reader.Bool();
        // A skill that this side does not know becomes no skill; its rank is still read next, to
        // keep the place in the message.
        loadout.SkillId = reader.String() is var skill && ContentDB.Skills.TryGet(skill, out _) ? skill : "";
        loadout.SkillRank = ReadClamped(reader, MaxSkillRank);
        // The class is checked only after the last field, so an unknown one still leaves the
        // reader at the end of the loadout.
        return ContentDB.Classes.TryGet(loadout.ClassId, out _) ? loadout : null;
    }

    internal static void WritePiece(NetWriter writer, in PieceLook piece)
    {
        // A piece that is not worn takes up this one value and nothing more; ReadPiece stops at
        // the same point and leaves the rest at defaults.
        writer.Bool(piece.Worn);
        if (!piece.Worn)
            return;

        writer.Color32(piece.Mat.Dark);
        writer.Color32(piece.Mat.Mid);
        writer.Color32(piece.Mat.Light);
        writer.Color32(piece.Mat.Shine);
        writer.Color32(piece.Mat.Accent);
        writer.Color32(piece.Mat.AccentDark);
        writer.Byte((byte)piece.Coverage);
        writer.Byte((byte)piece.Ornament);
        // Five booleans share one byte: a piece with a cape and a peak and nothing else gives 8 |
        // 16 = 24.
        writer.Byte((byte)(
            (piece.NoPlume ? PieceFlags.NoPlume : 0) | (piece.PauldronB ? PieceFlags.PauldronB : 0)
            | (piece.PauldronF ? PieceFlags.PauldronF : 0) | (piece.Cape ? PieceFlags.Cape : 0)
            | (piece.HasPeak ? PieceFlags.HasPeak : 0)));
        writer.Color32(piece.CapeColor);
        writer.Color32(piece.Glow);
        writer.Byte(piece.Filigree);
        writer.Int(piece.Key);
    }

    internal static PieceLook ReadPiece(NetReader reader)
    {
        var piece = new PieceLook { Worn = reader.Bool() };
        if (!piece.Worn)
            return piece;

        piece.Mat.Dark = reader.Color32();
        piece.Mat.Mid = reader.Color32();
        piece.Mat.Light = reader.Color32();
        piece.Mat.Shine = reader.Color32();
        piece.Mat.Accent = reader.Color32();
        piece.Mat.AccentDark = reader.Color32();
        // A coverage or ornament outside the enum falls back to the plainest one instead of
        // spoiling the message.
        piece.Coverage = Known((HelmCoverage)reader.Byte(), HelmCoverage.Open);
        piece.Ornament = Known((HelmOrnament)reader.Byte(), HelmOrnament.None);
        var flags = (PieceFlags)reader.Byte();
        piece.NoPlume = flags.HasFlag(PieceFlags.NoPlume);
        piece.HasPeak = flags.HasFlag(PieceFlags.HasPeak);
        piece.PauldronB = flags.HasFlag(PieceFlags.PauldronB);
        piece.PauldronF = flags.HasFlag(PieceFlags.PauldronF);
        piece.Cape = flags.HasFlag(PieceFlags.Cape);
        piece.CapeColor = reader.Color32();
        piece.Glow = reader.Color32();
        piece.Filigree = reader.Byte();
        piece.Key = reader.Int();
        return piece;
    }

    internal static void WriteMods(NetWriter writer, List<StatMod> mods)
    {
        // The count and the loop are cut at the same limit. If only one were, the reader would
        // take mods for the next field or the other way round.
        writer.VarUInt((uint)Math.Min(mods.Count, MaxMods));
        foreach (var mod in mods.Take(MaxMods))
        {
            writer.Byte((byte)mod.Stat);
            writer.Byte((byte)mod.Op);
            writer.Float(mod.Value);
        }
    }

    internal static List<StatMod> ReadMods(NetReader reader)
    {
        var mods = new List<StatMod>();
        for (int left = ReadCount(reader, MaxMods); left > 0; left--)
        {
            // On the wire the operation comes before the value, whereas the StatMod constructor
            // takes it last.
            var (stat, op, value) = (reader.Byte(), (ModOp)reader.Byte(), reader.Float());
            if (stat < StatSheet.StatCount && Enum.IsDefined(op) && float.IsFinite(value))
                mods.Add(new StatMod((StatType)stat, value, op));
        }

        return mods;
    }

    private static GearLookSpec ReadLook(NetReader reader)
    {
        // Initializers run in the order they are written, so these lines are the reading order and
        // must not be rearranged.
        var look = new GearLookSpec
        {
            Helm = ReadPiece(reader),
            Armor = ReadPiece(reader),
            Gloves = ReadPiece(reader),
            Boots = ReadPiece(reader),
            Aura = reader.Color32(),
            Spark = reader.Color32(),
            FullSet = reader.Bool(),
            BestRarity = Known((Rarity)reader.Byte(), Rarity.Common),
        };

        // The look's hash, which follows from its pieces.
        reader.Int();
        return look;
    }

    private static int ReadCount(NetReader reader, int most)
    {
        uint count = reader.VarUInt();
        // The comparison is made in a wider type, so a count of 4294967295 is seen as too large
        // and not as -1. Throwing here comes before any entry is read.
        return count <= most ? (int)count : throw new NetReadException();
    }

    /// <summary>
    /// Clamped while still unsigned, so a huge number ends at the upper limit and does not turn
    /// negative: for levels 0 gives 1 and 5000 gives 999.
    /// </summary>
    private static int ReadClamped(NetReader reader, int most) => (int)Math.Clamp(reader.VarUInt(), 1u, (uint)most);

    /// <summary>
    /// For enums with one value at a time; a combination of flags would fail IsDefined unless it
    /// had a name.
    /// </summary>
    private static T Known<T>(T value, T otherwise) where T : struct, Enum => Enum.IsDefined(value) ? value : otherwise;
}
