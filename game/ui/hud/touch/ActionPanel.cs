using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The desktop's panel: a socket for each action, with the key or pad button that does it. It takes no pointer.</summary>
internal static class ActionPanel
{
    private const float Left = 6f;
    private const float Width = 140f;
    private const float Height = 72f;

    private const string SquareSocket = "ui.eta.hotkey_box";
    private const string RoundSocket = "ui.eta.black_medium_circle_box_with_border";

    private static readonly Color s_FrameColor = new(0.85f, 0.45f, 0.17f, 0.9f);
    private static readonly Color s_OffhandSocket = new(0.55f, 0.5f, 0.6f);
    private static readonly Color s_GemOutline = new(0.06f, 0.04f, 0.05f, 0.9f);
    private static readonly Color s_GhostColor = new(0.3f, 0.28f, 0.35f, 0.45f);

    public static ActionButtons Build(UIRect parent)
    {
        // One low row of sockets without a plate, the keys below: what fights behind it is seen.
        var panel = UIKit.Rect(parent, "PcActionPanel").Place(Anchor.BottomLeft, new(Width, Height), new(Left, 6f));

        var attack = AddAttack(panel, out var charge, out var chargeFill);
        var swap = AddSwap(panel);
        var skill = AddSkill(panel);
        var dash = AddDash(panel, out var pips);
        var flask = AddFlask(panel);
        var potion = AddPotion(panel);
        return new ActionButtons(attack, swap, skill, dash, flask, potion)
        {
            Charge = charge,
            ChargeFill = chargeFill,
            DashPips = pips,
            PipSpacing = 8f,
        };
    }

    private static ActionButton AddAttack(UIRect panel, out UIRect charge, out Image chargeFill)
    {
        var socket = AddSocket(panel, "Weapon", SquareSocket, new(18f, 32f), 36f);
        var aura = AddAura(socket, 36f);
        charge = UIKit.Rect(socket.Content, "Charge").Stretch(6f);
        charge.Add<FadeGroup>().Alpha = 0.4f;
        chargeFill = CoreWidgets.Solid(charge, UITheme.Gold, "Fill");
        chargeFill.Type = ImageType.FilledVertical;

        var rim = UIKit.Image(socket.Content, "ui.tamblin_borders.panel_border_015", UITheme.Ember, sliced: true, "Rim");
        rim.Rect.Stretch(4f);
        return new ActionButton(socket.Content, socket.Plate, AddIcon(socket, 26f), CorePunch.On(socket.Plate))
        {
            Rim = rim,
            Aura = aura,
            Corner = AddText(socket.Content, "Upgrade", 10f, UITheme.Gold, TextAlignment.TopLeft, Anchor.TopLeft, new(20f, 13f), new(5f, -4f)),
            Glyph = AddGlyph(socket, Deed.Attack, lit: true),
        };
    }

    private static ActionButton AddSwap(UIRect panel)
    {
        var socket = AddSocket(panel, "Offhand", "ui.slot", new(10f, 60f), 18f);
        socket.Plate.Get<Image>()!.Color = s_OffhandSocket;
        var aura = AddAura(socket, 22f);
        return new ActionButton(socket.Content, socket.Plate, AddIcon(socket, 14f), CorePunch.On(socket.Plate))
        {
            Rim = AddRimGem(socket),
            Aura = aura,
            Glyph = CoreGlyph.Create(panel, Deed.Swap, Anchor.BottomLeft, Anchor.BottomLeft, new(21f, 53f), lit: false),
        };
    }

    private static ActionButton AddSkill(UIRect panel)
    {
        var socket = AddSocket(panel, "Skill", SquareSocket, new(50f, 27f), 26f);
        var rim = UIKit.Image(socket.Content, "ui.slot_selected", UITheme.Xp, sliced: true, "Rim");
        rim.Tint = Color.White.WithAlpha(ActionButton.RimAlpha);
        rim.Rect.Place(Anchor.Middle, new(22f, 22f));
        var icon = AddIcon(socket, 20f);
        var shade = AddShade(socket);
        return new ActionButton(socket.Content, socket.Plate, icon, CorePunch.On(socket.Plate))
        {
            Rim = rim,
            Shade = shade,
            Center = AddText(socket.Content, "Seconds", 12f, UITheme.Text, TextAlignment.Center, Anchor.Middle, new(20f, 20f)),
            Corner = AddText(socket.Content, "Cost", 7f, UITheme.Energy, TextAlignment.TopLeft, Anchor.TopLeft, new(16f, 10f), new(5f, -4f)),
            Glyph = AddGlyph(socket, Deed.Skill, lit: false),
        };
    }

    private static ActionButton AddDash(UIRect panel, out ActionButtons.Pip[] pips)
    {
        var socket = AddSocket(panel, "Dash", SquareSocket, new(77f, 27f), 26f);
        var icon = AddIcon(socket, 16f);
        CoreWidgets.SetIcon(icon, CoreSprites.Try("ui.btn_dash"));
        icon.Color = UITheme.Shield;
        var shade = AddShade(socket);

        pips = new ActionButtons.Pip[ActionButtons.MostDashes];
        for (int i = 0; i < pips.Length; i++)
            pips[i] = AddGem(socket.Content, "Pip" + i, Anchor.Top, new(0f, -3f));
        return new ActionButton(socket.Content, socket.Plate, icon, CorePunch.On(socket.Plate))
        {
            Shade = shade,
            Glyph = AddGlyph(socket, Deed.Dash, lit: true),
        };
    }

    private static ActionButton AddFlask(UIRect panel)
    {
        var socket = AddSocket(panel, "Flask", RoundSocket, new(103f, 27f), 24f);
        var icon = AddIcon(socket, 16f);
        CoreWidgets.SetIcon(icon, ActionButtons.FlaskIcon);
        return new ActionButton(socket.Content, socket.Plate, icon, CorePunch.On(socket.Plate))
        {
            Corner = AddText(socket.Content, "Charges", 10f, UITheme.Text, TextAlignment.BottomRight, Anchor.BottomRight, new(12f, 13f), new(-2f, 2f)),
            Glyph = AddGlyph(socket, Deed.Flask, lit: true),
        };
    }

    private static ActionButton AddPotion(UIRect panel)
    {
        var socket = AddSocket(panel, "Potion", RoundSocket, new(128f, 27f), 24f);
        var ghost = CoreWidgets.SpriteImage(socket.Plate, CoreSprites.FirstFrame("item.flask_blue"), s_GhostColor, "Ghost");
        ghost.Rect.Place(Anchor.Middle, new(16f, 16f));
        ghost.SceneObject.SiblingIndex = 0;
        var aura = AddAura(socket, 22f);
        return new ActionButton(socket.Content, socket.Plate, AddIcon(socket, 16f), CorePunch.On(socket.Plate))
        {
            Rim = AddRimGem(socket),
            Aura = aura,
            Ghost = ghost,
            Glyph = AddGlyph(socket, Deed.Potion, lit: false),
        };
    }

    /// <param name="middle">From the panel's lower left corner.</param>
    private static Socket AddSocket(UIRect panel, string name, string artKey, Vector2 middle, float size)
    {
        var plate = UIKit.Image(panel, artKey, sliced: true, name: name).Rect.Place(Anchor.BottomLeft, new(size, size), middle, Anchor.Middle);
        return new Socket(plate, UIKit.Rect(plate, "Content"));
    }

    private static Image AddIcon(Socket socket, float size)
    {
        var icon = UIKit.Image(socket.Content, null, name: "Icon");
        UIKit.PixelFit(icon, new(size, size));
        return icon;
    }

    private static Image AddAura(Socket socket, float size) => CoreWidgets.Glow(socket.Content, Color.Clear, new(size, size), "Aura");

    private static Image AddShade(Socket socket)
    {
        var shade = CoreWidgets.CooldownShade(socket.Content, 20f);
        shade.Sprite = CoreSprites.White;
        return shade;
    }

    private static Image AddRimGem(Socket socket) => AddGem(socket.Content, "Gem", Anchor.TopLeft, new(3f, -3f)).Face;

    private static ActionButtons.Pip AddGem(UIRect parent, string name, Vector2 anchor, Vector2 offset)
    {
        var outline = CoreWidgets.SpriteImage(parent, CoreSprites.Diamond, s_GemOutline, name);
        outline.Rect.Place(anchor, new(8f, 8f), offset, Anchor.Middle);
        var gem = CoreWidgets.SpriteImage(outline.Rect, CoreSprites.Diamond, UITheme.Text, "Face");
        gem.Rect.Place(Anchor.Middle, new(6f, 6f));
        return new(outline.Rect, gem);
    }

    private static CoreGlyph AddGlyph(Socket socket, Deed deed, bool lit) =>
        CoreGlyph.Create(socket.Plate, deed, Anchor.Bottom, Anchor.Bottom, new(0f, -13f), lit);

    private static CanvasText AddText(
        UIRect parent, string name, float size, Color color, TextAlignment align, Vector2 anchor, Vector2 box, Vector2 offset = default)
    {
        var text = CoreWidgets.Label(parent, "", size, color, align, name, numbers: true);
        text.Material = UIKit.OutlinedInk;
        text.Rect.Place(anchor, box, offset);
        return text;
    }

    /// <param name="Plate">Always there.</param>
    /// <param name="Content">There while the socket holds something.</param>
    private readonly record struct Socket(UIRect Plate, UIRect Content);
}
