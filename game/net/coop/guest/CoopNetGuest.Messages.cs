using Veyldrift.Contracts;
using Veyldrift.Flow;

namespace Veyldrift.Net;

public sealed partial class CoopNetGuest
{
    /// <summary>The host's hero in the scene mirror; 0 while there is none.</summary>
    private uint m_HostHeroNode;

    /// <summary>What the host has asked while this player's own world was still there. No game asks more in that moment than is kept.</summary>
    private readonly Queue<byte[]> m_Early = [];

    /// <summary>
    /// The screen still fades to black. Only then the player's own run rests, and puts all gear back to how it was when its floor began. What
    /// the host's run does to that gear has to come after.
    /// </summary>
    private bool IsOwnWorldUp => m_View.OrNone() is { IsHeld: true };

    private void HearEarly()
    {
        while (!m_Leaving && !IsOwnWorldUp && m_Early.TryDequeue(out byte[]? message))
            OnMessage(message);
    }

    private void OnMessage(byte[] message)
    {
        try
        {
            m_In.Reset(message);
            Dispatch((CoopMessage)m_In.Byte(), message);
        }
        catch (NetReadException)
        {
            // A message that ends too early or says something impossible is dropped; the game goes on.
        }
    }

    /// <summary>First the host answers whether this player may come in. Until then nothing else counts, and afterwards no such answer.</summary>
    private void Dispatch(CoopMessage kind, byte[] message)
    {
        bool isAnswer = kind is CoopMessage.Welcome or CoopMessage.Refused;
        if (isAnswer == m_Welcomed)
            return;

        switch (kind)
        {
            case CoopMessage.MirrorReliable:
                m_View.OrNone()?.ApplyReliable(message, 0, message.Length);
                break;
            case CoopMessage.MirrorState:
                m_View.OrNone()?.ApplyState(message, 0, message.Length);
                break;
            case CoopMessage.Welcome:
                OnWelcome(m_In.String());
                break;
            case CoopMessage.Refused:
                OnRefused(m_In.String());
                break;
            case CoopMessage.HeroNode:
                m_HostHeroNode = m_In.VarUInt();
                break;
            case CoopMessage.HudSnapshot:
                OnHud(GuestHud.Read(m_In));
                break;
            case CoopMessage.PresentationEvent:
                OnPresentation(message);
                break;
            case CoopMessage.UiRequest when IsOwnWorldUp:
                if (m_Early.Count < MostWaitingEvents)
                    m_Early.Enqueue(message);
                break;
            case CoopMessage.UiRequest:
                OnUi((UiKind)m_In.Byte());
                break;
            case CoopMessage.WallGrid:
                if (NetWalls.Read(m_In, out var bounds, out byte[] solid))
                    m_World.OrNone()?.SetWalls(bounds, solid);
                break;
            case CoopMessage.PropBoxes:
                var boxes = NetProps.Read(m_In, out bool[] stopsShots);
                m_World.OrNone()?.SetProps(boxes, stopsShots);
                break;
            case CoopMessage.VoiceChannel:
                OnlineVoice.Join(m_In.String(), NetIdentity.PlayerName);
                break;
            case CoopMessage.HeroCmd:
                Follow(HeroCommand.Read(m_In));
                break;
            case CoopMessage.MapUpdate:
                OnMap();
                break;
            case CoopMessage.FoeList:
                NetFoes.Read(m_In, GuestSeat.Foes);
                PlaceFoes();
                break;
        }
    }

    private void OnMap()
    {
        if (m_Map is null)
        {
            m_Map = new GuestMap();
            m_Map.RoomEntered += static (type, isFirstVisit) => FlowRuntime.Tutorial.OrNone()?.RemoteRoomEntered(type, isFirstVisit);
        }

        m_Map.Read(m_In);
        GuestSeat.Map = m_Map;
    }

    private NetWriter Begin(CoopMessage message)
    {
        m_Out.Reset();
        m_Out.Byte((byte)message);
        return m_Out;
    }

    private void Send(NetChannel channel) => m_Transport.Send(HostPeer, channel, m_Out.Written);
}
