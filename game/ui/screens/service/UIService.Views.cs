using Veyldrift.Contracts;

namespace Veyldrift.UI;

// Asking for a view makes it. Code that only wants to know about one, or to put it away, goes through IsUp and IfMade.
public sealed partial class UIService
{
    private readonly Dictionary<Type, CoreView> m_Views = [];

    public HudView Hud => View<HudView>(m_HudLayer, "Hud");

    public CoreTitleScreen Title => View<CoreTitleScreen>(m_Screens, "Title");
    public CorePauseScreen Pause => View<CorePauseScreen>(m_Screens, "Pause");
    public CoreInventoryScreen Inventory => View<CoreInventoryScreen>(m_Screens, "RunInventory");
    public CoreMapScreen MapScreen => View<CoreMapScreen>(m_Screens, "FloorMap");
    public CoreBoonScreen Boon => View<CoreBoonScreen>(m_Screens, "BoonChoice");
    public CoreBiomeScreen Biome => View<CoreBiomeScreen>(m_Screens, "BiomeChoice");
    public CoreResultsScreen Results => View<CoreResultsScreen>(m_Screens, "Results");

    public CoreAwaitedPartner AwaitedPartner => View<CoreAwaitedPartner>(m_HudLayer, "AwaitedPartner");

    public CoreFloorBanner FloorBanner => View<CoreFloorBanner>(m_Banners, "FloorBanner");
    public CoreLevelUpBanner LevelUpBanner => View<CoreLevelUpBanner>(m_Banners, "LevelUp");
    public CoreBossIntro BossIntro => View<CoreBossIntro>(m_Banners, "BossIntro");

    public CoreConfirmPopup ConfirmPopup => View<CoreConfirmPopup>(m_Modals, "Confirm");
    public CoreDialoguePopup Dialogue => View<CoreDialoguePopup>(m_Modals, "Dialogue");
    public CoreRewardsPopup RewardsPopup => View<CoreRewardsPopup>(m_Modals, "Rewards");
    public CoreNetLobby NetLobby => View<CoreNetLobby>(m_Modals, "NetLobby");

    public CoreLoadingScreen Loading => View<CoreLoadingScreen>(m_Covers, "Loading");
    public CoreJourneyScreen Journey => View<CoreJourneyScreen>(m_Covers, "ActJourney");

    /// <summary>
    /// While the town fades in behind the title, makes what a player is shown first, one view a frame. Made when it is needed, it would
    /// hold up that frame.
    /// </summary>
    private IEnumerator<Wait> MakeAhead()
    {
        yield return Wait.Until(static () => GameServices.Get<IGameFlow>() is { State: GameState.Title });
        yield return Wait.NextFrame;
        _ = Title;
        yield return Wait.NextFrame;
        _ = Boon;
    }

    private T View<T>(UIRect layer, string name) where T : CoreView, new()
    {
        if (m_Views.TryGetValue(typeof(T), out var known) && known.Exists())
            return (T)known;

        var view = UIKit.Rect(layer, name).Add<T>();
        m_Views[typeof(T)] = view;
        view.Setup(this);
        return view;
    }

    private void IfMade<T>(Action<T> act) where T : CoreView
    {
        if (m_Views.TryGetValue(typeof(T), out var view) && view.Exists())
            act((T)view);
    }

    private bool IsUp<T>() where T : CoreView => m_Views.TryGetValue(typeof(T), out var view) && view.Exists() && view.IsVisible;

    private bool IsOpen<T>() where T : CoreView, ICoreModal =>
        m_Views.TryGetValue(typeof(T), out var view) && view.Exists() && ((T)view).ModalOpen;
}
