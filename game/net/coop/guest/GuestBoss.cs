using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

/// <summary>The host's boss as far as the guest is told of it, so that the display can show it like one of its own.</summary>
public sealed class GuestBoss : Component, IBoss
{
    public BossDef Def { get; private set; } = null!;

    public Health Health { get; private set; } = null!;

    public int Phase { get; private set; }

    public int PhaseCount { get; private set; }

    public bool IsAlive => Health.IsAlive;

    public bool IsIntroPlaying => false;

    public void Follow(BossDef def, in GuestHud hud)
    {
        Def = def;
        Transform.Position = hud.BossAt;
        Phase = hud.BossPhase;
        PhaseCount = hud.BossPhases;
        Health.SetMirrored(hud.Boss01, max: 1f, shield: 0f, maxShield: 0f);
    }

    /// <summary>It has been beaten, and the display sees its last health go.</summary>
    public void Fall(BossDef def)
    {
        if (Def == def)
            Health.SetMirrored(0f, max: 1f, shield: 0f, maxShield: 0f);
    }

    protected override void OnCreated() => Health = SceneObject.Add<Health>();
}
