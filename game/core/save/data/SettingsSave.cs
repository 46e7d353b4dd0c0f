namespace Veyldrift.Save;

public sealed class SettingsSave
{
    public const float DefaultMusicVolume = 0.8f;
    public const float DefaultSfxVolume = 0.7f;

    public float MusicVolume = DefaultMusicVolume;
    public float SfxVolume = DefaultSfxVolume;
    public float TextScale = 1f;
    public bool Vibration = true;

    /// <summary>Anything but the index of a language means the device's own.</summary>
    public int Language = -1;

    public AimMode Aim = AimMode.Hybrid;
    public float JoystickScale = 1f;
    public float JoystickOpacity = 0.6f;
    public bool FloatingJoystick = true;
    public bool DamageNumbers = true;
    public float ScreenShake = 1f;

    /// <summary>On phones: 60 frames a second instead of 30.</summary>
    public bool HighFps = true;

    public int Quality = 2;
    public bool LeftHanded;
    public bool ShowFps;
    public bool CloudSave = true;
    public bool ConsentAsked;

    /// <summary>0 borderless full screen, 1 windowed, 2 exclusive full screen.</summary>
    public int DisplayMode;

    /// <summary>0 or less means the display's native size.</summary>
    public int ResolutionWidth;

    public int ResolutionHeight;
    public bool VSync = true;

    /// <summary>Counts while vertical sync is off; below 1 means no cap.</summary>
    public int FpsCap = 144;
}
