/*
 * Lays out the scene between two acts and keeps it in motion. Build makes the widgets that serve
 * one journey after another; Show fills them for a single journey, builds a new road and hero, and
 * resets what the last scene left behind. Present calls Show before it starts the sequence, and
 * from then on Move runs with each tick, once the screen's age has advanced. The track is shared:
 * Show puts it at m_TrackStart, Walk slides it to m_TrackEnd, and Move reads its place to pan the
 * scenery.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

// What it shows, and where.
public sealed partial class CoreJourneyScreen
{
    private const float FlashFadePerSecond = 0.3f;
    private const float FogSpeed = 6f;
    private const float FogSpeedWhileWalking = 46f;
    private const float FogEdge = 560f;

    private static readonly (Vector2 Size, Vector2 Place)[] s_Fog =
    [
        (new(420f, 46f), new(-200f, -96f)),
        (new(360f, 56f), new(30f, -4f)),
        (new(300f, 66f), new(260f, 88f)),
    ];

    private readonly Image[] m_Fog = new Image[s_Fog.Length];
    private CoreScenery m_Scenery = null!;
    private Image m_GlowFrom = null!;
    private Image m_GlowTo = null!;
    private Image m_Flash = null!;
    private FadeGroup m_Heading = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Subtitle = null!;
    private CanvasText m_Stats = null!;
    private CanvasText m_SkipHint = null!;

    // The road moves under a hero who stays near the middle of the screen.
    private UIRect m_Track = null!;
    /// <summary>
    /// Road and hero are null until the first Show, which replaces both for each journey.
    /// </summary>
    private JourneyRoad m_Road = null!;
    private JourneyHero m_Hero = null!;
    private AnimClip? m_PortalClip;
    private Color m_From;
    private Color m_To;
    private float m_TrackStart;
    private float m_TrackEnd;
    /// <summary>
    /// Keeps the flash and sound of the portal to once per walk. Play clears it just before the
    /// hero sets out.
    /// </summary>
    private bool m_HasCrossed;

    protected override void Build()
    {
        CoreWidgets.Solid(Rt, new Color(0.035f, 0.025f, 0.05f), "Background");
        m_Scenery = CoreScenery.Create(Rt);
        m_GlowFrom = CoreWidgets.Glow(Rt, Color.Clear, new(620f, 380f), "GlowFrom");
        m_GlowTo = CoreWidgets.Glow(Rt, Color.Clear, new(620f, 380f), "GlowTo");
        for (int i = 0; i < s_Fog.Length; i++)
        {
            m_Fog[i] = CoreWidgets.Glow(Rt, Color.White.WithAlpha(0.012f), s_Fog[i].Size, $"Fog{i}");
            m_Fog[i].Rect.AnchoredPosition = s_Fog[i].Place;
        }

        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.6f));
        // A click does the same as the confirm key: Skip ignores it in the first half second and
        // after the scene has finished.
        UIKit.PlainButton(CoreWidgets.HitArea(Rt, "Skip")).Clicked += Skip;

        var area = UIKit.SafeArea(Rt);
        m_Heading = area.AddChild<FadeGroup>("TitleBlock");
        m_Title = CoreWidgets.Header(m_Heading.Rect, null, 26f, UITheme.Ember, "Title");
        m_Subtitle = CoreWidgets.Label(m_Heading.Rect, null, 12f, UITheme.TextDim, name: "Subtitle");
        m_Track = area.AddChild("Track");
        m_Stats = CoreWidgets.Label(area, null, 10f, UITheme.TextDim, name: "Stats");
        m_SkipHint = UIKit.Text(area, null, 8f, UITheme.TextDim, TextAlignment.BottomRight, "SkipHint");
        m_Flash = CoreWidgets.Solid(Rt, Color.White.WithAlpha(0f), "Flash");
        CorePadPrompt.Attach(m_SkipHint, pad: null, "ui.core.skip");
        CorePulse.Add(m_SkipHint, speed: 0.6f, alphaMin: 0.35f, alphaMax: 0.9f);
        Place();
    }

    /// <summary>
    /// Mixes 30% of the ambient colour into the torch colour, then scales the mix so that its
    /// Brightest becomes 0.95: a tone of 0.5 is multiplied by 1.9. Below 0.05 the factor would pass
    /// 19 and blow up a nearly black colour, or divide by zero, so the fallback is taken, as it is
    /// without a biome.
    /// </summary>
    private static Color ToneOf(BiomeDef? biome, Color fallback)
    {
        if (biome is null)
            return fallback;

        var tone = Color.Lerp(biome.TorchColor, biome.AmbientColor, 0.3f);
        return tone.Brightest >= 0.05f ? tone.Scaled(0.95f / tone.Brightest).WithAlpha(1f) : fallback;
    }

    private void Place()
    {
        m_GlowFrom.Rect.AnchoredPosition = new(-90f, -30f);
        m_GlowTo.Rect.AnchoredPosition = new(110f, -30f);
        m_Heading.Rect.Place(Anchor.Top, new(600f, 60f), new(0f, -16f));
        m_Title.Rect.Place(Anchor.Top, new(600f, 32f));
        m_Subtitle.Rect.Place(Anchor.Top, new(560f, 16f), new(0f, -37f));
        m_Track.Place(Anchor.Middle, new(8f, 8f), new(0f, -52f));
        m_Stats.Rect.Place(Anchor.Bottom, new(520f, 14f), new(0f, 20f));
        m_SkipHint.Rect.Place(Anchor.BottomRight, new(200f, 12f), new(-10f, 8f));

        m_Subtitle.Style = TextStyle.Italic;
        UIKit.FitLine(m_Title, min: 14f);
        UIKit.FitLine(m_Subtitle, min: 8f);
        UIKit.FitLine(m_Stats, min: 7f);
    }

    /// <summary>
    /// Must set again whatever Play, Walk, Arrive and Finish change, because a skip can end the
    /// last scene at any step.
    /// </summary>
    private void Show(ActJourney journey)
    {
        m_From = ToneOf(journey.FromBiome, UITheme.Ember);
        m_To = ToneOf(journey.ToBiome, UITheme.Veyl);
        // The road comes before the hero: its constructor empties the track, which would take a
        // hero already standing there, and the hero starts at its LordX.
        m_Road = new JourneyRoad(m_Track, journey, m_From, m_To);
        m_Hero = new JourneyHero(m_Track, journey.ClassId, m_Road.LordX);
        m_PortalClip = PortalClips.Cut(Art.Anim("prop.portal")).Spin;
        CoreWidgets.SetIcon(m_Road.Portal, m_PortalClip?.FrameAt(0f).OrNone() ?? CoreSprites.Glow);

        // Five floors give LordX 232 and AheadX 368, so the track goes from -178 to -318. The hero
        // then stands at 232 - 178 = 54 on the screen before the walk and at 368 - 318 = 50 after
        // it. With a single floor it goes from -34 to 50.
        m_TrackStart = -(m_Road.LordX / 2f + 62f);
        m_TrackEnd = -((m_Road.LordX + m_Road.AheadX) / 2f + 18f);
        m_Track.AnchoredPosition = m_Track.AnchoredPosition with { X = m_TrackStart };
        m_Scenery.Show("scenery.road", drifts: false);
        m_Scenery.Paint(m_From);
        m_GlowFrom.Color = m_From.WithAlpha(GlowAlpha);
        m_GlowTo.Color = m_To.WithAlpha(0f);
        m_Flash.Color = Color.White.WithAlpha(0f);
        // Arrive fades the heading out and in, and a skip may have stopped it halfway.
        m_Heading.Alpha = 1f;
        m_SkipHint.Rect.Active = true;

        m_Title.Text = Loc.T("ui.core.journey.cleared", RunMath.Roman(Math.Max(1, journey.FromAct)));
        CoreWidgets.PaintHeader(m_Title, UITheme.Ember);
        m_Subtitle.Text = JourneyRoad.FallenLordOf(journey) is { } lord
            ? Loc.T("ui.core.journey.fallen", CoreText.Name(lord))
            : CoreText.Name(journey.FromBiome);
        m_Stats.Text = $"{Loc.T("ui.core.pause.stats")}      ·      {Loc.T("ui.core.stat.kills")}  {Loc.Num(journey.Kills)}      ·      "
            + $"{Loc.T("ui.core.stat.time")}  {CoreText.Clock(journey.ElapsedSeconds)}";
    }

    private void Move(float deltaTime)
    {
        m_Hero.Tick(deltaTime);
        // Measured from the middle of the walk, so the pan runs evenly to both sides: from 70 to
        // -70 with five floors.
        m_Scenery.Pan = m_Track.AnchoredPosition.X - (m_TrackStart + m_TrackEnd) / 2f;
        if (m_PortalClip is not null)
            m_Road.Portal.Sprite = m_PortalClip.FrameAt(m_Age);
        // Walk sets the flash to an alpha of 0.07, which is gone after about 0.23 seconds.
        m_Flash.Color = m_Flash.Color.WithAlpha(MathF.Max(0f, m_Flash.Color.A - FlashFadePerSecond * deltaTime));

        float speed = m_Hero.IsWalking ? FogSpeedWhileWalking : FogSpeed;
        for (int i = 0; i < m_Fog.Length; i++)
        {
            // Each patch has its own pace, 0.6, 0.95 and 1.3 times the speed, which gives the fog
            // depth. While the hero walks, that is 27.6 to 59.8 units a second.
            float x = m_Fog[i].Rect.AnchoredPosition.X - speed * (0.6f + 0.35f * i) * deltaTime;
            // A patch that passes the left edge comes back on the right with its overshoot kept:
            // -561 becomes 559.
            m_Fog[i].Rect.AnchoredPosition = m_Fog[i].Rect.AnchoredPosition with { X = x < -FogEdge ? x + 2f * FogEdge : x };
        }
    }
}
