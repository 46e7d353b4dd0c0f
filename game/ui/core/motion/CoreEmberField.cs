/*
 * Keeps a fixed set of glow images moving up a screen, each tied to one Ember struct. Create makes
 * the images and scatters them over the field. From then on OnTick ages and lifts every ember, and
 * either draws it or, when its life or its way is over, sends it back below the lower edge.
 * Positions count from the centre of the field, and time is real time.
 */
namespace Veyldrift.UI;

/// <summary>Glowing embers that rise and sway behind a screen.</summary>
public sealed class CoreEmberField : UIComponent
{
    private const float SpawnBelow = 6f;
    private const float GoneAbove = 8f;
    private const float GlowPerSize = 2.2f;
    private const float SwayRate = 0.7f;

    private Ember[] m_Embers = [];

    /// <summary>Multiplies every alpha.</summary>
    public float Intensity { get; set; } = 1f;

    /// <summary>Every new ember has a colour between this one and <see cref="ColorB"/>.</summary>
    public Color ColorA { get; set; } = UITheme.Ember;

    /// <summary>
    /// Read only when an ember respawns, so a new colour spreads as the old embers run out, while
    /// Intensity acts on the next drawing.
    /// </summary>
    public Color ColorB { get; set; } = UITheme.Gold;

    // Until the first layout the field has no size of its own.
    private Vector2 Size => Rect.Width >= 1f ? Rect.Size : UIKit.ReferenceSize;

    public static CoreEmberField Create(UIRect parent, int count, string name = "Embers")
    {
        var field = UIKit.Rect(parent, name).Add<CoreEmberField>();
        field.m_Embers = new Ember[count];
        for (int i = 0; i < count; i++)
        {
            var image = CoreWidgets.SpriteImage(field.Rect, CoreSprites.Glow, Color.Clear, "E" + i, preserveAspect: false);
            // Must come before Respawn, which places this image.
            field.m_Embers[i].Image = image;
            field.Respawn(ref field.m_Embers[i], anywhere: true);
        }

        return field;
    }

    protected override void OnTick(float deltaTime)
    {
        // Half the height, as positions count from the centre: a field 360 high gives 188.
        float top = Size.Y / 2f + GoneAbove;
        foreach (ref var ember in m_Embers.AsSpan())
        {
            ember.Life += Clock.RealDeltaTime;
            ember.Position.Y += ember.Speed * Clock.RealDeltaTime;
            if (ember.Life >= ember.MaxLife || ember.Position.Y > top)
                Respawn(ref ember, anywhere: false);
            else
                Draw(ember);
        }
    }

    private void Draw(in Ember ember)
    {
        float age = ember.Life / ember.MaxLife;
        // In over the first fifth of the life and out over the last third: 0.5 at age 0.1, 1 at
        // age 0.5, 0.3 at age 0.9.
        float fade = Maths.Clamp01(5f * age) * Maths.Clamp01(3f * (1f - age));
        float flicker = 0.65f + 0.35f * MathF.Sin(3f * ember.Phase + Clock.RealTime * ember.Flicker);
        // Added only to the drawn place; Position.X keeps the middle of the swing, so the sway
        // cannot add up.
        float sway = ember.Sway * MathF.Sin(SwayRate * Clock.RealTime + ember.Phase);
        ember.Image.Color = ember.Color.WithAlpha(Intensity * fade * flicker);
        ember.Image.Rect.AnchoredPosition = new Vector2(ember.Position.X + sway, ember.Position.Y);
    }

    private void Respawn(ref Ember ember, bool anywhere)
    {
        var size = Size;
        ember.Position.X = size.X * SharedRandom.Range(-0.5f, 0.5f);
        ember.Position.Y = anywhere ? size.Y * SharedRandom.Range(-0.5f, 0.5f) : -size.Y / 2f - SpawnBelow;
        ember.Speed = SharedRandom.Range(7f, 22f);
        ember.Sway = SharedRandom.Range(4f, 14f);
        ember.Phase = SharedRandom.Range(0f, 10f);
        ember.MaxLife = SharedRandom.Range(5f, 11f);
        // A random age at the start keeps the embers from fading in and out together. MaxLife must
        // be set by then.
        ember.Life = anywhere ? SharedRandom.Range(0f, ember.MaxLife) : 0f;
        ember.Flicker = SharedRandom.Range(3f, 9f);
        ember.Color = Color.Lerp(ColorA, ColorB, SharedRandom.Value);
        ember.Image.Rect.Place(Vector2.Half, Vector2.One * (SharedRandom.Range(2f, 6f) * GlowPerSize), ember.Position);
    }

    private struct Ember
    {
        public Image Image;
        public Vector2 Position;
        public float Speed;
        public float Sway;
        public float Phase;
        public float Life;
        public float MaxLife;
        public float Flicker;
        public Color Color;
    }
}
