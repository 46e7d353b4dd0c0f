namespace Veyldrift.Engine;

/// <summary>What is fixed before any game code runs.</summary>
public sealed record HostOptions
{
    public string Title { get; init; } = "";

    public Vector2Int Size { get; init; } = new(1280, 720);

    /// <summary>The size was asked for by name, and the game's own settings are to leave the window alone.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>Without a window there is no graphics device and no sound device either.</summary>
    public bool HasWindow { get; init; } = true;

    /// <summary>Where the game keeps its files; none means a throwaway folder that ends with the host.</summary>
    public string? DataFolder { get; init; }

    public string ResourceFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Where installed fonts are looked for; none means the system's folders, or no folder at all without a window.</summary>
    public IReadOnlyList<string>? FontFolders { get; init; }

    /// <summary>The log goes to its file in any case.</summary>
    public bool LogsToConsole { get; init; } = true;

    /// <summary>Seed of <see cref="SharedRandom"/>.</summary>
    public int? Seed { get; init; }

    public bool IsPhoneForm { get; init; }

    public bool IsHandheld { get; init; }

    /// <summary>The left mouse button is a touch.</summary>
    public bool MouseIsTouch { get; init; }

    /// <summary>The safe area in picture pixels; none means the whole picture.</summary>
    public Rect? SafeArea { get; init; }

    /// <summary>Where the real clocks come from.</summary>
    internal TimeProvider Time { get; init; } = TimeProvider.System;

    public bool IsDevelopment { get; init; }
#if DEBUG
        = true;
#endif
}
