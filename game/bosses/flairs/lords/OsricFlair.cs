/*
 * Queues a summoning in phase 1 and throws rings of bones: 8 at a wall from phase 1 on, 10 at a
 * slam from phase 2 on.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>King Osric: where he crashes or strikes, bones fly on all sides.</summary>
[Flair("osric")]
internal sealed class OsricFlair : BossFlair
{
    private static readonly Color s_Bone = new(0.93f, 0.89f, 0.76f);

    public override void OnPhaseEntered(int phase)
    {
        if (phase == 1)
            QueueFirst(BossAttackKind.Summon);
    }

    public override void OnSlam(Vector2 center, float radius)
    {
        if (Boss.Phase >= 2)
            ScatterBones(center, 10);
    }

    public override void OnWallImpact(Vector2 point, Vector2 direction)
    {
        // Half a unit back against the charge, so the ring does not start in the wall itself.
        if (Boss.Phase >= 1)
            ScatterBones(point - 0.5f * direction, 8);
    }

    private void ScatterBones(Vector2 at, int count)
    {
        // A random first angle puts the gaps between the bones elsewhere each time.
        Boss.FireRing(at, count, speed: 4.5f, "proj.bone", s_Bone, raw: 0.8f, Boss.Rng.Range(0f, 360f));
        Cue.Fx("fx.dust", at, scale: 1.2f);
        Boss.Sfx("sfx.hit_armor", 0.6f);
    }
}
