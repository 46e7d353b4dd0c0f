using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>
/// How the interface reaches the rest of the game. A service that is missing or fails gives a neutral answer, and on an online
/// guest's device the run, the map and the boons are those of its seat in the host's game.
/// </summary>
public static class CoreRefs
{
    public static Guard Guard { get; } = new("UI");

    public static IInputService? Input => GameServices.Get<IInputService>();
    public static IGameFlow? Flow => GameServices.Get<IGameFlow>();
    public static IRunService? Run => GameServices.Get<IRunService>();
    public static IProgressionService? Progression => GameServices.Get<IProgressionService>();
    public static IInventoryService? Inventory => GameServices.Get<IInventoryService>();
    public static IBlessingService? Blessings => GameServices.Get<IBlessingService>();
    public static IPotionService? Potions => GameServices.Get<IPotionService>();
    public static IRewardService? Rewards => GameServices.Get<IRewardService>();
    public static IShopService? Shop => GameServices.Get<IShopService>();
    public static IMissionService? Missions => GameServices.Get<IMissionService>();
    public static ITimeService? Time => GameServices.Get<ITimeService>();
    public static ICameraRig? CameraRig => GameServices.Get<ICameraRig>();

    public static IDungeonService? Dungeon => (GuestSeat.Active ? GuestSeat.Map : null) ?? GameServices.Get<IDungeonService>();

    public static bool InRun => Ask("", static _ => RunRef.InRun, "IRunService.InRun");

    /// <summary>None between runs.</summary>
    public static RunState? RunState => Ask("", static _ => RunRef.Current, "IRunService.Current");

    /// <summary>A hero who plays at this screen is in a fight.</summary>
    public static bool IsFighting => GuestSeat.Active
        ? GuestSeat.IsFighting
        : IsInFight(Party.Own.Hero) || (!Party.Friend.IsOnline && IsInFight(Party.Friend.Hero));

    /// <summary>Stacks by boon id.</summary>
    public static IReadOnlyDictionary<string, int>? ActiveBoons => GuestSeat.Active
        ? (GuestSeat.InRun ? GuestSeat.Boons : null)
        : Ask(Blessings, static blessings => blessings.Active, "IBlessingService.Active");

    /// <summary>None until the profile is loaded; asking never loads it.</summary>
    public static SettingsSave? Settings => Profile.IsLoaded ? Profile.Data.Settings : null;

    public static Camera? WorldCamera =>
        Ask(CameraRig, static rig => rig.Camera, "ICameraRig.Camera").OrNone() ?? Camera.Main;

    private static bool IsInFight(IPlayer? hero) =>
        hero.Exists() && GameServices.Get<IDungeonService>() is { } dungeon
        && Guard.Ask((dungeon, hero), static it => it.dungeon.IsFightAt(it.hero.Position), "IDungeonService.IsFightAt", neutral: false);

    /// <summary>A sound of this device's own screens. An online guest, who does not see them, does not hear it either.</summary>
    public static void PlaySfx(string? key, float volume, float pitchVariance = 0.05f)
    {
        using (NetHooks.Silence())
            Cue.Sfx(key, null, volume, pitchVariance);
    }

    /// <summary>Calls back; a failure is logged every time and goes no further.</summary>
    public static void Invoke(Action? callback, string label) => Invoke(static callback => callback?.Invoke(), callback, label);

    /// <inheritdoc cref="Invoke(Action, string)"/>
    public static void Invoke<T>(Action<T>? callback, T argument, string label)
    {
        try
        {
            callback?.Invoke(argument);
        }
        catch (Exception exception)
        {
            Log.Error($"[UI] Callback '{label}' threw: {exception}");
        }
    }

    /// <summary>For what may fail in every frame. A label names the class or interface and its member: "IRunService.InRun".</summary>
    public static void LogOnce(Exception? exception, string label) => Guard.LogOnce(exception, label);

    /// <summary>The service's answer, or the default if it is missing or fails. With a static lambda it makes no garbage.</summary>
    public static TAnswer? Ask<TService, TAnswer>(TService? service, Func<TService, TAnswer> question, string label) where TService : class =>
        Guard.Ask<TService, TAnswer?>(service, question, label, default);

    /// <summary>Like <see cref="Ask"/>, for a call without an answer.</summary>
    public static void Tell<TService, T>(TService? service, T argument, Action<TService, T> call, string label) where TService : class =>
        Guard.Tell(service, argument, call, label);
}
