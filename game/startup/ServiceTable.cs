using Veyldrift.Abilities;
using Veyldrift.Bosses;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Flow;
using Veyldrift.FX;
using Veyldrift.Gfx;
using Veyldrift.Meta;
using Veyldrift.Monetization;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Core;

/// <summary>
/// Every service of the game, one <see cref="Install"/> row each. The order is behaviour: services hear bus events and tick in the order
/// of their rows. A row that fails outside a guard ends the boot.
/// </summary>
internal static class ServiceTable
{
    public static InstallStep[] InOrder =>
    [
        // Core: settings, time, camera, haptics, overlay, flow, tutorial director, cinematics, co-op, debug tools
        Install.Call(SettingsApplier.ApplyCore),
        Install.Call(static () => App.ShowIcon(Art.TrySprite("ui.game_icon"))),
        Install.Child<TimeService, ITimeService>("TimeService", keep: time => FlowRuntime.Time = time),
        Install.Child<CameraRig, ICameraRig>("[MainCamera]", keep: rig => FlowRuntime.Camera = rig),
        Install.Plain<Haptics, IHaptics>(),
        root => FlowRuntime.Overlay = FlowOverlay.Create(root.SceneObject),
        Install.Child<GameFlow, IGameFlow>("GameFlow", keep: flow => FlowRuntime.Flow = flow),
        Install.Child<TutorialDirector>("TutorialDirector", keep: director => FlowRuntime.Tutorial = director),
        Install.Child<CinematicDirector, ICinematics>("CinematicDirector", keep: director => FlowRuntime.Cinematics = director),
        Install.Child<CoopService>("CoopService"),
        Install.Call(GearPressure.Install),
        Install.InDevelopment(Install.Child<DebugTools>("DebugTools", keep: tools => FlowRuntime.Debug = tools)),

        // Audio with the music director, then effects, each behind a guard
        Install.Guarded(
            "[FX] AudioService install failed: ", Install.Child<AudioService, IAudioService>("AudioService"), Install.Child<MusicDirector>("MusicDirector")),
        Install.Guarded("[FX] FxService install failed: ", Install.Child<FxService, IFxService>("FxService")),

        // Input and the hero factory
        Install.Child<InputService, IInputService>("InputService"),
        Install.Plain<PlayerFactory, IPlayerFactory>(),

        // Combat
        Install.Child<CombatFx>("[CombatFx]"),
        Install.Child<ProjectileService, IProjectileService>("[Projectiles]"),
        Install.Child<PatternService, IPatternService>("[Patterns]"),
        Install.Child<AreaDamageService, IAreaDamage>("[AreaDamage]"),
        Install.Plain<DamageModel, IDamageModel>(),
        Install.Plain<WeaponFactory, IWeaponFactory>(),
        Install.Plain<CombatComponents, ICombatComponents>(),

        // Progression, inventory, loot
        Install.Plain<ProgressionService, IProgressionService>(),
        Install.Plain<InventoryService, IInventoryService>(),
        Install.Plain<HeroBuilder, IHeroBuilder>(),
        Install.Plain<BlessingService, IBlessingService>(),
        Install.Plain<RewardService, IRewardService>(),
        Install.Child<LootService, ILootService>("[Meta] LootService"),
        Install.Child<PotionService, IPotionService>("[Meta] PotionService"),
        Install.Call(FriendSeatServices.Install),
        Install.Call(SecretLedger.Install),
        Install.Call(ProgressResetNotice.Install),
        Install.Call(WeaponMeltNotice.Install),
        Install.Call(GuestAccount.Install),

        // Abilities
        Install.Child<AbilityRunner>("[Abilities]"),
        Install.Plain<SkillRegistry, ISkillRegistry>(),
        Install.Plain<EffectRegistry, IEffectRegistry>(),

        // Enemies
        Install.Child<EnemyService, IEnemyService>("EnemyService"),

        // Bosses
        Install.Plain<BossService, IBossService>(),
        Install.Call(BossDpsMeter.Install),

        // Dungeon
        Install.Child<DungeonService, IDungeonService>("[Dungeon] DungeonService"),

        // Run
        Install.Child<RunService, IRunService>("RunService"),

        // Live operations
        MonetizationModule.Install,

        // Interface and tutorial cards
        Install.Child<UIService, IUIService>("UIService"),
        Install.Child<TutorialService, ITutorials>("TutorialService"),
        Install.Call(HubBestiaryTracker.Install),
    ];
}
