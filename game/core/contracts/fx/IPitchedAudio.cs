namespace Veyldrift.Contracts;

/// <summary>What the game's own audio service can do beyond its contract. A stand-in for it need not.</summary>
public interface IPitchedAudio : IAudioService
{
    /// <summary>The real time at which a sound of a blow last started; negative before the first.</summary>
    double LastHitFamilyTime { get; }

    /// <summary>A sound of the world at a pitch of its own; true when it started.</summary>
    bool PlaySfxPitched(string? sfxKey, Vector2? position, float volume, float basePitch, float pitchVariance);

    /// <summary>How many sounds of the world are playing whose keys start like this.</summary>
    int CountPlayingPrefix(string? prefix);
}
