using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

/// <summary>Marks the control that a gamepad's focus begins with on its screen.</summary>
public sealed class UIPadDefault : Component
{
    /// <summary>Moves the mark that a screen keeps, or takes it away for none.</summary>
    public static void Set([NotNullIfNotNull(nameof(target))] ref UIPadDefault? mark, Component? target)
    {
        if (mark.Exists())
            mark.Enabled = false;

        mark = target.Exists() ? target.SceneObject.GetOrAdd<UIPadDefault>() : null;
        if (mark.Exists())
            mark.Enabled = true;
    }
}
