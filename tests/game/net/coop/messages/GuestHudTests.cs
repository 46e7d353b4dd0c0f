/*
 * Checks how a HUD snapshot is packed for the wire and read back by the guest. Each test writes a
 * GuestHud to Writer and reads it through Reader, then compares the whole value, single fields or
 * the bytes. Most numbers out of range are clamped on the way, but a NaN speed is written as it is
 * and refused on reading.
 */
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class GuestHudTests : WireTest
{
    /// <summary>
    /// The values must survive the wire's rounding to compare equal afterwards: a Traction of 0.2
    /// is ten steps of 0.02, and a PlaceZoom of 1.5 is 150 hundredths.
    /// </summary>
    private static readonly GuestHud s_InAFight = new()
    {
        IntentSeq = 1, HostMs = 2, MoveSpeed = 1f, Traction = 0.2f, Locked = true, Faded = 1f, Light = 0.5f, AimTarget = true, Fighting = true,
        UseWaits = true, UseIsForGood = true, PlaceZoom = 1.5f, SkillSeconds = 3,
        Prompt = "Open", PromptAt = new(1f, 2f), PromptNameHeight = 2.5f, PotionId = "p", Flask = 1, FlaskMax = 2, Health = 50f, MaxHealth = 100f,
        Shield = 1f, MaxShield = 2f, Energy = 3f, MaxEnergy = 4f, ClassId = "knight", Level = 9, Down = true, Lost = true, Weapon0 = "a", Weapon1 = "b",
        Rarity0 = Rarity.Epic, Rarity1 = Rarity.Rare,
        ActiveSlot = 1, SkillId = "s", Skill01 = 1f, SkillRemaining = 2.5f, DashCharges = 2, Dash01 = 0f, Gold = 300, Keys = 1, InRun = true, Act = 2, Floor = 3,
        BiomeId = "crypts", BossId = "lich", Boss01 = 1f, BossPhase = 1, BossPhases = 3,
    };

    [Fact]
    public void TheGuestReadsWhatTheHostKnows()
    {
        s_InAFight.Write(Writer);
        Assert.Equal(s_InAFight, GuestHud.Read(Reader));
        Assert.Equal("01020000803F0AF5FF3296030004" + "4F70656E" + "8001800200002040" + "01700102", Bytes[..60]);
    }

    [Fact]
    public void WhatIsNotThereTakesNoBytes()
    {
        new GuestHud().Write(Writer);
        Assert.Equal(65, Writer.Length);
        // Strings left null are read back as empty, so the expected value has to set each of them.
        var empty = new GuestHud { ClassId = "", Weapon0 = "", Weapon1 = "", SkillId = "", BiomeId = "", BossId = "", Prompt = "", PotionId = "" };
        Assert.Equal(empty, GuestHud.Read(Reader));
    }

    [Fact]
    public void ValuesOutOfRangeAreHeldToIt()
    {
        new GuestHud { Traction = 6f, PlaceZoom = 0.004f, Skill01 = 1.3f, Dash01 = -0.2f, Gold = -5, Flask = 300, SkillRemaining = -0.5f }.Write(Writer);
        var read = GuestHud.Read(Reader);
        // One byte holds at most 255 steps of 0.02, so 6 ends at 5.1.
        Assert.Equal(5.1f, read.Traction);
        Assert.Equal(0.01f, read.PlaceZoom);
        Assert.Equal(1f, read.Skill01);
        Assert.Equal(0f, read.Dash01);
        Assert.Equal(0, read.Gold);
        Assert.Equal(255, read.Flask);
        Assert.Equal(0f, read.SkillRemaining);
    }

    [Fact]
    public void NumbersThatWouldBreakTheGuestsHeroAreRefused()
    {
        new GuestHud { MoveSpeed = float.NaN }.Write(Writer);
        Assert.Throws<NetReadException>(() => GuestHud.Read(Reader));
    }
}
