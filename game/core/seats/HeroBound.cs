namespace Veyldrift.Contracts;

/// <summary>Ties an effect to the hero that it follows, so that the guest can pin it to its own predicted hero.</summary>
public sealed class HeroBound : Component
{
    public Transform? Hero { get; set; }

    public static void Set(SceneObject? effect, Transform? hero)
    {
        if (effect.Exists())
            effect.GetOrAdd<HeroBound>().Hero = hero;
    }
}
