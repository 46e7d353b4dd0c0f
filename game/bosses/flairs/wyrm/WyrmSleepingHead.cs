/*
 * Builds a head with two lids laid over its eyes, all under one root object placed at the given
 * feet. Snore, fed with the time that has passed, rocks the head and now and then lets a letter
 * pop up beside it. Fade changes the opacity of head and lids together and destroys the root once
 * the alpha reaches zero, and from then on Exists reports that it is gone. Neither Snore nor Fade
 * asks Exists itself, so the caller has to do that first.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>The wyrm's head with closed eyes, which snores until the boss itself takes its place.</summary>
internal sealed class WyrmSleepingHead
{
    private const float SnoreSeconds = 1.6f;
    /// <summary>
    /// Shorter than the pause between two snores, so that the first comes early: at about 1.2
    /// seconds, then 2.8, then 4.4.
    /// </summary>
    private const float FirstSnoreAfter = 1.2f;
    private const float OutlineBrightness = 1.8f;

    /// <summary>
    /// In the head's own units, before its scale of 1.5: the lid ends up about 0.52 to the side of
    /// the head's origin and 2.16 above it. The left lid uses the same point with X negated.
    /// </summary>
    private static readonly Vector2 s_RightLid = new(0.34375f, 1.4375f);
    /// <summary>
    /// Measured from the root, which is neither scaled nor rocked, so the letters start from a
    /// steady place.
    /// </summary>
    private static readonly Vector2 s_BesideHead = new(1.1f, 3.6f);
    private static readonly Color s_Snore = new(0.72f, 0.9f, 1f);

    private static readonly Drawn<Sprite> s_Lid = new(DrawLid);

    private readonly SceneObject m_Root;
    /// <summary>
    /// The head must stay first, because Snore moves the picture at index 0. The lids are its
    /// children and follow it.
    /// </summary>
    private readonly SpriteRenderer[] m_Pictures;
    private Interval m_Snore = new(SnoreSeconds, FirstSnoreAfter);

    public WyrmSleepingHead(SceneObject body, Vector2 feet, Color glow)
    {
        m_Root = new SceneObject("SleepingHead", body, feet);
        m_Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        var head = WyrmLook.Add(m_Root, "Visual", Art.Sprite("boss.qo.dragon_blue_head"), order: 0, glow, OutlineBrightness);
        head.Transform.LocalScale = WyrmLook.Scale * Vector2.One;
        m_Pictures = [head, AddLid(head, "LidL", side: -1f), AddLid(head, "LidR", side: 1f)];
    }

    public bool Exists => m_Root.Exists();

    public void Snore(float deltaTime)
    {
        // A sine of the clock rather than a sum of steps, so the head cannot drift: it stays
        // within 0.04 of its place and takes about 3.7 seconds for one rise and fall.
        m_Pictures[0].Transform.LocalPosition = new Vector2(0f, 0.04f * MathF.Sin(1.7f * Clock.Time));
        if (m_Snore.Tick(deltaTime))
            Cue.TextPopup(m_Root.Transform.Position + s_BesideHead, SharedRandom.Value < 0.5f ? "z" : "Z", s_Snore, 0.9f);
    }

    public void Fade(float alpha)
    {
        // Each picture has a colour of its own, so the lids have to be faded along with the head,
        // or closed eyes would hang over a vanishing face. Only the alpha is replaced.
        foreach (var picture in m_Pictures)
            picture.Color = picture.Color.WithAlpha(alpha);
        if (alpha <= 0f)
            m_Root.Destroy();
    }

    private static SpriteRenderer AddLid(SpriteRenderer head, string name, float side)
    {
        // Order 1 puts the lid over the head, which has order 0. It gets no scale here, since it
        // hangs below the head and takes on that one's. Without an outline it blends into the
        // face.
        var lid = WyrmLook.Add(head.SceneObject, name, s_Lid.Value, order: 1, outline: null);
        lid.Transform.LocalPosition = s_RightLid * new Vector2(side, 1f);
        // The drawing is not symmetrical and is made for the left eye, so the right one mirrors
        // it.
        lid.FlipX = side > 0f;
        return lid;
    }

    /// <summary>Draws the lid in the colours of the scales around the eye.</summary>
    private static Sprite DrawLid()
    {
        // Six rows of seven letters, to match the canvas size below; a shorter row would be read
        // past its end.
        string[] rows = ["AAAABCB", "ABBBBBC", "CABBBAC", "CCAAACC", "CCCCCCC", "FCCCCCC"];
        // The rows are written from top to bottom but y counts from the last one: y = 0 reads
        // "FCCCCCC" and y = 5 reads "AAAABCB". Letters other than A, B and C, here just the F, get
        // the last colour.
        return new PixelCanvas(7, 6).Fill((x, y) => rows[^(y + 1)][x] switch
        {
            'A' => Color.FromRgb(0x141B1B),
            'B' => Color.FromRgb(0x548789),
            'C' => Color.FromRgb(0x79B8CE),
            _   => Color.FromRgb(0xC8966B),
        }).ToSprite("wyrm_lid");
    }
}
