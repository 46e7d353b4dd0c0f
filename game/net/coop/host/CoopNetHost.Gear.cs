using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Net;

public sealed partial class CoopNetHost
{
    private readonly GearGifts m_Gifts = new();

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

    /// <summary>Sends the gifts again that have not been acknowledged.</summary>
    private void ResendGear()
    {
        foreach (var (key, json) in m_Gifts.Open)
            SendGear(key, json);
    }

    private void ParkGear() => m_Gifts.Park(m_GuestDevice);

    private void TakeParkedGear() => m_Gifts.TakeParked(m_GuestDevice, CoopService.LastJoinRestored);
}
