using Veyldrift.Contracts;

namespace Veyldrift.Meta;

/// <summary>Gives the friend's seat boons and potions of its own, for as long as it is open.</summary>
public static class FriendSeatServices
{
    private static BlessingService? s_Blessings;
    private static PotionService? s_Potions;

    public static void Install()
    {
        Party.SeatOpened += OnSeatOpened;
        Party.SeatClosed += OnSeatClosed;
        Party.FriendSpawned += OnFriendSpawned;
    }

    internal static void ResetStatics()
    {
        s_Blessings = null;
        s_Potions = null;
    }

    private static void OnSeatOpened()
    {
        OnSeatClosed();
        s_Blessings = new BlessingService(isFriend: true);
        s_Blessings.RestoreActive(Party.Friend.Run);
        Party.Friend.Serve<IBlessingService>(s_Blessings);

        s_Potions = new SceneObject("[CompanionPotions]").Add<PotionService>();
        Party.Friend.Serve<IPotionService>(s_Potions);
    }

    private static void OnSeatClosed()
    {
        s_Blessings?.ClearRun();
        s_Blessings = null;
        Party.Friend.Serve<IBlessingService>(null);

        if (s_Potions.Exists())
            s_Potions.SceneObject.Destroy();
        s_Potions = null;
        Party.Friend.Serve<IPotionService>(null);
    }

    /// <summary>A hero who is made anew in the middle of a run must not gain health by its boons.</summary>
    private static void OnFriendSpawned(IPlayer friend)
    {
        float health = friend.Health.Normalized;
        using (Party.Act(friend))
            s_Blessings?.ReapplyTo(friend);
        friend.Health.SetShare(health);
        if (s_Potions.Exists())
            s_Potions.GoOn(friend);
    }
}
