/*
 * Shows gold, gems and shards as pills whose numbers run towards the real totals. Sync reads the
 * totals from the profile, and OnCurrencyChanged takes a single one from its caller; both set a
 * pill's Target through RunTo. The owner has to call Tick for the shown number to move there. Text
 * is written only when the rounded number differs from the last one written.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>The purse in a panel's header. A total that changes runs to its new value.</summary>
public sealed class HubCurrencyBar
{
    /// <summary>
    /// The share of the remaining gap that is closed per second, so a run starts fast and slows
    /// down near its end.
    /// </summary>
    private const float RunPerSecond = 9f;

    private static readonly Vector2 s_PillSize = new(62f, 16f);

    private readonly Pill[] m_Pills;

    /// <param name="parent">The header.</param>
    /// <param name="onGemsClicked">Leads to where gems can be had.</param>
    public HubCurrencyBar(UIRect parent, Action? onGemsClicked)
    {
        Root = UIKit.Rect(parent, "Currencies");
        UIKit.HLayout(Root, spacing: 6f, padding: 0f, TextAnchor.MiddleRight, controlWidth: true);
        m_Pills =
        [
            new Pill(Root, CurrencyType.Gold, onClick: null),
            new Pill(Root, CurrencyType.Gems, onGemsClicked),
            new Pill(Root, CurrencyType.Shards, onClick: null),
        ];
    }

    public UIRect Root { get; }

    public void Sync(bool instant)
    {
        if (!Profile.IsLoaded)
            return;

        foreach (var pill in m_Pills)
            pill.RunTo(Profile.Get(pill.Id), instant);
    }

    public void OnCurrencyChanged(string currency, long total)
    {
        // Compares with the target and not with the number on show, so a repeated total neither
        // restarts the run nor punches the pill. Currencies without a pill are ignored.
        if (Array.Find(m_Pills, pill => pill.Id == currency) is not { } pill || pill.Target == total)
            return;

        pill.RunTo(total, instant: false);
        CorePunch.On(pill.Root).Punch(0.18f, HubUI.PunchSeconds);
    }

    public void Tick(float deltaTime)
    {
        foreach (var pill in m_Pills)
            pill.Tick(deltaTime);
    }

    private sealed class Pill
    {
        private readonly CanvasText m_Amount;
        private double m_Shown;
        /// <summary>
        /// Null until the first Write, so that even a total of 0 is written then.
        /// </summary>
        private long? m_Written;

        public Pill(UIRect parent, CurrencyType currency, Action? onClick)
        {
            Id = CurrencyIds.Of(currency);
            var plate = UIKit.Image(parent, "ui.bar_bg", Color.White.WithAlpha(0.9f), sliced: true, $"Pill {currency}");
            UIKit.Layout(plate, prefW: s_PillSize.X, prefH: s_PillSize.Y);
            Root = plate.Rect;

            var (row, amount) = UIKit.CurrencyPill(Root, HubUI.CurrencyIconKey(currency), "0", HubUI.CurrencyColor(currency));
            row.Stretch(new Padding(3f, 6f, 2f, 2f));
            m_Amount = amount;
            m_Amount.Alignment = TextAlignment.Right;
            if (onClick is not null)
                MakeClickable(plate, onClick);
        }

        public string Id { get; }

        public UIRect Root { get; }

        public long Target { get; private set; }

        public void RunTo(long total, bool instant)
        {
            Target = total;
            // Without instant only the goal moves; m_Shown stays behind, and Tick closes the gap.
            if (!instant)
                return;

            m_Shown = total;
            Write();
        }

        public void Tick(float deltaTime)
        {
            if (m_Shown == Target)
                return;

            double way = Math.Abs(Target - m_Shown);
            // With a gap of 100 and a frame of 1/60 s the share is 0.15, so the step is 15. The
            // least step of 1 ends the run, which would otherwise creep ever closer; the cap of 1
            // on the share stops a long frame from overshooting.
            double step = Math.Max(1.0, way * Math.Min(1f, RunPerSecond * deltaTime));
            // The last step lands on Target itself, which makes the equality test at the top of
            // Tick hold and ends the run.
            m_Shown = way <= step ? Target : m_Shown + Math.Sign(Target - m_Shown) * step;
            Write();
        }

        private static void MakeClickable(Image plate, Action onClick)
        {
            plate.IsPointerTarget = true;
            UIKit.PlainButton(plate)!.Clicked += () =>
            {
                UIKit.PlayClick();
                onClick();
            };
            plate.Rect.Add<UIPressFx>();
        }

        private void Write()
        {
            long whole = (long)Math.Round(m_Shown);
            // Many ticks round to the same whole number; skipping them spares formatting and
            // setting the text.
            if (whole == m_Written)
                return;

            m_Written = whole;
            m_Amount.Text = Loc.Short(whole);
        }
    }
}
