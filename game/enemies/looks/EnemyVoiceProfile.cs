namespace Veyldrift.Enemies;

/// <summary>How one enemy sounds.</summary>
public record struct EnemyVoiceProfile(float Pitch, float Volume, float HurtInterval);
