/*
 * Builds the sprites of one critter and updates them each frame. Turn picks the view and mirrors
 * the body; Draw then uses both for the body and its glow, so a turn must come before the Draw
 * that should show it. Parts that the sheet does not ask for are never made, and Draw skips them.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>What is seen of a critter: its body, and what glows or casts a shadow.</summary>
internal sealed class CritterPicture
{
    /// <summary>A critter turns up or down only when it clearly heads there, and as slowly back again.</summary>
    private const float TurnsBeyond = 1.4f;

    private readonly CritterSheet m_Sheet;
    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Body;
    private readonly SpriteRenderer? m_Glow;
    private readonly SpriteRenderer? m_Halo;
    private readonly SpriteRenderer? m_Shadow;
    /// <summary>
    /// 0 is the side view, 1 heads up and 2 heads down; it selects the row of frames in the sheet.
    /// </summary>
    private int m_View;

    public CritterPicture(SceneObject parent, CritterSheet sheet)
    {
        m_Sheet = sheet;
        m_Root = new SceneObject("Critter", parent);
        m_Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Body = PropFactory.Part(m_Root, "Body", sheet.Side[0], DrawLayers.Entities);
        if (sheet.HasGlow)
            m_Glow = PropFactory.Part(m_Body.SceneObject, "Glow", null, DrawLayers.Entities, order: 1, PropFactory.Additive);
        if (sheet.HasHalo)
            m_Halo = AddHalo(sheet);
        // The quality is read only here, so a later change of it does not add or remove the
        // shadow.
        if (sheet.Flies && QualityTier.Current > 0)
            m_Shadow = PropFactory.Part(m_Root, "Shadow", CritterArt.Shadow, DrawLayers.Shadows);
        m_Root.Active = false;
    }

    public bool IsShown { set => m_Root.Active = value; }

    public void Turn(Vector2 heading)
    {
        float level = MathF.Abs(heading.X), upright = MathF.Abs(heading.Y);
        // The two thresholds keep the view from flickering near a diagonal. It turns upright
        // beyond about 54 degrees from level and returns to the side below about 36; at 45 it
        // keeps the view it has.
        bool isUpright = m_View == 0 ? upright > TurnsBeyond * level : level <= TurnsBeyond * upright;
        m_View = !m_Sheet.Directional || !isUpright ? 0 : heading.Y > 0f ? 1 : 2;
        // A nearly vertical heading has no clear side, so the last mirroring stays.
        if (m_View == 0 && level > 0.01f)
            m_Body.FlipX = heading.X < 0f;
    }

    public void Draw(Vector2 position, float altitude, int frame, Color color, float glow)
    {
        m_Root.Transform.Position = position;
        m_Body.Sprite = m_Sheet.Frames(m_View)[frame];
        m_Body.Color = color;
        if (m_Glow.Exists())
        {
            // The glow follows the body's view, frame and mirroring, or it would slip off the
            // drawing.
            m_Glow.Sprite = m_Sheet.Glows(m_View)![frame];
            m_Glow.FlipX = m_Body.FlipX;
            m_Glow.Color = Color.White.WithAlpha(color.A * glow);
        }

        if (m_Halo.Exists())
            m_Halo.Color = m_Sheet.HaloColor.WithAlpha(m_Sheet.HaloColor.A * color.A * glow);
        if (!m_Sheet.Flies)
            return;

        // Only the body is lifted; the root and its shadow stay on the ground, which shows the
        // height.
        m_Body.Transform.LocalPosition = altitude * Vector2.Up;
        // The shadow pales with height: full up to about 0.29 units, 0.85 of its strength at 0.5,
        // and none from about 1.7.
        if (m_Shadow.Exists())
            m_Shadow.Color = Color.Black.WithAlpha(color.A * 0.3f * Maths.Clamp01(1.2f - 0.7f * altitude));
    }

    /// <summary>The halo hangs in the air around a flier, and lies on the ground under a walker.</summary>
    private SpriteRenderer AddHalo(CritterSheet sheet)
    {
        // As a child of the body, a flier's halo rises with it.
        var halo = sheet.Flies
            ? PropFactory.Part(m_Body.SceneObject, "Halo", CritterArt.Halo, DrawLayers.Entities, order: 2, PropFactory.Additive)
            : PropFactory.Part(m_Root, "Halo", CritterArt.Halo, DrawLayers.Shadows, material: PropFactory.Additive);
        halo.Transform.LocalScale = Vector2.One * sheet.HaloScale;
        halo.Transform.LocalPosition = sheet.Flies ? Vector2.Zero : sheet.CenterY * Vector2.Up;
        return halo;
    }
}
