/*
 * Sets up the egg and settles what comes out of it. Build places the station and records the egg's
 * pose for the animation. Touch only marks the egg as used and notes who did it; the animation in
 * Tick then runs its time and calls Burst, which shows the effects and lets Hatch give the reward
 * in the finder's name.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>An egg that waits to be touched. What hatches follows its finder for the rest of the run, and a party has only one.</summary>
[Event(RoomVariant.EventNest, FromFloor = 9, Weight = 0.6f)]
internal sealed partial class NestContent : EventContent
{
    private const string FamiliarBoon = "ev_familiar";

    private static readonly Color s_SigilColor = new(1f, 0.5f, 0.3f, 0.4f);
    private static readonly Color s_EggLight = new(1f, 0.55f, 0.3f);
    private static readonly Color s_HatchedToast = new(1f, 0.7f, 0.45f);
    private static readonly Color s_BurstSmoke = new(1f, 0.95f, 0.85f, 0.8f);
    private static readonly Color s_BurstSparkle = new(1f, 0.75f, 0.45f);
    private static readonly Color s_BurstLight = new(1f, 0.6f, 0.35f);

    /// <summary>
    /// Set in Build. While it is inactive, Tick does nothing.
    /// </summary>
    private SceneObject m_Nest = null!;

    // The egg takes its time, and belongs to whoever touched it.
    private Member m_Finder = Party.Own;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_egg");
        DrawSigil(s_SigilColor, width: 1.3f);
        m_Nest = RoomKit.Place(Room, new Station("VeylEgg", StationFeet)
        {
            Pictures = ["icon.oruvek.big_egg", "icon.496.i_solid_shell"],
            Light = s_EggLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.egg"),
            OnUse = _ => Touch(),
            CanUse = () => Ready,
            IsForGood = false,
        }, out m_Egg);
        // Without a picture there is no pose to record, and the animation skips its moves; the egg
        // can still be touched and hatch.
        if (!m_Egg.Exists())
            return;

        m_EggSpot = m_Egg.Transform.LocalPosition;
        m_EggScale = m_Egg.Transform.LocalScale;
    }

    private void Touch()
    {
        m_Used = true;
        // Noted now because the burst comes over a second later, outside this call, when
        // Party.Acting need not be the same member.
        m_Finder = Party.Acting;
        Cue.Sfx("sfx.telegraph", StationFeet, volume: 0.5f);
    }

    private void Burst()
    {
        // Comes first, as it is what keeps Tick from calling Burst again in the next frame.
        m_Nest.Active = false;
        var at = StationFeet + new Vector2(0f, 0.8f);
        FlingShards(at, count: 9, force: 1.2f);
        Cue.Fx("fx.smoke", at, scale: 1.1f, tint: s_BurstSmoke);
        Cue.Fx("fx.sparkle", at, scale: 1.2f, tint: s_BurstSparkle);
        Cue.LightFlash(at, s_BurstLight, intensity: 1.8f, radius: 4.5f, seconds: 0.5f);
        Cue.Sfx("sfx.secret", at);
        Cue.Shake(0.12f);
        // What Hatch gives is meant for the finder, so it runs inside this scope, which ends when
        // Hatch returns or throws.
        using (Party.Act(m_Finder))
            Hatch(at);
    }

    private void Hatch(Vector2 at)
    {
        // Asked at the hatching and not at the touch, so a familiar gained in between counts too.
        // The gold in its place grows with the floor: 5 * 9 + 25 = 70 on global floor 9.
        if (RunCompanion.HasFamiliar)
        {
            Cue.Tell(Loc.T("ui.dungeon.event.nest.already"));
            RoomKit.DropGold(StationFeet + Vector2.Down, 5 * Floor.GlobalFloor + 25);
            return;
        }

        RoomKit.GrantBoon(FamiliarBoon);
        RunCompanion.HatchAt(Floor, at);
        Cue.Tell(Loc.T("ui.dungeon.event.nest.hatched"), color: s_HatchedToast);
    }
}
