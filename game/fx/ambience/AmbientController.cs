/*
 * Keeps one layer of particles for each kind of mote, with owner flags that decide whether it
 * plays. Set and ClearOwners change the flags and go through Refresh, which builds the system at
 * first need, colours it and starts or stops it. Budget and SetBoost reach the systems through
 * ApplyRate. LateTick puts layers to sleep once they have stopped and run empty, and moves the
 * shared root and the emitter box with the camera.
 */
using Veyldrift.Data;

namespace Veyldrift.FX;

/// <summary>Who wants a layer of the air. It floats as long as anybody does.</summary>
[Flags]
internal enum AmbientOwner { Hub = 1, Biome = 2, Explicit = 4, Place = Hub | Biome, All = Hub | Biome | Explicit }

/// <summary>The motes in the air around the camera, a layer for each kind.</summary>
internal sealed class AmbientController(SceneObject parent)
{
    private const float Margin = 3f;
    private const float SmallestBoxChange = 0.5f;
    private const float ThinnestBudget = 0.2f;
    private const int FewestParticles = 4;

    private readonly SceneObject m_Root = new("[FX Ambient]", parent);
    private readonly List<Layer> m_Layers = [];
    private Vector2 m_Box;

    public float Budget
    {
        get;
        set
        {
            // Layers built already change at once; later ones read the value when Dress calls
            // ApplyRate.
            field = Maths.Clamp(value, ThinnestBudget, 1f);
            foreach (var layer in m_Layers)
                ApplyRate(layer);
        }
    } = 1f;

    public void Set(AmbientKind kind, Color tint, AmbientOwner owner, bool enabled)
    {
        var layer = m_Layers.Find(known => known.Preset.Kind == kind);
        if (layer is null)
        {
            // Switching off an unknown kind, or asking for one without a preset, makes no layer.
            if (!enabled || AmbientPreset.Of(kind) is not { } preset)
                return;
            m_Layers.Add(layer = new Layer(preset));
        }

        // Each owner has its own bit: if Hub and Biome both want Dust and Hub lets go, Biome
        // remains and the layer plays on.
        layer.Owners = enabled ? layer.Owners | owner : layer.Owners & ~owner;
        // A tint with no alpha, such as a default Color, counts as none and becomes white. With
        // several owners the last one to enable sets the tint.
        if (enabled)
            layer.Tint = tint.A > 0f ? tint : Color.White;
        Refresh(layer);
    }

    public void ClearOwners(AmbientOwner owners)
    {
        foreach (var layer in m_Layers)
        {
            if ((layer.Owners & owners) == 0)
                continue;

            layer.Owners &= ~owners;
            Refresh(layer);
        }
    }

    /// <summary>Weather thickens and hurries what floats already.</summary>
    public void SetBoost(AmbientKind kind, float rate, float speed)
    {
        if (m_Layers.Find(known => known.Preset.Kind == kind) is not { } layer)
            return;

        // Stays with the layer while it is stopped and holds when it plays again, until the next
        // SetBoost or CalmDown.
        layer.Boost = Maths.Clamp(rate, 0.1f, 12f);
        layer.Speed = Maths.Clamp(speed, 0.2f, 5f);
        ApplyRate(layer);
    }

    /// <summary>Another place has its own weather, also for whoever leaves in the middle of a storm.</summary>
    public void CalmDown()
    {
        foreach (var layer in m_Layers)
            SetBoost(layer.Preset.Kind, rate: 1f, speed: 1f);
    }

    public void LateTick()
    {
        bool isAnyLive = false;
        foreach (var layer in m_Layers)
        {
            if (!layer.System.Exists() || !layer.System.SceneObject.Active)
                continue;

            // What is out already lives to its end.
            bool isLive = layer.IsPlaying || layer.System.IsAlive();
            // Refresh wakes the object again before it plays.
            if (!isLive)
                layer.System.SceneObject.Active = false;
            isAnyLive |= isLive;
        }

        if (isAnyLive)
            FollowCamera();
    }

    private void Refresh(Layer layer)
    {
        // A wanted layer is dressed even if it plays already, because its tint may have changed;
        // the comparison below then keeps it from being started twice.
        bool isWanted = layer.Owners != 0;
        if (isWanted)
            Dress(layer);
        if (isWanted == layer.IsPlaying)
            return;

        layer.IsPlaying = isWanted;
        if (isWanted)
        {
            layer.System!.SceneObject.Active = true;
            // LateTick leaves the root where it was while every layer sleeps. Without this step a
            // prewarmed system would fill the air at the old place.
            FollowCamera();
            layer.System.Play();
        }
        else if (layer.System.Exists())
        {
            layer.System.Stop();
        }
    }

    private void Dress(Layer layer)
    {
        if (!layer.System.Exists())
        {
            layer.System = layer.Preset.Build(m_Root);
            // FollowCamera reshapes the systems only when the box changes, so one built later has
            // to be given the present box here.
            if (m_Box != default)
                layer.System.Shape = EmitterShape.Box(m_Box);
            if (layer.Preset.Push > 0f)
                MotePush.Subscribe(layer.System, layer.Preset.Push, settle: !layer.Preset.Brisk);
        }

        var (from, to) = (layer.Preset.Colors.From, layer.Preset.Colors.To);
        layer.System.StartColor = new(from * layer.Tint, to * layer.Tint);
        ApplyRate(layer);
    }

    private void ApplyRate(Layer layer)
    {
        if (!layer.System.Exists())
            return;

        layer.System.Rate = layer.Preset.Rate * Budget * layer.Boost;
        // Dust at budget 0.5 and boost 1 gets a rate of 2.75 and at most 26 particles. At boost
        // 0.1 the cap would round to 3 and is raised to 4.
        layer.System.MaxParticles = Math.Max(FewestParticles, Maths.RoundToInt(Budget * layer.Preset.Max * layer.Boost));
        layer.System.SimulationSpeed = layer.Speed;
    }

    private void FollowCamera()
    {
        var camera = FxView.Camera;
        if (!camera.Exists() || !camera.IsOrthographic)
            return;

        m_Root.Transform.Position = camera.View.Center;
        // The margin counts on both sides: a view of 20 by 12 gives a box of 26 by 18.
        var box = camera.View.Size + 2f * Margin * Vector2.One;
        // Small zooms leave the emitters alone: 0.3 more on both axes is a distance of about 0.42
        // and is ignored. The root has followed the camera by then.
        if (Vector2.Distance(box, m_Box) < SmallestBoxChange)
            return;

        m_Box = box;
        foreach (var layer in m_Layers)
        {
            if (layer.System.Exists())
                layer.System.Shape = EmitterShape.Box(box);
        }
    }

    private sealed class Layer(AmbientPreset preset)
    {
        public AmbientPreset Preset { get; } = preset;

        public ParticleSystem? System { get; set; }

        public AmbientOwner Owners { get; set; }

        public Color Tint { get; set; } = Color.White;

        public bool IsPlaying { get; set; }

        public float Boost { get; set; } = 1f;

        public float Speed { get; set; } = 1f;
    }
}
