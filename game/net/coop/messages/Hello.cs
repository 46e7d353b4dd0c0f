using Veyldrift.Contracts;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Net;

/// <summary>How a guest introduces itself to the host.</summary>
internal sealed record Hello
{
    private const uint ProtocolVersion = 19;
    private const string UsualClass = "knight";
    private const int LongestDevice = 64;

    public uint Protocol { get; init; }

    /// <summary>Tells whether both sides number the same pictures alike.</summary>
    public uint Registry { get; init; }

    public string AppVersion { get; init; } = "";

    /// <summary>As received, so it must be cleaned before it is shown.</summary>
    public string PlayerName { get; init; } = "";

    public string ClassId { get; init; } = "";

    public string DeviceId { get; init; } = "";

    /// <summary>Without one the host builds the hero by its own rules.</summary>
    public GuestLoadout? Loadout { get; init; }

    /// <summary>Both sides are the same build of the game.</summary>
    public bool Fits => Protocol == ProtocolVersion && AppVersion == Device.AppVersion && Registry == MirrorAssets.RegistryHash;

    public static Hello OfThisDevice()
    {
        string classId = GameServices.Get<IProgressionService>()?.SelectedClass is { Length: > 0 } selected ? selected : UsualClass;
        return new Hello
        {
            Protocol = ProtocolVersion,
            Registry = MirrorAssets.RegistryHash,
            AppVersion = Device.AppVersion,
            PlayerName = NetIdentity.PlayerName,
            ClassId = classId,
            DeviceId = NetIdentity.DeviceId,
            Loadout = GuestLoadout.Capture(classId),
        };
    }

    /// <summary>A bad loadout counts as none; anything bad before it throws.</summary>
    public static Hello Read(NetReader reader) => new()
    {
        Protocol = reader.UInt(),
        Registry = reader.UInt(),
        AppVersion = reader.String(),
        PlayerName = reader.String(),
        ClassId = reader.String(),
        DeviceId = reader.String(LongestDevice),
        Loadout = reader.Bool() ? ReadLoadout(reader) : null,
    };

    public void Write(NetWriter writer)
    {
        writer.UInt(Protocol);
        writer.UInt(Registry);
        writer.String(AppVersion);
        writer.String(PlayerName);
        writer.String(ClassId);
        writer.String(DeviceId);
        writer.Bool(Loadout is not null);
        Loadout?.Write(writer);
    }

    private static GuestLoadout? ReadLoadout(NetReader reader)
    {
        try
        {
            return GuestLoadout.Read(reader);
        }
        catch (NetReadException)
        {
            return null;
        }
    }
}
