/*
 * Fills and moves one card that stands for a biome. Show paints it from a BiomeDef, mixing torch
 * and ambient colour into one accent for frame and glow, and picks pictures for its enemies and
 * its boss. It leaves the card lowered and transparent, so Rise must run, or Stand be called,
 * before it can be seen. Alpha, Scale and GlowAlpha stay open to the screen, which drives them for
 * votes and flourishes.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

/// <summary>A road to the next act: the place in its own light, who lives there, and who rules it.</summary>
internal sealed partial class BiomeCard
{
    private const float RiseSeconds = 0.45f;
    private const float RiseHeight = 30f;

    /// <summary>The colour of its frame.</summary>
    public Color Color => m_Frame.Color;

    public float Alpha
    {
        get => m_Fade.Alpha;
        set => m_Fade.Alpha = value;
    }

    public float Scale { set => Root.Scale = new(value, value); }

    public float GlowAlpha { set => m_Glow.Color = m_Glow.Color.WithAlpha(value); }

    public void Show(BiomeDef biome, float x)
    {
        var (torch, ambient) = (biome.TorchColor, biome.AmbientColor);
        var accent = Color.Lerp(torch, ambient, 0.35f);
        m_Frame.Color = accent.WithAlpha(0.9f);
        m_Glow.Color = accent.WithAlpha(0.22f);
        m_Vista.Show(biome);
        m_Fog.Color = biome.FogColor.WithAlpha(0.9f);

        m_Act.Text = Loc.T("ui.core.biome.act", RunMath.Roman(Math.Max(1, biome.Act)));
        m_Name.Text = CoreText.Name(biome);
        CoreWidgets.PaintHeader(m_Name, Color.Lerp(torch, Color.White, 0.55f));
        m_Description.Text = CoreText.Desc(biome);
        ShowDenizens(biome.EnemyIds);
        ShowLord(ContentDB.Bosses.TryGet(biome.BossId, out var lord) ? lord : null);
        // The cards are reused, so names from an earlier vote would otherwise still be on them.
        HideMarks();

        // X is set here alone; the rise changes only Y and relies on this value.
        Root.AnchoredPosition = new(x, 0f);
        Rise(0f);
        Scale = 1f;
        Root.Active = true;
    }

    public IEnumerator<Wait> Rise() => CoreTween.Run(RiseSeconds, Rise);

    /// <summary>Where it rests, however far it had come.</summary>
    public void Stand()
    {
        Rise(1f);
        Scale = 1f;
    }

    /// <summary>Shows who has voted for it.</summary>
    public void Mark(bool isHost, string name)
    {
        var mark = isHost ? m_HostMark : m_GuestMark;
        mark.Text = name;
        mark.Rect.Active = true;
    }

    public void HideMarks() => m_HostMark.Rect.Active = m_GuestMark.Rect.Active = false;

    /// <summary>
    /// Both fade and height follow progress: at 0 the card is transparent and 30 units low, at 0.5
    /// it is 15 low, at 1 it rests at Y 0. Rounding keeps it on whole units on the way.
    /// </summary>
    private void Rise(float progress)
    {
        Alpha = progress;
        Root.AnchoredPosition = Root.AnchoredPosition with { Y = MathF.Round(RiseHeight * (progress - 1f)) };
    }

    /// <summary>The first of them that have a picture.</summary>
    private void ShowDenizens(IReadOnlyList<string> enemyIds)
    {
        int shown = 0;
        foreach (string id in enemyIds)
        {
            // An id that is unknown or has no picture uses up no place, because shown grows only
            // on success. The figures therefore fill from the left without gaps.
            if (shown < m_Denizens.Length && ContentDB.Enemies.TryGet(id, out var enemy)
                && CoreSprites.Character(enemy.SpriteSet) is var picture && picture.Exists())
                ShowFigure(m_Denizens[shown++], picture, enemy.Tint);
        }

        for (int i = 0; i < m_Denizens.Length; i++)
            m_Denizens[i].Rect.Parent!.Active = i < shown;
        m_DenizensLabel.Rect.Active = shown > 0;
    }

    private void ShowLord(BossDef? lord)
    {
        m_LordRow.Active = lord is not null;
        if (lord is null)
            return;

        m_Lord.Text = Loc.T("ui.core.biome.lord", CoreText.Name(lord));
        ShowFigure(m_LordIcon, CoreSprites.Character(lord.SpriteSet), lord.Tint);
    }

    /// <summary>
    /// A tint with almost no alpha counts as not set and becomes white; used as it is, it would
    /// make the picture invisible.
    /// </summary>
    private static void ShowFigure(Image image, Sprite? picture, Color tint)
    {
        CoreWidgets.SetIcon(image, picture);
        image.Color = tint.A > 0.01f ? tint : Color.White;
    }
}
