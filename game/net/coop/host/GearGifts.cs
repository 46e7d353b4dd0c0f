using System.Security.Cryptography;

namespace Veyldrift.Net;

/// <summary>
/// The gear that the guest has been given and has not yet said it keeps. A guest who loses the connection and comes back is given it again,
/// under the same number, so that it keeps every piece just once.
/// </summary>
internal sealed class GearGifts
{
    private static uint s_Nonce;

    // Runs on when the game is closed and opened again: the guest keeps only what has a new number.
    private static uint s_LastKey;

    // By device, what a guest had not acknowledged when it left.
    private static readonly Dictionary<string, List<KeyValuePair<uint, string>>> s_Parked = [];

    private readonly SortedDictionary<uint, string> m_Open = [];

    /// <summary>Tells this start of the host's game from others, whose gifts have the same keys.</summary>
    public static uint Nonce => s_Nonce != 0 ? s_Nonce : s_Nonce = (uint)RandomNumberGenerator.GetInt32(1, int.MaxValue);

    /// <summary>The gifts, as text, by their keys.</summary>
    public IReadOnlyCollection<KeyValuePair<uint, string>> Open => m_Open;

    /// <summary>Returns the gift's key, which is never 0.</summary>
    public uint Add(string item)
    {
        s_LastKey = Math.Max(1, unchecked(s_LastKey + 1));
        m_Open[s_LastKey] = item;
        return s_LastKey;
    }

    public void Acknowledge(uint nonce, uint key)
    {
        if (nonce == Nonce)
            m_Open.Remove(key);
    }

    public void Park(string device)
    {
        if (m_Open.Count > 0)
            s_Parked[device] = [.. m_Open];
        m_Open.Clear();
    }

    /// <summary>The parked gifts are for the device that left them, if it is back in its old seat, and for nobody otherwise.</summary>
    public void TakeParked(string device, bool isBackInSeat)
    {
        m_Open.Clear();
        if (!s_Parked.Remove(device, out var parked) || !isBackInSeat)
            return;

        foreach (var (key, item) in parked)
            m_Open[key] = item;
    }

    internal static void ResetStatics()
    {
        s_Nonce = s_LastKey = 0;
        s_Parked.Clear();
    }
}
