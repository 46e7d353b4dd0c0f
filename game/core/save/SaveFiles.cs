namespace Veyldrift.Save;

/// <summary>The profile file and its backup. A file that failed to read is never overwritten and never becomes the backup.</summary>
internal sealed class SaveFiles
{
    public const string Main = "profile.vds";
    public const string Backup = "profile.bak";

    private readonly HashSet<string> m_Unreadable = [];

    public SaveData? Read() => TryRead(Main) ?? TryRead(Backup);

    public void Write(SaveData data)
    {
        byte[] content = SaveFormat.Seal(data);
        foreach (string name in m_Unreadable.ToArray())
        {
            if (DataFolder.Has(name))
                Log.Warning($"[Profile] The unreadable {name} is kept as {DataFolder.MoveAside(name)}.");
            m_Unreadable.Remove(name);
        }

        DataFolder.Write(Main, content, Backup);
    }

    private SaveData? TryRead(string name)
    {
        if (!DataFolder.Has(name))
            return null;

        try
        {
            if (SaveFormat.Unseal(DataFolder.ReadBytes(name)) is { } data)
                return data;
        }
        catch (Exception exception)
        {
            Log.Warning($"[Profile] Failed reading {DataFolder.PathOf(name)}: {exception.Message}");
        }

        m_Unreadable.Add(name);
        return null;
    }
}
