/*
 * Packs the guest's HUD into bytes and unpacks it again. The bytes carry no field names, so Write
 * and Read must go through the same fields in the same order and widths, and a change to one needs
 * the same change in the other. Two groups travel only when needed: the prompt's place after a
 * prompt that is not empty, and the boss's state after a boss id that is not empty. Fields that
 * Read does not reach keep their defaults.
 */
using Veyldrift.Data;

namespace Veyldrift.Net;

public partial record struct GuestHud
{
    /// <summary>
    /// Steps per whole unit for values that Read takes back from one byte. Traction 0.75 travels as
    /// 38 and comes back as 0.76; a byte reaches up to 5.1 at 50 steps and 2.55 at 100.
    /// </summary>
    private const float TractionSteps = 50f;
    private const float ZoomSteps = 100f;
    private const float LightSteps = 100f;

    /// <summary>
    /// The eight flags fill the byte, so a ninth needs a wider type here and in both casts.
    /// </summary>
    [Flags]
    private enum HudFlags : byte
    {
        Locked = 1, SkillAffordable = 2, AimTarget = 4, PlaceFight = 8, Fighting = 16, UseWaits = 32, Lost = 64, UseIsForGood = 128,
    }

    public readonly void Write(NetWriter writer)
    {
        writer.VarUInt(IntentSeq);
        writer.VarUInt(HostMs);
        writer.Float(MoveSpeed);
        writer.Small(Maths.RoundToInt(Traction * TractionSteps));
        writer.Byte((byte)((Locked ? HudFlags.Locked : 0)
            | (SkillAffordable ? HudFlags.SkillAffordable : 0) | (AimTarget ? HudFlags.AimTarget : 0)
            | (PlaceFight ? HudFlags.PlaceFight : 0) | (Fighting ? HudFlags.Fighting : 0)
            | (UseWaits ? HudFlags.UseWaits : 0) | (Lost ? HudFlags.Lost : 0) | (UseIsForGood ? HudFlags.UseIsForGood : 0)));
        writer.Fraction(Faded);
        writer.Small(Maths.RoundToInt(Light * LightSteps));
        // 0 is kept for no wish, so a small positive zoom is raised to one step: 0.003 would round
        // to 0, but travels as 1 and is read as 0.01.
        writer.Small(PlaceZoom <= 0f ? 0 : Math.Max(1, Maths.RoundToInt(PlaceZoom * ZoomSteps)));
        writer.Small(SkillSeconds);
        NetLoc.Write(writer, Prompt);
        // Read decides by the text that it gets back, so a prompt must arrive empty just when it
        // was empty here; otherwise all that follows is read from the wrong place.
        if (!string.IsNullOrEmpty(Prompt))
        {
            writer.Vec2(PromptAt);
            writer.Float(PromptNameHeight);
        }

        writer.String(PotionId);
        writer.Small(Flask);
        writer.Small(FlaskMax);

        writer.Float(Health);
        writer.Float(MaxHealth);
        writer.Float(Shield);
        writer.Float(MaxShield);
        writer.Float(Energy);
        writer.Float(MaxEnergy);
        writer.String(ClassId);
        WriteCount(writer, Level);
        writer.Bool(Down);

        writer.String(Weapon0);
        writer.String(Weapon1);
        writer.Byte((byte)Rarity0);
        writer.Byte((byte)Rarity1);
        writer.Byte((byte)ActiveSlot);
        writer.String(SkillId);
        writer.Fraction(Skill01);
        writer.Float(SkillRemaining);
        writer.Small(DashCharges);
        writer.Fraction(Dash01);

        WriteCount(writer, Gold);
        WriteCount(writer, Keys);
        WriteCount(writer, Sigils);
        writer.Bool(InRun);
        WriteCount(writer, Act);
        WriteCount(writer, Floor);
        writer.String(BiomeId);
        writer.String(BossId);
        // The boss fields have to stay last. Anything written below this return would be missing
        // whenever there is no boss.
        if (string.IsNullOrEmpty(BossId))
            return;

        writer.Vec2(BossAt);
        writer.Fraction(Boss01);
        writer.Small(BossPhase);
        writer.Small(BossPhases);
    }

    public static GuestHud Read(NetReader reader)
    {
        // An initializer runs its assignments from top to bottom, so their order here is the order
        // of the bytes and cannot be changed for looks.
        var hud = new GuestHud
        {
            IntentSeq = reader.VarUInt(),
            HostMs = reader.VarUInt(),
            MoveSpeed = reader.FiniteFloat(),
            Traction = reader.Byte() / TractionSteps,
        };
        var flags = (HudFlags)reader.Byte();
        hud.Locked = flags.HasFlag(HudFlags.Locked);
        hud.SkillAffordable = flags.HasFlag(HudFlags.SkillAffordable);
        hud.AimTarget = flags.HasFlag(HudFlags.AimTarget);
        hud.PlaceFight = flags.HasFlag(HudFlags.PlaceFight);
        hud.Fighting = flags.HasFlag(HudFlags.Fighting);
        hud.UseWaits = flags.HasFlag(HudFlags.UseWaits);
        hud.Lost = flags.HasFlag(HudFlags.Lost);
        hud.UseIsForGood = flags.HasFlag(HudFlags.UseIsForGood);
        hud.Faded = reader.Fraction();
        hud.Light = reader.Byte() / LightSteps;
        hud.PlaceZoom = reader.Byte() / ZoomSteps;
        hud.SkillSeconds = reader.Byte();
        hud.Prompt = NetLoc.Read(reader);
        if (hud.Prompt.Length > 0)
        {
            hud.PromptAt = reader.Vec2();
            hud.PromptNameHeight = reader.FiniteFloat();
        }

        hud.PotionId = reader.String();
        hud.Flask = reader.Byte();
        hud.FlaskMax = reader.Byte();

        hud.Health = reader.FiniteFloat();
        hud.MaxHealth = reader.FiniteFloat();
        hud.Shield = reader.FiniteFloat();
        hud.MaxShield = reader.FiniteFloat();
        hud.Energy = reader.FiniteFloat();
        hud.MaxEnergy = reader.FiniteFloat();
        hud.ClassId = reader.String();
        hud.Level = ReadCount(reader);
        hud.Down = reader.Bool();

        hud.Weapon0 = reader.String();
        hud.Weapon1 = reader.String();
        hud.Rarity0 = ReadRarity(reader);
        hud.Rarity1 = ReadRarity(reader);
        hud.ActiveSlot = reader.Byte();
        hud.SkillId = reader.String();
        hud.Skill01 = reader.Fraction();
        // A negative time left becomes 0.
        hud.SkillRemaining = MathF.Max(0f, reader.FiniteFloat());
        hud.DashCharges = reader.Byte();
        hud.Dash01 = reader.Fraction();

        hud.Gold = ReadCount(reader);
        hud.Keys = ReadCount(reader);
        hud.Sigils = ReadCount(reader);
        hud.InRun = reader.Bool();
        hud.Act = ReadCount(reader);
        hud.Floor = ReadCount(reader);
        hud.BiomeId = reader.String();
        hud.BossId = reader.String();
        // Matches the early return in Write: without a boss id no more bytes belong to this HUD.
        if (hud.BossId.Length == 0)
            return hud;

        hud.BossAt = reader.Vec2();
        hud.Boss01 = reader.Fraction();
        hud.BossPhase = reader.Byte();
        hud.BossPhases = reader.Byte();
        return hud;
    }

    /// <summary>
    /// A negative count is sent as 0; cast as it is, -1 would become 4294967295.
    /// </summary>
    private static void WriteCount(NetWriter writer, int count) => writer.VarUInt((uint)Math.Max(0, count));

    /// <summary>
    /// A byte above the one for Mythic is read as Mythic, so no value beyond it gets into the HUD.
    /// </summary>
    private static Rarity ReadRarity(NetReader reader) => (Rarity)Math.Min(reader.Byte(), (byte)Rarity.Mythic);

    /// <summary>
    /// Caps before the cast, which could otherwise turn a large number negative: 3000000000 is read
    /// as 2147483647.
    /// </summary>
    private static int ReadCount(NetReader reader) => (int)Math.Min(reader.VarUInt(), int.MaxValue);
}
