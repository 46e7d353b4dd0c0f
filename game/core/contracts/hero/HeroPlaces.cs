namespace Veyldrift.Contracts;

/// <summary>Where the heroes stand, for all that must not hide them. Graphics programs know it, too: mist draws back, and lords pale round them.</summary>
public static class HeroPlaces
{
    private const float CoverAlpha = 0.25f;
    private const float CoverSeconds = 0.12f;

    private static readonly PropertyId s_Heroes = "_Heroes";
    private static readonly Vector2 s_FarAway = new(100000f, 100000f);

    public static void Show(Vector2? first, Vector2? second)
    {
        Vector2 one = first ?? s_FarAway, two = second ?? s_FarAway;
        Graphics.Globals.Set(s_Heroes, new Vector4(one.X, one.Y, two.X, two.Y));
    }

    public static void Show() => Show(Of(Party.Own.Hero), Of(Party.Friend.Hero));

    /// <summary>Where a hero stands, dead or alive.</summary>
    public static Vector2? Of(IPlayer? hero) => hero.Exists() ? hero.Position : null;

    /// <summary>The next alpha of a text or a bar that is drawn over the fight: faint while it lies on a hero, else 1.</summary>
    public static float Fade(float alpha, Vector2 center, Vector2 halfSize, float deltaTime) =>
        Maths.MoveTowards(alpha, IsOnHero(center, halfSize) ? CoverAlpha : 1f, deltaTime / CoverSeconds);

    private static bool IsOnHero(Vector2 center, Vector2 halfSize)
    {
        foreach (var hero in Party.Standing)
        {
            var overlap = halfSize + HeroBody.HalfSize - Vector2.Abs(center - hero.Position - HeroBody.Chest);
            if (overlap.X > 0f && overlap.Y > 0f)
                return true;
        }

        return false;
    }
}
