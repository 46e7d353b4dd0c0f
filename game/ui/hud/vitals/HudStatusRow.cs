/*
 * Keeps a chip with the number of boons and a fixed set of potion timers in one row. RefreshBoons
 * recounts from the active boons when it is called, while the timers run down in Tick. Potions
 * come in by OnPotionUsed or, on entering a run, by RefreshBuffs; both end in the private Show,
 * which chooses the timer to use.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>How many boons the hero has, and which potions are still working.</summary>
internal sealed class HudStatusRow : HudPart
{
    private const int MostBuffs = 5;
    private const float BuffSize = 13f;

    // That of the art, or its pixels would be uneven.
    private const float BoonSize = 16f;
    private const float ShortestBuff = 0.05f;

    private static readonly Color s_ChipColor = new(0.06f, 0.03f, 0.05f, 0.7f);

    private readonly UIRect m_Boons;
    private readonly Image m_BoonIcon;
    private readonly CanvasText m_BoonCount;
    private readonly CorePunch m_BoonPunch;
    private readonly BuffTimer[] m_Buffs = new BuffTimer[MostBuffs];
    /// <summary>
    /// None until the first refresh. A comparison with none is false, so boons that are already
    /// there at the start do not set off the punch.
    /// </summary>
    private int? m_ShownBoons;

    public HudStatusRow(UIRect safe) : base(safe.AddChild("StatusRow").Place(Anchor.TopLeft, new(160f, 15f), new(6f, -48f)))
    {
        var row = UIKit.HLayout(Root, spacing: 3f, padding: 0f, TextAnchor.MiddleLeft);
        row.ControlsHeight = row.ExpandsHeight = false;

        m_Boons = Root.AddChild("Boons");
        m_Boons.SizeDelta = new Vector2(32f, 15f);
        m_Boons.Active = false;
        CoreWidgets.Solid(m_Boons, s_ChipColor, "Bg");
        m_BoonIcon = UIKit.Image(m_Boons, null, name: "Icon");
        m_BoonIcon.Rect.Place(Anchor.Left, new(BoonSize, BoonSize));
        m_BoonCount = CoreWidgets.Label(m_Boons, "0", 8f, UITheme.Ember, TextAlignment.Left, "Count", numbers: true);
        m_BoonCount.Rect.Place(Anchor.Left, new(16f, BuffSize), new(17f, 0f));
        m_BoonPunch = CorePunch.On(m_Boons);

        for (int i = 0; i < MostBuffs; i++)
            m_Buffs[i] = new BuffTimer(Root, BuffSize, "Buff" + i);
    }

    public override void SetMode(HudMode mode)
    {
        base.SetMode(mode);
        if (mode == HudMode.Run)
            RefreshBuffs();
        else
            ClearBuffs();
    }

    public override void Tick(float deltaTime)
    {
        // The timers run on Clock.DeltaTime, not on the deltaTime that is passed in.
        foreach (var buff in m_Buffs)
            buff.Tick(Clock.DeltaTime);
    }

    public void RefreshBoons()
    {
        int count = 0;
        string? icon = null;
        if (CoreRefs.ActiveBoons is { } boons)
        {
            foreach (var (id, stacks) in boons)
            {
                // A boon with no stacks still counts as one. The icon is that of the last boon in
                // the list; if that is unknown, the hearth fire stands in.
                count += Math.Max(1, stacks);
                icon = ContentDB.Blessings.TryGet(id, out var boon) ? boon.IconKey : null;
            }
        }

        m_Boons.Active = count > 0;
        m_BoonCount.SetNumber(count);
        CoreWidgets.SetIcon(m_BoonIcon, CoreSprites.Or(icon, CoreSprites.FirstFrame("prop.hearth_fire")));
        if (count > m_ShownBoons)
            m_BoonPunch.Punch(0.35f, 0.35f);
        m_ShownBoons = count;
    }

    public void OnPotionUsed(PotionDef potion) => Show(potion, potion.Duration);

    /// <summary>In a run that is continued a potion may work on.</summary>
    public void RefreshBuffs()
    {
        // Must come first, or a potion that is no longer among the effects would keep its old
        // timer.
        ClearBuffs();
        foreach (var effect in Party.Own.Run?.PotionEffects ?? [])
        {
            // An effect whose kind matches no potion is left out. Show also drops those with 0.05
            // seconds or less to go.
            if (ContentDB.Potions.All.FirstOrDefault(potion => potion.Kind == effect.Kind) is { } potion)
                Show(potion, effect.SecondsLeft);
        }
    }

    public void ClearBuffs()
    {
        foreach (var buff in m_Buffs)
            buff.Stop();
    }

    /// <summary>The same potion again starts its timer anew; one too many takes the place of the one that ends first.</summary>
    private void Show(PotionDef potion, float seconds)
    {
        if (seconds <= ShortestBuff)
            return;

        // Looks for the timer of the same potion and, on the way, for the one with the least time
        // left. With 12, 4, 9, 7 and 20 seconds left, a sixth potion takes the second timer. A
        // match ends the search, so it wins over a shorter timer seen before it.
        var place = m_Buffs[0];
        foreach (var buff in m_Buffs)
        {
            if (buff.Potion == potion)
            {
                place = buff;
                break;
            }

            if (buff.Left < place.Left)
                place = buff;
        }

        place.Start(potion, seconds);
    }
}
