/*
 * Checks how PlayerVisuals draws a hero: clip, weapon, lean, afterimages, gear look and death. The
 * small component Shown plays the part of the hero and passes its Frame on, posing the weapon in
 * the tick and updating the rest in the late tick. A test therefore sets Frame or calls an event
 * method such as OnHit, runs Step, and reads the renderers. Frame stays in force until it is
 * changed, so setting it to default is what ends a run or a dash.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Tests;

public sealed class PlayerVisualsTests : ContentTest
{
    private static readonly PieceLook s_Greaves = new() { Worn = true, Mat = new(0x400040, 0x800080, 0xC000C0, 0xFF00FF, 0x00FF00) };

    private readonly PlayerVisuals m_Visuals;
    private readonly Shown m_Hero;

    public PlayerVisualsTests()
    {
        m_Hero = new SceneObject("Hero").Add<Shown>();
        m_Hero.Visuals = m_Visuals = new PlayerVisuals(m_Hero.SceneObject);
        m_Visuals.SetSkin("hero.knight_m");
        m_Visuals.SetWeapon(ContentDB.Weapons["w_regular_sword"]);
    }

    /// <summary>An online guest's own game draws its hero, and must not be sent any part of the host's picture of it.</summary>
    [Fact]
    public void EveryPartOfTheHeroIsItsBody()
    {
        List<Renderer> parts = [];
        // Inactive parts are included, since a part that is hidden now can be shown later.
        m_Hero.SceneObject.GetAllInChildren(parts, includeInactive: true);
        // Assert.All passes on an empty list, so the parts have to be counted first.
        Assert.True(parts.Count > 5);
        // A part is covered by an OwnBody above it that is marked whole, or by one on the very
        // same object. One that is not whole does not cover its children.
        Assert.All(parts.Select(static part => part.SceneObject), static part => Assert.True(
            part.GetInParents<OwnBody>().OrNone() is { } body && (body.IsWhole || body.SceneObject == part), part.Name));
    }

    private SpriteRenderer Body => m_Visuals.BodyRenderer;

    /// <summary>How many pixels the head is before the feet, the way the hero faces.</summary>
    private float Lean
    {
        get
        {
            var values = new PropertyBlock();
            Body.ReadBlock(values);
            return values.GetVector(SpriteProperties.Lean).Y;
        }
    }

    /// <summary>
    /// Turning the weapon to the left would put it upside down, so FlipY rights it. Aimed up, it
    /// sorts at -1, behind the body. A zero aim keeps the angle of zero, unflipped and in front.
    /// </summary>
    [Theory]
    [InlineData(1f, 0f, false, 1)]
    [InlineData(-1f, 0f, true, 1)]
    [InlineData(-1f, 1f, true, -1)]
    [InlineData(0f, 0f, false, 1)]
    public void TheWeaponPointsWhereTheHeroAimsAndIsHeldBehindItWhenAimedUp(float x, float y, bool flipped, int order)
    {
        var aim = new Vector2(x, y);
        m_Visuals.PoseWeapon(aim, 0.01f);

        var weapon = m_Visuals.WeaponRenderer;
        Assert.Equal(aim.Angle, m_Visuals.WeaponPivot.Rotation, 3);
        Assert.Equal((flipped, order), (weapon.FlipY, weapon.SortingOrder));
        // The weapon must lie on the side of its pivot that the hero aims at. For a zero aim the
        // product is 0, which passes.
        Assert.True(Vector2.Dot(weapon.Transform.Position - m_Visuals.WeaponPivot.Position, aim) >= 0f);
    }

    /// <summary>At a south wall, whose roof would else carry the tip, and beside the eastern wall of a room.</summary>
    [Theory]
    [InlineData(0f, -1f, 0f, -0.6f, true)]
    [InlineData(-1f, -2f, -0.8f, -0.6f, true)]
    [InlineData(1f, 0f, 0f, -0.6f, false)]
    [InlineData(0f, -1f, 0f, -3f, false)]
    [InlineData(1f, -1f, 3f, 0f, false)]
    public void AWallCoversTheWeaponThatHangsOverIt(float x, float y, float wallX, float wallY, bool isCovered)
    {
        var wall = new SceneObject("Wall", null, new(wallX, wallY)) { Layer = Layers.Walls };
        wall.Add<BoxCollider>().Size = wallX > 0f ? new(5f, 9f) : new(1f, 1f);
        // Aim and wall decide together. The wall at -0.6 covers a weapon aimed down but not one
        // aimed right, a wall 3 units below is out of reach, and the one to the east covers
        // nothing.
        m_Hero.Frame = new VisualFrame(Vector2.Zero, 5f, new(x, y), false, 1f);
        Step();

        var weapon = m_Visuals.WeaponRenderer.SceneObject;
        // A covered weapon is its own sorting group, so it sorts apart from the hero. Otherwise it
        // stays in a group further up, and WeaponThrough is drawn as well. The two states exclude
        // each other.
        Assert.Equal(isCovered, SortingGroup.Around(weapon)!.SceneObject == weapon);
        Assert.Equal(!isCovered, m_Hero.SceneObject.FindChild("WeaponThrough")!.Get<SpriteRenderer>()!.Enabled);
    }

    [Fact]
    public void TheClipFollowsWhatTheHeroDoes()
    {
        m_Hero.Frame = new VisualFrame(5f * Vector2.Left, 5f, Vector2.Left, false, 1f);
        Step();
        Assert.Equal(("hero.knight_m.run", true, true), (m_Visuals.Animator.CurrentKey, m_Visuals.FacingLeft, Body.FlipX));

        // Frame still says that the hero runs, so the hit clip has to win over the run clip.
        m_Visuals.OnHit();
        Step();
        Assert.Equal("hero.knight_m.hit", m_Visuals.Animator.CurrentKey);

        m_Hero.Frame = default;
        // Sixty frames let the hit clip end and the squash settle, which is why the scale is
        // compared to two places only.
        Step(60);
        Assert.Equal("hero.knight_m.idle", m_Visuals.Animator.CurrentKey);
        Assert.Equal(1f, m_Visuals.Squash.LocalScale.X, 2);
    }

    /// <summary>Its picture leans, and is upright again soon after.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(-1f)]
    public void TheHeadGoesAheadInABlowAndInADash(float way)
    {
        var ahead = way * Vector2.Right;
        m_Hero.Frame = new VisualFrame(Vector2.Zero, 5f, ahead, false, 1f);
        // Shown would pose the weapon only in the next Step, after OnRecoil, so the new aim is set
        // here by hand.
        m_Visuals.PoseWeapon(ahead, 0.01f);
        m_Visuals.OnRecoil(ContentDB.Weapons["w_regular_sword"]);
        Step(6);
        // Lean is measured the way the hero faces, so it is positive for both directions. It must
        // come back to exactly 0, or the picture would stay slightly skewed.
        Assert.InRange(Lean, 1f, 3f);
        Step(20);
        Assert.Equal(0f, Lean);

        m_Hero.Frame = new VisualFrame(15f * ahead, 5f, ahead, Dashing: true, 1f);
        Step();
        // In a dash the lean is there in full from the first frame, and it is gone in the first
        // frame after it, with no easing as in a blow.
        Assert.Equal(3f, Lean);
        m_Hero.Frame = default;
        Step();
        Assert.Equal(0f, Lean);
    }

    [Fact]
    public void ADashLeavesAfterimagesThatFadeWhereTheyAre()
    {
        m_Hero.Frame = new VisualFrame(15f * Vector2.Right, 5f, Vector2.Right, Dashing: true, 1f);
        m_Visuals.OnDashStart(Vector2.Right);
        Step();
        var ghost = Scene.Find<Afterimage>()!;
        Assert.Equal((Body.Sprite, Body.Transform.Position), (ghost.SceneObject.Get<SpriteRenderer>()!.Sprite, ghost.Transform.Position));

        // With the first Step this makes 12 frames of dashing, so 5 to 7 ghosts mean about one in
        // two frames.
        Step(11);
        int ghosts = CountGhosts();
        Assert.InRange(ghosts, 5, 7);

        m_Hero.Frame = default;
        Step(20);
        Assert.Equal(0, CountGhosts());

        m_Hero.Frame = new VisualFrame(15f * Vector2.Right, 5f, Vector2.Right, Dashing: true, 1f);
        Step();
        // A new dash either shows the old ghost object again or has exactly one ghost. Ghosts that
        // have faded must not come back with it.
        Assert.True(ghost.SceneObject.Active || CountGhosts() == 1);
    }

    [Fact]
    public void AHeroWhoBlinksFlickersAndIsThenSeenAgain()
    {
        m_Visuals.Blink(1f);
        int seen = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            seen += Body.Enabled ? 1 : 0;
        }

        // The body is to be seen in at least half of the 60 frames and hidden in at least 10, so
        // it flickers without getting lost.
        Assert.InRange(seen, 30, 50);
        Step(5);
        Assert.True(Body.Enabled);
    }

    [Fact]
    public void AFallenHeroFadesAndRisesWhole()
    {
        // This blink outlasts the 90 frames of the test, so the body is enabled after 40 frames
        // only if death ends the blinking.
        m_Visuals.Blink(5f);
        m_Visuals.PlayDeath(stays: false, blood: false);
        Step(40);
        Assert.True(Body.Enabled && !m_Visuals.WeaponRenderer.Enabled);
        Assert.Equal(-90f, m_Visuals.Squash.LocalRotation, 0);

        Step(50);
        Assert.Equal(0f, Body.Color.A);

        // The gear changes while the body is invisible. The reset has to show the new look, and
        // also undo the fading, the fall of 90 degrees and the hidden weapon.
        m_Visuals.SetGearLook(new GearLookSpec { Boots = s_Greaves });
        m_Visuals.ResetAfterDeath();
        Step();
        Assert.EndsWith("_gear", Body.Sprite!.Name);
        Assert.Equal((1f, 0f, true), (Body.Color.A, m_Visuals.Squash.LocalRotation, m_Visuals.WeaponRenderer.Enabled));
        Assert.Equal("hero.knight_m.idle", m_Visuals.Animator.CurrentKey);
    }

    [Fact]
    public void ABodyThatStaysDissolvesOnlyWhenItIsReleased()
    {
        var effects = Fake.Register<IFxService>();
        m_Visuals.PlayDeath(stays: true, blood: false);
        // The body that does not stay is gone after 90 frames, so 120 show that this one really
        // waits for ReleaseBody.
        Step(120);
        Assert.Empty(effects.CallsOf("DeathDissolve"));

        m_Visuals.ReleaseBody();
        Step(3);
        Assert.Equal(Body, effects.CallsOf("DeathDissolve").Single()[0]);
        // The effect takes over the body, so the fading must not run as well and the colour stays
        // opaque.
        Assert.Equal(1f, Body.Color.A);
    }

    [Fact]
    public void WhereTheDissolvingFailsTheBodyFades()
    {
        Fake.Register<IFxService>().Fails("DeathDissolve");
        // The failure is reported as a fault under this name, and the visuals carry on with the
        // fade that needs no effect service.
        ExpectFault("fx.DeathDissolve");
        m_Visuals.PlayDeath(stays: false, blood: false);
        Step(100);
        Assert.Equal(0f, Body.Color.A);
    }

    [Fact]
    public void WornGearIsPaintedOnAndShinesByItsRarity()
    {
        var plain = (Body.Sprite, Body.Material);
        m_Visuals.SetGearLook(new GearLookSpec { Boots = s_Greaves, BestRarity = Rarity.Epic });
        Assert.EndsWith("_gear", Body.Sprite!.Name);
        Assert.Same(RarityFx.LitMaterial, Body.Material);

        // A hit flash takes the shine away for a moment.
        Body.RemoveBlock();
        // With the block removed by hand, a single frame has to write the values of the shine
        // again.
        Step();
        Assert.True(Body.HasBlock);

        // An empty look must give back the same sprite and material as before, not just similar
        // ones.
        m_Visuals.SetGearLook(default);
        Assert.Equal(plain, (Body.Sprite, Body.Material));
    }

    [Fact]
    public void AHeroWithoutBodyLayoutGetsARimInstead()
    {
        // This skin has no body layout for gear to be painted on, so rarity shows in RarityColor
        // alone and the shine stays at alpha 0.
        m_Visuals.SetSkin("enemy.bandit");
        m_Visuals.SetGearLook(new GearLookSpec { Boots = s_Greaves, BestRarity = Rarity.Epic });

        var values = new PropertyBlock();
        Body.ReadBlock(values);
        Assert.False(m_Visuals.GearLookSupported);
        Assert.True(values.GetColor(SpriteProperties.RarityColor).A > 0f);
        Assert.Equal(0f, values.GetColor(SpriteProperties.GearShineColor).A);
    }

    [Fact]
    public void EveryPoseStandsOnItsFeet()
    {
        m_Hero.Frame = new VisualFrame(5f * Vector2.Right, 5f, Vector2.Right, false, 1f);
        m_Visuals.SetGearLook(new GearLookSpec { Boots = s_Greaves });
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            // The body is shifted to suit each sprite, so that its lower edge lies at 0. A sprite
            // that begins at -0.5 needs a local Y of 0.5. It is checked in each frame because the
            // run clip changes sprites.
            Assert.Equal(0f, Body.Transform.LocalPosition.Y + Body.Sprite!.Bounds.Min.Y, 4);
        }
    }

    [Fact]
    public void AWalkingHeroAllocatesNothing()
    {
        m_Hero.Frame = new VisualFrame(5f * Vector2.Right, 5f, Vector2.Right, false, 1f);
        // The frames before the measurement let whatever is created on first use be created, so
        // only the steady state is counted.
        Step(120);
        Assert.Equal(0, Allocation.Of(() => Step(60)));
    }

    private static int CountGhosts()
    {
        var ghosts = new List<Afterimage>();
        Scene.FindAll(ghosts);
        return ghosts.Count;
    }

    private sealed class Shown : Component
    {
        /// <summary>
        /// Null at first, because PlayerVisuals is built from the object that this component
        /// already sits on.
        /// </summary>
        public PlayerVisuals? Visuals { get; set; }

        public VisualFrame Frame { get; set; }

        protected override void OnTick(float deltaTime) => Visuals?.PoseWeapon(Frame.LookDirection, deltaTime);

        protected override void OnLateTick(float deltaTime) => Visuals?.LateTick(Frame, deltaTime);
    }
}
