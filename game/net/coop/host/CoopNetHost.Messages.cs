using Veyldrift.Player;

namespace Veyldrift.Net;

public sealed partial class CoopNetHost
{
    private void OnMessage(byte[] message)
    {
        try
        {
            m_In.Reset(message);
            Dispatch((CoopMessage)m_In.Byte());
        }
        catch (NetReadException)
        {
            // A message that ends too early or says something impossible is dropped; the game goes on.
        }
    }

    /// <summary>Until the guest is admitted, only its introduction counts.</summary>
    private void Dispatch(CoopMessage kind)
    {
        switch (kind)
        {
            case CoopMessage.Password:
                OnPassword();
                break;
            case CoopMessage.Hello:
                OnHello();
                break;
            case CoopMessage.Intent when m_Joined:
                OnIntent();
                break;
            case CoopMessage.SetClass when m_Joined:
                CoopService.SetGuestClass(m_In.String());
                break;
            case CoopMessage.Answer when m_Joined:
                OnAnswer();
                break;
            case CoopMessage.LoadoutUpdate when m_Joined:
                CoopService.UpdateGuestLoadout(GuestLoadout.Read(m_In));
                break;
            case CoopMessage.BagState when m_Joined:
                m_Bag?.Read(m_In);
                break;
            case CoopMessage.GearAck when m_Joined:
                OnGearAck();
                break;
        }
    }
}
