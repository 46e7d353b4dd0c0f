/*
 * Carries a counted reward from the floor to a hero and credits it on arrival. Init sets it up
 * afresh for each use, and Tick then either lets it move by TickMotion or, once pulled, flies it
 * by FlyTo. A pull starts when the hero comes within pickup radius or Vacuum has called it, and
 * ends if the hero is gone or no longer wants it. Hearts are the exception throughout: they go
 * only to the hurt, and with two players at one screen to the nearest of them.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

/// <summary>Coins, energy, hearts, keys and all else that flies to its hero and is counted.</summary>
public sealed class CurrencyPickup : PickupBase
{
    /// <summary>
    /// Until this age neither touch nor call starts the pull, so the throw out of its source can be
    /// seen.
    /// </summary>
    private const float ArmSeconds = 0.32f;
    private const float CollectDistance = 0.42f;
    private const float FirstMagnetSpeed = 3f;
    private const float MagnetAcceleration = 45f;
    private const float MaxMagnetSpeed = 24f;
    private const float FullHealthSlack = 0.01f;

    private string? m_Id;
    private bool m_IsPulled;
    private bool m_IsCalled;
    private float m_MagnetSpeed;

    public PickupKind Kind { get; private set; }

    public int Amount { get; private set; }

    /// <summary>Gold, energy and hearts are for each hero. All else is kept by the profile, which two players at one screen share.</summary>
    public override bool IsPartys => Kind switch
    {
        PickupKind.Sigil => true,
        PickupKind.Key or PickupKind.Shards or PickupKind.EmberShard or PickupKind.Gems => IsFriendHere,
        _ => false,
    };

    /// <summary>Nobody misses a heart while nothing hurts.</summary>
    protected override bool IsDeclined => Kind == PickupKind.Health && !(OwnerHero.OrNone() is { } hero && IsWantedBy(hero));

    /// <summary>
    /// The same object is used again and again, so both flags are cleared here; a leftover pull
    /// would send the new pickup off at once. Launch resets the look to plain, which is why
    /// ApplyLook has to follow it, and ApplyLook needs Kind and Amount set.
    /// </summary>
    internal void Init(LootService service, PickupKind kind, int amount, string? id, Vector2 position, bool burst)
    {
        Kind = kind;
        Amount = amount;
        m_Id = id;
        m_IsPulled = false;
        m_IsCalled = false;
        Launch(service, position, burst, burstPower: kind == PickupKind.Gold ? 1f : 0.75f);
        ApplyLook();
    }

    /// <summary>Flies to its hero from however far. A heart waits until it is needed.</summary>
    internal void Vacuum() => m_IsCalled = Kind != PickupKind.Health;

    protected override void Tick(float deltaTime)
    {
        // Chosen anew each tick, so a heart in flight can turn to another hero who is now nearer,
        // or stop when nobody is hurt any more.
        var hero = Kind == PickupKind.Health && IsFriendHere ? NearestHurt() : OwnerHero;
        if (!hero.Exists() || !IsWantedBy(hero))
            m_IsPulled = false;
        else if (!m_IsPulled && Age >= ArmSeconds && (m_IsCalled || IsTouchedBy(hero) || IsTouchedByFriendOf(hero)))
            StartPull();

        // One branch per tick, because both advance Age and draw. The hero can't be null in the
        // first: a missing one has just ended the pull.
        if (m_IsPulled)
            FlyTo(hero!, deltaTime);
        else
            TickMotion(deltaTime);
    }

    private bool IsTouchedBy(IPlayer hero) => LootService.IsWithin(hero, Ground, LootService.PickupRadiusOf(hero));

    /// <summary>At one screen it would seem to refuse the one who walks over it. So it flies to the one whose it is.</summary>
    private bool IsTouchedByFriendOf(IPlayer hero) =>
        IsFriendHere && Party.OtherThan(hero).OrNone() is { IsAlive: true } friend && IsTouchedBy(friend);

    /// <summary>At one screen nobody sees whose heart it is, so it is for whoever needs it.</summary>
    private IPlayer? NearestHurt()
    {
        IPlayer? nearest = null;
        foreach (var hero in Party.Standing)
        {
            // Squared distances give the same order without a root. At equal distance the earlier
            // hero in Party.Standing keeps it, and null comes back when nobody is hurt.
            if (IsWantedBy(hero) && (!nearest.Exists() || (hero.Position - Ground).LengthSquared < (nearest.Position - Ground).LengthSquared))
                nearest = hero;
        }

        return nearest;
    }

    private void StartPull()
    {
        m_IsPulled = true;
        // Each pull starts slow again, even one that resumes after a break.
        m_MagnetSpeed = FirstMagnetSpeed;
    }

    private void FlyTo(IPlayer hero, float deltaTime)
    {
        var goal = hero.Position + HeroBody.Chest;
        // Speeds up from 3 to 24 units per second, which takes (24 - 3) / 45, or about 0.47
        // seconds. After that it holds the maximum.
        m_MagnetSpeed = MathF.Min(MaxMagnetSpeed, m_MagnetSpeed + MagnetAcceleration * deltaTime);
        MagnetMove(goal, m_MagnetSpeed, deltaTime);
        if ((Ground - goal).LengthSquared > CollectDistance * CollectDistance)
            return;

        // Kind, Amount, m_Id and Ground are still read after this call, so a release that cleared
        // them would credit the wrong thing.
        Service.Despawn(this);
        // The credit counts for whoever acts: the party's own member for shared kinds, the hero
        // reached for the rest. The using block ends that role again.
        using (IsPartys ? Party.Act(Party.Own) : Party.Act(hero))
            Service.Credit(Kind, Amount, m_Id, Ground, hero);
    }

    private bool IsWantedBy(IPlayer hero) => Kind != PickupKind.Health || hero.Health.Current < hero.Health.Max - FullHealthSlack;

    private void ApplyLook()
    {
        switch (Kind)
        {
            case PickupKind.Gold:
                // The scale is set before Show because the glow is sized from it: 12 coins give
                // 1.2 and a glow of 0.55 * 1.2 = 0.66.
                VisualScale = Amount switch { >= 25 => 1.45f, >= 10 => 1.2f, _ => 1f };
                // A slightly different speed for each, so that a heap of coins doesn't turn in
                // step.
                Animator.Speed = SharedRandom.Range(0.85f, 1.15f);
                Show("pickup.coin", MetaColors.Gold.WithAlpha(0.3f), glowScale: 0.55f * VisualScale);
                break;
            case PickupKind.Energy:
                VisualRenderer.Color = new Color(0.75f, 0.9f, 1f);
                Show("pickup.energy", MetaColors.Energy.WithAlpha(0.85f), glowScale: 0.95f, bob: 0.12f, lift: 0.12f, pulse: 0.6f);
                break;
            case PickupKind.Health:
                Show("pickup.heart", new Color(1f, 0.25f, 0.3f, 0.6f), glowScale: 0.85f, bob: 0.1f, lift: 0.08f, pulse: 0.45f);
                break;
            case PickupKind.Key:
                Show("pickup.key", MetaColors.Gold.WithAlpha(0.55f), glowScale: 0.85f, bob: 0.1f, lift: 0.08f, pulse: 0.35f);
                break;
            case PickupKind.Sigil:
                Show("pickup.sigil", MetaColors.Veyl.WithAlpha(0.95f), glowScale: 1.4f, bob: 0.14f, lift: 0.15f, pulse: 0.7f);
                break;
            case PickupKind.Shards:
                Show("pickup.shard", new Color(0.75f, 0.82f, 1f, 0.45f), glowScale: 0.6f, bob: 0.05f);
                break;
            case PickupKind.EmberShard:
                // Shares its sprite with the plain shards, and this tint tells them apart. Launch
                // has set the colour back to white, so no tint carries over to the next use.
                VisualRenderer.Color = new Color(1f, 0.62f, 0.3f);
                Show("pickup.shard", MetaColors.Ember.WithAlpha(0.9f), glowScale: 1.15f, bob: 0.12f, lift: 0.12f, pulse: 0.6f);
                break;
            case PickupKind.Gems:
                Show("pickup.gem", MetaColors.Gem.WithAlpha(0.6f), glowScale: 0.75f, bob: 0.08f, lift: 0.05f, pulse: 0.3f);
                break;
        }
    }

    /// <summary>
    /// Bob, lift and pulse are written on every call, so leaving one out turns it off.
    /// </summary>
    private void Show(string spriteKey, Color glow, float glowScale, float bob = 0f, float lift = 0f, float pulse = 0f)
    {
        SetSprite(spriteKey);
        SetGlow(glow, glowScale);
        BobAmplitude = bob;
        VisualYOffset = lift;
        GlowPulse = pulse;
    }
}
