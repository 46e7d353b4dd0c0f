/*
 * Builds the record of the guest's hero by asking the profile, progression and gear code on this
 * device, one aspect at a time. Capture settles the class first, because the later steps look
 * things up by it, then runs its lookups in guarded steps of their own, so that a failure costs
 * one aspect and not the record. The lists stop at the limits that Read enforces, since a longer
 * one would make the host refuse the whole record.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Net;

// On the guest: what fails is left at its start value, so there is always a record.
public sealed partial class GuestLoadout
{
    private const float SameBase = 1e-6f;

    private static IProgressionService? Progression => PlayerServices.Progression;

    /// <summary>Describes this device's own hero of the class.</summary>
    public static GuestLoadout Capture(string? classId)
    {
        ContentDB.EnsureInitialized();
        // The id goes in by reference and may come back changed, so ClassId must be filled from it
        // after this call.
        var heroClass = PlayerLoadout.ResolveClass(ref classId);
        var loadout = new GuestLoadout
        {
            ClassId = classId!,
            Aim = Profile.IsLoaded ? Profile.Data.Settings.Aim : AimMode.Hybrid,
            Desktop = GamePlatform.IsDesktop,
        };

        PlayerServices.Try(loadout, static it => it.Level = Math.Max(1, Progression?.Level(it.ClassId) ?? 1), "remote.level");
        PlayerServices.Try(() => loadout.CaptureStats(PlayerLoadout.BuildStats(classId, heroClass)), "remote.stats");
        PlayerServices.Try(() => loadout.CaptureEffects(heroClass), "remote.effects");
        PlayerServices.Try(() => loadout.SpriteSet = PlayerLoadout.ResolveSpriteSet(classId, heroClass), "remote.skin");
        PlayerServices.Try(loadout, static it => it.SetTint = PlayerLoadout.ResolveSetTint(it.ClassId), "remote.tint");
        PlayerServices.Try(loadout, static it => it.Look = GearLook.Resolve(it.ClassId), "remote.look");
        PlayerServices.Try(
            () => loadout.WeaponId = PlayerLoadout.ResolveSignatureWeapon(classId, heroClass, run: null)?.Id ?? "", "remote.weapon");
        PlayerServices.Try(loadout, static it => it.GearPoints = GearPressure.GearPoints(it.ClassId), "remote.gear_points");
        PlayerServices.Try(loadout, static it => it.CaptureSkill(), "remote.skill");
        if (Profile.IsLoaded)
            loadout.Marks.AddRange(OnceMarks.All.Where(Profile.IsMarkedAnywhere).Take(MaxMarks));
        return loadout;
    }

    private void CaptureStats(StatSheet sheet)
    {
        var fresh = new StatSheet();
        for (int i = 0; i < StatSheet.StatCount; i++)
        {
            // The tolerance is relative: 100.00005 against a usual 100 differs by less than 0.0001
            // and is left out, while 0.5 against 0 is kept. Two zeros give 0 > 0, so they are left
            // out too.
            float value = sheet.GetBase((StatType)i), usual = fresh.GetBase((StatType)i);
            if (MathF.Abs(value - usual) > SameBase * MathF.Max(MathF.Abs(value), MathF.Abs(usual)))
                m_Bases.Add((i, value));
        }

        sheet.ForEachSource((source, mods) =>
        {
            // Sources without mods take up no place under the limit. The mods are copied, so the
            // record keeps its own list when the sheet changes later.
            if (mods.Count > 0 && m_Sources.Count < MaxSources)
                m_Sources.Add((source.ToString() ?? "", [.. mods]));
        });
    }

    private void CaptureEffects(ClassDef? heroClass)
    {
        // Without a hero builder the class's passive is the only candidate; a missing one becomes
        // an empty key, which the next line filters out.
        var keys = GameServices.Get<IHeroBuilder>() is { } builder ? builder.StartingEffects(ClassId) : [heroClass?.PassiveKey ?? ""];
        Effects.AddRange(keys.Where(static key => !string.IsNullOrEmpty(key)).Take(MaxEffects));
    }

    private void CaptureSkill()
    {
        // With no service or no equipped skill, SkillId stays empty and SkillRank stays 1.
        if (Progression?.EquippedSkill(ClassId) is not { } skill)
            return;

        SkillId = skill.Id;
        SkillRank = Math.Max(1, Progression.SkillRank(ClassId, skill.Id));
    }
}
