namespace Veyldrift.Contracts;

public interface IAudioService
{
    /// <summary>Enough that a sound heard twice in a row is not the same twice.</summary>
    const float UsualPitchVariance = 0.08f;

    /// <summary>The player's setting, 0 to 1.</summary>
    float MusicVolume { get; set; }

    /// <inheritdoc cref="MusicVolume"/>
    float SfxVolume { get; set; }

    /// <summary>The key of the piece that plays; none in silence.</summary>
    string? CurrentMusic { get; }

    void PlayMusic(string? musicKey, float fadeSeconds);

    void StopMusic(float fadeSeconds);

    /// <summary>Lets the piece stand still, and go on from there.</summary>
    void HoldMusic(bool held);

    /// <summary>A sound of the world; with a position it is panned, and fades beyond the edge of the view.</summary>
    void PlaySfx(string? sfxKey, Vector2? position = null, float volume = 1f, float pitchVariance = UsualPitchVariance);

    /// <summary>A sound of the interface, which is never paused or ducked.</summary>
    void PlayUi(string? sfxKey);

    /// <summary>Holds the world's sounds and ducks the music.</summary>
    void SetPaused(bool paused);
}
