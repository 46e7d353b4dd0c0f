using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.FX;

/// <summary>One number or word that pops up in the world, flies off and fades. It lives on real time.</summary>
internal sealed class FloatingText : Component
{
    private const float FontSize = 5f;
    private const float ScaleAtFirst = 0.45f;
    private const float FadeSeconds = 0.25f;
    private const float SmallestFadeStep = 0.04f;
    private const float ShiverSeconds = 0.25f;
    private const float ShiverReach = 0.18f;

    // A number that grows gets this old again, so that it can be read to the end.
    private const float AgeAfterMerge = 0.12f;
    private const float LeastRiseAfterMerge = 1.6f;

    private const int FirstOrder = 11;

    // Lines have room above and below their letters.
    private const float LetterShare = 0.36f;
    private const float Gap = 2f / Sprite.ArtPixelsPerUnit;
    private const float ShiftPerSecond = 9f;
    private const float FarthestShift = 2.5f;

    private static readonly Vector2 s_BoxSize = new(6f, 1.5f);

    private WorldText m_Text = null!;
    private SeatOwned m_Audience = null!;
    private FloatingMotion m_Motion;
    private Vector2 m_Position;
    private Vector2 m_Velocity;
    private Vector2 m_HalfSize;
    private Vector2 m_Shift;
    private Vector2 m_ShownShift;
    private float m_Scale;
    private double m_Born;
    private double m_PoppedAt;

    public FloatingKind Kind { get; private set; }

    /// <summary>Whose number it is; none for one that belongs to its place.</summary>
    public object? Key { get; private set; }

    public Vector2 Origin { get; private set; }

    /// <summary>Where it is by now, and kept clear of others.</summary>
    public Vector2 Position => m_Position + m_Shift;

    public float Value { get; private set; }

    public double LastMerge { get; private set; }

    public ReadOnlySpan<char> Shown => m_Text.Typed;

    public void ShowNumber(FloatingKind kind, object? key, Vector2 at, float value, Color color, int order)
    {
        Begin(kind, key, at, color, order, UIKit.NumberFont, scale: 1f);
        Value = value;
        WriteNumber();
    }

    public void ShowWords(string words, object? key, Vector2 at, Color color, float scale, int order)
    {
        Begin(FloatingKind.Popup, key, at, color, order, UIKit.MainFont, scale);
        m_Text.Text = words;
        Measure();
    }

    /// <summary>Moves out of the way of another text: words upwards, numbers aside. Numbers merge by where they came from, so only the picture moves.</summary>
    public void KeepClearOf(FloatingText other) => KeepClearOf(other.Position, other.m_HalfSize);

    public void KeepClearOf(Vector2 place, Vector2 halfSize)
    {
        var apart = Position - place;
        var overlap = m_HalfSize + halfSize - Vector2.Abs(apart);
        if (overlap.X <= 0f || overlap.Y <= 0f)
            return;

        if (Kind == FloatingKind.Popup)
            m_Shift.Y = MathF.Min(m_Shift.Y + m_HalfSize.Y + halfSize.Y - apart.Y, FarthestShift);
        else
            m_Shift.X = Maths.Clamp(m_Shift.X + (apart.X < 0f ? -overlap.X : overlap.X), -FarthestShift, FarthestShift);
    }

    /// <summary>A new text starts beside the others instead of sliding there.</summary>
    public void Settle()
    {
        m_ShownShift = m_Shift;
        Transform.Position = Position;
    }

    /// <summary>Adds to the number, which pops up anew.</summary>
    public void Grow(float amount)
    {
        Value += amount;
        LastMerge = m_PoppedAt = Clock.PreciseRealTime;
        m_Born = Math.Max(m_Born, Clock.PreciseRealTime - AgeAfterMerge);
        m_Velocity = new Vector2(0.4f * m_Velocity.X, MathF.Max(m_Velocity.Y, LeastRiseAfterMerge));
        WriteNumber();
    }

    public void Restart() => LastMerge = m_PoppedAt = m_Born = Clock.PreciseRealTime;

    public void Tick(float realDeltaTime)
    {
        float age = (float)(Clock.PreciseRealTime - m_Born);
        if (age >= m_Motion.Life)
        {
            SceneObject.Active = false;
            return;
        }

        m_Velocity.Y += m_Motion.Gravity * realDeltaTime;
        m_Velocity *= MathF.Max(0f, 1f - m_Motion.Drag * realDeltaTime);
        m_Position += m_Velocity * realDeltaTime;

        float reach = Kind == FloatingKind.Crit ? MathF.Max(0f, ShiverSeconds - age) * ShiverReach : 0f;
        var shiver = new Vector2(SharedRandom.Range(-reach, reach), SharedRandom.Range(-reach, reach));
        var way = m_Shift - m_ShownShift;
        m_ShownShift += way.Limited(ShiftPerSecond * realDeltaTime);
        Transform.Position = PixelGrid.Nearest(m_Position + m_ShownShift + shiver);

        float fade = MathF.Min(1f, (m_Motion.Life - age) / FadeSeconds);
        Transform.LocalScale = Vector2.One * (PopFactor() * m_Scale * (0.75f + 0.25f * fade));
        if (MathF.Abs(fade - m_Text.Color.A) > SmallestFadeStep)
            m_Text.Color = m_Text.Color.WithAlpha(fade);
    }

    protected override void OnCreated()
    {
        m_Audience = SceneObject.Add<SeatOwned>();
        m_Text = SceneObject.Add<WorldText>();
        m_Text.Size = FontSize;
        m_Text.Alignment = TextAlignment.Center;
        m_Text.Wraps = false;
        m_Text.IsRich = false;
        m_Text.BoxSize = s_BoxSize;
        m_Text.Renderer.SortingLayer = DrawLayers.WorldUI;
    }

    private void Begin(FloatingKind kind, object? key, Vector2 at, Color color, int order, Font font, float scale)
    {
        Kind = kind;
        Key = key;
        Value = 0f;
        LastMerge = m_PoppedAt = m_Born = Clock.PreciseRealTime;
        m_Motion = FloatingMotion.Of(kind);
        m_Velocity = m_Motion.Start();
        m_Scale = m_Motion.Scale * scale;
        m_Position = Origin = at;
        m_Shift = m_ShownShift = Vector2.Zero;

        m_Text.Font = font;
        m_Text.Material = FloatingInk.Of(font);
        m_Text.Color = color.WithAlpha(1f);
        m_Text.Renderer.SortingOrder = FirstOrder + order;
        m_Audience.IsDamageNumber = kind != FloatingKind.Popup;
        SceneObject.Layer = m_Audience.IsDamageNumber && !FxSettings.DamageNumbers ? Layers.GuestOnly : Layers.Default;
        Transform.Position = at;
        Transform.LocalScale = Vector2.One * (m_Scale * ScaleAtFirst);
        SceneObject.Active = true;
    }

    /// <summary>It bursts out to half as large again within a moment, and settles.</summary>
    private float PopFactor() => (float)(Clock.PreciseRealTime - m_PoppedAt) switch
    {
        < 0.07f and var since => 0.45f + 1.05f * since / 0.07f,
        < 0.18f and var since => 1.5f - 0.5f * (since - 0.07f) / 0.11f,
        _                     => 1f,
    };

    /// <summary>"45", "45!" for a critical hit, "+45" for a heal; from ten thousand on in thousands.</summary>
    private void WriteNumber()
    {
        float whole = MathF.Max(1f, MathF.Round(Value));
        var text = new TextBuilder(stackalloc char[48]);
        if (Kind == FloatingKind.Heal)
            text.Add("+");
        if (whole < 10000f)
            text.AddNumber(whole, 0);
        else
            text.AddNumber(whole / 1000f, whole < 100000f ? 1 : 0);
        text.Add(whole >= 10000f ? "K" : Kind == FloatingKind.Crit ? "!" : "");
        m_Text.SetText(text.Written);
        Measure();
    }

    private void Measure()
    {
        var size = m_Text.DrawnArea.Size * m_Scale;
        m_HalfSize = new Vector2(size.X + Gap, 2f * LetterShare * size.Y + Gap) / 2f;
    }
}
