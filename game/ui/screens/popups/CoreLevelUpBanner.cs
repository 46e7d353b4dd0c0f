using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Celebrates a new level while play goes on below, and makes way for a fight. Another level in that time is added to it.</summary>
public sealed class CoreLevelUpBanner : CoreView
{
    private const float ShowSeconds = 0.12f;
    private const float HoldSeconds = 2.4f;
    private const float HideSeconds = 0.5f;
    private const float TitleDropSeconds = 0.35f;
    private const float TitleDropScale = 1.6f;
    private const float RaySeconds = 0.6f;
    private const float PlateMargin = 8f;

    // So far past the middle of the picture, one of two heroes has it below instead of above.
    private const float SideSlack = 10f;

    // Above the hero and below a notice of two lines. A floor's name stands below the hero.
    private static readonly Vector2 s_Place = new(0f, 75f);
    private static readonly Vector2 s_PlaceBelow = new(0f, -45f);
    private static readonly Vector2 s_Size = new(320f, 90f);

    private float m_Age;
    private bool m_IsBelow;
    private Countdown m_Hold;

    private UIRect m_Block = null!;
    private Image m_Glow = null!;
    private Image m_Ray = null!;
    private Image m_WideRay = null!;
    private UIRect m_Plate = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Level = null!;
    private CanvasText m_Point = null!;
    private CoreSparkleBurst m_Burst = null!;

    internal override bool BelongsToRun => true;

    protected override bool BlocksRaycasts => false;

    /// <summary>A friend plays at this screen.</summary>
    private static bool IsOfTwo => Party.IsPair && !Party.Friend.IsOnline;

    /// <summary>The hero who has risen.</summary>
    public Member Whose { get; private set; } = Party.Own;

    /// <summary>On the screen.</summary>
    public Rect Area => m_Block.ScreenRect;

    public void Present(Member whose, string? classId, int level, int levels)
    {
        Whose = whose;
        m_Block.AnchoredPosition = Place();
        bool isFollowUp = IsVisible && m_Hold.IsRunning;
        m_Level.Text = Loc.T("ui.core.levelup.level", level);
        m_Level.Color = IsOfTwo ? whose.Color : UITheme.Text;
        m_Point.Rect.Active = HasSkillPoint(classId);
        int points = MetaTuning.SkillPointsAt(level) - MetaTuning.SkillPointsAt(level - levels);
        m_Point.Text = points > 1 ? Loc.T("ui.core.levelup.points", points) : Loc.T("ui.core.levelup.point");
        LayPlate();
        m_Hold.Start(HoldSeconds);
        ShowView(ShowSeconds, toFront: !isFollowUp);
        if (isFollowUp)
            CorePunch.On(m_Level).Punch(0.4f, 0.35f);
        else
            m_Age = 0f;

        m_Burst.Play(UITheme.Gold, speed: 150f, life: 1f);
        Cue.UiSound("sfx.levelup");
    }

    protected override void Build()
    {
        m_Block = Rt.AddChild("Block");
        m_Glow = CoreWidgets.Glow(m_Block, new Color(1f, 0.7f, 0.3f, 0.45f), new(300f, 110f));
        m_Ray = CoreWidgets.Glow(m_Block, new Color(1f, 0.85f, 0.5f, 0.35f), new(360f, 10f), "RayA");
        m_WideRay = CoreWidgets.Glow(m_Block, new Color(1f, 0.6f, 0.25f, 0.25f), new(240f, 26f), "RayB");
        m_Plate = UIKit.Image(m_Block, "ui.panel_dark", Color.White.WithAlpha(0.85f), sliced: true, "Plate").Rect;
        m_Title = UIKit.Localize(CoreWidgets.Header(m_Block, null, 24.9f, UITheme.Gold, "Title"), "ui.core.levelup.title");
        m_Level = CoreWidgets.Label(m_Block, null, 16f, UITheme.Text, name: "Level");
        m_Point = CoreWidgets.Label(m_Block, null, 10f, UITheme.Gold, name: "Point");
        m_Burst = CoreSparkleBurst.Create(m_Block, count: 26);

        m_Block.Place(Vector2.Half, s_Size, s_Place);
        m_Ray.Rect.AnchoredPosition = m_WideRay.Rect.AnchoredPosition = new(0f, 8f);
        m_Title.Rect.Place(Vector2.Half, new(320f, 40f), new(0f, 12f));
        m_Level.Rect.Place(Vector2.Half, new(200f, 18f), new(0f, -10f));
        m_Point.Rect.Place(Vector2.Half, new(240f, 12f), new(0f, -24f));

        UIKit.FitLine(m_Title, min: 22f);
        UIKit.FitLine(m_Level, min: 12f);
        UIKit.FitLine(m_Point, min: 8f);
        CoreTextFx.DropShadow(m_Level, Color.Black.WithAlpha(0.9f));
        CoreTextFx.DropShadow(m_Point, Color.Black.WithAlpha(0.9f));
        CorePulse.Add(m_Point, speed: 1.4f, alphaMin: 0.85f, alphaMax: 1f);
    }

    protected override void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        m_Block.AnchoredPosition = Place();
        m_Title.Rect.Scale = Vector2.One
            * Maths.LerpUnclamped(TitleDropScale, 1f, CoreTween.Evaluate(CoreEase.OutBack, m_Age / TitleDropSeconds));
        float ray = CoreTween.Evaluate(CoreEase.OutCubic, m_Age / RaySeconds);
        m_Ray.Rect.Scale = new(ray, 1f);
        m_WideRay.Rect.Scale = new(0.1f + 0.9f * ray, 1f);
        m_Glow.Color = m_Glow.Color.WithAlpha(0.35f + 0.15f * MathF.Sin(6f * Clock.RealTime));
        if (!InputFocus.IsInWorld)
            HideImmediate();
        else if (m_Hold.Tick(deltaTime) || CoreRefs.IsFighting)
            HideView(HideSeconds);
    }

    /// <summary>In a fight, names and numbers rise behind the words.</summary>
    private void LayPlate()
    {
        bool hasPoint = m_Point.Rect.Active;
        float width = MathF.Max(m_Level.NaturalWidth, hasPoint ? m_Point.NaturalWidth : 0f) + 2f * PlateMargin;
        float height = hasPoint ? 32f : 20f;
        m_Plate.Place(Vector2.Half, new(MathF.Round(width), height), new(0f, -height / 2f));
    }

    /// <summary>Over one who plays alone it stands still. Of two it follows the one who has risen, and gives way to the notices.</summary>
    private Vector2 Place()
    {
        if (Feet() is not { } feet)
            return s_Place;

        m_IsBelow = feet.Y > (m_IsBelow ? -SideSlack : SideSlack);
        var room = (Rt.Size - s_Size) / 2f;
        var place = feet + (m_IsBelow ? s_PlaceBelow : s_Place);
        return new Vector2(MathF.Round(Maths.Clamp(place.X, -room.X, room.X)), MathF.Round(Maths.Clamp(place.Y, -room.Y, s_Place.Y)));
    }

    /// <summary>Where the one of two heroes who has risen stands, from the middle of the picture.</summary>
    private Vector2? Feet() =>
        IsOfTwo && Whose.Hero.OrNone() is { } hero && CoreRefs.WorldCamera.OrNone() is { } camera
            ? camera.WorldToScreen(hero.Position) / UIKit.CanvasScale - Rt.Size / 2f
            : null;

    private static bool HasSkillPoint(string? classId) => !string.IsNullOrEmpty(classId)
        && CoreRefs.Ask(CoreRefs.Progression, progression => progression.SkillPoints(classId), "IProgressionService.SkillPoints") > 0;
}
