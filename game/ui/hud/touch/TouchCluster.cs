/*
 * Builds the round touch buttons, places them in the lower corner and passes their presses to the
 * input service. Add enters each button in m_Spots with its size and offset; SetMode goes through
 * that table to show or hide them, and PlaceAll to lay them out. Buttons hands the hero's actions
 * to HudControls, which draws their state, while the interact button is shown, hidden and moved
 * here alone. Mode and handedness are kept as flags that PlaceAll reads, so a change of either
 * must be followed by a call to it.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Round buttons under the thumb that aims; left-handed players have them on the other side.</summary>
internal sealed class TouchCluster
{
    // A thumb is less exact than the eye.
    private const float HitShare = 1.18f;
    /// <summary>
    /// The margin on each side of an icon, as a share of the button: 11.6 units for the swap
    /// button's neighbour of 58 would be this share, and the attack button of 64 gets 12.8.
    /// </summary>
    private const float IconInsetShare = 0.2f;

    private static readonly Color s_Back = new(0.06f, 0.04f, 0.07f, 0.55f);
    private static readonly Color s_PlainRim = new(0.86f, 0.74f, 0.62f, 0.55f);
    private static readonly Color s_InteractGlow = new(1f, 0.8f, 0.4f, 0.35f);

    private static readonly Spot s_InteractInRun  = new(40f, -160f, 130f);
    /// <summary>
    /// Larger and close to the corner, about where the attack button is in a run, as that one is
    /// hidden in town.
    /// </summary>
    private static readonly Spot s_InteractInTown = new(54f, -62f, 62f);

    private readonly UIRect m_Parent;
    private readonly Dictionary<ActionButton, Spot> m_Spots = [];
    private readonly ActionButton m_Interact;
    private bool m_CanInteract;
    private bool m_IsLeftHanded;

    public TouchCluster(UIRect parent)
    {
        m_Parent = parent;
        var attack = Add("Attack", new(64f, -58f, 58f),   UITheme.Ember);
        var skill  = Add("Skill",  new(42f, -128f, 76f),  UITheme.Xp);
        var dash   = Add("Dash",   new(36f, -100f, 128f), UITheme.Shield);
        var swap   = Add("Swap",   new(32f, -46f, 134f),  s_PlainRim);
        var flask  = Add("Flask",  new(30f, -184f, 34f),  UITheme.Health);
        var potion = Add("Potion", new(30f, -178f, 74f),  UITheme.Gold);
        m_Interact = Add("Interact", s_InteractInRun,     UITheme.Gold);

        var charge = CoreWidgets.CreateRing(attack.Visual, 70f, Color.Clear, UITheme.Gold, name: "Charge");
        attack.Corner = AddText(attack, "Upgrade", 10f, UITheme.Gold, TextAlignment.TopRight, Anchor.TopRight, new(24f, 14f), new(4f, 2f));
        skill.Shade   = CoreWidgets.CooldownShade(skill.Visual, 38f);
        skill.Center  = AddText(skill, "Seconds", 16f, UITheme.Text, TextAlignment.Center, Anchor.Middle, new(42f, 42f));
        skill.Corner  = AddText(skill, "Cost", 8f, UITheme.Energy, TextAlignment.Bottom, Anchor.Bottom, new(30f, 10f), new(0f, -5f));
        dash.Shade    = CoreWidgets.CooldownShade(dash.Visual, 32f);
        flask.Corner  = AddText(flask, "Charges", 10f, UITheme.Text, TextAlignment.BottomRight, Anchor.BottomRight, new(14f, 12f), new(3f, -3f));
        // The swap button's main icon becomes the other weapon, so this small badge keeps telling
        // what the button does.
        UIKit.Image(swap.Visual, "ui.btn_swap", name: "Badge").Rect.Place(Anchor.BottomRight, new(12f, 12f), new(2f, -2f));

        CoreWidgets.SetIcon(dash.Icon, CoreSprites.Try("ui.btn_dash"));
        CoreWidgets.SetIcon(flask.Icon, ActionButtons.FlaskIcon);
        CoreWidgets.SetIcon(m_Interact.Icon, CoreSprites.Or("ui.btn_interact", CoreSprites.Try("ui.icon_check")));
        var glow = CoreWidgets.Glow(m_Interact.Visual, s_InteractGlow, new(64f, 64f));
        // First among its siblings, so that the glow lies behind the disc and the icon, which were
        // added before it.
        glow.SceneObject.SiblingIndex = 0;
        CorePulse.Add(glow, speed: 1.2f, alphaMin: 0.4f, alphaMax: 1f, scaleMin: 0.9f, scaleMax: 1.1f);

        // Attack is a state that is held, not a single press: without the release handler it would
        // stay on after the finger has left.
        OnPress(attack, static input => input.SetAttackButtonHeld(true)).Released += static () => CoreRefs.Input?.SetAttackButtonHeld(false);
        OnPress(skill, static input => input.PressSkill());
        OnPress(dash, static input => input.PressDash());
        OnPress(swap, static input => input.PressSwap());
        OnPress(flask, DrinkFlask);
        OnPress(potion, static input => input.PressPotion());
        OnPress(m_Interact, static input => input.PressInteract());

        Buttons = new ActionButtons(attack, swap, skill, dash, flask, potion)
        {
            Charge = charge.Root,
            ChargeFill = charge.Fill,
            DashPips = AddPips(dash),
            PipSpacing = 6f,
        };
        // Add only notes the spots; the buttons get their places and sizes here, once all of them
        // are entered.
        PlaceAll();
    }

    public ActionButtons Buttons { get; }

    /// <summary>Whether the hero can do anything here but use things.</summary>
    public bool IsInTown { get; private set; }

    public void SetMode(HudMode mode)
    {
        IsInTown = mode == HudMode.Hub;
        // This sets every button by mode alone, and the lines below then correct the exceptions,
        // so they must come after it. HudControls clears m_Shown after this call, and in a run its
        // next tick shows what the hero really has.
        foreach (var button in m_Spots.Keys)
            button.Root.Active = !IsInTown;

        // These two appear with a second weapon and a potion.
        Buttons.Swap.Root.Active = false;
        Buttons.Potion.Root.Active = false;
        // The interact button works in both modes, so it goes back to the availability last
        // reported instead of following the loop.
        m_Interact.Root.Active = m_CanInteract;
        PlaceAll();
    }

    /// <summary>
    /// Repeated calls with the same value end at once, so the button swells only when something
    /// comes within reach.
    /// </summary>
    public void SetInteractAvailable(bool available)
    {
        if (available == m_CanInteract)
            return;

        m_CanInteract = m_Interact.Root.Active = available;
        if (available)
            m_Interact.Punch.Punch(0.3f, 0.3f);
    }

    public void ApplyHandedness(bool leftHanded)
    {
        if (leftHanded == m_IsLeftHanded)
            return;

        m_IsLeftHanded = leftHanded;
        PlaceAll();
    }

    private static CanvasText AddText(
        ActionButton button, string name, float size, Color color, TextAlignment align, Vector2 anchor, Vector2 box, Vector2 offset = default)
    {
        var text = CoreWidgets.Label(button.Visual, "", size, color, align, name, numbers: true);
        text.Material = UIKit.OutlinedInk;
        text.Rect.Place(anchor, box, offset);
        return text;
    }

    /// <summary>
    /// Makes the greatest number of pips in advance, all in one place below the button's lower
    /// edge. ShowDash later spreads them sideways and hides those not needed.
    /// </summary>
    private static ActionButtons.Pip[] AddPips(ActionButton dash)
    {
        var pips = new ActionButtons.Pip[ActionButtons.MostDashes];
        for (int i = 0; i < pips.Length; i++)
        {
            var pip = CoreWidgets.SpriteImage(dash.Visual, CoreSprites.Circle, UITheme.Text, "Pip" + i);
            pips[i] = new(pip.Rect.Place(Anchor.Bottom, new(4f, 4f), new(0f, -4f)), pip);
        }

        return pips;
    }

    /// <summary>
    /// Returns the touch component so that the caller can add a release handler, as attack does.
    /// </summary>
    private static CoreTouchButton OnPress(ActionButton button, Action<IInputService> press)
    {
        var touch = button.Root.Add<CoreTouchButton>();
        touch.Visual = button.Visual;
        touch.Pressed += () =>
        {
            // The service is looked up at each press and not when the button is built; while there
            // is none, the press does nothing.
            if (CoreRefs.Input is { } input)
                press(input);
        };
        return touch;
    }

    /// <summary>
    /// Checks the charges before it sends the press. With none left, no press goes out; the player
    /// gets the error sound and a punch of negative strength, which sets it apart from the swelling
    /// of a success.
    /// </summary>
    private void DrinkFlask(IInputService input)
    {
        // Held until the method returns, so both the count and the press fall within this turn.
        using var turn = Party.Act(Party.Own);
        if (HeroActions.Drinks().Flask > 0)
        {
            input.PressFlask();
            return;
        }

        Cue.UiSound("sfx.ui_error");
        Buttons.Flask.Punch.Punch(-0.12f, 0.2f);
    }

    /// <summary>
    /// Builds two layers: an outer rectangle that takes the touch and swells, and a child that
    /// carries the pictures and gives way when pressed. PlaceAll sizes them separately.
    /// </summary>
    private ActionButton Add(string name, Spot spot, Color rimColor)
    {
        var hit = CoreWidgets.HitArea(m_Parent, name).Rect;
        var visual = hit.AddChild("Visual");
        CoreWidgets.SpriteImage(visual, CoreSprites.Circle, s_Back, "Back");
        var rim = CoreWidgets.SpriteImage(visual, CoreSprites.Ring, rimColor, "Rim");
        rim.Tint = Color.White.WithAlpha(ActionButton.RimAlpha);
        var icon = UIKit.Image(visual, null, name: "Icon");
        UIKit.PixelFit(icon, box: Vector2.Zero, inset: IconInsetShare * spot.Size);

        // The visual itself gives way under the finger, so the whole swells.
        var button = new ActionButton(hit, visual, icon, CorePunch.On(hit)) { Rim = rim };
        // A button missing from this table would be neither placed nor switched by SetMode.
        m_Spots[button] = spot;
        return button;
    }

    private void PlaceAll()
    {
        // The interact button is the only one whose spot depends on the mode, so its entry is
        // renewed before the loop reads it.
        m_Spots[m_Interact] = IsInTown ? s_InteractInTown : s_InteractInRun;
        foreach (var (button, spot) in m_Spots)
        {
            // Left-handed play mirrors only the X offset and the corner: attack stands 58 units in
            // from the right edge, or 58 in from the left, at the same height.
            var offset = new Vector2(m_IsLeftHanded ? -spot.X : spot.X, spot.Y);
            var corner = m_IsLeftHanded ? Anchor.BottomLeft : Anchor.BottomRight;
            // The touch area is larger than what is seen: attack is drawn 64 wide and reacts over
            // 75.52.
            button.Root.Place(corner, Vector2.One * (HitShare * spot.Size), offset, Anchor.Middle);
            button.Visual.SizeDelta = Vector2.One * spot.Size;
        }
    }

    /// <summary>Where the middle of a button is, from the lower right corner.</summary>
    private readonly record struct Spot(float Size, float X, float Y);
}
