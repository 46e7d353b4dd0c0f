using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The sorting layers that the game has registered, from back to front.</summary>
public static class SortingLayers
{
    public const string DefaultName = "Default";

    internal const int MaxCount = 64;

    private static string[] s_Names = [DefaultName];
    private static SortingLayer[] s_Layers = [SortingLayer.Default];
    private static int s_DefaultValue;

    public static ReadOnlySpan<SortingLayer> All => s_Layers;

    /// <summary>On this layer lit materials ignore the lights, so that bars and labels stay readable.</summary>
    public static SortingLayer? Unlit { get; set; }

    /// <summary>Replaces all layers; "Default" must be among them.</summary>
    public static void Register(params string[] backToFront)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(backToFront.Length, MaxCount, nameof(backToFront));
        if (!backToFront.Contains(DefaultName))
            throw new ArgumentException($"The layer '{DefaultName}' is missing.", nameof(backToFront));

        s_Names = [.. backToFront];
        s_Layers = [.. backToFront.Select(SortingLayer.Named)];
        s_DefaultValue = Array.IndexOf(s_Names, DefaultName);
    }

    /// <summary>The layer of exactly this name, else "Default".</summary>
    public static SortingLayer Find(string name) => At(Array.IndexOf(s_Names, name));

    /// <summary>The layer at this place in the order, else "Default".</summary>
    public static SortingLayer At(int value) => (uint)value < (uint)s_Layers.Length ? s_Layers[value] : SortingLayer.Default;

    internal static int ValueOf(SortingLayer layer) =>
        MemoryMarshal.Cast<SortingLayer, int>(All).IndexOf(layer.Id) is >= 0 and var value ? value : s_DefaultValue;

    internal static string NameAt(int value) => s_Names[value];

    internal static void ResetStatics()
    {
        Register(DefaultName);
        Unlit = null;
    }
}
