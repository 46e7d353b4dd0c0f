using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Whoever plays along finds again what they had when the floor began, however often the game is closed in between.</summary>
internal sealed class FriendsLaw(Action<string> report)
{
    private FloorLedger? m_Floor;
    private Account? m_FloorStart;
    private Account? m_Owed;

    public void Look()
    {
        var account = CoopService.SeatInRun is { } seat ? new Account(GameServices.Get<IRunService>()?.HostRun?.Id, seat.Device, Describe(seat)) : null;
        if (m_Owed is { } owed && account is not null && (account.Run, account.Device) == (owed.Run, owed.Device))
        {
            if (account.Holds != owed.Holds)
                report($"The friend had [{owed.Holds}] when the game was closed, and comes back to [{account.Holds}]");
            m_FloorStart = owed;
            m_Owed = null;
        }

        if (Profile.Data.Floor == m_Floor)
            return;

        m_Floor = Profile.Data.Floor;
        m_FloorStart = account;
    }

    /// <summary>Call it before the game is closed. A friend who has not been back since the last time is owed the same.</summary>
    public void Close()
    {
        m_Owed = m_FloorStart ?? m_Owed;
        m_FloorStart = null;
    }

    private static string Describe(FriendSeat seat)
    {
        var run = seat.Run;
        string boons = string.Join(" ", run.Blessings.OrderBy(static boon => boon.Key).Select(static boon => $"{boon.Key} {boon.Value}"));
        return $"{run.Config.ClassId}, {seat.GoldEarned} gold, {run.Keys} keys, {run.Shards} shards, {run.Gems} gems, {string.Join(" ", run.WeaponIds)}, {boons}";
    }

    private sealed record Account(string? Run, string Device, string Holds);
}
