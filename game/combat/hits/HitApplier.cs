using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <summary>The gate through which a finished hit reaches its target: in the right seat, with the hero's bonuses, seen and heard.</summary>
public static class HitApplier
{
    public const string HitFx = "fx.hit";
    public const string CritFx = "fx.hit_crit";

    private const int MostEffectsPerFrame = 10;
    private const float ShortestDirection = 0.01f;
    private const float CritEffectScale = 1.25f;
    private const float PlainHitVolume = 0.85f;
    private const float SoundGapSeconds = 0.045f;

    private static int s_FxFrame;
    private static int s_FxThisFrame;

    /// <summary>A shot can outlive the hero who has fired it, when that one is made anew.</summary>
    private static IPlayer? HeirOfShots => Party.IsAnyoneActing ? Party.Acting.Hero : Party.Own.Hero;

    /// <summary>Never throws: a failure is logged, and the answer is whatever the target had said until then.</summary>
    /// <param name="isGuestDrawn">The online guest's own game shows this hit, so its effect stays on the host.</param>
    public static DamageResult Apply(
        DamageInfo info, IDamageable? target, bool applyTargetMultipliers, Vector2 hitPoint, string? hitFxKey = null, bool spawnFx = true,
        bool isGuestDrawn = false)
    {
        var result = new DamageResult { Ignored = true };
        if (!CombatUtil.IsAlive(target))
            return result;

        var dealer = DealerOf(info);
        using var seat = dealer.Exists() ? Party.Act(dealer) : default;

        // What the hit does to its target is the host's to show, whoever dealt it.
        using var turn = NetHooks.Turn(isGuests: false);
        try
        {
            bool isSourceless = info.SourceTeam == Team.Player && !info.Source.Exists();
            if (applyTargetMultipliers && (dealer.Exists() || isSourceless))
                info = DamageCalc.ApplyTargetMultipliers(info, dealer.OrNone() ?? HeirOfShots, target);
            if (dealer.Exists())
                info = dealer.ModifyOutgoing(info, target);

            result = target.TakeDamage(info);
            if (dealer.Exists() && !result.Ignored)
                Notify(dealer, info, result, target);
            if (spawnFx && result.Landed)
                Present(info, result, hitPoint, hitFxKey, withSound: dealer.Exists(), isGuestDrawn);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
        return result;
    }

    /// <summary>Thorns: who has struck or touched a hero takes damage in return. No bonus adds to it, and no effect answers it.</summary>
    public static void StrikeBack(IPlayer hero, in DamageInfo blow, float damage)
    {
        const DamageFlags Close = DamageFlags.Melee | DamageFlags.Contact;
        var attacker = blow.Source.OrNone()?.GetInParents<Health>();
        if (damage <= 0f || !blow.Has(Close) || !CombatUtil.IsAlive(attacker))
            return;

        var at = CombatUtil.CenterOf(attacker);
        var hit = DamageInfo.Simple(damage, Team.Player, hero.SceneObject, at - hero.Position) with
        {
            Flags = DamageFlags.Thorns | DamageFlags.NoHitStop | DamageFlags.NoKnockback,
        };
        using var seat = Party.Act(hero);
        var result = attacker.TakeDamage(hit);
        if (result.Landed)
            Present(hit, result, at, hitFxKey: null, withSound: true, isGuestDrawn: false);
    }

    /// <summary>Only the first ten of a frame are shown.</summary>
    public static void SpawnHitFx(in DamageInfo info, Vector2 point, string? hitFxKey = null, float scale = 1f)
    {
        s_FxThisFrame = s_FxFrame == Clock.Frame ? s_FxThisFrame + 1 : 1;
        s_FxFrame = Clock.Frame;
        if (s_FxThisFrame > MostEffectsPerFrame)
            return;

        string key = !string.IsNullOrEmpty(hitFxKey) ? hitFxKey : info.IsCrit ? CritFx : HitFx;
        float rotation = info.Direction.Length > ShortestDirection ? info.Direction.Angle : SharedRandom.Range(0f, 360f);
        var tint = ElementColors.Of(info.Element);
        if (info.IsCrit)
            scale *= CritEffectScale;

        Cue.Fx(key, point, rotation, scale, tint);
    }

    public static void PlayHitSfx(in DamageInfo info, DamageResult result, Vector2 point)
    {
        bool onlyShield = result is { ShieldDamage: > 0f, HealthDamage: <= 0f };
        string key = info.IsCrit ? "sfx.hit_crit" : onlyShield ? "sfx.hit_armor" : "sfx.hit";
        CombatAudio.Play(key, point, info.IsCrit ? 1f : PlainHitVolume, SoundGapSeconds);
    }

    internal static void ResetStatics() => s_FxFrame = -1;

    /// <summary>Also when the hit answers something that the other hero does.</summary>
    private static IPlayer? DealerOf(in DamageInfo info) =>
        CombatUtil.IsPlayerMade(info, Party.Friend.Hero) ? Party.Friend.Hero
        : CombatUtil.IsPlayerMade(info, Party.Own.Hero) ? Party.Own.Hero
        : null;

    private static void Notify(IPlayer hero, in DamageInfo info, DamageResult result, IDamageable target) => Delivery.Deliver(
        static hit => hit.hero.NotifyHitLanded(hit.info, hit.result, hit.target), (hero, info, result, target));

    private static void Present(in DamageInfo info, DamageResult result, Vector2 point, string? hitFxKey, bool withSound, bool isGuestDrawn)
    {
        using var turn = NetHooks.Turn(isGuestDrawn);
        SpawnHitFx(info, point, hitFxKey);
        if (withSound)
            PlayHitSfx(info, result, point);
    }
}
