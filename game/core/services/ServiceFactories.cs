namespace Veyldrift.Core;

/// <summary>Where a store's build plugs in its own providers. Live operations use their defaults while these are empty.</summary>
public static class ServiceFactories
{
    /// <summary>Supplies the platform account provider.</summary>
    public static Func<object?>? Platform { get; set; }

    /// <summary>Supplies the analytics sink.</summary>
    public static Func<object?>? Analytics { get; set; }

    internal static void ResetStatics() => Platform = Analytics = null;
}
