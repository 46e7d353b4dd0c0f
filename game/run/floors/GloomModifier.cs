namespace Veyldrift.Run;

/// <summary>What each tier of gloom adds to a run; the tiers below it stay in force.</summary>
public enum GloomModifier
{
    HungeringDark = 1,
    BrittleHearth,
    SwiftDead,
    ThickHides,
    BulletRain,
    StarvingFlame,
    CursedGold,
    RestlessBosses,
    AshenWounds,
    VeylHungers,
}
