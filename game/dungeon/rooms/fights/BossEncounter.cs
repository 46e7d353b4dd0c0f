using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>One boss, from its coming to its fall.</summary>
internal sealed class BossEncounter(BossDef? def)
{
    // A boss may vanish without a defeat; the room must not wait for it for ever.
    private const float GoneSeconds = 2.5f;

    private float m_GoneFor;

    /// <summary>If there is no such boss, the encounter has no <see cref="Def"/>.</summary>
    public BossEncounter(string? bossId) : this(ContentDB.Bosses.TryGet(bossId, out var boss) ? boss : null) { }

    public BossDef? Def => def;

    public IBoss? Boss { get; private set; }

    public bool HasCome { get; private set; }

    /// <summary>It is defeated, or gone for good.</summary>
    public bool Down { get; private set; }

    /// <summary>False when it could not come.</summary>
    public bool Spawn(Vector2 at, Rect arena)
    {
        if (def is null)
            return false;

        Boss = DRefs.Guard.Ask(DRefs.Bosses, bosses => bosses.Spawn(def, at, arena), $"boss.spawn.{def.Id}", neutral: null);
        return HasCome = Boss.Exists();
    }

    public void Tick(float deltaTime)
    {
        if (!HasCome || Down)
            return;

        m_GoneFor = Boss.OrNone() is { IsAlive: true } ? 0f : m_GoneFor + deltaTime;
        Down = m_GoneFor > GoneSeconds;
    }

    public void OnDefeated(BossDefeatedEvent defeat) => Down |= HasCome && (defeat.Boss is null || def is null || defeat.Boss.Id == def.Id);
}
