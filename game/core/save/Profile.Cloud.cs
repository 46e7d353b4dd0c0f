namespace Veyldrift.Save;

public static partial class Profile
{
    /// <summary>Gzipped JSON, neither encrypted nor signed.</summary>
    public static byte[] ExportForCloud() => SaveFormat.Pack(Data);

    /// <summary>None for anything that is no cloud copy. The record is not migrated yet.</summary>
    public static SaveData? ParseCloud(byte[] bytes)
    {
        try
        {
            return SaveFormat.Unpack(bytes);
        }
        catch (Exception exception)
        {
            Log.Warning($"[Profile] The cloud copy cannot be read: {exception.Message}");
            return null;
        }
    }

    /// <summary>Takes over a downloaded copy, keeping this device's settings.</summary>
    public static void ReplaceWith(SaveData? cloud)
    {
        if (cloud is not null)
            Adopt(SaveMigrations.Migrate(cloud));
    }

    /// <summary>How far a profile has come, to tell which of two copies to keep.</summary>
    public static long ProgressScore(SaveData? data) => data switch
    {
        null => -1,
        { ProgressEpoch: < CurrentEpoch } => 0,
        _ => data.TotalPlaySeconds / 60
            + data.Classes.Values.Sum(hero => hero is null ? 0L : hero.Level * 100 + hero.RunsCompleted * 50)
            + 10 * data.Counter("runs")
            + data.TotalItems(),
    };
}
