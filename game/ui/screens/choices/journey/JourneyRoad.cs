/*
 * Builds the whole road on the track in its constructor: past acts, the cleared act with its lord,
 * the dotted passage with the portal, and the next act. Places are worked out once from the
 * numbers of floors, and LordX and AheadX tell the screen where the walk begins and ends. Later
 * the screen only lights nodes and dots, and fades in the portal and Ahead.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

/// <summary>The road from the first floor of a cleared act to the lord of the next one. Lengths count from that first floor.</summary>
internal sealed class JourneyRoad
{
    private const int MostFloors = 5;
    private const int MostPastActs = 5;
    private const float FloorGap = 44f;
    private const float LordGap = 56f;
    private const float PassageLength = 136f;
    private const float PastGap = 34f;
    private const float DotGap = 9f;
    private const float LineHeight = 2f;

    private static readonly Color s_AheadLordRim = new(0.45f, 0.14f, 0.16f);

    private readonly UIRect m_Track;
    private readonly List<Image> m_Dots = [];

    /// <param name="track">Is emptied first.</param>
    public JourneyRoad(UIRect track, ActJourney journey, Color from, Color to)
    {
        m_Track = track;
        UIKit.DestroyChildren(track);
        // At least one floor, since the scene lights the first one, and at most five: an act of
        // eight shows as five, numbered 1 to 5.
        int floors = Math.Clamp(journey.Floors, 1, MostFloors);
        // Five floors put the lord at 44 * 4 + 56 = 232 and the next act at 368; one floor puts
        // them at 56 and 192.
        LordX = FloorGap * (floors - 1) + LordGap;
        AheadX = LordX + PassageLength;

        AddLine(track, 0f, LordX, from.WithAlpha(0.55f), "RoadDone");
        // The passage has a fixed length, so there are 13 dots whatever the number of floors; with
        // LordX at 232 they run from 248 to 356.
        for (float x = LordX + 16f; x < AheadX - 10f; x += DotGap)
            m_Dots.Add(AddDot(x));
        AddPastActs(journey.FromAct);
        // Has no sprite and no alpha yet: the screen's Show sets the picture, and ShowWayAhead
        // brings it in.
        Portal = CoreWidgets.SpriteImage(track, null, to.WithAlpha(0f), "Portal");
        Portal.Rect.Place(Anchor.Middle, new(116f, 116f), new((LordX + AheadX) / 2f, 54f));

        Floors = AddFloors(track, 0f, floors);
        LordNode = new JourneyNode(track, LordX, JourneyNode.LordSize);
        Lord = new LordMedallion(track, LordX, FallenLordOf(journey), isAhead: false);
        AddCaption(track, LordX / 2f, journey.FromAct, journey.FromBiome, from);

        // Must stand before AddActAhead, which hangs everything in it. One alpha then hides or
        // shows the whole act.
        Ahead = UIKit.Rect(track, "Ahead").Add<FadeGroup>();
        Ahead.Alpha = 0f;
        AddActAhead(Math.Clamp(journey.NextFloors, 1, MostFloors), journey, to);
    }

    public float LordX { get; }

    /// <summary>Where the next act begins.</summary>
    public float AheadX { get; }

    public JourneyNode[] Floors { get; }

    public JourneyNode LordNode { get; }

    public LordMedallion Lord { get; }

    public Image Portal { get; }

    /// <summary>All of the next act, unseen at first.</summary>
    public FadeGroup Ahead { get; }

    public JourneyNode FirstFloorAhead { get; private set; } = null!;

    /// <summary>
    /// The subtitle and the medallion both ask here, so they name the same lord. Falls back on the
    /// boss of the cleared biome and may still be null.
    /// </summary>
    public static BossDef? FallenLordOf(ActJourney journey) => journey.Fallen ?? LordOf(journey.FromBiome);

    /// <summary>Marks the way up to there.</summary>
    public void LightDots(float x, Color color)
    {
        foreach (var dot in m_Dots)
        {
            if (dot.Rect.AnchoredPosition.X <= x)
                dot.Color = color.WithAlpha(0.9f);
        }
    }

    private static BossDef? LordOf(BiomeDef? biome) => ContentDB.Bosses.TryGet(biome?.BossId, out var lord) ? lord : null;

    private static void AddLine(UIRect parent, float from, float to, Color color, string name) =>
        CoreWidgets.Solid(parent, color, name).Rect.Place(Anchor.Middle, new(to - from, LineHeight), new((from + to) / 2f, 0f));

    private static JourneyNode[] AddFloors(UIRect parent, float start, int count) =>
        [.. Enumerable.Range(0, count).Select(i => new JourneyNode(parent, start + FloorGap * i, JourneyNode.FloorSize, $"{i + 1}"))];

    private static void AddCaption(UIRect parent, float x, int act, BiomeDef? biome, Color color)
    {
        var number = CoreWidgets.Label(parent, Loc.T("ui.core.biome.act", RunMath.Roman(Math.Max(1, act))), 8f, UITheme.TextDim, name: "Act");
        var name = CoreWidgets.Header(parent, CoreText.Upper(CoreText.Name(biome)), 12f, Color.Lerp(color, Color.White, 0.35f), "Biome");
        number.Rect.Place(Anchor.Middle, new(200f, 10f), new(x, 133f));
        name.Rect.Place(Anchor.Middle, new(220f, 16f), new(x, 117f));
        UIKit.FitLine(number, min: 6f);
        UIKit.FitLine(name, min: 7f);
    }

    private Image AddDot(float x)
    {
        var dot = CoreWidgets.Solid(m_Track, Color.White.WithAlpha(0.16f), "Dot");
        dot.Rect.Place(Anchor.Middle, new(4f, 2f), new(x, 0f));
        return dot;
    }

    /// <summary>Those before the cleared one, the nearest first, small and grey.</summary>
    private void AddPastActs(int clearedAct)
    {
        for (int i = 0; i < Math.Min(clearedAct - 1, MostPastActs); i++)
        {
            float x = -40f - PastGap * i;
            // Each line leads right to the next node; the nearest one ends at -6, just short of
            // the first floor.
            AddLine(m_Track, x, x + PastGap, Color.White.WithAlpha(0.12f), "RoadPast");
            new JourneyNode(m_Track, x, 9f, RunMath.Roman(clearedAct - 1 - i)).Paint(new Color(0.45f, 0.42f, 0.4f), new Color(0.2f, 0.19f, 0.18f));
        }
    }

    private void AddActAhead(int floors, ActJourney journey, Color to)
    {
        // The same spacing as in the cleared act, but starting at AheadX: three floors from 368
        // put the lord at 368 + 88 + 56 = 512.
        float lordX = AheadX + FloorGap * (floors - 1) + LordGap;
        AddLine(Ahead.Rect, AheadX, lordX, Color.White.WithAlpha(0.16f), "RoadAhead");
        // Only this floor is kept, since it is the one that Arrive lights. It always exists, as
        // the count is clamped to at least 1.
        FirstFloorAhead = AddFloors(Ahead.Rect, AheadX, floors)[0];
        new JourneyNode(Ahead.Rect, lordX, JourneyNode.LordSize).Paint(JourneyNode.Unlit, s_AheadLordRim);
        _ = new LordMedallion(Ahead.Rect, lordX, LordOf(journey.ToBiome), isAhead: true);
        AddCaption(Ahead.Rect, (AheadX + lordX) / 2f, journey.FromAct + 1, journey.ToBiome, to);
    }
}
