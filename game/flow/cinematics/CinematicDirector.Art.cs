/*
 * Draws the shards that swirl together and become a flame, into a small render target which the
 * overlay shows as its picture. Converge runs the clock, the sounds and the flash, and has
 * DrawConverge paint each frame: the shards placed by PlaceShards until Reform, the flame from
 * then on. DrawArt hands the values to the one material and draws. The epilogue uses the same
 * target and material, both made on first need, to hold the flame while it waits and to draw the
 * night over the town.
 */
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Flow;

// The art of the ending, drawn into a small picture so that its pixels are as large as the game's.
public sealed partial class CinematicDirector
{
    private const int Shards = 7;
    private const int TrailPoints = 11;
    private const float TrailStep = 0.03f;
    private const float Reform = 3.3f;
    private const float ConvergeSeconds = 7.6f;

    private static readonly Vector2Int s_ArtSize = new(384, 216);
    private static readonly Color s_WarmWhite = new(1f, 0.97f, 0.88f);

    /// <summary>
    /// Seven heads first, then eleven rows of seven trail points, each row older than the one
    /// before: 84 in all.
    /// </summary>
    private readonly Vector4[] m_Points = new Vector4[Shards * (1 + TrailPoints)];
    private Material? m_ArtMaterial;
    private RenderTarget? m_Art;

    private RenderTarget Art => m_Art.Exists() ? m_Art : m_Art = new RenderTarget(s_ArtSize.X, s_ArtSize.Y, name: "Cine Art");

    /// <summary>On a flattened ring, from where they swirl into the middle, one after the other.</summary>
    private static Vector2 ShardAt(int shard, float time)
    {
        float fallen = Smooth(0.9f + (0.07f * shard), Reform, time);
        // The radii start at 118, 132 or 146. The widest reaches 146 pixels aside and, flattened
        // by 0.72, about 105 up and down, which just fits into 384 by 216.
        float radius = (118f + (14f * (shard % 3))) * (1f - MathF.Pow(fallen, 1.3f));
        var (sine, cosine) = MathF.SinCos((MathF.Tau * (shard + 0.5f) / Shards) + 0.35f + (1.5f * fallen));
        return new Vector2(191.5f + (radius * cosine), 107.5f + (0.72f * radius * sine));
    }

    private IEnumerator<Wait> Converge()
    {
        string line = Loc.T("cine.end.shards");
        CineOverlay.ShowPicture(Overlay.Picture, Art);
        float before = 0f;
        for (float time = 0f; time < ConvergeSeconds && !m_SkipRequested; time += Clock.RealDeltaTime)
        {
            DrawConverge(time);
            // True only on the frame that passes the mark, even if a long frame jumps over it, so
            // the sound plays once.
            if (before < 0.9f && time >= 0.9f)
                Sfx("sfx.cine.veyl", 0.35f);
            if (before < Reform && time >= Reform)
            {
                Sfx("sfx.cine.reform", 0.55f);
                Sfx("sfx.cine.rekindle", 0.45f);
            }

            before = time;
            float burst = time < Reform ? 0f : 0.9f * MathF.Exp(-4f * (time - Reform));
            Overlay.Flash.Color = s_WarmWhite.WithAlpha(MathF.Max(burst, Smooth(6.9f, ConvergeSeconds, time)));
            Overlay.ShowLine(Hearth, UITheme.Ember, line, time - 3.6f, 3.3f);
            yield return Wait.NextFrame;
        }

        Overlay.ClearLine();
        // The last frame may fall short of full white, from which the dawn fades in. After a skip
        // no white may remain.
        Overlay.Flash.Color = s_WarmWhite.WithAlpha(m_SkipRequested ? 0f : 1f);
    }

    private void DrawConverge(float time)
    {
        // Zero counts as the flame, in step with the sounds at Reform. Times beyond
        // ConvergeSeconds are fine too: the wobble dies away and the glow settles at 1.3.
        float since = time - Reform;
        float cover = 1.02f - (1.1f * Smooth(3.5f, 6.4f, time));
        if (since < 0f)
        {
            PlaceShards(time);
            DrawArt(pass: 0, new Vector4(time, cover, 0f, 3f), Vector4.Zero, m_Points.Length);
            return;
        }

        float glow = 0.35f + (0.95f * Smooth(0f, 0.7f, since)) + (0.1f * MathF.Sin(9f * since) * MathF.Exp(-2.5f * since));
        DrawArt(pass: 0, new Vector4(time, cover, Smooth(Reform, 4.8f, time), 3f), new Vector4(1.5f * glow, 1.35f, 1f, 1.5f), points: 0);
    }

    private void PlaceShards(float time)
    {
        float brightness = 0.35f + (0.65f * Smooth(0.2f, 1.3f, time));
        for (int i = 0; i < m_Points.Length; i++)
        {
            // Point 16 has age 2 and shard 2: it lies where that shard was 0.06 seconds ago, with
            // 0.8 * (1 - 2/12), or two thirds, of the head's light.
            var (age, shard) = Math.DivRem(i, Shards);
            var place = ShardAt(shard, MathF.Max(0f, time - (TrailStep * age)));
            float light = age == 0 ? brightness : 0.8f * brightness * (1f - (age / (TrailPoints + 1f)));
            m_Points[i] = new Vector4(place.X, place.Y, light, age == 0 ? 1f : 0f);
        }
    }

    private void DrawArt(int pass, Vector4 scene, Vector4 ember, int points)
    {
        if (!m_ArtMaterial.Exists())
            m_ArtMaterial = new Material(Shaders.CineProcedural, "Cine Art");
        // The material keeps its values between draws and serves both passes, so all of them are
        // set each time. With a count of 0 the old points are still handed over.
        m_ArtMaterial.Set("_Cine", scene);
        m_ArtMaterial.Set("_Ember", ember);
        m_ArtMaterial.SetVectors("_Pts", m_Points);
        m_ArtMaterial.Set("_PtCount", points);
        Art.Draw(null, m_ArtMaterial, pass);
    }
}
