using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>A test of feet rather than of blades: the whole room takes part, its doors stay open, and whoever is not hit gets more.</summary>
internal abstract class TrialContent : EventContent
{
    private const int RareFromFloor = 6;

    private MemberSet m_Hurt;

    public override bool CameraWide => true;

    /// <summary>A trial lies on everybody's way.</summary>
    public override bool IsDiscovery => false;

    public override void Reserve() { }

    public override void OnHeroHurt(Member member) => m_Hurt.Add(member);

    /// <summary>Pays whoever acts, and more if they have not been hurt.</summary>
    protected void Pay(Vector2 at, int gold)
    {
        RoomKit.DropGold(at, gold);
        if (!m_Hurt.Has(Party.Acting))
            DropGear(at);
        Cue.Sfx("sfx.ui_reward");
    }

    protected void DropGear(Vector2 at) =>
        RoomKit.DropGear(at, Floor.GlobalFloor < RareFromFloor ? Rarity.Uncommon : Rarity.Rare, Rng);
}
