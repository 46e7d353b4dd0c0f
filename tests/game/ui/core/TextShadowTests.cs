/*
 * Checks the shadows and glows of texts, which are drawn as extra copies of the text or, where its
 * material allows, by the material itself. The column under test lays out its children, so copies
 * must follow their text when it moves, changes, hides or is destroyed.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class TextShadowTests : KitTest
{
    private static readonly Color s_Shadow = Color.Black.WithAlpha(0.8f);

    private readonly UIRect m_Column;
    private readonly CanvasText m_Text;

    public TextShadowTests()
    {
        m_Column = Box(60f, 100f);
        UIKit.VLayout(m_Column, controlHeight: true);
        m_Text = UIKit.Text(m_Column, "Word", 10f);
    }

    /// <summary>
    /// Relies on the copies standing before their text, which puts them behind it. Other texts
    /// above it are counted too.
    /// </summary>
    private List<CanvasText> Copies => [.. AllIn<CanvasText>(m_Column).TakeWhile(text => text != m_Text)];

    [Fact]
    public void AShadowFollowsItsTextInTheFrameOfAnyChange()
    {
        CoreTextFx.DropShadow(m_Text, s_Shadow);
        // A second shadow is not added: two copies remain, in the colours of the first.
        CoreTextShadow.Attach(m_Text, Color.White, Color.White);
        Step();

        UIKit.Text(m_Column, "Above").SceneObject.MoveToFirst();
        (m_Text.Text, m_Text.Font, m_Text.Color) = ("ÑU <color=#FF0000>wraps here</color>", UIKit.TitleFont, Color.White.WithAlpha(0.5f));
        TextScaler.SetScale(1.15f);
        Step();

        var copies = Copies[1..];
        Assert.Equal(2, copies.Count);
        AssertNear(m_Text.Rect.ScreenRect.Min + new Vector2(3f, -3f), copies[1].Rect.ScreenRect.Min);
        Assert.Equal(m_Text.Geometry.Vertices.ToArray(), copies[1].Geometry.Vertices.ToArray());
        // The shadow's alpha of 0.8 times the text's 0.5 gives 0.4. Tags are ignored, or the red
        // words would have a red shadow.
        Assert.Equal((Color.Black.WithAlpha(0.4f), true), (copies[1].Color, copies[1].IgnoresColorTags));
    }

    [Fact]
    public void AShadowComesAndGoesWithItsText()
    {
        m_Text.Rect.Active = false;
        CoreTextFx.DropShadow(m_Text, s_Shadow);
        Assert.Empty(Copies);
        m_Text.Rect.Active = true;
        Assert.Equal(2, Copies.Count);

        m_Text.Enabled = false;
        Step();
        Assert.Empty(Copies);

        m_Text.SceneObject.Destroy();
        Step();
        Assert.True(m_Column.SceneObject.Children.IsEmpty);
        Assert.Empty(Errors);
    }

    [Fact]
    public void ANumberThatChangesInEveryFrameMakesNoGarbageForItsShadow()
    {
        CoreTextFx.DropShadow(m_Text, s_Shadow);
        int number = 10;
        // Lets the copies be made and settle first, so that the measurement sees just the change
        // of number.
        Step(3);

        Assert.Equal(0, Allocation.Of(() =>
        {
            m_Text.SetNumber(++number);
            Step();
        }));
        // The count starts at 10 and reads 12, so Allocation.Of ran the action twice.
        Assert.Equal("12", Copies[0].Text);
    }

    [Fact]
    public void AGlowGoesIntoTheTextsOwnMaterialOrElseIntoCopies()
    {
        var label = Child<CanvasText>(UIKit.Button(Root, "One", null), "Label");
        Assert.True(CoreTextFx.Glow(label, Color.Black, UITheme.Ember));
        Assert.Equal((0.18f, UITheme.Ember), (label.OutlineWidth, label.Material.GetColor(TextEffects.UnderlayColor)));
        // The other button's label keeps its width of 0, so the glow did not leak through a shared
        // material.
        Assert.Equal(0f, Child<CanvasText>(UIKit.Button(Root, "Other", null), "Label").OutlineWidth);

        m_Text.Material = Material.Default;
        Assert.False(CoreTextFx.Glow(m_Text, s_Shadow, UITheme.Ember));
        Assert.Equal([UITheme.Ember.WithAlpha(0.55f), .. Enumerable.Repeat(s_Shadow, 5)], Copies.Select(copy => copy.Color));
    }
}
