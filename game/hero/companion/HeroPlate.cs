using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Player;

/// <summary>A small bar over a hero: its health, or how far a fallen hero has been helped up. Lengths are in units.</summary>
internal sealed class HeroPlate
{
    private const float Pixel = 1f / 16f;
    private const float BarWidth = 16f * Pixel;
    private const float DotWidth = 2f * Pixel;
    private const float AboveBody = 0.95f;
    private const float NameAboveBar = 0.34f;

    // Two heroes who stand side by side have their names one above the other.
    private const float NameHalfHeight = 0.17f;
    private const float Gap = 0.1f;
    private const float MostLift = 0.7f;
    private const float LiftPerSecond = 3f;

    // What was just lost stays pale for a moment, and then melts.
    private const float LossSeconds = 0.4f;
    private const float MeltPerSecond = 0.9f;

    private static readonly Color s_FrameColor = new(0.04f, 0.03f, 0.05f, 0.9f);
    private static readonly Color s_BackColor = new(0.16f, 0.12f, 0.18f, 0.95f);
    private static readonly Color s_LossColor = new(1f, 0.96f, 0.9f, 0.9f);
    private static readonly Color s_HelpColor = new(0.5f, 1f, 0.6f);

    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Loss;
    private readonly SpriteRenderer m_Fill;
    private readonly HeroName m_Name;
    private string? m_FullName;
    private bool m_WasBusy;
    private string m_ShownName = "";
    private Countdown m_LossStays;
    private float m_Lift;
    private float m_Shown;
    private float m_Lost;

    public HeroPlate(string name, SceneObject parent)
    {
        m_Root = new SceneObject(name, parent);
        Stretch(NewPart("Frame", 6, s_FrameColor), BarWidth + 2f * Pixel, 3f * Pixel);
        Stretch(NewPart("Back", 7, s_BackColor), BarWidth, Pixel);
        m_Loss = NewPart("Chip", 7, s_LossColor);
        m_Fill = NewPart("Fill", 8, Color.White);
        m_Name = new HeroName("Name", m_Root);
        m_Name.SceneObject.Transform.LocalPosition = NameAboveBar * Vector2.Up;
    }

    public float NameWidth => m_Name.Width;

    /// <param name="otherName">The middle of the other hero's own name, which is to be kept clear, and how wide it is.</param>
    public void Show(PlayerController hero, string? name, Color color, float revive, (Vector2 Middle, float Width) otherName)
    {
        if (hero.LooksFalling)
        {
            Hide();
            return;
        }

        float share = Maths.Clamp01(hero.IsDown ? revive : hero.Health.Normalized);
        if (!m_Root.Active || hero.IsDown || share >= m_Lost)
        {
            m_Lost = share;
            m_LossStays.Stop();
        }
        else if (share < m_Shown)
        {
            m_LossStays.Start(LossSeconds);
        }
        else if (m_LossStays.IsOver)
        {
            m_Lost = Maths.MoveTowards(m_Lost, share, MeltPerSecond * Clock.RealDeltaTime);
        }

        m_LossStays.Tick(Clock.RealDeltaTime);
        m_Shown = share;
        m_Root.Active = true;
        var place = hero.Center + AboveBody * Vector2.Up;
        m_Lift = Maths.MoveTowards(m_Lift, LiftAbove(otherName.Middle, otherName.Width, place), LiftPerSecond * Clock.RealDeltaTime);
        m_Root.Transform.Position = place + m_Lift * Vector2.Up;
        Fill(m_Loss, m_Lost);
        Fill(m_Fill, share);
        m_Fill.Color = hero.IsDown ? s_HelpColor : new Color(1f - 0.55f * share, 0.3f + 0.7f * share, 0.3f + 0.25f * share);
        bool isBusy = BusyHero.IsNoticed(hero);
        if (name != m_FullName || isBusy != m_WasBusy)
        {
            m_FullName = name;
            m_WasBusy = isBusy;
            m_ShownName = HeroName.Shortened(name);
            if (isBusy)
                m_ShownName = Loc.T("ui.coop.busy", m_ShownName);
        }

        m_Name.Enabled = m_ShownName.Length > 0;
        m_Name.Show(m_ShownName, color.WithAlpha(hero.IsDown ? 0.55f : 1f));
    }

    public void Hide() => m_Root.Active = false;

    /// <summary>How far the plate has to give way to a name that it would cover; 0 where the way would be too long.</summary>
    private float LiftAbove(Vector2 name, float width, Vector2 place)
    {
        float reach = (width + MathF.Max(BarWidth, m_Name.Width)) / 2f + Gap;
        float lift = name.Y + NameHalfHeight + Gap - place.Y;
        bool isCovered = width > 0f && MathF.Abs(name.X - place.X) < reach;
        return isCovered && lift is > 0f and <= MostLift ? lift : 0f;
    }

    private static void Stretch(SpriteRenderer part, float width, float height) =>
        part.Transform.LocalScale = new Vector2(width, height) / DotWidth;

    /// <summary>Fills this share of the bar, from its left end.</summary>
    private static void Fill(SpriteRenderer part, float share)
    {
        part.Transform.LocalPosition = new Vector2((share - 1f) * BarWidth / 2f, 0f);
        Stretch(part, share * BarWidth, Pixel);
    }

    private SpriteRenderer NewPart(string name, int order, Color color)
    {
        var part = new SceneObject(name, m_Root).Add<SpriteRenderer>();
        part.Sprite = ProceduralSprites.Dot;
        part.SortingLayer = DrawLayers.WorldUI;
        part.SortingOrder = order;
        part.Color = color;
        return part;
    }
}
