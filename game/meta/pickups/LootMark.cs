/*
 * Draws a coloured ring under a pickup and, when asked, a name above it, to show whose it is. Show
 * may be called repeatedly: it picks the ring's frame from the clock and rewrites the name only
 * for a new owner, which m_Named remembers until Hide clears it. The ring's frames are static and
 * shared by all marks, painted in white and grey so that each mark can tint them.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Meta;

/// <summary>
/// Tells two players at one screen whose find lies there: a ring like the one at the hero's feet, set with four studs, and a name for the
/// other hero who stands on it.
/// </summary>
internal sealed class LootMark
{
    private const int RingOrder = 28;
    private const int NameOrder = 9;
    private const float NameSize = 3.5f;
    private const float NameHeight = 1.7f;

    // A gleam runs round the ring.
    private const int Frames = 16;
    /// <summary>
    /// Sixteen frames at this rate take the gleam once round in 1.6 seconds.
    /// </summary>
    private const float FramesPerSecond = 10f;
    private const float GleamAngle = 0.7f;
    private const float Dullness = 0.18f;

    private static readonly Vector2 s_Axes = new(10f, 5f);
    /// <summary>
    /// Half the canvas: the ring's half-axes and 3 pixels of margin for studs and rim, which makes
    /// 26 by 16 pixels.
    /// </summary>
    private static readonly Vector2 s_Middle = s_Axes + new Vector2(3f, 3f);
    private static readonly Color s_Rim = new(0.03f, 0.04f, 0.06f, 0.75f);
    private static readonly Drawn<Sprite>[] s_Ring =
        [.. Enumerable.Range(0, Frames).Select(static frame => new Drawn<Sprite>(() => Draw(frame)))];

    private readonly SpriteRenderer m_Ring;
    private readonly WorldText m_Name;
    private Member? m_Named;

    public LootMark(SceneObject pickup)
    {
        m_Ring = PropFactory.Part(pickup, "Owner", null, DrawLayers.FloorDecal, RingOrder, PropFactory.Unlit);
        m_Name = new SceneObject("OwnersName", pickup).Add<WorldText>();
        m_Name.Transform.LocalPosition = new Vector2(0f, NameHeight);
        m_Name.Font = UIKit.MainFont;
        m_Name.Size = NameSize;
        m_Name.Alignment = TextAlignment.Center;
        m_Name.BoxSize = new Vector2(6f, 0.8f);
        m_Name.Wraps = false;
        m_Name.OutlineWidth = 0.25f;
        m_Name.OutlineColor = new Color32(10, 6, 12);
        m_Name.Renderer.SortingLayer = DrawLayers.WorldUI;
        m_Name.Renderer.SortingOrder = NameOrder;
    }

    /// <param name="isAsked">The other hero stands on it.</param>
    public void Show(Member owner, bool isAsked)
    {
        var color = owner.Color;
        m_Ring.Enabled = true;
        // Runs off the shared clock, so all rings gleam in step. At 2.35 seconds this is 23 % 16,
        // frame 7.
        m_Ring.Sprite = s_Ring[(int)(Clock.Time * FramesPerSecond) % Frames].Value;
        m_Ring.Color = color;
        m_Name.Enabled = isAsked;
        if (!isAsked || m_Named == owner)
            return;

        m_Named = owner;
        m_Name.Color = color;
        m_Name.Text = Loc.T("ui.coop.loot_for", Loc.T(owner == Party.Own ? "ui.coop.p1" : "ui.coop.p2"));
    }

    public void Hide()
    {
        m_Ring.Enabled = m_Name.Enabled = false;
        // Forgetting the owner makes the next asked Show write the name afresh, even for the same
        // one.
        m_Named = null;
    }

    private static Sprite Draw(int frame) => new PixelCanvas(2 * (int)s_Middle.X, 2 * (int)s_Middle.Y).Fill((x, y) =>
    {
        var from = PixelCanvas.Offset(x, y, s_Middle);
        var round = from / s_Axes;
        // Roughly the distance to the ellipse in pixels. At (12, 0), round is (1.2, 0), which
        // gives 0.2 * 1.2 / 0.12 = 2, just the 2 pixels beyond the half-axis of 10. The lower
        // bound avoids a division by zero in the middle.
        float fromLine = MathF.Abs((round.Length - 1f) * round.Length / MathF.Max(0.0001f, (round / s_Axes).Length));
        float stud = MathF.Min(FromStud(from, new Vector2(s_Axes.X, 0f)), FromStud(from, new Vector2(0f, s_Axes.Y)));
        // Neither line nor stud: a dark rim close to either, and nothing further out.
        if (fromLine >= 0.55f && stud >= 1.6f)
            return fromLine < 1.5f || stud < 2.6f ? s_Rim : Color.Clear;

        // The angle to the gleam's head, in radians and without sign, so the gleam fades alike on
        // both sides. Frame 4 has its head at 90 degrees.
        float behind = MathF.Abs(Maths.DeltaAngle(round.Angle, 360f * frame / Frames)) * MathF.PI / 180f;
        // Studs shine at full strength in every frame. On the line, 0.35 radians from the head
        // gives 1 - 0.35 / 0.7 = 0.5.
        float gleam = stud < 1.6f ? 1f : MathF.Max(0f, 1f - behind / GleamAngle);
        return Color.Lerp(Color.White * (1f - Dullness), Color.White, gleam).WithAlpha(1f);
    }).ToSprite("loot_owner");

    /// <summary>In steps along the pixels, from the nearer of two studs that lie opposite each other.</summary>
    private static float FromStud(Vector2 from, Vector2 stud) => MathF.Abs(MathF.Abs(from.X) - stud.X) + MathF.Abs(MathF.Abs(from.Y) - stud.Y);
}
