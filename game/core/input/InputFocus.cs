namespace Veyldrift.Contracts;

/// <summary>
/// Who has the players' input: the heroes in the world, or the uppermost of all that lies over it. Nobody has to be told. Whoever reads a
/// key, a button or a stick asks here first, and so does whatever wants to open.
/// </summary>
public static class InputFocus
{
    /// <summary>
    /// By then, whoever presses twice out of habit has done so. What cannot be undone, and a question that comes up under the hands of a player
    /// in the world, hear no press before. In real seconds.
    /// </summary>
    public const float HabitSeconds = 1.1f;

    /// <summary>Who presses again so soon has not looked what the second press would do. In real seconds.</summary>
    public const float DoublePressSeconds = 0.4f;

    /// <summary>Whoever has walked so far since then means what they stand before now.</summary>
    public const float OtherPlace = 1f;

    // The frame in which a press opens or closes something, and the next, in which the buttons on the screen are heard.
    private const int SpentFrames = 2;

    private static readonly List<ICover> s_Covers = [];
    private static ICover? s_Top;
    private static Cover s_Cover;
    private static int? s_ChangedFrame;
    private static double s_ChangedAt;

    /// <summary>None while the world has the input.</summary>
    public static ICover? Top
    {
        get
        {
            Look();
            return s_Top;
        }
    }

    /// <summary>What the uppermost is to the players.</summary>
    public static Cover Cover
    {
        get
        {
            Look();
            return s_Cover;
        }
    }

    /// <summary>Whom the uppermost listens to; in the world each player has a hero.</summary>
    public static Asked Asks => Top.OrNone() is { } top ? top.Asks : Asked.Everyone;

    /// <summary>The uppermost is for the player to answer whom it asks.</summary>
    public static bool IsPersonal => Top.OrNone() is { IsPersonal: true };

    /// <summary>How long the uppermost has been there, or the world without anything over it. In real seconds.</summary>
    public static float SecondsOnTop
    {
        get
        {
            Look();
            return (float)(Clock.PreciseRealTime - s_ChangedAt);
        }
    }

    /// <summary>Whom a question asks that is put now: whoever's hero acts, or whom the view asks that it comes from.</summary>
    public static Asked AsksNext => Party.Friend.IsActing ? Asked.Friend : IsInWorld ? Asked.Host : Asks;

    /// <summary>Nothing lies over the world, and something may open.</summary>
    public static bool IsInWorld => Cover == Cover.None;

    /// <summary>This frame's presses have opened or closed something, and do nothing else.</summary>
    public static bool IsPressSpent
    {
        get
        {
            Look();
            return Clock.Frame - s_ChangedFrame < SpentFrames;
        }
    }

    /// <summary>The heroes on this device follow their players.</summary>
    public static bool HeroesHear => IsInWorld && !IsPressSpent;

    /// <summary>The view lies on top, and did so before the press.</summary>
    public static bool Hears(ICover view) => ReferenceEquals(Top, view) && !IsPressSpent;

    /// <summary>Like <see cref="AsksNext"/>, for a view that comes up now and may already count as open itself.</summary>
    public static Asked AskedBy(ICover view)
    {
        if (Party.Friend.IsActing)
            return Asked.Friend;

        return FindTop(besides: view, out _).OrNone() is { } below ? below.Asks : Asked.Host;
    }

    /// <summary>Lets a view take part for as long as it exists.</summary>
    public static void Add(ICover view) => s_Covers.Add(view);

    internal static void ResetStatics()
    {
        s_Covers.Clear();
        s_Top = null;
        s_Cover = Cover.None;
        s_ChangedFrame = null;
        s_ChangedAt = 0.0;
    }

    private static void Look()
    {
        var top = FindTop(besides: null, out var cover);
        if (ReferenceEquals(top, s_Top) && cover == s_Cover)
            return;

        s_Top = top;
        s_Cover = cover;
        s_ChangedFrame = Clock.Frame;
        s_ChangedAt = Clock.PreciseRealTime;
    }

    private static ICover? FindTop(ICover? besides, out Cover cover)
    {
        ICover? top = null;
        cover = Cover.None;
        for (int i = s_Covers.Count - 1; i >= 0; i--)
        {
            var view = s_Covers[i];
            if (!view.Exists())
            {
                s_Covers.RemoveAt(i);
                continue;
            }

            var own = view.Cover;
            if (own == Cover.None || ReferenceEquals(view, besides) || (top.Exists() && !LiesAbove(view.Area, top.Area)))
                continue;

            top = view;
            cover = own;
        }

        return top;
    }

    private static bool LiesAbove(UIRect? area, UIRect? other) => other.Exists() && (!area.Exists() || area.LiesAbove(other));
}
