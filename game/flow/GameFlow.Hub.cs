using Veyldrift.Contracts;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private const string HubMusic = "music.hub";

    /// <summary>True while the epilogue plays in the hub, which then has neither its music nor the HUD.</summary>
    public bool CinematicHoldsHub { get; set; }

    public void GoToHub() => TransitionTo(EnterHub);

    /// <summary>Clears this device's own world, so that an online guest sees the host's in its place.</summary>
    public void EnterRemote(Action? build) => TransitionTo(() =>
    {
        LeaveMenus();
        HideHud();
        ClearWorld();
        FlowLog.Safe(build, "remote world");
        SetState(GameState.Remote);
    });

    private void LeaveMenus()
    {
        ResetPauses();
        ClosePanels();
        HidePause();
    }

    private void EnterHub()
    {
        LeaveMenus();
        if (m_HubBuilt && State == GameState.Title)
        {
            DespawnHero();
            KeepVigil(false);
        }
        else
        {
            RebuildHubWorld();
        }

        SpawnHubPlayer();
        SetHubLighting(missedFor: "hub lighting");
        if (!CinematicHoldsHub)
            PlayMusic(HubMusic);
        ShowHud(!CinematicHoldsHub, missedFor: "hub hud");
        SetState(GameState.Hub);
    }

    /// <summary>Where the player lands when a run does not start.</summary>
    private void EnterHubFallback()
    {
        RebuildHubWorld();
        SpawnHubPlayer();
        SetHubLighting();
        PlayMusic(HubMusic);
        ShowHud();
        SetState(GameState.Hub);
    }

    private void SpawnHubPlayer()
    {
        IPlayer? hero = null;
        void Spawn(IPlayerFactory factory) => hero = factory.Spawn(ResolveClass(SelectedClass()), m_HubSpawn, runOrNull: null);

        Call<IPlayerFactory>(Spawn, "IPlayerFactory.Spawn (hub)", missedFor: "spawn hub hero");
        if (hero.Exists() && GameServices.Get<ICameraRig>() is { } rig)
            rig.Follow(hero.Transform, snap: true);
        else
            LookAtHubSpawn();
    }
}
