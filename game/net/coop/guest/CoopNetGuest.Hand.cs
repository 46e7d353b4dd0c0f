using System.Text.Json;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Net;

// The hero's weapons, boons and curses, which the host keeps.
public sealed partial class CoopNetGuest
{
    private const int MostBoonKinds = 255;

    /// <summary>What the hero's hands were last filled with, as the host tells it.</summary>
    private (string, string, string, string) m_ToldHand;

    private void OnHand()
    {
        uint version = m_In.VarUInt();
        string first = m_In.String(), second = m_In.String();
        string firstId = m_In.String(), secondId = m_In.String();
        int activeSlot = Math.Min(m_In.Byte(), (byte)1);

        // The player may have drawn the other weapon meanwhile.
        var told = (first, second, firstId, secondId);
        if (m_Hand is not null && told == m_ToldHand)
        {
            m_HandVersion = version;
            return;
        }

        m_ToldHand = told;
        TakeHand(version, ReadWeapon(firstId, first), ReadWeapon(secondId, second), activeSlot);
    }

    private void OnBoons()
    {
        int count = m_In.Count(MostBoonKinds);
        GuestSeat.Boons.Clear();
        for (; count > 0; count--)
        {
            string id = m_In.String();
            int stacks = (int)Math.Min(m_In.VarUInt(), byte.MaxValue);
            if (ContentDB.Blessings.Has(id))
                GuestSeat.Boons[id] = stacks;
        }

        GuestSeat.RaiseChanged();
    }

    /// <summary>What laid them on the hero is known to the host alone.</summary>
    private static void OnCurses(List<StatMod> curses)
    {
        if (GuestSeat.Run is { } run)
            run.Curses = new() { [""] = curses };
    }

    /// <param name="json">How the weapon was rolled; without it, or if it makes no sense here, the plain weapon will do.</param>
    private static WeaponDef? ReadWeapon(string id, string json)
    {
        try
        {
            if (NetWeapon.Read(json) is { } rolled)
                return rolled;
        }
        catch (JsonException exception)
        {
            Log.Warning($"[Net] Bad weapon from the host: {exception.Message}");
        }

        return ContentDB.Weapons.TryGet(id, out var weapon) ? weapon : null;
    }
}
