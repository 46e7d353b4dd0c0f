/*
 * Simulates wind and fog on the graphics device in maps that follow the camera. Each frame Follow
 * must run first: it sizes and places the maps and notes how far they scrolled, which Step then
 * hands to the shader. Step moves the wind, adds swirl, solves a pressure that evens out the flow,
 * and lets the resulting wind carry the fog. Wind, fog and pressure are pairs that swap after
 * every draw, so a current map must be fetched anew each time.
 */
namespace Veyldrift.Dungeon;

/// <summary>The moving air around the view and the fog that it carries, as maps on the graphics device that scroll with the camera.</summary>
internal sealed class FogFluid
{
    private const float TexelsPerUnit = 4f;
    private const int FewestTexels = 16;
    /// <summary>
    /// At four texels a unit, this caps a map at 128 units a side.
    /// </summary>
    private const int MostTexels = 512;
    private const int TexelStep = 8;
    private const float MarginUnits = 3f;

    /// <summary>A map is made larger than needed, so that a slow zoom does not replace it every frame.</summary>
    private const float Slack = 1.2f;

    // After this many seconds, about a third is left of a wind, of the fog's being dragged along and of its thinning.
    private const float WindSeconds = 2.4f;
    private const float DragSeconds = 1.1f;
    private const float ThinningSeconds = 3.5f;

    private const float FurthestDrag = 2.2f;
    private const float CalmBorderTexels = 3f;
    private const float EddyStrength = 0.09f;

    private static readonly PropertyId s_MoversId = "_FieldMovers";
    private static readonly PropertyId s_BodiesId = "_FieldBodies";
    private static readonly PropertyId s_CountId = "_FieldCount";
    private static readonly PropertyId s_StepId = "_FieldStep";
    private static readonly PropertyId s_DecayId = "_FieldDecay";
    private static readonly PropertyId s_AreaId = "_FieldArea";
    private static readonly PropertyId s_TexelId = "_FieldTexel";
    private static readonly PropertyId s_VelocityId = "_FieldVel";
    private static readonly PropertyId s_HelperId = "_FieldAux";

    private readonly Material m_Material;
    /// <summary>
    /// Shader pass indices, in the order of the Pass members.
    /// </summary>
    private readonly int[] m_Passes;
    private MapPair m_Air;
    private MapPair m_Fog;
    private MapPair m_Pressure;
    /// <summary>
    /// This and the other maps exist only once Fit has run, so Follow has to come before Step or
    /// Fog.
    /// </summary>
    private RenderTarget m_Curl = null!;
    private RenderTarget m_Divergence = null!;
    /// <summary>
    /// Stays at default until the first maps are made, which is how Follow, Fit and DestroyMaps
    /// tell that there are none.
    /// </summary>
    private Vector2Int m_Texels;
    private Vector2 m_Origin;
    /// <summary>
    /// In texels, how far the area moved in the latest Follow; Step passes it on so that the old
    /// content is read from its shifted place.
    /// </summary>
    private Vector2 m_Scroll;

    private FogFluid(Material material, int[] passes)
    {
        m_Material = material;
        m_Passes = passes;
    }

    /// <summary>
    /// The names are looked up as shader passes and the values index m_Passes. A renamed member
    /// without its pass makes Create return null, and the values must go on counting from zero.
    /// </summary>
    private enum Pass { FieldVelocity, FieldCurl, FieldVorticity, FieldDivergence, FieldJacobi, FieldProject, FieldState }

    public RenderTarget Fog => m_Fog.Now;

    public Rect Area => new(m_Origin, (Vector2)m_Texels / TexelsPerUnit);

    /// <summary>None where the device or the material cannot do it.</summary>
    public static FogFluid? Create(Material template)
    {
        int[] passes = Array.ConvertAll(Enum.GetNames<Pass>(), template.Program.FindPass);
        // Works on a copy, so that the field's settings do not land in the template; Destroy frees
        // that copy.
        return RenderTarget.SupportsHalfFloat && !passes.Contains(-1) ? new FogFluid(template.Copy("Fog Field"), passes) : null;
    }

    /// <summary>Keeps the maps over the camera's view. False when nothing of the old field is left.</summary>
    public bool Follow(Camera camera)
    {
        // Must be read before Fit, which sets m_Texels.
        bool isNew = m_Texels == default;
        Fit(camera);
        var origin = OriginAround(camera, m_Texels);
        // After Fit has grown the maps, it has already moved m_Origin to this same origin, so the
        // scroll is zero and the copied content is not shifted twice.
        m_Scroll = isNew ? Vector2.Zero : (origin - m_Origin) * TexelsPerUnit;
        m_Origin = origin;
        // While the scroll is less than the map on both axes, old and new area overlap. A map 160
        // texels wide loses everything after a jump of 40 units.
        if (MathF.Abs(m_Scroll.X) < m_Texels.X && MathF.Abs(m_Scroll.Y) < m_Texels.Y)
            return !isNew;

        m_Scroll = Vector2.Zero;
        m_Air.Clear();
        m_Fog.Clear();
        return false;
    }

    public void Step(FogMovers movers, float seconds)
    {
        var area = Area;
        m_Material.SetVectors(s_MoversId, movers.Places);
        m_Material.SetVectors(s_BodiesId, movers.Bodies);
        m_Material.Set(s_CountId, movers.Count);
        m_Material.Set(s_StepId, new Vector4(m_Scroll.X, m_Scroll.Y, seconds, TexelsPerUnit));
        // Exponential decay makes fading independent of frame rate: two steps of 0.01 seconds
        // leave as much as one of 0.02. A step of 0.05 leaves about 0.98 of the wind.
        m_Material.Set(s_DecayId, new Vector4(Left(WindSeconds), Left(DragSeconds), Left(ThinningSeconds), FurthestDrag));
        m_Material.Set(s_AreaId, new Vector4(area.X, area.Y, area.Width, area.Height));
        m_Material.Set(s_TexelId, new Vector4(1f / m_Texels.X, 1f / m_Texels.Y, CalmBorderTexels, EddyStrength));

        Advance(ref m_Air, Pass.FieldVelocity);
        // Leaves the curl bound as the helper map, which the vorticity pass after it needs.
        Derive(m_Curl, Pass.FieldCurl);
        Advance(ref m_Air, Pass.FieldVorticity);
        // Taken after the swirl is added, so that the pressure answers to the whole wind. It stays
        // bound as the helper through all the Jacobi rounds.
        Derive(m_Divergence, Pass.FieldDivergence);
        m_Pressure.Now.Clear(Color.Clear);
        // Each round refines the pressure of the one before; lower tiers accept a rougher answer
        // for fewer draws.
        int rounds = QualityTier.Current == QualityTier.Highest ? 20 : 12;
        for (int round = 0; round < rounds; round++)
            Advance(ref m_Pressure, Pass.FieldJacobi);

        // Takes the helper slot over from the divergence, so it must wait until the last Jacobi
        // round.
        m_Material.Set(s_HelperId, m_Pressure.Now);
        Advance(ref m_Air, Pass.FieldProject);
        // Bound only after projection, so that the fog is carried by the corrected wind.
        m_Material.Set(s_VelocityId, m_Air.Now);
        Advance(ref m_Fog, Pass.FieldState);

        float Left(float fadeSeconds) => MathF.Exp(-seconds / fadeSeconds);
    }

    public void Destroy()
    {
        DestroyMaps();
        m_Material.Destroy();
    }

    /// <summary>
    /// Snapped down to whole texels, so that scrolling shifts the maps by whole texels and does not
    /// blur them. For a camera at x 10.1 and 160 texels, 40.4 - 80 = -39.6 becomes -40, an origin
    /// of -10.
    /// </summary>
    private static Vector2 OriginAround(Camera camera, Vector2Int texels) =>
        (Vector2)Vector2Int.Floor(camera.Transform.Position * TexelsPerUnit - (Vector2)texels / 2f) / TexelsPerUnit;

    /// <summary>
    /// A view of 20 units needs (20 + 6) * 4 = 104 texels, with the margin on both sides.
    /// </summary>
    private static int Needed(float viewUnits) =>
        Maths.Clamp(Maths.CeilToInt((viewUnits + 2f * MarginUnits) * TexelsPerUnit), FewestTexels, MostTexels);

    private static int Roomy(int needed, int old)
    {
        // For 104 needed texels, 104 * 1.2 / 8 = 15.6 rounds up to 16 steps, or 128 texels. The
        // old size is the least, so an axis does not shrink when only the other has to grow.
        int steps = Maths.CeilToInt(needed * Slack / TexelStep);
        return Math.Max(Math.Min(steps * TexelStep, MostTexels), old);
    }

    /// <summary>The maps grow with the view and never shrink. What the old ones held stays at its place in the world.</summary>
    private void Fit(Camera camera)
    {
        var view = camera.View.Size;
        int width = Needed(view.X), height = Needed(view.Y);
        if (m_Texels.X >= width && m_Texels.Y >= height)
            return;

        var texels = new Vector2Int(Roomy(width, m_Texels.X), Roomy(height, m_Texels.Y));
        var air = new MapPair("Fog Air", texels);
        var fog = new MapPair("Fog State", texels);
        if (m_Texels != default)
        {
            var origin = OriginAround(camera, texels);
            Vector2 oldSize = m_Texels, shift = (origin - m_Origin) * TexelsPerUnit;
            // Scale and offset say which part of the old map the new one shows. Growing from 128
            // to 160 around a still camera shifts by -16 texels: scale 1.25, offset -0.125, so the
            // old map fills the new one from 0.1 to 0.9.
            var scale = new Vector2(texels.X / oldSize.X, texels.Y / oldSize.Y);
            var offset = new Vector2(shift.X / oldSize.X, shift.Y / oldSize.Y);
            air.Now.CopyFrom(m_Air.Now, scale, offset);
            fog.Now.CopyFrom(m_Fog.Now, scale, offset);
            m_Origin = origin;
            // Only after both copies, which read the old maps, and before the fields are given the
            // new ones.
            DestroyMaps();
        }

        m_Texels = texels;
        m_Air = air;
        m_Fog = fog;
        // Pressure, curl and divergence are worked out afresh in every Step, so nothing is copied
        // into them.
        m_Pressure = new MapPair("Fog Pressure", texels);
        m_Curl = MapPair.Map("Fog Curl", texels);
        m_Divergence = MapPair.Map("Fog Divergence", texels);
    }

    private void DestroyMaps()
    {
        if (m_Texels == default)
            return;

        m_Air.Destroy();
        m_Fog.Destroy();
        m_Pressure.Destroy();
        m_Curl.Destroy();
        m_Divergence.Destroy();
    }

    /// <summary>
    /// A map cannot be read while it is drawn into, so the result goes to Next and the two trade
    /// places; hence the ref.
    /// </summary>
    private void Advance(ref MapPair maps, Pass pass)
    {
        maps.Next.Draw(maps.Now, m_Material, m_Passes[(int)pass]);
        maps = new MapPair(maps.Next, maps.Now);
    }

    private void Derive(RenderTarget map, Pass pass)
    {
        map.Draw(m_Air.Now, m_Material, m_Passes[(int)pass]);
        m_Material.Set(s_HelperId, map);
    }

    /// <summary>A field as it is, and the map into which its next state is drawn.</summary>
    private readonly record struct MapPair(RenderTarget Now, RenderTarget Next)
    {
        public MapPair(string name, Vector2Int texels) : this(Map($"{name} A", texels), Map($"{name} B", texels)) { }

        /// <summary>
        /// Half floats can hold negative values and values above one, as winds and pressures need.
        /// </summary>
        public static RenderTarget Map(string name, Vector2Int texels) =>
            new(texels.X, texels.Y, TargetFormat.HalfFloat, name) { Filter = TextureFilter.Bilinear };

        /// <summary>
        /// Next can keep its old content, since the coming Advance draws over it.
        /// </summary>
        public void Clear() => Now.Clear(Color.Clear);

        public void Destroy()
        {
            Now.Destroy();
            Next.Destroy();
        }
    }
}
