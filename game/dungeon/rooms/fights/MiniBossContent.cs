using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The biome's mini-boss in the place of an elite pack.</summary>
internal sealed class MiniBossContent : BossFight
{
    private const float BossSeconds = 0.9f;

    protected override float SpawnDepth => 0.15f;

    /// <summary>The guardian of a rift has dropped a chest of its own.</summary>
    protected override bool PaysEliteChest => !(Floor.IsRift && Boss.HasCome);

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 1, CenterCell.Y, 3, 3));

    protected override void BeginEncounter() => Begin(new BossEncounter(Floor.Biome?.MiniBossId), BossSeconds);

    protected override void OnBossSpawned() => Cue.Shake(0.3f);

    protected override void Reward()
    {
        base.Reward();
        if (RescueCage.ForMiniBoss(Party.Run?.Act ?? 1) is { } npc)
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, Center + 1.5f * Vector2.Up, npc);
    }
}
