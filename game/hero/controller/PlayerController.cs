using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Player;

/// <summary>A hero: it turns its player's intent into movement, aim, attacks and everything else that a hero does.</summary>
public sealed partial class PlayerController : Component, IPlayer, IKnockbackable
{
    private const float BodyRadius = 0.32f;
    private const float SafeSecondsAfterHit = 0.6f;
    private const float SecondsBetweenVitals = 0.25f;

    private readonly Subscriptions m_Heard = new();
    private PhysicsBody m_Body = null!;
    private IStatusReceiver? m_Status;
    private PlayerVisuals m_Visuals = null!;
    private WeaponHolder m_Weapons = null!;
    private SkillCaster m_Skill = null!;
    private PlayerInteractor m_Interactor = null!;
    private Func<PlayerIntent>? m_IntentSource;
    private PlayerIntent m_Intent;
    private Interval m_VitalsDue = new(SecondsBetweenVitals);
    private bool m_IsBuilt;
    private bool m_IsTornDown;
    private bool m_HaveStatsChanged;

    public Health Health { get; private set; } = null!;

    public StatSheet Stats { get; private set; } = null!;

    public string ClassId { get; private set; } = "";

    public ClassDef? Class { get; private set; }

    /// <summary>None in the hub.</summary>
    public RunState? Run { get; private set; }

    public bool IsHubMode => Run is null;

    /// <summary>The second hero of a party.</summary>
    public bool IsFriend => m_IntentSource is not null;

    /// <summary>What the online guest's own game tells of its hero; none for every hero that is built from this device's profile.</summary>
    public GuestLoadout? Remote { get; private set; }

    public IWeaponHolder Weapons => m_Weapons;

    public ISkillCaster Skill => m_Skill;

    public IInteractable? CurrentInteractable => m_Interactor.Current;

    public bool IsUseReady => m_Interactor.IsReady;

    public Vector2 Position => Transform.Position;

    public Vector2 Center => Position + m_Visuals.CenterHeight * Vector2.Up;

    public SceneObject VisualRoot => m_Visuals.Visual;

    /// <inheritdoc cref="PlayerVisuals.Faded"/>
    public float Faded { get => m_Visuals.Faded; set => m_Visuals.Faded = value; }

    public SpriteRenderer? BodyRenderer => m_Visuals.BodyRenderer;

    public SpriteRenderer? FrontRenderer => m_Visuals.FrontRenderer;

    public bool IsAlive => m_IsBuilt && !IsDown && Health.Exists() && Health.IsAlive;

    public bool ControlsLocked { get; set; }

    public bool IsCarried { get; set; }

    /// <summary>The player's wishes do not reach the body.</summary>
    public bool MovementLocked => !m_IsBuilt || ControlsLocked || IsDown || IsDisabledByStatus || HostHolds;

    public bool CanUseCombatActions => !MovementLocked && !IsHubMode && !IsCovered && !PlayerServices.IsPaused;

    private bool IsInPlay => m_IsBuilt && !m_IsTornDown;

    /// <summary>What reaches the online guest's hero is settled on the guest's own device.</summary>
    private bool IsSteeredFromAfar => IsFriend && Party.Friend.IsOnline;

    private bool IsCovered => !IsSteeredFromAfar && !InputFocus.IsInWorld;

    private bool IsDisabledByStatus => m_Status.Exists() && m_Status.IsDisabled;

    /// <summary>Makes the hero; called once, right after the component was added.</summary>
    public void Build(in PlayerSetup setup)
    {
        ClassId = setup.ClassId;
        Class = setup.Class;
        Run = setup.Run;
        m_IntentSource = setup.Intent;
        Remote = setup.Remote;

        SceneObject.Layer = Layers.Player;
        m_Body = SceneObject.GetOrAdd<PhysicsBody>();
        var collider = SceneObject.GetOrAdd<CircleCollider>();
        collider.Radius = BodyRadius;
        collider.Offset = HeroBody.Middle;

        m_Status = SceneObject.Get<IStatusReceiver>();
        Health = SceneObject.GetOrAdd<Health>();
        Health.Team = Team.Player;
        TakeStats(setup.Stats ?? new StatSheet());

        m_Loadout = new LoadoutEffects(this);
        m_Visuals = new PlayerVisuals(SceneObject);
        m_Visuals.SetSkin(string.IsNullOrEmpty(setup.SpriteSet) ? PlayerLoadout.DefaultSpriteSet : setup.SpriteSet);
        m_Weapons = new WeaponHolder(this, m_Visuals);
        m_Weapons.Changed += WriteRunVitals;
        m_Skill = new SkillCaster(this);
        m_Interactor = new PlayerInteractor(this);
        m_Reticle = TargetReticle.Create(SceneObject.Parent);

        Energy = MaxEnergy;
        m_Dashes.Fill();
        m_IsBuilt = true;
    }

    /// <summary>The last step of spawning: from here on the hero can be hurt.</summary>
    public void CompleteSpawn()
    {
        Health.Damaged += OnDamaged;
        Health.Died += OnDied;
        Health.Revived += OnRevived;
        Health.ShieldBroken += OnShieldBroken;
        WriteRunVitals();
    }

    /// <summary>Gives back all that the hero holds of others. The object itself is the factory's to destroy.</summary>
    public void Teardown()
    {
        if (!IsInPlay)
            return;

        if (IsAlive)
            WriteRunVitals();
        m_IsTornDown = true;
        StopRoutines();
        ReleaseDashInvulnerability();
        ReleaseArrivalGrace();
        m_Loadout.Dispose();
        m_Weapons.Changed -= WriteRunVitals;
        m_Weapons.Dispose();
        m_Interactor.Clear();
        m_AimAssist.Clear();
        Health.Damaged -= OnDamaged;
        Health.Died -= OnDied;
        Health.Revived -= OnRevived;
        Health.ShieldBroken -= OnShieldBroken;
        Stats.Changed -= OnStatsChanged;
        RemovePet();
        m_Reticle.OrNone()?.SceneObject.Destroy();
        if (ReferenceEquals(Party.Own.Hero, this))
            Party.Own.Hero = null;
        if (ReferenceEquals(Party.Friend.Hero, this))
            Party.Friend.Hero = null;
    }

    /// <summary>Keeps the state of the hero's body and hands for the saved run.</summary>
    public void WriteRunVitals()
    {
        if (Run is null)
            return;

        Run.HpFraction = ShareOf(Health.Current, Health.Max);
        Run.ShieldFraction = ShareOf(Health.Shield, Health.MaxShield);
        Run.Energy = Energy;
        m_Weapons.WriteTo(Run);
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<WeaponFiredEvent>(OnWeaponFired);
        m_Heard.Listen<SettingsChangedEvent>(OnSettingsChanged);
        m_Heard.Listen<FloorClearedEvent>(OnFloorCleared);
        m_Heard.Listen<PlayerRevivedEvent>(OnReviveAnnounced);
        m_Heard.Listen<SkinChangedEvent>(OnSkinChanged);
        m_Heard.Listen<ItemEquippedEvent>(OnItemEquipped);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnDestroyed() => Teardown();

    /// <summary>The order is behaviour: each step acts on what the ones before it have settled in this very frame.</summary>
    protected override void OnTick(float deltaTime)
    {
        if (IsInPlay)
            KeepUpWithLoadout();

        // The town may just have replaced this hero by one of another class.
        if (!IsInPlay)
            return;

        // What a hero does, it does for its own player.
        using var seat = Party.Act(this);
        bool isPaused = PlayerServices.IsPaused;
        bool hears = !isPaused && (IsSteeredFromAfar || InputFocus.HeroesHear);
        m_Intent = hears ? ReadIntent() : default;
        ShowRevive();
        TickArrivalGrace(isPaused);

        bool isLocked = MovementLocked;
        if (m_HaveStatsChanged)
            ApplyStatChanges();
        TickEnergy(deltaTime);
        TickDash(deltaTime, isLocked);
        TickWayIntoHarm(deltaTime);
        ResolveAim(deltaTime);
        m_Visuals.PoseWeapon(AimDirection, deltaTime);

        // A drawn bow stays drawn behind whatever opens. The frame in which a pause begins still has its length, which must not count.
        bool mayFire = !isLocked && !IsHubMode;
        bool holds = hears ? m_Intent.Fire : m_Weapons.Charge01 > 0f;
        using (PuppetTurn())
            m_Weapons.Tick(mayFire && holds, mayFire && m_Intent.FirePressed, AimDirection, isPaused || m_HostPaused ? 0f : deltaTime);
        if (!isPaused && !isLocked)
            HandleButtons();
        m_Skill.Tick(deltaTime);

        if (!GuestOwn)
            TickInteractor(isPaused);

        m_Lifesteal.Tick(Health, deltaTime);
        if (m_VitalsDue.Tick(Clock.RealDeltaTime))
            WriteRunVitals();
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!IsInPlay)
            return;

        var frame = new VisualFrame
        {
            Velocity = IsDashing ? m_DashDirection * DashVisualSpeed : Velocity,
            MoveSpeed = MoveSpeed,
            LookDirection = m_LookDirection,
            Dashing = IsDashing,
            LightRadiusMultiplier = LightReach,
            IsFriend = IsFriend || GuestSeat.Active,
        };
        using (PuppetTurn())
            m_Visuals.LateTick(frame, deltaTime);
        MarkTarget();
    }

    private static float ShareOf(float amount, float max) => max > 0f ? Maths.Clamp01(amount / max) : 1f;

    private void TickInteractor(bool isPaused)
    {
        bool mayInteract = !IsDown && !ControlsLocked && !isPaused && !IsCovered;
        m_Interactor.Tick(Clock.RealDeltaTime, mayInteract, m_Intent.InteractPressed);
    }

    private PlayerIntent ReadIntent() => IsFriend
        ? PlayerServices.Ask(m_IntentSource, static source => source(), "coop.intent", default)
        : PlayerServices.Input?.Intent ?? default;

    private void TakeStats(StatSheet stats)
    {
        Stats?.Changed -= OnStatsChanged;
        Stats = stats;
        Stats.Changed += OnStatsChanged;
        Health.BindStats(stats, SafeSecondsAfterHit);
    }

    private void OnStatsChanged() => m_HaveStatsChanged = true;

    private void ApplyStatChanges()
    {
        m_HaveStatsChanged = false;
        Energy = MathF.Min(Energy, MaxEnergy);
        m_Dashes.DropExcess();
    }

    private void OnFloorCleared(FloorClearedEvent _) => WriteRunVitals();
}
