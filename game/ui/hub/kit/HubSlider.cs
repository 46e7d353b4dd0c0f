using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A number to drag, with its value beside the track. Only the player's hand is reported, not what code sets.</summary>
public sealed class HubSlider
{
    private const float ValueWidth = 40f;
    private const float SmallestHalfTrack = 3f;

    private readonly Slider m_Slider;
    private readonly CanvasText m_Value;
    private readonly Func<float, string> m_Format;

    /// <param name="parent">What the control stands in.</param>
    /// <param name="range">The lowest and the highest value.</param>
    /// <param name="value">The value to begin with.</param>
    /// <param name="onChanged">Hears every value while the handle is dragged.</param>
    /// <param name="format">Writes the value; without it, 0 to 1 reads as 0% to 100%.</param>
    /// <param name="width">Of the track.</param>
    /// <param name="height">Of the whole control.</param>
    public HubSlider(
        UIRect parent, (float Min, float Max) range, float value, Action<float>? onChanged, Func<float, string>? format = null,
        float width = 120f, float height = 14f)
    {
        m_Format = format ?? Percent;
        Root = UIKit.Rect(parent, "Slider");
        UIKit.Layout(Root, prefW: width + ValueWidth, prefH: height);

        float half = MathF.Max(SmallestHalfTrack, MathF.Round(0.35f * height));
        var track = UIKit.Swallow(UIKit.Image(Root, "ui.bar_bg", sliced: true, name: "Track"));
        track.Rect.Stretch(new(0f, 0.5f), new(1f, 0.5f), new Padding(0f, ValueWidth, Top: -half, Bottom: -half));
        UIKit.FitSlice(track, new(width, 2f * half));
        var fill = UIKit.Image(UIKit.Rect(track.Rect, "FillArea").Stretch(2f), "ui.bar_fill", UITheme.Ember, name: "Fill");
        fill.PreservesAspect = false;

        m_Slider = track.Rect.Add<Slider>();
        m_Slider.Min = range.Min;
        m_Slider.Max = range.Max;
        m_Slider.Fill = fill.Rect;
        AddHandle(track.Rect, 2f * half, taller: MathF.Round(0.5f * height) + 2f);

        m_Value = HubUI.Number(Root, "", 10f, align: TextAlignment.Right, name: "Value");
        m_Value.Rect.Stretch(Vector2.Right, Vector2.One, new Padding(-ValueWidth + 4f, 0f, 0f, 0f));
        Set(value);
        m_Slider.Changed += changed =>
        {
            ShowValue();
            onChanged?.Invoke(changed);
        };
    }

    public UIRect Root { get; }

    public float Value => m_Slider.Value;

    public void Set(float value)
    {
        m_Slider.SetWithoutNotice(value);
        ShowValue();
    }

    internal static string Percent(float value) => Loc.WithPercent(MathF.Round(100f * value).ToString("0", Loc.Culture));

    private void AddHandle(UIRect track, float trackHeight, float taller)
    {
        var area = UIKit.Rect(track, "HandleArea").Stretch(new Padding(5f, 5f, 0f, 0f));
        var handle = UIKit.Swallow(UIKit.Image(area, "ui.button", sliced: true, name: "Handle"));
        handle.Rect.Stretch(Vector2.Zero, Vector2.Up, new Padding(-6f, -6f, -taller / 2f, -taller / 2f));
        UIKit.FitSlice(handle, new(12f, trackHeight + taller));
        handle.Rect.Add<UIPressFx>();
        m_Slider.TargetGraphic = handle;
        m_Slider.Handle = handle.Rect;
    }

    private void ShowValue() => m_Value.Text = m_Format(Value);
}
