/*
 * Shows one potion at work, with a shade that follows the progress of a Countdown. The timer is
 * built hidden; Start fills and shows it, and Tick moves it on until the time is over and then
 * calls Stop, which clears the potion and hides it again. Start can also be called while a potion
 * is running, and then replaces it.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>A potion's icon under a shade that closes as the potion wears off.</summary>
internal sealed class BuffTimer
{
    /// <summary>
    /// The shade is redrawn only after this much progress, so it takes at most about 50 steps to
    /// close.
    /// </summary>
    private const float SmallestStep = 0.02f;

    private static readonly Color s_BackColor = new(0.05f, 0.03f, 0.06f, 0.8f);

    private readonly Image m_Icon;
    private readonly Image m_Shade;
    private readonly Image m_Ring;
    private readonly CorePunch m_Punch;
    private Countdown m_Time;

    public BuffTimer(UIRect row, float size, string name)
    {
        Root = row.AddChild(name);
        Root.SizeDelta = new Vector2(size, size);
        CoreWidgets.SpriteImage(Root, CoreSprites.Circle, s_BackColor, "Back").Rect.Stretch(-1f);
        m_Icon = UIKit.Image(Root, null, name: "Icon");
        m_Icon.Rect.Stretch(1f);
        m_Shade = CoreWidgets.CooldownShade(Root, size);
        m_Ring = CoreWidgets.SpriteImage(Root, CoreSprites.Ring, UITheme.Gold, "Ring");
        m_Ring.Rect.Stretch(-1f);
        m_Punch = CorePunch.On(Root);
        Root.Active = false;
    }

    public UIRect Root { get; }

    public PotionDef? Potion { get; private set; }

    public float Left => m_Time.Left;

    public void Start(PotionDef potion, float seconds)
    {
        Potion = potion;
        m_Time.Resume(seconds, potion.Duration);
        // Set at once, because Tick only ever raises the shade; a restart with more time left has
        // to lower it here.
        m_Shade.FillAmount = m_Time.Progress;
        CoreWidgets.SetIcon(m_Icon, CoreSprites.Or(potion.IconKey, CoreSprites.Try("item.flask_red")));
        m_Ring.Color = RarityColors.Of(potion.Rarity);
        Root.Active = true;
        m_Punch.Punch(0.4f, 0.3f);
    }

    public void Stop()
    {
        Potion = null;
        m_Time.Stop();
        Root.Active = false;
    }

    /// <param name="deltaTime">In game time, like the potion's effect.</param>
    public void Tick(float deltaTime)
    {
        // Keeps an idle timer from calling Stop again on each tick.
        if (m_Time.IsOver)
            return;

        if (m_Time.Tick(deltaTime))
            Stop();
        else if (m_Time.Progress - m_Shade.FillAmount >= SmallestStep)
            m_Shade.FillAmount = m_Time.Progress;
    }
}
