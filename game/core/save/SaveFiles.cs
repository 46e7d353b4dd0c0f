namespace Veyldrift.Save;

/// <summary>The profile file and its backup. A file that failed to read is never overwritten and never becomes the backup.</summary>
internal sealed class SaveFiles
{
    public const string Main = "profile.vds";
    public const string Backup = "profile.bak";

    private readonly HashSet<string> m_Unreadable = [];
    private readonly List<string> m_Replaced = [];
    private bool m_AllUnreadable;

    /// <summary>Where the old files are kept if neither could be read, so that a new profile took their place.</summary>
    public IReadOnlyList<string> Replaced => m_Replaced;

    public SaveData? Read()
    {
        var data = TryRead(Main) ?? TryRead(Backup);
        m_AllUnreadable = data is null && m_Unreadable.Count > 0;
        return data;
    }

    public void Write(SaveData data)
    {
        byte[] content = SaveFormat.Seal(data);
        foreach (string name in m_Unreadable.ToArray())
        {
            if (DataFolder.Has(name))
                KeepAside(name);
            m_Unreadable.Remove(name);
        }

        DataFolder.Write(Main, content, Backup);
    }

    /// <summary>Takes the record as it is now, and leaves the slow rest to another thread.</summary>
    public Task WriteLater(SaveData data)
    {
        if (m_Unreadable.Count > 0)
        {
            Write(data);
            return Task.CompletedTask;
        }

        byte[] json = Json.WriteBytes(data);
        return DataFolder.WriteLater(Main, () => SaveFormat.Seal(json), Backup);
    }

    private void KeepAside(string name)
    {
        string keptAs = DataFolder.MoveAside(name);
        Log.Warning($"[Profile] The unreadable {name} is kept as {keptAs}.");
        if (m_AllUnreadable)
            m_Replaced.Add(DataFolder.PathOf(keptAs));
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
