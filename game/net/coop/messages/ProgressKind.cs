namespace Veyldrift.Net;

/// <summary>What the guest had a part in, as its own profile counts it.</summary>
internal enum ProgressKind : byte
{
    EnemyKilled  = 1,
    BossDefeated = 2,
    RoomCleared  = 3,
    FloorCleared = 4,
    FloorStarted = 5,
    ChestOpened  = 6,
    SecretFound  = 7,

    // Deeds of the guest's own hero.
    LootPicked      = 8,
    PotionUsed      = 9,
    FlaskUsed       = 10,
    SkillUsed       = 11,
    BulletDeflected = 12,
}
