using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>The chest of a slain lord that still stands closed when the party is an act further.</summary>
internal sealed class ChestWatch(Session session) : Watch(session)
{
    private int? m_WaitsOnFloor;

    public override void Look()
    {
        if (GameServices.Get<IRunService>() is not { InRun: true, HostRun.GlobalFloor: var floor })
            m_WaitsOnFloor = null;
        else if (m_WaitsOnFloor is { } last && last != floor)
            Leave(floor);
        else
            m_WaitsOnFloor = GameServices.Get<ILootService>()?.HasLordsChest == true ? floor : null;
    }

    private void Leave(int floor)
    {
        Report($"The lord's chest stayed closed on the way to floor {floor}");
        m_WaitsOnFloor = null;
    }
}
