using System.Diagnostics.CodeAnalysis;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.UI;

public static partial class UIKit
{
    private static Font? s_Main;
    private static Font? s_Numbers;
    private static Font? s_Title;

    public static Font MainFont => s_Main.Exists() ? s_Main : s_Main = FindFont(FontLibrary.MainKey);

    public static Font NumberFont => s_Numbers.Exists() ? s_Numbers : s_Numbers = FindFont(FontLibrary.NumbersKey);

    public static Font TitleFont => s_Title.Exists() ? s_Title : s_Title = FindFont(FontLibrary.TitleKey);

    /// <summary>
    /// A wrapping text that follows the player's text size. It obeys formatting tags, so what comes from outside, such as the name
    /// of a player or a game, must go through <see cref="RichText.Escape"/> or be shown with <see cref="TextElement.IsRich"/> off.
    /// </summary>
    public static CanvasText Text(
        UIRect parent, string? text, float size = 12f, Color? color = null, TextAlignment align = TextAlignment.Center,
        string name = "Text", Font? font = null)
    {
        var element = Rect(parent, name).Add<CanvasText>();
        element.Font = font.Exists() ? font : MainFont;
        element.Text = text;
        element.Size = size;
        element.Color = color ?? UITheme.Text;
        element.Alignment = align;
        element.Overflow = TextOverflow.Ellipsis;
        TitleCaps.Sync(element);
        element.Rect.Add<TextScaler>();
        return element;
    }

    /// <summary>A <see cref="Text"/> that follows the language.</summary>
    public static CanvasText LocText(
        UIRect parent, string locKey, float size = 12f, Color? color = null, TextAlignment align = TextAlignment.Center,
        string name = "LocText") => Localize(Text(parent, null, size, color, align, name), locKey);

    /// <summary>Lets a text show the key's translation from now on.</summary>
    public static T Localize<T>(T text, string locKey) where T : TextElement
    {
        text.SceneObject.GetOrAdd<LocalizedText>().Key = locKey;
        return text;
    }

    public static CanvasText Title(UIRect parent, string? text, float size = 22f) =>
        Text(parent, text, size, UITheme.Ember, name: "Title", font: TitleFont);

    /// <summary>Lets a text shrink until it fits its rect; what is still too much ends in an ellipsis.</summary>
    /// <param name="max">0 stands for the size that the text was designed with.</param>
    public static void Fit(TextElement text, float min, float max)
    {
        // Starting from the scaled size would apply the player's setting once more with every call.
        TextScaler.Release(text);
        if (max <= 0f)
            max = text.AutoSizes ? text.MaxSize : text.Size;

        text.Overflow = TextOverflow.Ellipsis;
        text.AutoSizes = true;
        text.MinSize = MathF.Min(MathF.Max(TextScaler.SmallestSize, min), max);
        text.MaxSize = max;
        text.Size = max;
    }

    /// <summary><see cref="Fit"/> on one line.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static T? FitLine<T>(T? text, float min, float max = 0f) where T : TextElement => Fitted(text, min, max, wraps: false);

    /// <summary><see cref="Fit"/> on as many lines as the rect holds.</summary>
    [return: NotNullIfNotNull(nameof(text))]
    public static T? FitBlock<T>(T? text, float min, float max = 0f) where T : TextElement => Fitted(text, min, max, wraps: true);

    /// <summary>What a text will need at that width with the player's text size, which comes into force only later in the frame.</summary>
    public static float HeightAt(TextElement text, float width)
    {
        TextScaler.Release(text);
        float scale = MathF.Max(1f, TextScaler.Scale);
        return text.Text.Length > 0 ? MathF.Ceiling(scale * text.HeightAt(width / scale)) : 0f;
    }

    public static string Colorize(string? text, Color color) => $"<color=#{color.ToHex()}>{text}</color>";

    private static Font FindFont(string key)
    {
        FontFixes.EnsureCjk();
        var font = Art.Font(key);
        return font.Exists() ? font : key == FontLibrary.MainKey ? FontLibrary.Main : MainFont;
    }

    private static T? Fitted<T>(T? text, float min, float max, bool wraps) where T : TextElement
    {
        if (text.Exists())
        {
            Fit(text, min, max);
            text.Wraps = wraps;
        }

        return text;
    }
}
