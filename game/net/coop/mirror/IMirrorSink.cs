namespace Veyldrift.Net.Mirror;

/// <summary>Takes the mirror's finished messages to the guest. The capture uses its buffers again, so both calls copy what they keep.</summary>
public interface IMirrorSink
{
    void SendReliable(byte[] buffer, int length);

    void SendUnreliable(byte[] buffer, int length);
}
