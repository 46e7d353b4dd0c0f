namespace Veyldrift.Dungeon;

// A service that is missing or broken must never break a room: the call is skipped, and the first failure of each tag is logged.
public static partial class DRefs
{
    private static readonly HashSet<string> s_Logged = [];

    public static void Sfx(string? key, Vector2? position = null, float volume = 1f)
    {
        if (!string.IsNullOrEmpty(key))
            Try((key, position, volume), static sound => Audio?.PlaySfx(sound.key, sound.position, sound.volume), "sfx");
    }

    public static SceneObject? SpawnFx(
        string? key, Vector2 position, float rotation = 0f, float scale = 1f, Color? tint = null, Transform? follow = null)
    {
        try
        {
            return string.IsNullOrEmpty(key) ? null : Fx?.Spawn(key, position, rotation, scale, tint, follow);
        }
        catch (Exception exception)
        {
            LogOnce(exception, "fx.spawn");
            return null;
        }
    }

    public static void Shake(float trauma) => Try(trauma, static amount => Fx?.Shake(amount), "fx.shake");

    public static void LightFlash(Vector2 position, Color color, float intensity, float radius, float seconds) => Try(
        (position, color, intensity, radius, seconds),
        static flash => Fx?.LightFlash(flash.position, flash.color, flash.intensity, flash.radius, flash.seconds),
        "fx.lightflash");

    public static void TextPopup(Vector2 position, string? text, Color color, float scale = 1f)
    {
        if (!string.IsNullOrEmpty(text))
            Try((position, text, color, scale), static pop => Fx?.TextPopup(pop.position, pop.text, pop.color, pop.scale), "fx.text");
    }

    public static void Toast(string? text, Sprite? icon = null, Color? color = null)
    {
        if (!string.IsNullOrEmpty(text))
            Try((text, icon, color), static toast => UI?.ShowToast(toast.text, toast.icon, toast.color), "ui.toast");
    }

    public static void Vibrate(float strength, float seconds = 0.05f) =>
        Try((strength, seconds), static pulse => Haptics?.Pulse(pulse.strength, pulse.seconds), "haptics");

    /// <summary>True when the step ran to its end.</summary>
    public static bool Try(Action? step, string? tag) => step is not null && Try(step, static call => call(), tag);

    /// <summary>For steps that run every frame: with its state handed in, the step can be static and allocates nothing.</summary>
    public static bool Try<TState>(TState state, Action<TState> step, string? tag)
    {
        try
        {
            step(state);
            return true;
        }
        catch (Exception exception)
        {
            LogOnce(exception, tag);
            return false;
        }
    }

    public static void LogOnce(Exception? exception, string? tag)
    {
        tag ??= "?";
        if (s_Logged.Add(tag))
            Log.Warning($"[Dungeon] {tag} failed: {exception}");
    }

    public static void WarnOnce(string tag, string message)
    {
        if (s_Logged.Add($"w.{tag}"))
            Log.Warning($"[Dungeon] {message}");
    }

    internal static void ResetStatics() => s_Logged.Clear();
}
