using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>
/// What the player sees of the hero and the run while playing. Its parts read the hero and the run in every frame; the
/// <see cref="UIService"/> tells it only of moments that leave no trace there.
/// </summary>
// After the camera has moved, for what floats over things in the world.
[TickOrder(LateTick = 300)]
public sealed class HudView : CoreView
{
    private const float ShowSeconds = 0.2f;
    private const float HideSeconds = 0.15f;
    private const float CinematicFadePerSecond = 4f;

    private HudPart[] m_Parts = [];
    private HudStatusRow m_Status = null!;
    private HudVitals m_Vitals = null!;
    private HudBossBar m_BossBar = null!;
    private HudMinimap m_Minimap = null!;
    private HudCurrencies m_Currencies = null!;
    private HudWeaponPrompt m_WeaponPrompt = null!;
    private HudControls m_Controls = null!;
    private HudSticks m_Sticks = null!;
    private HudWeaponPrompt m_FriendsWeaponPrompt = null!;
    private HudInteractPrompt m_InteractPrompt = null!;
    private HudInteractPrompt m_FriendsPrompt = null!;

    // All but the sticks, the red edges and the prompt over things, which cover the whole screen.
    private FadeGroup m_SafeGroup = null!;
    private HudMode m_Mode;
    private IPlayer? m_Hero;
    private bool m_IsCinematic;

    /// <summary>Where the screen says what the host can use, and what a friend at this device; empty while there is nothing.</summary>
    public (Rect Hosts, Rect Friends) PromptAreas => (m_InteractPrompt.Area, m_FriendsPrompt.Area);

    /// <summary>How far the cards of weapons on the floor reach up the right edge of the screen.</summary>
    public float WeaponCardsReach => MathF.Max(m_WeaponPrompt.Reach, m_FriendsWeaponPrompt.Reach);

    /// <summary>How far the purse reaches from the right edge of the screen.</summary>
    public float PurseReach => m_Currencies.Reach;

    /// <summary>The hero of a friend who looks at this screen, too.</summary>
    private static IPlayer? Friend => Party.Friend.IsOnline ? null : Party.Friend.Hero;

    private static HudMode CurrentMode
    {
        get
        {
            var state = CoreRefs.Ask(CoreRefs.Flow, static flow => flow.State, "IGameFlow.State");
            if (state == GameState.Remote && !GuestSeat.Active)
                return HudMode.Remote;

            // The run is over when its results come, but what fades out below them is not the town's.
            bool inRun = CoreRefs.InRun || state == GameState.Results || (state == GameState.Run && CoreRefs.Run is null);
            return inRun ? HudMode.Run : HudMode.Hub;
        }
    }

    public void Show()
    {
        bool wasVisible = IsVisible;
        ShowView(ShowSeconds, toFront: false);
        RefreshMode();
        if (wasVisible)
            return;

        Bind(Party.Own.Hero);
        m_Currencies.Forget();
        m_Status.RefreshBoons();
    }

    public void Hide() => HideView(HideSeconds);

    /// <summary>Chooses between the forms of a run, the town and a host's world.</summary>
    public void RefreshMode()
    {
        // What fades out stays as it was.
        if (IsVisible && CurrentMode != m_Mode)
            SetMode(CurrentMode);
    }

    public void OnGearChanged(ItemEquippedEvent notice) => m_Vitals.OnGearChanged(notice.ClassId);

    public void OnPotionUsed(PotionUsedEvent notice) => m_Status.OnPotionUsed(notice.Potion);

    public void RefreshBoons() => m_Status.RefreshBoons();

    public void RefreshBuffs() => m_Status.RefreshBuffs();

    public void ClearBuffs() => m_Status.ClearBuffs();

    public void ShowBossBar(IBoss? boss)
    {
        RefreshMode();
        m_BossBar.Show(boss);
    }

    public void HideBossBar() => m_BossBar.Hide();

    /// <summary>Compares a weapon on the floor with the one in hand; none hides the card.</summary>
    public void ShowWeaponPrompt(Member reader, WeaponDef? weapon, WeaponDef? current) =>
        (reader == Party.Own ? m_WeaponPrompt : m_FriendsWeaponPrompt).Show(weapon, current);

    /// <summary>What can be used is told below its thing while the words above would cover these.</summary>
    public Rect Headline { set => m_InteractPrompt.Headline = m_FriendsPrompt.Headline = value; }

    public void SetInteractTarget(IInteractable? target) => m_InteractPrompt.Show(target);

    /// <summary>Fades all of it out of a scene that is only to be watched.</summary>
    public void SetCinematic(bool on)
    {
        m_IsCinematic = on;
        m_SafeGroup.BlocksHits = m_SafeGroup.Interactable = !on;
    }

    protected override void Build()
    {
        var lowHealth = new HudLowHealth(Rt);
        m_Sticks = new HudSticks(Rt);
        var safe = UIKit.SafeArea(Rt);
        m_SafeGroup = safe.Add<FadeGroup>();

        // In drawing order.
        m_Vitals = new HudVitals(safe);
        m_Status = new HudStatusRow(safe);
        m_BossBar = new HudBossBar(safe);
        m_Minimap = new HudMinimap(safe, HudMinimap.Layout.HudCorner, Ui.ToggleMap);
        m_Currencies = new HudCurrencies(safe);
        var hubMenu = new HudHubMenu(safe, Ui);
        var runButtons = new HudRunButtons(safe, Ui);
        m_WeaponPrompt = new HudWeaponPrompt(safe, Party.Own);
        m_FriendsWeaponPrompt = new HudWeaponPrompt(safe, Party.Friend) { Below = m_WeaponPrompt };
        m_Controls = new HudControls(safe);
        m_InteractPrompt = new HudInteractPrompt(Rt, Party.Own);
        m_FriendsPrompt = new HudInteractPrompt(Rt, Party.Friend) { Other = m_InteractPrompt };

        m_Parts =
        [
            lowHealth, m_Sticks, m_Vitals, m_Status, m_BossBar, m_Minimap, m_Currencies, hubMenu, runButtons, m_WeaponPrompt,
            m_FriendsWeaponPrompt, m_Controls,
        ];
        SetMode(HudMode.Hub);
    }

    protected override void Tick(float deltaTime)
    {
        if (Party.Own.Hero != m_Hero)
            Bind(Party.Own.Hero);
        if (GuestSeat.Active)
            FollowSeat();
        if (!Friend.Exists())
            m_FriendsWeaponPrompt.Show(null, null);

        m_Sticks.Root.Active = !m_IsCinematic;
        m_Controls.ApplyHandedness(CoreRefs.Settings is { LeftHanded: true });
        m_Controls.SetInteractAvailable(m_InteractPrompt.HasTarget);
        m_SafeGroup.Alpha = Maths.MoveTowards(m_SafeGroup.Alpha, m_IsCinematic ? 0f : 1f, CinematicFadePerSecond * deltaTime);
        foreach (var part in m_Parts)
            TickPart(part, deltaTime);
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!IsVisible)
            return;

        // The friend's comes second, since it makes way.
        m_FriendsPrompt.Show(m_IsCinematic ? null : Friend.OrNone()?.CurrentInteractable);
        TickPart(m_InteractPrompt, Clock.RealDeltaTime);
        TickPart(m_FriendsPrompt, Clock.RealDeltaTime);
    }

    /// <summary>Nobody tells a guest's display what is on in the host's world.</summary>
    private void FollowSeat()
    {
        m_BossBar.Follow(GuestSeat.Boss);
        m_InteractPrompt.Show(m_IsCinematic ? null : GuestSeat.Prompt);
        m_WeaponPrompt.Show(GuestSeat.Offer, m_Hero.OrNone()?.Weapons.Current);
    }

    /// <summary>A part that fails is logged once, and the others go on. They show what this device's player has.</summary>
    private static void TickPart(HudPart part, float deltaTime)
    {
        using var turn = Party.Act(Party.Own);
        if (part.Root.Active)
            CoreRefs.Guard.Try((part, deltaTime), static it => it.part.Tick(it.deltaTime), part.GetType().Name);
    }

    private void SetMode(HudMode mode)
    {
        m_Mode = mode;
        foreach (var part in m_Parts)
            part.SetMode(mode);
    }

    private void Bind(IPlayer? hero)
    {
        m_Hero = hero;
        foreach (var part in m_Parts)
            part.Bind(hero);
    }
}
