using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

public sealed partial class Projectile
{
    private const float TurnedDamageFactor = 1.25f;
    private const float TurnedSpeedFactor = 1.25f;
    private const float LeastTurnedDamage = 4f;
    private const float LeastTurnedSpeed = 9f;
    private const float LeastTurnedKnockback = 2f;
    private const float LeastTurnedHoming = 0.25f;
    private const float LeastSecondsAfterwards = 1.5f;

    /// <summary>A blade can turn it back now. It can do so once.</summary>
    internal bool CanBeTurned => Active && IsDeflectable && Team != Team.Player && !Spec.Lob;

    private bool IsDeflectable { get; set; }

    /// <summary>Gives the shot a new owner and a new flight; without a direction it goes back where it came from. A lob flies on.</summary>
    public void Deflect(Vector2 newDirection, Team newTeam, SceneObject? newSource)
    {
        if (!Active || Spec.Lob)
            return;

        bool isTurned = newTeam == Team.Player && Team != Team.Player;
        Team = Spec.Damage.SourceTeam = newTeam;
        Spec.Damage.Source = newSource;
        Spec.OnHit = null;
        Spec.OnExpire = null;
        Spec.Lifetime = MathF.Max(LeastSecondsAfterwards, Spec.Lifetime);
        ForgetExtras();
        if (isTurned)
            Strengthen();

        IsDeflectable = false;
        m_Retarget.DueIn(0f);
        BeginFlight(CombatUtil.SafeDir(newDirection, -Direction));
        Colour(isTurned);
    }

    private void Strengthen()
    {
        Spec.Damage.Amount = MathF.Max(LeastTurnedDamage, TurnedDamageFactor * Spec.Damage.Amount);
        Spec.Damage.Knockback = MathF.Max(LeastTurnedKnockback, Spec.Damage.Knockback);
        Spec.Damage.Flags |= DamageFlags.Projectile | DamageFlags.NoHitStop;
        Speed = MathF.Max(LeastTurnedSpeed, TurnedSpeedFactor * Speed);
        Homing = MathF.Max(LeastTurnedHoming, Homing);
    }
}
