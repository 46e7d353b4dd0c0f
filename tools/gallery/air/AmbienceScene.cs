/*
 * Lays out one panel for each kind of ambient particle in rows of three, and sends a hero back and
 * forth through the dust. AddPanel takes the preset that belongs to a kind and squeezes it into
 * the panel: shorter lives, a matching rate and a smaller box to start from. Build then picks the
 * dust out of the finished systems, makes it denser and ties it to the force fields that AddHero
 * hangs on the hero.
 */
using Veyldrift.Data;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class AmbienceScene
{
    private const int Columns = 3;

    // A panel is a far smaller box than the view that a layer fills in the game; this keeps it about seven times as dense.
    private const float RateShare = 0.5f;

    private static readonly Vector2 s_Panel = new(10f, 5.625f);

    [Scene("ambience", "nine kinds of ambient particles, and a hero who parts the dust; --still 1", Size = "1920x1080", Time = 3f)]
    private static void Build(SceneOptions options)
    {
        // The middle of three rows and three columns, (15, -8.44), as the panels go right and down
        // from the origin.
        Stage.Camera(new Vector2(s_Panel.X, -s_Panel.Y) * Columns / 2f);
        Stage.Ambient(Color.FromRgb(0x7d89b8), 0.39f);
        Stage.Grade();
        ContentDB.EnsureInitialized();
        var systems = Array.ConvertAll(Enum.GetValues<AmbientKind>(), AddPanel);

        // Indexing by kind works only while the values of the enum run from 0 without gaps; the
        // grid places in AddPanel rest on the same rule.
        var dust = systems[(int)AmbientKind.Dust];
        (dust.Rate, dust.MaxParticles) = (60f, 600);
        AddHero(dust);
        Clock.TimeScale = options.Number("still", 0) != 0 ? 0f : 1f;
    }

    private static ParticleSystem AddPanel(AmbientKind kind)
    {
        var (row, column) = Math.DivRem((int)kind, Columns);
        var panel = new SceneObject($"{kind}", null, new Vector2(column + 0.5f, -row - 0.5f) * s_Panel);
        var floor = Stage.Put(Art.Sprite("tile.kit_crypts.floor_1"), panel.Transform.Position, DrawLayers.Floor);
        (floor.DrawMode, floor.Size) = (SpriteDrawMode.Tiled, s_Panel - Vector2.One / 4f);
        Stage.Label($"{kind}", panel.Transform.Position + Vector2.Up * (s_Panel.Y / 2f - 0.25f));

        // Lives are cut short where a particle would else blow into the next panel.
        var preset = AmbientPreset.Of(kind)!;
        var system = preset.Build(panel);
        var tint = AmbientPreset.DefaultTint(kind, ContentDB.Biomes.All.FirstOrDefault(biome => biome.Ambient == kind));
        system.StartColor = new(preset.Colors.From * tint, preset.Colors.To * tint);
        system.MaxParticles = preset.Max;
        var drift = (system.Drift.From + system.Drift.To) / 2f;
        // Limits the way along the mean drift to 2 units in the longest life. A drift of 4 for 5
        // seconds would go 20 units, so lives shrink to a tenth; without drift the share stays 1.
        float lifeShare = MathF.Min(1f, 2f / (drift.Length * system.StartLife.To));
        system.StartLife = new(system.StartLife.From * lifeShare, system.StartLife.To * lifeShare);
        // The number alive is rate times life, so dividing by the share makes up for the shorter
        // lives.
        system.Rate = preset.Rate * RateShare / lifeShare;
        // Starts the particles half their way upwind, so that their paths lie evenly about the
        // panel's center. This and the box below need the life already shortened.
        system.Transform.LocalPosition = -drift * system.StartLife.To / 2f;
        system.Shape = EmitterShape.Box(s_Panel - Vector2.One - Vector2.Abs(drift) * system.StartLife.To);
        system.Play();
        return system;
    }

    private static void AddHero(ParticleSystem motes)
    {
        var middle = motes.Transform.Position + 0.6f * Vector2.Down;
        var hero = Stage.Put("hero.knight_m.run", middle);
        Stage.Lamp(middle, Color.FromRgb(0xffe6c8), 0.9f, 4.5f, hero.SceneObject);
        // A child of the hero, so the fields travel with him, 0.6 above his position.
        var chest = new SceneObject("Fields", hero.SceneObject, motes.Transform.Position);
        // The first field drives motes off within 1.1 units by its negative gravity, and the
        // second brakes them over a wider range.
        var (push, settle) = (chest.Add<ForceField>(), chest.Add<ForceField>());
        (push.Range, push.Gravity, settle.Range, settle.Drag) = (1.1f, -7f / ForceField.GravityUnit, 5f, 3.5f);
        motes.Fields.AddRange(push, settle);
        motes.FeelsFields = true;
        Mover.Play(time =>
        {
            // The place is -3 times the cosine, so the hero starts on the left and his speed has
            // the sign of the sine. A negative sine means he walks left and is flipped.
            var (heading, place) = MathF.SinCos(0.8f * time);
            (hero.Transform.Position, hero.FlipX) = (middle + Vector2.Left * (3f * place), heading < 0f);
        });
    }
}
