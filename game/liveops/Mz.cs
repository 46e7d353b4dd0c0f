using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>How the live operations reach the rest of the game.</summary>
internal static class Mz
{
    /// <summary>The class that plays, or else the one that the player has selected.</summary>
    public static string? CurrentClassId =>
        Named(Party.Own.Hero.Exists() ? Party.Own.Hero.ClassId : null)
        ?? Named(RunRef.Current?.Config.ClassId)
        ?? (Profile.IsLoaded ? Named(Profile.Data.SelectedClass) : null);

    public static void Toast(string text, string iconKey, Color? color = null) => Cue.Tell(text, Art.TrySprite(iconKey), color);

    public static void ShowRewards(string titleKey, List<RewardDef> granted)
    {
        if (granted.Count > 0)
            GameServices.Get<IUIService>()?.ShowRewards(Loc.T(titleKey), granted);
    }

    /// <summary>Calls back someone whose failure must not end what goes on here.</summary>
    public static void Invoke(Action? callback, string what) => Invoke(static call => call?.Invoke(), callback, what);

    /// <inheritdoc cref="Invoke(Action, string)"/>
    public static void Invoke<T>(Action<T>? callback, T value, string what)
    {
        try
        {
            callback?.Invoke(value);
        }
        catch (Exception exception)
        {
            Log.Error($"[Monetization] callback {what} threw: {exception}");
        }
    }

    private static string? Named(string? id) => string.IsNullOrEmpty(id) ? null : id;
}
