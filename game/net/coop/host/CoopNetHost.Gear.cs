using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Net;

public sealed partial class CoopNetHost
{
    /// <summary>At this pace the guest's game takes any number of them, even on the richest floor.</summary>
    private const double SecondsBetweenGifts = 2.5;

    private readonly GearGifts m_Gifts = new();

    /// <summary>What a guest who is back is given again, one after the other: all at once could be more than its game takes from a host.</summary>
    private Queue<KeyValuePair<uint, string>> m_GiveAgain = [];
    private double m_NextGift;

    public void GiveGear(ItemInstance item)
    {
        string json = NetItem.Write(item);
        SendGear(m_Gifts.Add(json), json);
    }

    private void SendGear(uint key, string json) => SendUi(UiKind.Gear, body =>
    {
        body.VarUInt(GearGifts.Nonce);
        body.VarUInt(key);
        body.String(json);
    });

    private void OnGearAck() => m_Gifts.Acknowledge(m_In.VarUInt(), m_In.VarUInt());

    /// <summary>Sends the next of the gifts that the guest had not acknowledged when it left.</summary>
    private void ResendGear()
    {
        if (Clock.PreciseRealTime < m_NextGift || !m_GiveAgain.TryDequeue(out var gift))
            return;

        m_NextGift = Clock.PreciseRealTime + SecondsBetweenGifts;
        SendGear(gift.Key, gift.Value);
    }

    private void ParkGear() => m_Gifts.Park(m_GuestDevice);

    private void TakeParkedGear()
    {
        m_Gifts.TakeParked(m_GuestDevice, CoopService.LastJoinRestored);
        m_GiveAgain = new(m_Gifts.Open);
    }
}
