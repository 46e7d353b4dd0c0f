using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Somebody in the town who opens a panel.</summary>
/// <param name="NpcSet">The figure's pictures.</param>
/// <param name="TextId">Names its name, role and lines.</param>
/// <param name="RescueId">The captive who must have been freed before; none for those who were always there.</param>
internal sealed record HubStation(string NpcSet, Vector2Int Cell, string TextId, HubPanel Panel, string? RescueId = null)
{
    public string NameKey => $"ui.dungeon.npc.{TextId}.name";

    public string RoleKey => $"ui.dungeon.npc.{TextId}.role";
}
