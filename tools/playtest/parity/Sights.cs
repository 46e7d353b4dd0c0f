using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Playtest;

/// <summary>What comes up on and around a hero, on the screen, in the ears and in the hands of whoever plays it.</summary>
internal sealed class Sights
{
    // With all foes who stand around, and nobody else.
    private const float Near = 3f;
    private const float WidestPicture = 6f;
    private const float FaintestPicture = 0.03f;
    private const float FadedBelow = 0.8f;

    private static readonly char[] s_FrameOrTake = [.. "_0123456789"];
    private static readonly Vector2 s_Chest = new(0f, 0.6f);

    private readonly Func<IPlayer?> m_Hero;
    private readonly Dictionary<string, double> m_Most = [];
    private readonly Dictionary<string, double> m_Now = [];
    private readonly List<Renderer> m_Renderers = [];
    private readonly List<TextElement> m_Texts = [];

    public Sights(Session session, Func<IPlayer?> hero)
    {
        m_Hero = hero;
        session.Stepped += Look;
        session.Started += Listen;
        Listen();
    }

    /// <summary>The most of each that were there at once since the last time.</summary>
    public Dictionary<string, double> Take()
    {
        var all = new Dictionary<string, double>(m_Most);
        m_Most.Clear();
        return all;
    }

    /// <summary>The parts of the display that are to be seen now, by their names.</summary>
    public static Dictionary<string, double> Display()
    {
        var all = new List<Graphic>();
        Scene.FindAll(all);
        return all.Where(static part => part.IsActiveAndEnabled && part.Color.A > FaintestPicture && Screens.IsInHud(part))
            .CountBy(Screens.PathOf).ToDictionary(static part => part.Key, static part => (double)part.Value);
    }

    /// <summary>Of the clip, whichever frame it is. The guest knows what was drawn at run time by its size alone.</summary>
    private static string NameOf(Sprite sprite)
    {
        string name = sprite.Name.TrimEnd(s_FrameOrTake);
        return Art.HasSprite(sprite.Name) || Art.HasSprite(name) || Art.Anim(name) is not null
            ? name
            : string.Create(System.Globalization.CultureInfo.InvariantCulture, $"made {sprite.Bounds.Size.X:0.0}x{sprite.Bounds.Size.Y:0.0}");
    }

    /// <summary>Counting on does not make another sentence.</summary>
    private static string WordsOf(string text) =>
        string.Concat(text.Where(static letter => !char.IsDigit(letter) && letter is not ('\n' or '\t'))).Trim();

    private void Listen()
    {
        SimulatedSound.Played += (_, clip) => Note($"sound {clip.Name.TrimEnd(s_FrameOrTake)}", 1);
        Pulses.Hear(() => Note("rumble", 1));
    }

    private void Note(string what, double amount) => m_Most[what] = Math.Max(m_Most.GetValueOrDefault(what), amount);

    private void Count(string what) => m_Now[what] = m_Now.GetValueOrDefault(what) + 1;

    private void Look()
    {
        if (m_Hero().OrNone() is not { } hero)
            return;

        m_Now.Clear();
        CountPictures(hero.Position + s_Chest);
        CountTexts(hero.Position + s_Chest);
        if (hero.BodyRenderer.OrNone() is { } body && body.Color.A < FadedBelow)
            Count("faded");
        foreach (var (what, amount) in m_Now)
            Note(what, amount);
    }

    private void CountPictures(Vector2 place)
    {
        Renderer.FindAll(m_Renderers);
        foreach (var renderer in m_Renderers)
        {
            if (!renderer.IsActiveAndEnabled || Vector2.Distance(renderer.Bounds.Center, place) > Near || renderer.Bounds.Size.X > WidestPicture)
                continue;

            // A line reaches the guest as a mesh.
            if (renderer is LineRenderer or MeshRenderer)
                Count("lines");
            else if (renderer is SpriteRenderer { Color.A: > FaintestPicture } picture && picture.Sprite.Exists())
                Count($"picture {NameOf(picture.Sprite)}");
        }
    }

    private void CountTexts(Vector2 place)
    {
        Scene.FindAll(m_Texts);
        foreach (var text in m_Texts)
        {
            if (!text.IsActiveAndEnabled || text.Text.Length == 0)
                continue;

            if (WordsOf(text.Text) is { Length: > 2 } words)
                Count($"text \"{words}\"");
            else if (text is WorldText && Vector2.Distance(text.Transform.Position, place) < Near)
                Count("number");
        }
    }
}
