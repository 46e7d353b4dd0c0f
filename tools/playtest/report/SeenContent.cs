using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>What plays have met of the game's content. It adds up in a file, over as many plays as share it.</summary>
internal sealed class SeenContent
{
    private readonly string m_File;
    private readonly HashSet<string> m_Seen;

    /// <param name="file">One name a line; it need not exist.</param>
    public SeenContent(string file)
    {
        m_File = file;
        m_Seen = File.Exists(file) ? [.. File.ReadLines(file)] : [];
    }

    /// <summary>Several plays may write to the file at the same time.</summary>
    public void Add(string kind, string id)
    {
        if (m_Seen.Add($"{kind} {id}"))
            File.AppendAllText(m_File, $"{kind} {id}\n");
    }

    /// <summary>What nobody has met, one kind a line.</summary>
    public string Missing() => string.Join('\n',
        Missing("enemy", ContentDB.Enemies.All.Select(static enemy => enemy.Id)),
        Missing("boss", ContentDB.Bosses.All.Select(static boss => boss.Id)),
        Missing("room", Enum.GetNames<RoomType>().Concat(Enum.GetNames<RoomVariant>()).Except([nameof(RoomVariant.Default)])),
        Missing("weapon", ContentDB.Weapons.All.Select(static weapon => weapon.Id)),
        Missing("boon", ContentDB.Blessings.All.Select(static boon => boon.Id)),
        Missing("skill", ContentDB.Skills.All.Select(static skill => skill.Id)));

    private string Missing(string kind, IEnumerable<string> ids)
    {
        string[] all = [.. ids];
        string[] missing = [.. all.Where(id => !m_Seen.Contains($"{kind} {id}"))];
        return $"never met, {kind} ({missing.Length} of {all.Length}): {string.Join(", ", missing)}";
    }
}
