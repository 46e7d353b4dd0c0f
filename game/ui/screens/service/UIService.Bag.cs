using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// The bag and map keys, and what the player's devices need to know of the screens.
public sealed partial class UIService
{
    private int m_ShownLayout;

    public bool AwaitsPartner => IsUp<CoreAwaitedPartner>();

    public bool IsAsking => IsOpen<CoreConfirmPopup>() || IsOpen<CoreDialoguePopup>();

    public bool RunChoiceOpen => IsUp<CoreBoonScreen>() || IsUp<CoreBiomeScreen>();

    /// <summary>The number on the HUD's bag button.</summary>
    public int UnseenLoot => CoreRefs.InRun ? Inventory.UnseenLoot : 0;

    /// <summary>Something lies over the world that the player reads and presses, so that a banner would be in the way.</summary>
    internal bool HasControlsUp => InputFocus.Cover is not (Cover.None or Cover.Scene);

    private static GameState? State => CoreRefs.Flow?.State;

    private static bool IsInTown => State is GameState.Hub or GameState.Remote && !CoreRefs.InRun;

    /// <summary>The town is only the picture behind the title, which is about to appear.</summary>
    private static bool IsOpening => State is GameState.Boot or GameState.Title;

    /// <summary>The host's world does not wait behind a guest's cards, and its warnings cannot either.</summary>
    private bool IsGuestChoosing => GuestSeat.Active && RunChoiceOpen;

    private ToastGround ToastGround => InputFocus.Cover switch
    {
        _ when HubPanelHost.AnyOpen                => ToastGround.Panel,
        _ when InputFocus.Top is CoreDialoguePopup => ToastGround.Scene,
        Cover.Menu                                 => ToastGround.Screen,
        Cover.Card                                 => ToastGround.Card,
        Cover.None when IsInTown                   => ToastGround.Town,
        Cover.None when IsOpening                  => ToastGround.Scene,
        Cover.None                                 => ToastGround.Run,
        Cover.Screen when State == GameState.Title => ToastGround.Screen,
        Cover.Screen when IsGuestChoosing          => ToastGround.Screen,
        _                                          => ToastGround.Scene,
    };

    public void ToggleRunInventory()
    {
        if (IsOpen<CoreInventoryScreen>())
        {
            Inventory.Close();
            return;
        }

        if (IsOpen<CoreMapScreen>())
            MapScreen.Close();
        if (!CoreRefs.InRun || !InputFocus.IsInWorld || Party.Own.Hero.OrNone() is not { Health.IsAlive: true })
            return;

        Safe(() => OpenOverlay(Inventory), "ToggleRunInventory");

        // The bag shows all that the cards were still to tell.
        m_ItemToasts.Clear();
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
        if (CoreRefs.InRun && InputFocus.IsInWorld)
            Safe(() => OpenOverlay(MapScreen), "ToggleMap");
    }

    /// <summary>In the town the bag is a hub panel, also for a guest who walks about in the host's.</summary>
    public void ToggleHubBag()
    {
        if (State != GameState.Hub && !(GuestSeat.Active && State == GameState.Remote))
            return;

        if (HubPanelHost.IsOpen(HubPanel.Inventory))
            CloseTopPanel();
        else if (InputFocus.IsInWorld)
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
        CoreRefs.InRun && InputFocus.IsInWorld && !CoreRefs.Ask(CoreRefs.Time, static time => time.IsPaused, "ITimeService.IsPaused");

    /// <summary>A gamepad moves a focus over the controls.</summary>
    public bool PadPointerWanted() => InputFocus.Cover is Cover.Screen or Cover.Menu or Cover.Panel;

    /// <summary>A gamepad's back button leads out of something.</summary>
    public bool PadBackCloses() => InputFocus.Top switch
    {
        CoreConfirmPopup question => question.CanGoBack,
        CoreBoonScreen cards      => cards.CanLeave,
        _                         => InputFocus.Cover is Cover.Menu or Cover.Panel or Cover.Card,
    };

    protected override void OnTick(float deltaTime)
    {
        ReadKeys();
        FollowKeyboard();
        TellNewLevels();
        HubPanelHost.Tick(Clock.RealDeltaTime);
        m_Toasts.Ground = ToastGround;
        m_Toasts.HasHeadline = IsUp<CoreFloorBanner>() || IsUp<CoreLevelUpBanner>();
        Hud.Headline = IsUp<CoreLevelUpBanner>() ? LevelUpBanner.Area : m_Toasts.Told;
        m_Toasts.Prompts = Hud.PromptAreas;
        m_Toasts.PurseReach = Hud.PurseReach;
        m_Toasts.IsHeroDown = Party.Own.Hero.OrNone() is { IsAlive: false };
        m_ItemToasts.MustWait = !m_Toasts.SeesWorld || IsUp<CoreFloorBanner>() || Hud.WeaponCardsReach > m_ItemToasts.RoomBelow;
        CoreCursor.Tick(RunAiming());
        if (!CorePadNav.Exists)
            CorePadNav.Create(SceneObject, PadPointerWanted, PadBackCloses);
    }

    /// <summary>Texts name keys by what is printed on the player's board, who may take up another.</summary>
    private void FollowKeyboard()
    {
        if (m_ShownLayout == Keyboard.Layout)
            return;

        m_ShownLayout = Keyboard.Layout;
        Loc.SetLanguage(Loc.Current);
    }

    /// <summary>The keys of the bag and the map open and close these two, and do nothing while anything else lies on top.</summary>
    private void ReadKeys()
    {
        bool isHeard = InputFocus.IsInWorld || InputFocus.Top is CoreRunOverlay or InventoryPanel;
        if (!isHeard || InputFocus.IsPressSpent)
            return;

        var intent = CoreRefs.Ask(CoreRefs.Input, static input => input.Intent, "IInputService.Intent");
        if (intent.BagPressed && CoreRefs.InRun)
            ToggleRunInventory();
        else if (intent.BagPressed)
            ToggleHubBag();
        else if (intent.MapPressed && CoreRefs.InRun)
            ToggleMap();
    }

    private void OpenOverlay(CoreRunOverlay overlay)
    {
        overlay.Present();
        if (overlay.ModalOpen)
            PushModal(overlay);
    }
}
