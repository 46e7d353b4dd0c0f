using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Core;

/// <summary>Everything that runs before the first frame, stage by stage.</summary>
public static class Startup
{
    public static StartStages Stages { get; } = new()
    {
        Resets =
        [
            DrawLayers.ResetStatics,
            EventBus.ResetStatics,
            GameServices.ResetStatics,
            Loc.ResetStatics,
            Shaders.ResetStatics,
        ],
    };
}
