using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>
/// The whole game, as somebody sees it who has played it for months: everything is unlocked, the purse is full, and a run is far advanced. What a
/// screen needs beyond that, its method adds to the <see cref="Profile"/> or to the <see cref="Run"/>. With <c>--profile new</c> nothing has
/// been reached yet.
/// </summary>
internal sealed class VeteranGame
{
    private const int HeroLevel = 47;
    private const int BoonCount = 14;
    private const int BagItems = 52;

    private readonly RunConfig m_Config;

    public VeteranGame(SceneOptions options)
    {
        m_Config = new RunConfig { ClassId = options.Text("class", "knight"), Seed = options.Number("seed", 1), GloomTier = options.Number("gloom", 7) };
        ContentDB.EnsureInitialized();
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        if (options.Text("profile", "") != "new")
            FillProfile(Profile.Data, m_Config.ClassId, options.Text("item", ""));
        Profile.Data.Settings.Language = Loc.Codes.ToList().IndexOf(options.Text("language", "en"));
        Profile.Data.Settings.TextScale = TextScaler.Steps[options.Number("text-size", 1)];
        Profile.SaveNow();

        foreach (var boot in Startup.Stages.Boot)
            boot();

        if (options.Number("pad", 0) != 0)
            SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.West, true);
    }

    public UIService UI => (UIService)GameServices.Get<IUIService>()!;

    public IGameFlow Flow => GameServices.Get<IGameFlow>()!;

    /// <summary>The run in progress.</summary>
    public RunState Run => GameServices.Get<IRunService>()!.HostRun!;

    /// <summary>Goes where the game is in that state, and calls back when it stands there.</summary>
    public void Reach(GameState state, Action then) => GameRoot.Instance!.StartRoutine(Go(state, then));

    private static void FillProfile(SaveData profile, string classId, string itemId)
    {
        // Whoever has played so long needs no lessons.
        profile.AddCounter("ftue.runs", 40);
        profile.SelectedClass = classId;
        profile.TotalPlaySeconds = 1_234_567;
        foreach (var (currency, amount) in new[] { ("gold", 1_284_500L), ("gems", 12_480L), ("shards", 98_765L), ("embers", 412L), ("sigils", 37L) })
            profile.Currencies[currency] = amount;

        foreach (var hero in ContentDB.Classes.All)
        {
            var save = profile.GetClass(hero.Id);
            (save.Unlocked, save.Level, save.Xp, save.SkillPoints, save.MaxGloomUnlocked) = (true, HeroLevel, 12_345, 3, 10);
        }

        foreach (var boss in ContentDB.Bosses.All)
            profile.AddCounter("embershard." + boss.Id, boss.Id.Length % 4 * 5);
        FillBag(profile, classId, itemId);
    }

    /// <summary>All but a few places are taken, and the hero wears one of each kind. What is asked for lies last.</summary>
    private static void FillBag(SaveData profile, string classId, string itemId)
    {
        var rng = new Rng(7);
        var fitting = ContentDB.Items.All.Where(item => GearSlots.IsEquipment(item.Slot) && (string.IsNullOrEmpty(item.ClassId) || item.ClassId == classId));
        var bag = fitting.Take(BagItems);
        if (itemId.Length > 0)
            bag = bag.Where(item => item.Id != itemId).Append(ContentDB.Items[itemId]);
        foreach (var (index, def) in bag.Index())
        {
            var item = LootRoller.CreateItem(def, LootRoller.Max(def.Rarity, (Rarity)(index % 5)), 40 + index % 20, rng)!;
            (item.Uid, item.AcquiredUtc) = (profile.NextItemUid++, Profile.UtcNow - index * 997 % 5000);
            (item.IsNew, item.Locked, item.Upgrade) = (index % 9 == 4, index % 7 == 3, index % 4 == 1 ? index % 11 : 0);
            profile.BagOf(classId).Add(item);
            profile.GetClass(classId).Equipped.TryAdd(def.Slot, item.Uid);
        }
    }

    /// <summary>Two hours in, with the longest names among the boons.</summary>
    private static void FillRun(RunState run)
    {
        (run.Act, run.FloorInAct, run.GlobalFloor) = (7, 3, 26);
        (run.Kills, run.EliteKills, run.BossKills, run.ElapsedSeconds) = (12_847, 163, 9, 8_345f);
        (run.Gold, run.Shards, run.Gems, run.Keys, run.Sigils) = (123_456, 2_345, 78, 4, 3);
        run.Blessings.Clear();
        foreach (var (index, boon) in ContentDB.Blessings.All.OrderByDescending(boon => CoreText.Name(boon).Length).Take(BoonCount).Index())
            run.Blessings[boon.Id] = 1 + index % 4;
        GameServices.Get<IBlessingService>()?.RestoreFromRun(run);
    }

    private IEnumerator<Wait> Go(GameState state, Action then)
    {
        yield return Wait.Until(() => Flow.State == GameState.Title && UI.Title.IsVisible);
        if (state != GameState.Title)
        {
            UI.Title.Dismiss();
            if (state == GameState.Run)
                Flow.StartRun(m_Config);
            else
                Flow.GoToHub();
            yield return Wait.Until(() => Flow.State == state && !FlowRuntime.Flow!.IsTransitioning);
            if (state == GameState.Run)
            {
                FillRun(Run);
                yield return Wait.Until(() => UI.FloorBanner.IsVisible);
                UI.FloorBanner.HideImmediate();
            }
        }

        then();
    }
}
