using Veyldrift.Contracts;

namespace Veyldrift.UI;

// What it consists of. Squares, icons and ways are made as a floor needs them, and kept.
internal sealed partial class HudMinimap
{
    private const string FrameKey = "ui.tamblin_borders.panel_border_002";

    private static readonly Color s_Revealed = new(0.2f, 0.19f, 0.26f);
    private static readonly Color s_Visited  = new(0.42f, 0.41f, 0.53f);
    private static readonly Color s_Cleared  = new(0.49f, 0.48f, 0.61f);
    private static readonly Color s_Here     = new(1f, 0.62f, 0.25f);
    private static readonly Color s_Edge     = new(0.05f, 0.04f, 0.07f);
    private static readonly Color s_Way      = new(0.46f, 0.45f, 0.58f, 0.8f);
    private static readonly Color s_Stub     = new(0.46f, 0.45f, 0.58f, 0.45f);

    private readonly Layout m_Layout;
    private readonly UIRect m_Content;
    private readonly UIRect m_EdgeLayer;
    private readonly UIRect m_WayLayer;
    private readonly UIRect m_RoomLayer;
    private readonly UIRect m_IconLayer;
    private readonly Image m_Dot;
    private readonly CoreKeyCap? m_Key;
    private readonly List<Image> m_Ways = [];
    private readonly List<RoomView> m_Views = [];

    /// <param name="onTap">None leaves the map to be looked at only.</param>
    public HudMinimap(UIRect parent, Layout layout, Action? onTap = null) : base(UIKit.Rect(parent, "Minimap"))
    {
        m_Layout = layout;
        if (layout.IsCorner)
        {
            Root.Place(Anchor.TopRight, layout.Size, new(-34f, -6f));
            UIKit.Image(Root, "ui.panel_dark", Color.White.WithAlpha(0.78f), sliced: true, "Bg");
        }

        var clip = UIKit.Rect(Root, "Clip").Stretch(layout.Padding);
        clip.Add<RectClip>();
        m_Content = clip.AddChild("Content");
        m_Content.SizeDelta = Vector2.Zero;
        m_EdgeLayer = m_Content.AddChild("Edges");
        m_WayLayer = m_Content.AddChild("Ways");
        m_RoomLayer = m_Content.AddChild("Rooms");
        m_IconLayer = m_Content.AddChild("Icons");
        m_Dot = CoreWidgets.SpriteImage(m_Content, CoreSprites.Circle, Color.White, "Hero");
        m_Dot.Rect.Place(Anchor.Middle, new(layout.DotSize, layout.DotSize));
        CorePulse.Add(m_Dot, speed: 1.6f, alphaMin: 1f, alphaMax: 1f, scaleMin: 0.8f, scaleMax: 1.25f);

        if (layout.IsCorner)
        {
            var frame = UIKit.Image(Root, FrameKey, UITheme.Gold.WithAlpha(0.8f), sliced: true, "Frame");
            frame.BorderMultiplier = 2f;
            frame.Rect.Stretch(-1f);
        }

        if (onTap is null)
            return;

        if (GamePlatform.IsDesktop)
            m_Key = CoreKeyCap.Create(Root, Deed.Map, Anchor.BottomLeft, new(7f, 6.5f));
        UIKit.PlainButton(CoreWidgets.HitArea(Root, "Tap")).Clicked += UIKit.PlayClick + onTap;
    }

    private Image WayAt(int index)
    {
        if (index == m_Ways.Count)
            m_Ways.Add(CoreWidgets.Solid(m_WayLayer, s_Way, "Way" + index));
        return m_Ways[index];
    }

    private RoomView ViewAt(int index)
    {
        if (index == m_Views.Count)
        {
            m_Views.Add(new RoomView(
                CoreWidgets.Solid(m_EdgeLayer, s_Edge, "Edge" + index),
                UIKit.Image(m_RoomLayer, "ui.map_room", s_Revealed, sliced: true, "Room" + index),
                CoreWidgets.SpriteImage(m_IconLayer, null, Color.White, "Icon" + index)));
        }

        return m_Views[index];
    }

    /// <summary>The size of the map and of what is on it. The pitch is the distance from one room to the next.</summary>
    public sealed record Layout(
        Vector2 Size, float Padding, float SmallestPitch, float LargestPitch, float DotSize, bool IsCorner = false)
    {
        public static readonly Layout HudCorner =
            new(new(84f, 52f), Padding: 4f, SmallestPitch: 9f, LargestPitch: 16f, DotSize: 4f, IsCorner: true);

        public Vector2 Inner => Size - Vector2.One * (2f * Padding);

        /// <summary>The layout of the map screen.</summary>
        public static Layout Full(float width, float height) =>
            new(new(width, height), Padding: 8f, SmallestPitch: 6f, LargestPitch: 52f, DotSize: 7f);
    }

    private sealed record RoomView(Image Edge, Image Square, Image Icon)
    {
        public void Hide() => Edge.Enabled = Square.Enabled = Icon.Enabled = false;
    }
}
