namespace Veyldrift.Net;

/// <summary>
/// A channel on the server through which two players hear each other. Once joined it finds its way back by itself, until it is disposed.
/// </summary>
internal sealed class VoiceChannel(string name, string playerName) : IDisposable
{
    private const double RetrySeconds = 5;

    private ServerLink? m_Link;
    private double m_LastCall;
    private bool m_IsCalling;
    private bool m_HasToldFailure;
    private bool m_IsLeft;

    public string Name => name;

    public bool IsJoined { get; private set; }

    public bool HasPartner => m_Link?.Partner is not null;

    /// <summary>Stays when the partner leaves, who may come back.</summary>
    public string? PartnerName { get; private set; }

    /// <summary>Ends early, without an error, when the channel is disposed meanwhile.</summary>
    /// <exception cref="Exception">The server cannot be reached, or has no place here.</exception>
    public async Task JoinAsync()
    {
        await CallAsync();
        try
        {
            if (m_Link is { } link)
                await link.Opening;
            IsJoined = !m_IsLeft;
        }
        catch (IOException) when (m_IsLeft)
        {
            // The link was closed before it stood.
        }
    }

    /// <summary>Call it every frame.</summary>
    public void Update()
    {
        if (m_Link is { } link)
            Listen(link);

        bool isLost = m_Link is not { IsLost: false };
        if (IsJoined && isLost && !m_IsCalling && Clock.ProcessTime - m_LastCall >= RetrySeconds)
            CallAgain();
    }

    public void Send(ReadOnlySpan<byte> packet)
    {
        if (m_Link?.Partner is { } partner)
            m_Link.Send(partner, packet);
    }

    public void Dispose()
    {
        m_IsLeft = true;
        m_Link?.Dispose();
    }

    private void Listen(ServerLink link)
    {
        link.Update();
        m_HasToldFailure &= !link.IsConnected;
        if (link.PartnerName.Length > 0)
            PartnerName = link.PartnerName;
        while (link.TryTake(out var happened))
        {
            if (happened.Data is { } packet)
                VoicePlayback.Receive(packet);
        }
    }

    private async Task CallAsync()
    {
        m_LastCall = Clock.ProcessTime;
        var seat = await OnlineServer.JoinVoiceAsync(name, playerName);
        if (m_IsLeft)
            return;

        m_Link?.Dispose();
        if (!ServerLink.TryOpen(seat, out m_Link, out string error))
            throw new IOException(error);
    }

    private async void CallAgain()
    {
        m_IsCalling = true;
        try
        {
            await CallAsync();
        }
        catch (Exception failure)
        {
            // Once for each time that the partner is lost.
            if (!m_HasToldFailure)
                Log.Warning($"[Voice] The channel is lost: {failure.GetType().Name}: {failure.Message}");
            m_HasToldFailure = true;
        }

        m_IsCalling = false;
    }
}
