namespace Veyldrift.UI;

/// <summary>How a tween gets from 0 to 1. The back eases swing beyond an end.</summary>
public enum CoreEase { Linear, OutQuad, OutCubic, InCubic, InOutSine, OutBack, InBack }
