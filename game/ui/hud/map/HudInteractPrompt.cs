using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// Floats over the thing that a hero can use, and says what that would do. On a phone it is also the button for it. A friend at the same
/// screen has one of their own, with the sign of their pad, which keeps clear of the host's.
/// </summary>
internal sealed class HudInteractPrompt : HudPart
{
    private const float SecondsBetweenReadings = 0.25f;
    private const float FadePerSecond = 8f;
    private const float AlphaUntilReady = 0.45f;
    private const float BobHeight = 1.5f;
    private const float BobSpeed = 3f;
    private const float ScreenMargin = 4f;
    private const float WidestText = 210f;
    private const float LineHeight = 12f;
    private const float RoomForBob = 10f;
    private const float BelowThing = 0.5f;
    private const float Gap = 2f;
    private const float HeroReach = 1.5f;

    private const float HeroHeight = 1f;

    // From a hero's feet to the upper edge of the name that stands above the head in company.
    private const float NamedHeroHeight = 2.2f;

    // Keeps the prompt from jumping while the hero stands at the border between both places.
    private const float Reluctance = 0.3f;

    private static readonly Color s_PlateColor = new(1f, 1f, 1f, 0.92f);
    private static readonly Color s_TailColor = new(0.12f, 0.08f, 0.1f, 0.92f);

    private readonly Member m_Owner;
    private readonly UIRect m_Layer;
    private readonly FadeGroup m_Group;
    private readonly UIRect m_Bob;
    private readonly UIRect m_Plate;
    private readonly Image m_Tail;
    private readonly CanvasText m_Text;
    private readonly CoreGlyph? m_Glyph;
    private IInteractable? m_Target;
    private bool m_IsBelow;
    private Interval m_Reading = new(SecondsBetweenReadings);
    private bool m_IsReady;

    public HudInteractPrompt(UIRect screen, Member owner)
        : base(screen.AddChild(owner == Party.Own ? "Prompt" : "FriendsPrompt").Place(Anchor.BottomLeft, Vector2.Zero, pivot: Anchor.Bottom))
    {
        m_Owner = owner;
        m_Layer = screen;
        m_Group = Root.Add<FadeGroup>();
        m_Bob = Root.AddChild("Bob").Place(Anchor.Bottom, Vector2.Zero);
        m_Tail = CoreWidgets.SpriteImage(m_Bob, CoreSprites.Diamond, s_TailColor, "Tail");
        m_Tail.Rect.Place(Anchor.Bottom, new(6f, 6f), new(0f, 2f));

        var plate = UIKit.FitSlice(UIKit.Image(m_Bob, "ui.panel_dark", s_PlateColor, sliced: true, "Plate"), new(40f, 14f));
        m_Plate = plate.Rect.Place(Anchor.Bottom, new(40f, 14f), new(0f, 4f));
        var row = UIKit.HLayout(m_Plate, spacing: 3f, padding: 0f, controlWidth: true);
        row.ExpandsHeight = false;
        row.Padding = new Padding(Left: 4f, Right: 5f, Top: 2f, Bottom: 2f);
        var fitter = m_Plate.Add<ContentFitter>();
        fitter.FitsWidth = fitter.FitsHeight = true;

        if (IsFriends)
            AddFrame(owner.Color);
        if (GamePlatform.IsDesktop || IsFriends)
            m_Glyph = AddGlyph();
        else
            AddTap(plate);
        m_Text = UIKit.Text(m_Plate, "", 10f, IsFriends ? owner.Color : UITheme.Gold, TextAlignment.Left, "Text");
        m_Text.Overflow = TextOverflow.Show;
        Root.Active = false;
    }

    /// <summary>Then only the key shows: words would hide the foes behind them.</summary>
    private static bool IsFight => GuestSeat.Active ? GuestSeat.IsFighting : GameServices.Get<IEnemyService>() is { AliveCountingForRoom: > 0 };

    public bool HasTarget => m_Target.Exists();

    public Rect Area => HasTarget && Root.Active ? m_Plate.ScreenRect : default;

    /// <summary>What stands over the world to be read for a moment, on the screen.</summary>
    public Rect Headline { get; set; }

    /// <summary>The host's, to the friend's.</summary>
    public HudInteractPrompt? Other { get; init; }

    private bool IsFriends => m_Owner == Party.Friend;

    private IPlayer? Hero => m_Owner.Hero;

    /// <summary>What is offered hears a press by now.</summary>
    private bool IsReady => GuestSeat.Active ? GuestSeat.IsUseReady : Hero.OrNone()?.IsUseReady != false;

    /// <summary>Then the friend's button beside the host's plate says it all.</summary>
    private bool SaysTheSame => Other is { Root.Active: true } other && other.m_Target == m_Target && other.m_Text.Text == m_Text.Text;

    /// <summary>A thing may be in reach in the town as well as in a run.</summary>
    public override void SetMode(HudMode mode) { }

    public void Show(IInteractable? target)
    {
        if (target == m_Target)
            return;

        m_Target = target;
        if (!target.Exists())
            return;

        Read(target);

        // The player's text size comes into force at the end of this frame.
        m_Reading.DueIn(0f);
        if (!Root.Active)
            m_Group.Alpha = 0f;
        Root.Active = true;
        CorePunch.On(m_Bob).Punch(0.25f, 0.3f);
    }

    /// <summary>To be called once the camera has moved, or the prompt would trail behind its thing.</summary>
    public override void Tick(float deltaTime)
    {
        bool isWanted = false;
        if (m_Target.Exists())
        {
            using (Party.Act(m_Owner))
                isWanted = m_Target.CanInteract;
            if (m_Reading.Tick(deltaTime))
                Read(m_Target);
            m_Text.Rect.Active = !IsFight && !SaysTheSame;
            PlaceOver(m_Target);
        }

        if (IsReady && !m_IsReady)
            CorePunch.On(m_Bob).Punch(0.25f, 0.3f);
        m_IsReady = IsReady;
        float alpha = !isWanted ? 0f : m_IsReady ? 1f : AlphaUntilReady;
        m_Group.Alpha = Maths.MoveTowards(m_Group.Alpha, alpha, FadePerSecond * deltaTime);
        m_Group.BlocksHits = isWanted;
        m_Bob.AnchoredPosition = new Vector2(0f, MathF.Round(BobHeight * MathF.Sin(BobSpeed * Clock.RealTime)));
        Root.Active = m_Target.Exists() || m_Group.Alpha > 0f;
    }

    private static void Press()
    {
        Cue.UiSound("sfx.ui_click");
        CoreRefs.Input?.PressInteract();
    }

    private void AddFrame(Color color)
    {
        var frame = UIKit.Frame(m_Plate, color);
        UIKit.Layout(frame).IgnoresLayout = true;
        frame.Rect.Stretch(-1f);
    }

    private CoreGlyph AddGlyph()
    {
        var glyph = CoreGlyph.Create(m_Plate, Deed.Interact, default, default, default, pad: IsFriends ? static () => PlayerDevices.OfFriend : null);
        UIKit.Layout(glyph.Root, prefW: 16f, prefH: 16f);
        return glyph;
    }

    private void AddTap(Image plate)
    {
        UIKit.Swallow(plate, Press);
        plate.Rect.Add<UIPressFx>();
        var hand = UIKit.Image(m_Plate, "ui.btn_interact", name: "Tap");
        UIKit.Layout(hand, prefW: 10f, prefH: 10f);
        CorePulse.Add(hand, speed: 1.4f, alphaMin: 1f, alphaMax: 1f, scaleMin: 0.85f, scaleMax: 1.1f);
    }

    private void Read(IInteractable target)
    {
        string words;
        using (Party.Act(m_Owner))
            words = target.Prompt;
        m_Text.SetText(string.IsNullOrEmpty(words) ? Loc.T("ui.core.interact") : words);
        float width = MathF.Min(m_Text.NaturalWidth + 1f, WidestText);
        UIKit.Layout(m_Text, prefW: width, prefH: MathF.Max(LineHeight, MathF.Ceiling(m_Text.HeightAt(width))));
        m_Glyph?.Refresh();
    }

    /// <summary>The hero stands behind the thing, where the prompt would float.</summary>
    private bool HidesHero(Vector2 thing)
    {
        if (Hero.OrNone() is not { } hero)
            return false;

        var behind = hero.Position - thing;
        return MathF.Abs(behind.X) < HeroReach && behind.Y > (m_IsBelow ? 0f : Reluctance);
    }

    /// <summary>A tall thing's name, or what is said over it, is at the screen's upper edge.</summary>
    private bool HidesName(IInteractable target, Camera camera)
    {
        float above = camera.WorldToScreen(target.Transform.Position + new Vector2(0f, target.NameHeight)).Y / UIKit.CanvasScale;
        return above + m_Plate.Height + (m_IsBelow ? 2f : 1f) * RoomForBob > m_Layer.Size.Y;
    }

    private bool HidesHeadline(IInteractable target, Camera camera)
    {
        if (Headline.Width < 1f)
            return false;

        float height = MathF.Max(IInteractable.PromptHeight, target.NameHeight);
        return HidesHeadline(camera.WorldToScreen(target.Transform.Position + new Vector2(0f, height)) / UIKit.CanvasScale);
    }

    private bool HidesHeadline(Vector2 foot)
    {
        var size = new Vector2(m_Plate.Width, m_Plate.Height + RoomForBob) * UIKit.CanvasScale;
        foot *= UIKit.CanvasScale;
        return new Rect(foot.X - (size.X / 2f), foot.Y, size.X, size.Y).Overlaps(Headline);
    }

    /// <summary>Below a tall thing stands whoever uses it, and two heroes bear their names. Below the feet is room.</summary>
    private float BelowParty(float x, float y, Camera camera)
    {
        if (Hero.OrNone() is not { } hero)
            return y;

        var partner = GuestSeat.Partner.OrNone() ?? Party.OtherThan(hero).OrNone()?.Transform;
        return partner.Exists()
            ? BelowHero(partner.Position, NamedHeroHeight, x, BelowHero(hero.Position, NamedHeroHeight, x, y, camera), camera)
            : BelowHero(hero.Position, HeroHeight, x, y, camera);
    }

    private float BelowHero(Vector2 hero, float height, float x, float y, Camera camera)
    {
        var feet = camera.WorldToScreen(hero) / UIKit.CanvasScale;
        float top = camera.WorldToScreen(hero + new Vector2(0f, height)).Y / UIKit.CanvasScale;
        bool isCovered = MathF.Abs(feet.X - x) < m_Plate.Width && y < top && y + m_Plate.Height + RoomForBob > feet.Y;
        return isCovered ? feet.Y - m_Plate.Height - RoomForBob : y;
    }

    /// <summary>
    /// Beside the other plate if that says the same, else above it, and below it where something is told above. Where this one stands below its
    /// thing, that may be the price.
    /// </summary>
    private Vector2 BesideOther(Vector2 point, HudInteractPrompt other, Vector2 most)
    {
        var taken = other.Root.AnchoredPosition;
        float reach = (m_Plate.Width + other.m_Plate.Width) / 2f + Gap;
        if (SaysTheSame)
        {
            m_Tail.Enabled = false;
            return taken + new Vector2(taken.X + reach <= most.X ? reach : -reach, (other.m_Plate.Height - m_Plate.Height) / 2f);
        }

        bool isBeside = MathF.Abs(point.X - taken.X) >= reach;
        bool isAbove = point.Y >= taken.Y + other.m_Plate.Height + Gap;
        bool isBelow = point.Y + m_Plate.Height + Gap <= taken.Y;
        if (isBeside || isAbove || isBelow)
            return point;

        m_Tail.Enabled = false;
        var above = point with { Y = taken.Y + other.m_Plate.Height + Gap };
        var below = point with { Y = taken.Y - m_Plate.Height - Gap };
        bool isRoomAbove = above.Y <= most.Y && !HidesHeadline(above);
        return isRoomAbove && !(m_IsBelow && below.Y >= ScreenMargin) ? above : below;
    }

    /// <summary>As near to the thing as leaves the whole plate on the screen.</summary>
    private void PlaceOver(IInteractable target)
    {
        var camera = CoreRefs.WorldCamera;
        if (!camera.Exists())
            return;

        bool isTall = target.NameHeight >= NamedHeroHeight;
        m_IsBelow = HidesHeadline(target, camera)
            || (target.NameHeight > 0f && HidesName(target, camera))
            || (!isTall && HidesHero(target.Transform.Position));
        m_Tail.Enabled = !m_IsBelow;
        float height = !m_IsBelow ? MathF.Max(IInteractable.PromptHeight, target.NameHeight)
            : isTall ? 0f
            : -BelowThing;
        var point = camera.WorldToScreen(target.Transform.Position + new Vector2(0f, height)) / UIKit.CanvasScale;
        if (m_IsBelow)
            point.Y = BelowParty(point.X, point.Y - m_Plate.Height - RoomForBob, camera);
        var least = new Vector2(m_Plate.Width / 2f + ScreenMargin, ScreenMargin);
        var most = Vector2.Max(least, m_Layer.Size - new Vector2(least.X, m_Plate.Height + RoomForBob));
        point = Vector2.Max(least, Vector2.Min(point, most));
        if (Other is { } other && other.Root.Active)
            point = BesideOther(point, other, most);
        Root.AnchoredPosition = new Vector2(MathF.Round(point.X), MathF.Round(point.Y));
    }
}
