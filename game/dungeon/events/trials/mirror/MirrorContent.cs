/*
 * Runs a boss fight that is opened by a mirror. BeginEncounter starts it with the shade's delay;
 * while the fight is in its Special phase, Tick lets the reflection grow with that delay, and
 * TickSpecial cracks the glass and then breaks it. The phases and the fight itself are left to
 * BossFight.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A mirror in which the hero's own image grows until it breaks out and fights.</summary>
[Event(RoomVariant.EventMirror, Width = 17, Height = 15, FromFloor = 16, Weight = 0.7f, ShutsDoors = true)]
internal sealed class MirrorContent : BossFight
{
    private const string ShadeId = "mirror_shade";
    private const float ShadeSeconds = 2.2f;
    private const float CrackSeconds = 0.9f;
    private const float TrembleChance = 0.1f;

    private CursedMirror m_Mirror = null!;

    /// <summary>Before the mirror, which stands behind the middle of the room.</summary>
    protected override float SpawnDepth => 0.6f / Plan.Rect.Height;

    public override bool IsDiscovery => true;

    /// <summary>
    /// Five cells wide and six high, from one row below the centre to four above, which takes in
    /// the mirror's place two units up.
    /// </summary>
    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 2, CenterCell.Y - 1, 5, 6));

    public override void Build()
    {
        m_Mirror = new CursedMirror(Room.SceneObject, Center + new Vector2(0f, 2f));
        RoomKit.Surround(Room, m_Mirror.Feet, "prop.around_mirror");
    }

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        // When nobody is found near, the own hero is shown. Outside the Special phase the image
        // keeps its smallest size.
        m_Mirror.Reflect(Party.Nearest(m_Mirror.Feet).OrNone() ?? Party.Own.Hero, growth: Phase == FightPhase.Special ? m_Delay.Progress : 0f);
    }

    protected override void BeginEncounter()
    {
        Begin(new BossEncounter(ShadeId), ShadeSeconds);
        if (Phase == FightPhase.Special)
            Cue.Sfx("sfx.shadow", m_Mirror.Feet, volume: 0.8f);
    }

    protected override void TickSpecial(float deltaTime)
    {
        // Looks ahead by this tick, so the glass breaks in the tick that uses up the delay, before
        // the base has its turn. With 0.3 seconds left the cracks show at 1 - 0.3 / 0.9 = 0.67.
        float left = m_Delay.Left - deltaTime;
        if (left <= 0f)
            m_Mirror.Shatter();
        else if (left < CrackSeconds)
            Crack(1f - left / CrackSeconds);
        base.TickSpecial(deltaTime);
    }

    protected override void OnBossSpawned() => Cue.Shake(0.35f);

    private void Crack(float share)
    {
        m_Mirror.Crack(share);
        if (SharedRandom.Value < TrembleChance)
            Cue.Shake(0.05f);
    }
}
