using Veyldrift.Save;

namespace Veyldrift.FX;

/// <summary>What the player has set for effects and sounds. Without a loaded profile everything is on.</summary>
public static class FxSettings
{
    private const float MostShake = 2f;
    private const float SfxVolumeWithoutProfile = 0.9f;
    private const float MusicVolumeWithoutProfile = 0.7f;

    public static float ShakeScale => Maths.Clamp(Saved?.ScreenShake ?? 1f, 0f, MostShake);

    /// <summary>Flashes fade out together with the shake, but never grow with it.</summary>
    public static float FlashScale => MathF.Min(ShakeScale, 1f);

    public static bool DamageNumbers => Saved?.DamageNumbers ?? true;

    public static int Quality => Maths.Clamp(Saved?.Quality ?? QualityTier.Highest, 0, QualityTier.Highest);

    public static bool Vibration => Saved?.Vibration ?? true;

    public static float SfxVolume => Maths.Clamp01(Saved?.SfxVolume ?? SfxVolumeWithoutProfile);

    public static float MusicVolume => Maths.Clamp01(Saved?.MusicVolume ?? MusicVolumeWithoutProfile);

    private static SettingsSave? Saved => Profile.IsLoaded ? Profile.Data.Settings : null;
}
