namespace Veyldrift.UI;

/// <summary>
/// Applies the player's text size to the text on its object. Whatever sizes other code gives the text count as its design, and
/// are scaled late in the same frame. A text grows only as far as its rect allows.
/// </summary>
public sealed class TextScaler : Component
{
    public const float Min = 0.85f;
    public const float Max = 1.3f;

    /// <summary>Nothing is shrunk below this, though a text may be designed smaller.</summary>
    public const float SmallestSize = 6f;

    private const int NormalStep = 1;
    private const float GrowsAboveScale = 1.001f;
    private const float SizeSlack = 0.01f;

    public static readonly IReadOnlyList<float> Steps = [Min, 1f, 1.15f, Max];

    private TextElement? m_Text;
    private Font? m_LastFont;

    // None until the first late tick, by which the builder has had its say.
    private Sizes? m_Designed;
    private Sizes m_Written;
    private float m_AppliedScale;

    public static float Scale { get; private set; } = 1f;

    public static void SetScale(float scale) => Scale = float.IsNaN(scale) ? 1f : Maths.Clamp(scale, Min, Max);

    /// <summary>The nearest of the <see cref="Steps"/>; in doubt the normal one.</summary>
    public static int StepIndex(float scale)
    {
        int nearest = NormalStep;
        for (int step = 0; step < Steps.Count; step++)
        {
            if (MathF.Abs(Steps[step] - scale) < MathF.Abs(Steps[nearest] - scale))
                nearest = step;
        }

        return nearest;
    }

    /// <summary>Changes the size that a text is designed with; for one that shrinks to fit, its largest.</summary>
    public static void SetSize(TextElement? text, float size)
    {
        if (!text.Exists())
            return;

        var scaler = text.SceneObject.Get<TextScaler>();
        if (!scaler.Exists() || scaler.m_Designed is null)
        {
            Sizes.Of(text).WithLargest(size).WriteTo(text);
            return;
        }

        var designed = scaler.DesignOf(text);
        scaler.Apply(text, Same(designed.Largest, size) ? designed : designed.WithLargest(size));
    }

    public static bool Same(float a, float b) => MathF.Abs(a - b) < SizeSlack;

    public static float Shrunk(float size, float scale) => MathF.Max(size * scale, MathF.Min(size, SmallestSize));

    /// <summary>Gives the text the player's size at once, for code that measures it before it can be seen.</summary>
    internal static void Take(TextElement text)
    {
        var scaler = text.SceneObject.Get<TextScaler>();
        if (scaler.Exists())
            scaler.Apply(text, scaler.DesignOf(text));
    }

    /// <summary>Gives the text its designed sizes back until the late tick, for code that derives new ones from them.</summary>
    internal static void Release(TextElement text)
    {
        var scaler = text.SceneObject.Get<TextScaler>();
        if (!scaler.Exists())
            return;

        scaler.DesignOf(text).WriteTo(text);
        scaler.m_Designed = null;
    }

    internal static void ResetStatics() => Scale = 1f;

    protected override void OnCreated() => m_Text = SceneObject.Get<TextElement>();

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Text.Exists())
            return;

        if (m_Text.Font != m_LastFont)
        {
            m_LastFont = m_Text.Font;
            TitleCaps.Sync(m_Text);
        }

        if (m_AppliedScale != Scale || !IsAsWritten(m_Text))
            Apply(m_Text, DesignOf(m_Text));
    }

    private bool IsAsWritten(TextElement text) => m_Designed is not null && m_Written.Matches(Sizes.Of(text));

    private Sizes DesignOf(TextElement text) => IsAsWritten(text) ? m_Designed!.Value : Sizes.Of(text);

    private void Apply(TextElement text, Sizes designed)
    {
        m_Designed = designed;
        m_Written = designed.Scaled(Scale);
        m_AppliedScale = Scale;
        m_Written.WriteTo(text);
    }

    /// <summary>The range in which a text looks for its size; both ends are the same for one that does not.</summary>
    private readonly record struct Sizes(bool IsAuto, float Smallest, float Largest)
    {
        public static Sizes Of(TextElement text) => text.AutoSizes ? new(true, text.MinSize, text.MaxSize) : Fixed(text.Size);

        public bool Matches(Sizes other) => IsAuto == other.IsAuto && Same(Smallest, other.Smallest) && Same(Largest, other.Largest);

        public Sizes WithLargest(float size) => IsAuto ? new(true, MathF.Min(Smallest, size), size) : Fixed(size);

        public Sizes Scaled(float scale) => scale > GrowsAboveScale
            ? new(true, Smallest, MathF.Max(Smallest, Largest * scale))
            : new(IsAuto, Shrunk(Smallest, scale), Shrunk(MathF.Max(Smallest, Largest), scale));

        public void WriteTo(TextElement text)
        {
            text.AutoSizes = IsAuto;
            text.Size = Largest;
            if (IsAuto)
            {
                text.MinSize = Smallest;
                text.MaxSize = Largest;
            }
        }

        private static Sizes Fixed(float size) => new(false, size, size);
    }
}
