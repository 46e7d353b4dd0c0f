using Veyldrift.Contracts;

namespace Veyldrift.UI;

// The bag and map keys, and what the player's devices need to know of the screens.
public sealed partial class UIService
{
    public bool AwaitsPartner => IsUp<CoreAwaitedPartner>();

    public bool RunChoiceOpen => IsUp<CoreBoonScreen>() || IsUp<CoreBiomeScreen>();

    /// <summary>The number on the HUD's bag button.</summary>
    public int UnseenLoot => CoreRefs.InRun ? Inventory.UnseenLoot : 0;

    private static ITutorials? Tutorials => GameServices.Get<ITutorials>();

    private bool IsRunCovered =>
        RunChoiceOpen || IsUp<CorePauseScreen>() || IsUp<CoreResultsScreen>() || IsUp<CoreLoadingScreen>();

    private ToastGround ToastGround =>
        HubPanelHost.AnyOpen ? ToastGround.Panel
        : AnyPanelOpen || IsUp<CorePauseScreen>() || Tutorials is { IsOpen: true } ? ToastGround.Screen
        : IsRunCovered || IsUp<CoreJourneyScreen>() || IsUp<CoreBossIntro>() ? ToastGround.Scene
        : CoreRefs.Flow is { State: GameState.Hub } ? ToastGround.Town
        : ToastGround.Run;

    public void ToggleRunInventory()
    {
        if (IsOpen<CoreInventoryScreen>())
        {
            Inventory.Close();
            return;
        }

        if (IsOpen<CoreMapScreen>())
            MapScreen.Close();
        if (CoreRefs.InRun && !AnyPanelOpen && !IsRunCovered && CoreRefs.Player.OrNone() is { Health.IsAlive: true })
            Safe(() => OpenOverlay(Inventory, Inventory.Present), "ToggleRunInventory");
    }

    public void ToggleMap()
    {
        if (IsOpen<CoreMapScreen>())
        {
            MapScreen.Close();
            return;
        }

        if (IsOpen<CoreInventoryScreen>())
            Inventory.Close();
        if (CoreRefs.InRun && !AnyPanelOpen && !IsRunCovered && !IsUp<CoreJourneyScreen>())
            Safe(() => OpenOverlay(MapScreen, MapScreen.Present), "ToggleMap");
    }

    /// <summary>In the town the bag is a hub panel, also for a guest who walks about in the host's.</summary>
    public void ToggleHubBag()
    {
        if (CoreRefs.Flow is not { State: GameState.Hub } && !(GuestSeat.Active && CoreRefs.Flow is { State: GameState.Remote }))
            return;

        if (HubPanelHost.IsOpen(HubPanel.Inventory))
            CloseTopPanel();
        else if (!AnyPanelOpen && !IsUp<CoreTitleScreen>() && !IsUp<CorePauseScreen>())
            OpenHubBag();
    }

    public void OpenHubBag()
    {
        InventoryPanel.OpenFromBag = true;
        try
        {
            OpenHubPanel(HubPanel.Inventory);
        }
        finally
        {
            InventoryPanel.OpenFromBag = false;
        }
    }

    /// <summary>The pointer aims in a run, and so is a crosshair.</summary>
    public bool RunAiming() =>
        CoreRefs.InRun && !AnyPanelOpen && !IsRunCovered && !IsUp<CoreJourneyScreen>()
        && !CoreRefs.Ask(CoreRefs.Time, static time => time.IsPaused, "ITimeService.IsPaused");

    /// <summary>A gamepad moves a focus over the controls.</summary>
    public bool PadPointerWanted() =>
        !IsUp<CoreLoadingScreen>() && !IsUp<CoreJourneyScreen>() && Tutorials is not { CardOpen: true }
        && (AnyPanelOpen || RunChoiceOpen || IsUp<CoreTitleScreen>() || IsUp<CorePauseScreen>() || IsUp<CoreResultsScreen>());

    /// <summary>A gamepad's back button leads out of something.</summary>
    public bool PadBackCloses() => AnyPanelOpen || IsUp<CorePauseScreen>() || Tutorials is { IsOpen: true };

    protected override void OnTick(float deltaTime)
    {
        ReadKeys();
        HubPanelHost.Tick(Clock.RealDeltaTime);
        m_Toasts.Ground = ToastGround;
        m_ItemToasts.MustWait = !m_Toasts.SeesWorld || IsUp<CoreFloorBanner>();
        CoreCursor.Tick(RunAiming());
        if (GamePlatform.IsDesktop && !CorePadNav.Exists)
            CorePadNav.Create(SceneObject, PadPointerWanted, PadBackCloses);
    }

    private void ReadKeys()
    {
        var intent = CoreRefs.Ask(CoreRefs.Input, static input => input.Intent, "IInputService.Intent");
        if (intent.BagPressed && CoreRefs.InRun)
            ToggleRunInventory();
        else if (intent.BagPressed)
            ToggleHubBag();
        if (intent.MapPressed && CoreRefs.InRun)
            ToggleMap();
    }

    private void OpenOverlay(ICoreModal overlay, Action present)
    {
        IfMade<CoreFloorBanner>(static banner => banner.HideView());
        Hud.ReleaseControls();
        present();
        if (overlay.ModalOpen)
            PushModal(overlay);
    }
}
