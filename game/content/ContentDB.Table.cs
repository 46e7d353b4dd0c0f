using System.Diagnostics.CodeAnalysis;
using Veyldrift.Localization;

namespace Veyldrift.Data;

public static partial class ContentDB
{
    /// <summary>The rows of one kind, by id. Ids are case-sensitive.</summary>
    public sealed class Table<T>(string name) where T : Def
    {
        private readonly Dictionary<string, T> m_Map = new(StringComparer.Ordinal);
        private readonly List<T> m_All = [];
        private readonly HashSet<string> m_Warned = new(StringComparer.Ordinal);

        /// <summary>In the order of registration, which lists show and seeded rolls depend on.</summary>
        public IReadOnlyList<T> All => m_All;

        public int Count => m_All.Count;

        public bool Has([NotNullWhen(true)] string? id) => TryGet(id, out _);

        public bool TryGet([NotNullWhen(true)] string? id, [NotNullWhen(true)] out T? def) => m_Map.TryGetValue(id ?? "", out def);

        /// <summary>For ids that ought to exist: an unknown one is warned about, once.</summary>
        public T? Get(string? id)
        {
            if (!TryGet(id, out var def) && !string.IsNullOrEmpty(id) && m_Warned.Add(id))
                Log.Warning($"[ContentDB] {name}: unknown id '{id}'");
            return def;
        }

        /// <summary>Returns the row it was given, also when it had to refuse it.</summary>
        public T Add(T def)
        {
            if (def is not { Id.Length: > 0 })
                Log.Error($"[ContentDB] {name}: def without id");
            else if (m_Map.TryAdd(def.Id, def))
                m_All.Add(def);
            else
                Log.Error($"[ContentDB] {name}: duplicate id '{def.Id}'");
            return def;
        }

        public void Clear()
        {
            m_Map.Clear();
            m_All.Clear();
            m_Warned.Clear();
        }

        /// <summary>A row that the fill is still completing; a mistyped id is a programming error here.</summary>
        internal T this[string id] => m_Map[id];

        /// <summary>Registers a row's English texts.</summary>
        internal T Text(string id, string englishName, string? desc = null, string? flavor = null)
        {
            var def = this[id];
            Loc.AddDefault(def.NameKey, englishName);
            Loc.AddDefault(def.DescKey, desc);
            Loc.AddDefault(def.FlavorKey, flavor);
            return def;
        }
    }
}
