using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>A test of feet rather than of blades: the whole room takes part, its doors stay open, and whoever is not hit gets more.</summary>
internal abstract class TrialContent : EventContent
{
    private const int RareFromFloor = 6;

    /// <summary>This device's hero was hurt here.</summary>
    protected bool WasHit { get; private set; }

    public override bool CameraWide => true;

    /// <summary>A trial lies on everybody's way.</summary>
    public override bool IsDiscovery => false;

    public override void Reserve() { }

    public override void OnPlayerHit() => WasHit = true;

    protected void Pay(Vector2 at, int gold, bool withGear)
    {
        RoomKit.DropGold(at, gold);
        if (withGear)
            DropGear(at);
        Cue.Sfx("sfx.ui_reward");
    }

    protected void DropGear(Vector2 at) =>
        RoomKit.DropGear(at, Floor.GlobalFloor < RareFromFloor ? Rarity.Uncommon : Rarity.Rare, Rng);
}
