namespace Veyldrift.Enemies;

/// <summary>How one enemy sounds.</summary>
/// <param name="HurtInterval">The seconds between two cries of pain.</param>
public record struct EnemyVoiceProfile(VoiceFamily Family, float Pitch, float Volume, float HurtInterval);
