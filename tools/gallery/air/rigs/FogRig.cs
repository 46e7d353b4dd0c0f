/*
 * Simulates fog on the graphics card in a field of texels that moves along with the view. Callers
 * report what moves through Stir and then call Step, which hands the movers to the material, runs
 * the passes and publishes the new map as a global for other shaders. Air, pressure and state each
 * have two targets that swap roles after a pass, while the air and the state carry over from step
 * to step.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Steps the fog over a view and its margin. Whatever stirs the air tells it so anew before each step.</summary>
internal sealed class FogRig
{
    public const int MaxMovers = 48;

    private const int PressureRounds = 20;
    private const float TexelsPerUnit = 4f;
    private const float MarginUnits = 3f;
    private const float Slack = 1.2f;

    private readonly Material m_Material = Art.Registry!.AtmosphereMaterial!.Copy("Fog Field");
    private readonly Vector4[] m_Movers = new Vector4[MaxMovers];
    private readonly Vector4[] m_Bodies = new Vector4[MaxMovers];
    private readonly Vector2Int m_Texels;
    private readonly RenderTarget m_Curl;
    private readonly RenderTarget m_Divergence;
    private (RenderTarget Now, RenderTarget Next) m_Air;
    private (RenderTarget Now, RenderTarget Next) m_Pressure;
    private (RenderTarget Now, RenderTarget Next) m_State;
    private Vector2 m_Origin;
    private int m_Count;

    public FogRig(Vector2 viewSize)
    {
        // A view of 20 by 11.25 units needs 124.8 by 82.8 texels, which the next line rounds up to
        // multiples of 8: 128 by 88, or 32 by 22 units.
        var needed = (viewSize + Vector2.One * (2f * MarginUnits)) * TexelsPerUnit * Slack;
        m_Texels = new Vector2Int(Maths.CeilToInt(needed.X / 8f), Maths.CeilToInt(needed.Y / 8f)) * 8;
        (m_Curl, m_Divergence, m_Air, m_Pressure, m_State) = (Map(), Map(), (Map(), Map()), (Map(), Map()), (Map(), Map()));

        RenderTarget Map() => new(m_Texels.X, m_Texels.Y, TargetFormat.HalfFloat) { Filter = TextureFilter.Bilinear };
    }

    public static void ShowHero(Vector2 feet) => Graphics.Globals.Set("_FogHeroes", new Vector4(feet.X, feet.Y, 100000f, 100000f));

    public void Stir(Vector2 place, Vector2 velocity, float radius, float thin, float drag, float expand = 0f)
    {
        // Movers beyond the limit are dropped without notice until the next step empties the list.
        if (m_Count == MaxMovers)
            return;

        m_Movers[m_Count] = new Vector4(place.X, place.Y, velocity.X, velocity.Y);
        m_Bodies[m_Count++] = new Vector4(radius, thin, drag, expand);
    }

    public void Step(Vector2 center, float seconds)
    {
        var size = (Vector2)m_Texels / TexelsPerUnit;
        // Snaps the corner to whole texels, so the old maps shift by a whole number of them and do
        // not blur as the camera glides.
        var origin = (Vector2)Vector2Int.Floor((center - size / 2f) * TexelsPerUnit) / TexelsPerUnit;
        // Has to be worked out before the new origin is stored below.
        var scroll = (origin - m_Origin) * TexelsPerUnit;
        m_Material.SetVectors("_FieldMovers", m_Movers);
        m_Material.SetVectors("_FieldBodies", m_Bodies);
        m_Material.Set("_FieldCount", m_Count);
        m_Material.Set("_FieldStep", new Vector4(scroll.X, scroll.Y, seconds, TexelsPerUnit));
        // Each share is what is left after this step: 1 for a step of 0 seconds, and about 0.37
        // once the given time has passed.
        m_Material.Set("_FieldDecay", new Vector4(Left(2.4f), Left(1.1f), Left(3.5f), 2.2f));
        m_Material.Set("_FieldArea", new Vector4(origin.X, origin.Y, size.X, size.Y));
        m_Material.Set("_FieldTexel", new Vector4(1f / m_Texels.X, 1f / m_Texels.Y, 3f, 0.09f));
        (m_Origin, m_Count) = (origin, 0);

        RunPasses();
        // Has to be set again after each step, because the swap puts the fresh state in the other
        // target.
        Graphics.Globals.Set("_FogMap", m_State.Now);
        Graphics.Globals.Set("_FogMapRect", new Vector4(origin.X, origin.Y, 1f / size.X, 1f / size.Y));

        float Left(float fadeSeconds) => MathF.Exp(-seconds / fadeSeconds);
    }

    /// <summary>The thinning in red, and how far the fog was dragged in green and blue.</summary>
    public Color StateAt(Vector2 point)
    {
        // The point must lie inside the field, or the index lands in another row or outside the
        // array. Each call reads back the whole map.
        var (x, y) = Vector2Int.Floor((point - m_Origin) * TexelsPerUnit);
        return m_State.Now.ReadBack()[y * m_Texels.X + x];
    }

    private void RunPasses()
    {
        // The order matters, as _FieldAux is used three times: it holds the curl for the vorticity
        // pass, then the divergence for all pressure rounds, and last the pressure for the
        // projection. The state comes at the end, so that the corrected air carries it.
        Advance(ref m_Air, "FieldVelocity");
        Derive(m_Curl, "FieldCurl");
        Advance(ref m_Air, "FieldVorticity");
        Derive(m_Divergence, "FieldDivergence");
        // Each step solves the pressure from zero, with nothing left from the step before.
        m_Pressure.Now.Clear(Color.Clear);
        for (int i = 0; i < PressureRounds; i++)
            Advance(ref m_Pressure, "FieldJacobi");

        m_Material.Set("_FieldAux", m_Pressure.Now);
        Advance(ref m_Air, "FieldProject");
        m_Material.Set("_FieldVel", m_Air.Now);
        Advance(ref m_State, "FieldState");
    }

    private void Advance(ref (RenderTarget Now, RenderTarget Next) maps, string pass)
    {
        // Reads one target and writes the other, as a pass cannot read what it is drawing to. The
        // swap reaches the field through the ref, so Now is again the latest result.
        maps.Next.Draw(maps.Now, m_Material, m_Material.Program.FindPass(pass));
        maps = (maps.Next, maps.Now);
    }

    private void Derive(RenderTarget map, string pass)
    {
        map.Draw(m_Air.Now, m_Material, m_Material.Program.FindPass(pass));
        m_Material.Set("_FieldAux", map);
    }
}
