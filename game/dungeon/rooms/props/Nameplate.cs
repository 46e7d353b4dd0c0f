namespace Veyldrift.Dungeon;

/// <summary>A name that floats over someone or something and fades with the distance to the heroes.</summary>
public sealed class Nameplate : Component
{
    public const float UsualShowDistance = 5.5f;

    /// <summary>Hides every label.</summary>
    public static bool Suppressed { get; set; }

    public static Nameplate Create(
        SceneObject parent, string locKey, Vector2 localOffset, Color color, float size,
        string? subtitleKey = null, float showDistance = UsualShowDistance)
    {
        var holder = new SceneObject(nameof(Nameplate), parent);
        holder.Transform.LocalPosition = localOffset;
        return holder.Add<Nameplate>();
    }

    /// <summary>Writes the text anew, in the current language.</summary>
    public void Refresh() { }

    internal static void ResetStatics() => Suppressed = false;
}
