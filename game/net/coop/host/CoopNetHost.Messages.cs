using Veyldrift.Player;

namespace Veyldrift.Net;

public sealed partial class CoopNetHost
{
    // What the guest has told last of its hero, which is made anew once a frame at most: a guest could tell it without end.
    private string? m_NewClass;
    private GuestLoadout? m_NewBuild;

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

    /// <summary>Until the guest is admitted, only its introduction counts, and afterwards no other one.</summary>
    private void Dispatch(CoopMessage kind)
    {
        switch (kind)
        {
            case CoopMessage.Password:
                OnPassword();
                break;
            case CoopMessage.Hello when !m_Joined:
                OnHello();
                break;
            case CoopMessage.Intent when m_Joined:
                OnIntent();
                break;
            case CoopMessage.SetClass when m_Joined:
                m_NewClass = m_In.String();
                break;
            case CoopMessage.Answer when m_Joined:
                OnAnswer();
                break;
            case CoopMessage.LoadoutUpdate when m_Joined:
                m_NewBuild = GuestLoadout.Read(m_In) ?? m_NewBuild;
                break;
            case CoopMessage.BagState when m_Joined:
                m_Bag?.Read(m_In);
                break;
            case CoopMessage.GearAck when m_Joined:
                OnGearAck();
                break;
        }
    }

    private void RemakeGuestHero()
    {
        CoopService.SetGuestClass(m_NewClass);
        CoopService.UpdateGuestLoadout(m_NewBuild);
        ForgetNewHero();
    }

    private void ForgetNewHero() => (m_NewClass, m_NewBuild) = (null, null);
}
