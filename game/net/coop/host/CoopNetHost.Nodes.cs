/*
 * Works out for the guest which mirrored node is the host's hero and which nodes are foes, the
 * latter with the centre and radius of their bodies. Both messages are built whole in the shared
 * writer and go through SendIfNew with a writer of their own, which ForgetNodes empties.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Net;

// Who is who in the mirrored picture: the host's hero, and the foes that the guest's hero can aim at.
public sealed partial class CoopNetHost
{
    // In units, for a foe without a collider.
    private const float UsualFoeHeight = 0.4f;
    private const float UsualFoeRadius = 0.45f;

    private const float SmallestFoe = 0.2f;
    private const float LargestFoe = 4f;

    private readonly NetWriter m_ToldHero = new();
    private readonly NetWriter m_ToldFoes = new();
    private readonly List<GuestFoe> m_Foes = new(64);

    private void ForgetNodes()
    {
        m_ToldHero.Reset();
        m_ToldFoes.Reset();
    }

    private void SendHeroNode()
    {
        Begin(CoopMessage.HeroNode).VarUInt((uint)m_Capture.NodeIdOf(Party.Own.Hero.OrNone()?.SceneObject));
        SendIfNew(m_ToldHero);
    }

    private void SendFoes()
    {
        m_Foes.Clear();
        var alive = GameServices.Get<IEnemyService>()?.Alive;
        // A missing enemy service ends the loop at once, since comparing with null is false. The
        // limit counts foes added, not foes looked at.
        for (int i = 0; i < alive?.Count && m_Foes.Count < NetFoes.Most; i++)
        {
            if (alive[i].OrNone() is { IsAlive: true } foe)
                AddFoe(foe.SceneObject);
        }

        if (ActiveBoss.OrNone() is { } boss)
            AddFoe(boss.SceneObject);
        NetFoes.Write(Begin(CoopMessage.FoeList), m_Foes);
        SendIfNew(m_ToldFoes);
    }

    private void AddFoe(SceneObject foe)
    {
        // Node 0 stands for a foe that the picture does not hold, so there is nothing to aim at.
        int node = m_Capture.NodeIdOf(foe, out var drawn);
        if (node == 0 || !drawn.Exists())
            return;

        var centre = foe.Transform.Position + UsualFoeHeight * Vector2.Up;
        float radius = UsualFoeRadius;
        if (foe.GetInChildren<Collider>(includeInactive: true).OrNone() is { IsActiveAndEnabled: true, Bounds: var body })
        {
            centre = body.Center;
            // The longer half-side counts: extents of 1.5 by 0.5 give 1.5, and 0.1 by 0.1 is
            // raised to 0.2.
            radius = Maths.Clamp(MathF.Max(body.Extents.X, body.Extents.Y), SmallestFoe, LargestFoe);
        }

        // The centre is relative to the drawn object, so it stays right while that moves.
        m_Foes.Add(new GuestFoe(node, centre - drawn.Position, radius));
    }
}
