/*
 * Checks what SceneObject.Copy carries over from a template and what it leaves behind. Beam is the
 * component under test: its members marked TemplateValue arrive in the copy, while the unmarked
 * Age starts afresh. The tests build a template, copy it and then read the copy's values, its
 * references or the hooks it ran.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TemplateTests : ProbeTest
{
    [Fact]
    public void ACopyTakesDeclaredValuesAndPointsIntoItself()
    {
        var outsider = new SceneObject("outsider");
        var template = new SceneObject("beam", new SceneObject("holder") { Active = false }) { Layer = 5 };
        var glow = new SceneObject("glow", template) { Active = false };
        glow.Transform.LocalPosition = Vector2.Right;
        var beam = template.Add<Beam>();
        (beam.Width, beam.Age, beam.Enabled) = (3f, 9f, false);
        beam.Parts = [glow, outsider];
        beam.Places = [glow.Transform];
        beam.Glow = glow.Add<SpriteRenderer>();
        beam.Glow.SortingOrder = 7;

        // Position and angle are taken in the world: the parent stands at (10, 0), yet glow, one
        // unit to the right in the template, ends at (4, 4) + (0, 1) = (4, 5) after the quarter
        // turn.
        var copy = template.Copy(new SceneObject("parent", null, new Vector2(10, 0)), new Vector2(4, 4), 90f);

        var (copiedBeam, copiedGlow) = (copy.Get<Beam>()!, copy.FindChild("glow")!);
        Assert.Equal(("beam", 5, true, false), (copy.Name, copy.Layer, copy.IsActiveInScene, copiedGlow.Active));
        Assert.Equal(new Vector2(4, 5), copiedGlow.Transform.Position);
        Assert.Equal((3f, 3f, 0f, false), (copiedBeam.Width, copiedBeam.WidthWhenCreated, copiedBeam.Age, copiedBeam.Enabled));
        Assert.Equal([copiedGlow, outsider], copiedBeam.Parts);
        Assert.Equal([copiedGlow.Transform], copiedBeam.Places);
        Assert.Equal((copiedGlow, 7), (copiedBeam.Glow!.SceneObject, copiedBeam.Glow.SortingOrder));
        // The template's list must still name its own glow, so the redirected references have to
        // go into a new list.
        Assert.Equal([glow, outsider], beam.Parts);
    }

    [Theory]
    [InlineData(true, true, "a.created a.enabled")]
    [InlineData(false, true, "")]
    [InlineData(true, false, "")]
    public void ACopyComesUpActiveOnlyWithBothFlags(bool templateFlag, bool parentFlag, string hooks)
    {
        // The inactive holder keeps the template from running hooks of its own, so those recorded
        // come from the copy.
        var template = Probed("a", new SceneObject("holder") { Active = false }, templateFlag);

        template.Copy(new SceneObject("parent") { Active = parentFlag }, Vector2.Zero);

        Assert.Equal(hooks, TakeHooks());
    }

    [Fact]
    public void AListThatCannotBeWrittenIsShared()
    {
        var beam = new SceneObject("beam").Add<Beam>();
        beam.Tints = [Color.White, Color.Black];

        // The declared type offers no way to write, so both beams may hold one object, unlike
        // Parts.
        Assert.Same(beam.Tints, beam.SceneObject.Copy(null, Vector2.Zero).Get<Beam>()!.Tints);
    }

    private sealed class Beam : Component
    {
        [TemplateValue]
        public Transform[] Places = [];

        [TemplateValue]
        public float Width { get; set; }

        [TemplateValue]
        public List<SceneObject> Parts { get; set; } = [];

        [TemplateValue]
        public SpriteRenderer? Glow { get; set; }

        [TemplateValue]
        public IReadOnlyList<Color> Tints { get; set; } = [];

        public float Age { get; set; }

        public float WidthWhenCreated { get; private set; }

        /// <summary>
        /// Reading 3 here rather than 0 shows that declared values are in place before OnCreated
        /// runs.
        /// </summary>
        protected override void OnCreated() => WidthWhenCreated = Width;
    }
}
