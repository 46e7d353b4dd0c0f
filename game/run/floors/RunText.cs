using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.Run;

/// <summary>The short texts of a run.</summary>
public static class RunText
{
    private const int Tips = 12;

    // The three lie in the first three acts.
    private const int TipOfSigils = 7;
    private const int LastActWithSigil = 3;

    // It does not hold for a friend who shares the screen.
    private const int TipOfHalfGold = 5;

    /// <summary>One of the tips for the loading screen.</summary>
    public static string Tip(int act)
    {
        int tip = Rng.Shared.Range(0, Tips);
        if (tip == TipOfSigils && act > LastActWithSigil)
            tip++;
        if (tip == TipOfHalfGold && PlayerDevices.OfFriend is not null)
            tip++;
        return Loc.T(FormattableString.Invariant($"ui.run.tip.{tip}"));
    }

    /// <summary>Empty for none.</summary>
    public static string NameOf(Def? def) =>
        def is null ? "" : WeaponGrammar.ForDisplay(def, Loc.TOr(def.NameKey, MetaText.Words(def.Id)));

    /// <summary>What stands under the biome's name when a floor begins.</summary>
    public static string FloorSubtitle(RunState? run, BiomeDef? biome, bool bossFloor)
    {
        if (run is null)
            return "";
        if (run.Config.Mode == RunMode.Tutorial)
            return Loc.T("ui.run.banner_tutorial");

        string act = RunMath.Roman(run.Act);
        string text =
            biome is { IsRift: true } && run.RiftStage == RiftStage.Inside ? Loc.T("ui.run.banner_rift", act)
            : !bossFloor ? Loc.T("ui.run.banner_floor", act, run.FloorInAct)
            : ContentDB.Bosses.TryGet(biome?.BossId, out var boss) ? Loc.T("ui.run.banner_boss", act, NameOf(boss))
            : Loc.T("ui.run.banner_boss_generic", act);
        if (run.Config.Mode == RunMode.Daily)
            text = Loc.T("ui.run.banner_daily", text);
        return WithGloom(text, run);
    }

    /// <summary>Who is down there, and how deep.</summary>
    public static string Summary(RunState run)
    {
        string hero = NameOf(ContentDB.Classes.Get(run.Config.ClassId));
        string place = $"{hero} · {Loc.T("ui.core.act_floor", RunMath.Roman(run.Act), run.FloorInAct)}";
        return run.Config.Mode == RunMode.Daily ? $"{Loc.T("ui.hub.runsetup.daily")} · {place}" : place;
    }

    public static string Gloom(int tier) => Loc.T("ui.core.results.gloom", RunMath.Roman(tier));

    /// <summary>Whoever plays in the gloom reads it wherever the run names its place.</summary>
    public static string WithGloom(string place, RunState run) =>
        run.Config.GloomTier > 0 ? $"{place} · {Gloom(run.Config.GloomTier)}" : place;
}
