using Veyldrift.Data;

namespace Veyldrift.Dungeon;

internal enum StormKind { Sandstorm, Thunderstorm, Blizzard, Eruption, Fog }

/// <summary>The storm that a biome has, and how it looks.</summary>
/// <param name="Edge">The colour of the view's rim.</param>
/// <param name="Haze">The colour over all of the view.</param>
/// <param name="Darkness">0..1: how much of the light it takes.</param>
/// <param name="Flash">The whole screen flashes so when it breaks out and when it ends.</param>
internal sealed record Storm(StormKind Kind, Color Edge, Color Haze, float Darkness, Color Flash)
{
    private static readonly Storm s_Sandstorm = new(
        StormKind.Sandstorm, new(0.86f, 0.66f, 0.3f, 0.88f), new(0.9f, 0.72f, 0.42f, 0.24f), 0.2f, new(1f, 0.85f, 0.55f, 0.55f))
    {
        Air = (AmbientKind.Sand, Rate: 6f, Speed: 2.6f),
    };

    private static readonly Storm s_Thunderstorm = new(
        StormKind.Thunderstorm, new(0.12f, 0.16f, 0.26f, 0.85f), new(0.4f, 0.48f, 0.62f, 0.12f), 0.45f, new(0.9f, 0.95f, 1f, 0.6f))
    {
        Air = (AmbientKind.Rain, Rate: 4.5f, Speed: 1.7f),
    };

    private static readonly Storm s_Blizzard = new(
        StormKind.Blizzard, new(0.66f, 0.76f, 0.9f, 0.9f), new(0.82f, 0.9f, 1f, 0.26f), 0.1f, new(1f, 1f, 1f, 0.6f))
    {
        Air = (AmbientKind.Snow, Rate: 6f, Speed: 2.4f),
    };

    private static readonly Storm s_Eruption = new(
        StormKind.Eruption, new(0.32f, 0.06f, 0.02f, 0.75f), new(0.9f, 0.32f, 0.1f, 0.1f), 0.25f, new(1f, 0.55f, 0.2f, 0.5f))
    {
        Air = (AmbientKind.Embers, Rate: 4f, Speed: 1.8f),
    };

    private static readonly Storm s_Fog = new(
        StormKind.Fog, new(0.09f, 0.15f, 0.14f, 0.94f), new(0.3f, 0.42f, 0.38f, 0.2f), 0.4f, new(0.7f, 0.85f, 0.8f, 0.4f));

    /// <summary>How much thicker and faster the particles of the biome's air fly, if they do.</summary>
    public (AmbientKind Kind, float Rate, float Speed)? Air { get; private init; }

    public string WarningKey => Kind switch
    {
        StormKind.Sandstorm    => "event.sandstorm.warn",
        StormKind.Thunderstorm => "event.thunderstorm.warn",
        StormKind.Blizzard     => "event.blizzard.warn",
        StormKind.Eruption     => "event.eruption.warn",
        _                      => "event.fog.warn",
    };

    public string WarningSound => Kind switch
    {
        StormKind.Eruption     => "sfx.explosion",
        StormKind.Thunderstorm => "sfx.lightning",
        _                      => "sfx.ice",
    };

    public static Storm? Of(string? biomeId) => biomeId switch
    {
        "wastes"                  => s_Sandstorm,
        "stormspire" or "citadel" => s_Thunderstorm,
        "frost"                   => s_Blizzard,
        "cinder" or "reach"       => s_Eruption,
        "mire"                    => s_Fog,
        _                         => null,
    };
}
