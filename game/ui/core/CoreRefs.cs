using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>
/// How the interface reaches the rest of the game. A service that is missing or fails gives a neutral answer, and on an online
/// guest's device the run, the map and the boons are those of its seat in the host's game.
/// </summary>
public static class CoreRefs
{
    private static readonly HashSet<string> s_Logged = [];

    public static IAudioService? Audio => GameServices.Get<IAudioService>();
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

    public static bool InRun => GuestSeat.Active ? GuestSeat.InRun : Ask(Run, static run => run.InRun, "IRunService.InRun");

    /// <summary>None between runs.</summary>
    public static RunState? RunState => GuestSeat.Active
        ? (GuestSeat.InRun ? GuestSeat.Run : null)
        : Ask(Run, static run => run.InRun ? run.Current : null, "IRunService.Current");

    /// <summary>Stacks by boon id.</summary>
    public static IReadOnlyDictionary<string, int>? ActiveBoons => GuestSeat.Active
        ? (GuestSeat.InRun ? GuestSeat.Boons : null)
        : Ask(Blessings, static blessings => blessings.Active, "IBlessingService.Active");

    public static IPlayer? Player => PlayerRef.Current.Exists() ? PlayerRef.Current : null;

    /// <summary>None until the profile is loaded; asking never loads it.</summary>
    public static SettingsSave? Settings => Profile.IsLoaded ? Profile.Data.Settings : null;

    public static Camera? WorldCamera =>
        Ask(CameraRig, static rig => rig.Camera, "ICameraRig.Camera") is var camera && camera.Exists() ? camera : Camera.Main;

    /// <summary><see cref="Existence.Exists"/> for a reference of any kind.</summary>
    public static bool Alive([NotNullWhen(true)] object? thing) => thing is not (null or IDestroyable { IsDestroyed: true });

    public static void PlayUi(string? key)
    {
        if (!string.IsNullOrEmpty(key))
            Tell(Audio, key, static (audio, key) => audio.PlayUi(key), "IAudioService.PlayUi");
    }

    /// <summary>A sound of the world that has no place in it.</summary>
    public static void PlaySfx(string? key, float volume, float pitchVariance = 0.05f)
    {
        if (string.IsNullOrEmpty(key))
            return;

        Tell(Audio, (key, volume, pitchVariance),
            static (audio, sound) => audio.PlaySfx(sound.key, null, sound.volume, sound.pitchVariance), "IAudioService.PlaySfx");
    }

    public static void Haptic(float strength01, float seconds) =>
        Tell(GameServices.Get<IHaptics>(), (strength01, seconds),
            static (haptics, pulse) => haptics.Pulse(pulse.strength01, pulse.seconds), "IHaptics.Pulse");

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
    public static void LogOnce(Exception? exception, string label)
    {
        if (s_Logged.Add(label))
            Log.Warning($"[UI] {label} failed: {exception}");
    }

    /// <summary>The service's answer, or the default if it is missing or fails. With a static lambda it makes no garbage.</summary>
    public static TAnswer? Ask<TService, TAnswer>(TService? service, Func<TService, TAnswer> question, string label) where TService : class
    {
        try
        {
            return service is null ? default : question(service);
        }
        catch (Exception exception)
        {
            LogOnce(exception, label);
            return default;
        }
    }

    /// <summary>Like <see cref="Ask"/>, for a call without an answer.</summary>
    public static void Tell<TService, T>(TService? service, T argument, Action<TService, T> call, string label) where TService : class
    {
        try
        {
            if (service is not null)
                call(service, argument);
        }
        catch (Exception exception)
        {
            LogOnce(exception, label);
        }
    }

    internal static void ResetStatics() => s_Logged.Clear();
}
