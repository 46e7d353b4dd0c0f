/*
 * Runs host and guest in one process through a MirrorTrip and checks what the guest's copies look
 * like. A test changes the host's scene, lets Step carry the changes across, and finds the copy
 * through CopyOf or the helpers Copy and PositionOfCopy. Copies normally stand at the original's
 * place plus MirrorTrip.Offset, but what belongs to the guest's hero is placed around GuestAnchor.
 * Nothing arrives within the frame of the change, so a check needs enough steps before it.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Net;
using Veyldrift.Net.Mirror;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>What the host tells its guest, seen by what the guest then shows.</summary>
public sealed class MirrorCaptureTests : GameTest
{
    private readonly MirrorTrip m_Trip;

    public MirrorCaptureTests()
    {
        m_Trip = MirrorTrip.Begin();
        new SceneObject("Camera", null, new Vector2(0f, 50f)).Add<Camera>();
    }

    [Fact]
    public void WhatADeadLineSwallowsIsToldAgain()
    {
        var original = Sprite("Chest");
        Step(30);
        // From here on nothing arrives, so the only word of the move is lost.
        m_Trip.Loss = 1;
        original.Transform.Position = new Vector2(2f, 0f);
        Step(240);
        Assert.Equal(0f, PositionOfCopy(original).X);

        m_Trip.Loss = 0;
        // The chest does not move again. The host itself must notice that its news was never
        // received, and repeat it.
        Step(150);
        Assert.Equal(2f, PositionOfCopy(original).X);
    }

    [Fact]
    public void OnlyWhatIsInViewIsToldAndAllOfItAtTheReturn()
    {
        m_Trip.Capture.Interest = new Rect(-5f, -5f, 10f, 10f);
        var walker = Sprite("Walker");
        var far = Sprite("Far", new Vector2(20f, 0f));
        Step(30);
        Assert.Null(m_Trip.CopyOf(far));

        // The view reaches to x = 5. This step out of it is still told, so the copy does not stay
        // behind inside, but the change of colour after it is not.
        walker.Transform.Position = new Vector2(8f, 0f);
        Step(30);
        walker.Color = Color.Black;
        Step(150);
        Assert.Equal(8f, PositionOfCopy(walker).X);
        Assert.Equal(Color.White, Copy(walker).Color);

        // It goes on unseen, and is not found where it was last seen.
        walker.Transform.Position = new Vector2(12f, 0f);
        Step(30);
        Assert.Equal(8f, PositionOfCopy(walker).X);
        // The new view runs from 0 to 10. It holds 8, where the guest last saw the walker, but not
        // 12, where it is. The guest must hear of the new place, or a ghost would stand in view.
        m_Trip.Capture.Interest = new Rect(0f, -5f, 10f, 10f);
        Step(30);
        Assert.Equal(12f, PositionOfCopy(walker).X);

        walker.Transform.Position = new Vector2(4f, 0f);
        Step(30);
        Assert.Equal(4f, PositionOfCopy(walker).X);
        // The colour changed out of sight is caught up on once the walker is back in view.
        Assert.Equal(Color.Black, Copy(walker).Color);
    }

    [Fact]
    public void ANarrowLineCarriesWhoStandsThereBeforeTheFloor()
    {
        var floor = Sprite("Floor");
        var foe = Sprite("Foe");
        foe.SceneObject.SetParent(Group("Foes"));
        Step(30);
        // The floor was made first, yet the copy of the foe has the smaller Id and so was created
        // earlier.
        Assert.InRange(Copy(foe).Id, 1, Copy(floor).Id - 1);
    }

    [Fact]
    public void WhoMovesKeepsTheLastPictureUntilTheNextHasCome()
    {
        var hero = Sprite("Hero");
        hero.Sprite = new Sprite(new Texture(4, 4), Vector2.Zero);
        Step(30);
        var first = Copy(hero).Sprite;
        Assert.NotNull(first);

        // Holds up what is sent, so that the new picture is still on its way at the first check.
        m_Trip.Backlog = 1;
        hero.Sprite = new Sprite(new Texture(4, 4), Vector2.Zero);
        Step(30);
        // Until then the copy must show the old picture, not an empty one.
        Assert.Equal(first, Copy(hero).Sprite);
        Step(60);
        Assert.NotEqual(first, Copy(hero).Sprite);
        Assert.NotNull(Copy(hero).Sprite);
    }

    [Fact]
    public void ASpriteMovesToAnotherGroupAndKeepsItsNumberWithinOne()
    {
        var (first, second) = (Group("First"), Group("Second"));
        var sword = Sprite("Sword");
        sword.SceneObject.SetParent(first);
        Step(30);
        int number = m_Trip.Capture.NodeIdOf(sword.SceneObject);

        // Hand has no SortingGroup and is no node. The nearest group above the sword is still
        // First, so its number stays.
        sword.SceneObject.SetParent(new SceneObject("Hand", first));
        Step(30);
        Assert.Equal(number, m_Trip.Capture.NodeIdOf(sword.SceneObject));

        second.SetParent(null);
        // Now the whole hand moves, and the sword below it changes its group without a change of
        // its own parent.
        sword.SceneObject.Parent!.SetParent(second);
        Step(30);
        Assert.NotEqual(number, m_Trip.Capture.NodeIdOf(sword.SceneObject));
        Assert.Equal(m_Trip.CopyOf(second.Transform)!.SceneObject, Copy(sword).SceneObject.Parent);
        // First, Second and the sword. The sword's former node is gone, and Hand was never
        // counted.
        Assert.Equal(3, m_Trip.View.NodeCount);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheGuestSeesDamageNumbersOnlyIfItWantsTo(bool isWanted)
    {
        Profile.Data.Settings.DamageNumbers = isWanted;
        var number = new SceneObject("Number").Add<WorldText>();
        var word = new SceneObject("Word").Add<WorldText>();
        foreach (var text in new[] { number, word })
            text.SceneObject.Add<SeatOwned>().IsDamageNumber = text == number;
        number.Text = word.Text = "5";
        Step(30);

        // An unwanted number still has its copy; only the text on it is switched off.
        Assert.Equal(isWanted, m_Trip.CopyOf(number)!.SceneObject.Get<WorldText>()!.Enabled);
        Assert.True(m_Trip.CopyOf(word)!.SceneObject.Get<WorldText>()!.Enabled);
    }

    [Fact]
    public void EachScreenKeepsItsOwnEffectsAndThoseOfTheFriendGoWithIt()
    {
        var friend = new SceneObject("Mate", null, new Vector2(3f, 0f));
        m_Trip.Capture.GuestHero = friend;
        m_Trip.View.GuestAnchor = static () => new Vector2(-7f, 0f);
        var mine = Sprite("Mine");
        mine.SceneObject.Add<SeatOwned>().HostOnly = true;
        var bound = Sprite("Bound", new Vector2(4f, 0f));
        bound.SceneObject.Add<SeatOwned>().HostOnly = true;
        HeroBound.Set(bound.SceneObject, Sprite("Aura", friend.Transform.Position).Transform);
        // Binds the aura to the friend, so that bound leads to the hero only by way of the aura.
        // The chain has to be followed to its end.
        HeroBound.Set(bound.SceneObject.Get<HeroBound>()!.Hero!.SceneObject, friend.Transform);
        var pickup = new SceneObject("Pickup").Add<Light>();
        pickup.SceneObject.Add<SeatOwned>().GuestOnly = true;
        pickup.Enabled = false;

        Step(30);
        Assert.Null(m_Trip.CopyOf(mine));
        // Bound stands one unit to the right of the friend, 4 against 3, so its copy stands one to
        // the right of the anchor: -7 + 1 = -6. This overrules HostOnly, which keeps mine away
        // from the guest.
        Assert.Equal(-6f, m_Trip.CopyOf(bound)!.Position.X);
        // What is only for the guest is switched off on the host and must still be lit on the
        // copy.
        Assert.True(m_Trip.CopyOf(pickup)!.SceneObject.Get<Light>()!.Enabled);
    }

    [Fact]
    public void WhatHangsOnTheGuestsHeroIsShownThereButNotItsBody()
    {
        var friend = new SceneObject("Mate", null, new Vector2(3f, 0f));
        m_Trip.Capture.GuestHero = friend;
        m_Trip.View.GuestAnchor = static () => new Vector2(-7f, 0f);
        var body = Sprite("Body");
        body.SceneObject.SetParent(friend);
        body.SceneObject.Add<OwnBody>();
        Step(30);
        // The guest has its hero's body already, and a copy would show it twice.
        Assert.Null(m_Trip.CopyOf(body));

        var flame = Sprite("Flame", Vector2.Right);
        flame.SceneObject.SetParent(body.SceneObject);
        Step(30);
        // SetParent keeps the local position, so the flame is one unit to the right of the hero:
        // -7 + 1 = -6. The hidden body above it does not hide it.
        Assert.Equal(-6f, m_Trip.CopyOf(flame)!.Position.X);

        // The sparks of a weapon that was taken up just now.
        body.SceneObject.Get<OwnBody>()!.IsWhole = true;
        var spark = Sprite("Spark");
        spark.SceneObject.SetParent(body.SceneObject);
        Step(30);
        Assert.Null(m_Trip.CopyOf(spark));
    }

    /// <summary>The guest's own game draws them.</summary>
    [Fact]
    public void OfAllShotsOnlyThoseOfTheGuestsHeroAreLeftOut()
    {
        var friend = m_Trip.Capture.GuestHero = new SceneObject("Mate");
        var shots = new SceneObject("[Projectiles]").Add<ProjectileService>();
        foreach (bool isGuests in (bool[])[true, false])
        {
            // The turn tells for whom the shot is fired. It covers the steps too and ends with
            // each round of the loop.
            using var turn = NetHooks.Turn(isGuests);
            var shot = shots.Fire(ProjectileSpec.Default(Vector2.Zero, Vector2.Right, DamageInfo.Simple(5f, Team.Player, isGuests ? friend : null), speed: 1f));
            Step(30);
            Assert.Equal(!isGuests, m_Trip.CopyOf(shot.Transform).Exists());
        }
    }

    [Fact]
    public void ANoticedObjectComesAtOnceAndWithItsNewMarkers()
    {
        Step(16);
        var flash = Sprite("Flash");
        m_Trip.Capture.Notice(flash.SceneObject);
        // Two steps are enough only because of Notice; the other tests wait for 30. Number 0 would
        // mean that there is no node yet.
        Step(2);
        Assert.NotEqual(0, m_Trip.Capture.NodeIdOf(flash.SceneObject));

        flash.SceneObject.Add<SeatOwned>().HostOnly = true;
        m_Trip.Capture.Notice(flash.SceneObject);
        Step(10);
        // The copy was already there when the marker came, so it is switched off and not missing.
        Assert.False(Copy(flash).Enabled);
    }

    [Fact]
    public void WhatGlowsIsAsBrightAsOnTheHost()
    {
        var orb = Sprite("Orb");
        // Red lies above 1. The copy may divide such a colour between its own colour and the tint
        // of its block, so only their product is compared.
        orb.Color = new Color(1.4f, 0.7f, 0f, 0.5f);
        var walls = new SceneObject("Walls").Add<TileLayer>();
        walls.SetTile(default, new Tile(orb.Sprite, new Color(1.2f, 0.6f, 1f)));
        Step(30);
        AssertBrightness(orb.Color, Copy(orb).Color, Copy(orb));

        var copy = m_Trip.View.SceneObject.GetInChildren<TileLayer>()!;
        AssertBrightness(new Color(1.2f, 0.6f, 1f), copy.GetColor(default), copy);

        // The tint belongs to the whole layer, so a brighter tile may force new colours on the old
        // ones. With a tint of 3 in red, the first tile would need 0.4 to remain at 1.2.
        walls.SetTile(new(1, 0), new Tile(orb.Sprite, new Color(3f, 1f, 1f)));
        Step(30);
        // Fetched again, as the change may have replaced the layer.
        copy = m_Trip.View.SceneObject.GetInChildren<TileLayer>()!;
        AssertBrightness(new Color(1.2f, 0.6f, 1f), copy.GetColor(default), copy);
        AssertBrightness(new Color(3f, 1f, 1f), copy.GetColor(new(1, 0)), copy);
    }

    [Fact]
    public void ALineIsAMeshThatFollowsItsChanges()
    {
        // The object stands at (9, 9), yet the bounds below add only the offset of the trip: the
        // points of a line are world positions.
        var line = new SceneObject("Arc", null, new Vector2(9f, 9f)).Add<LineRenderer>();
        line.SetPoints(Vector2.Zero, new Vector2(2f, 0f));
        Step(30);
        AssertSameBounds();

        line.SetPoints(Vector2.Zero, new Vector2(2f, 2f), new Vector2(0f, 4f));
        Step(30);
        AssertSameBounds();

        void AssertSameBounds()
        {
            var mesh = new Mesh();
            // Gives the shape the host would draw, as the measure for the mesh at the guest.
            line.CopyTo(mesh);
            var copy = m_Trip.View.SceneObject.GetInChildren<MeshRenderer>()!;
            Assert.Equal(mesh.Bounds.Center + MirrorTrip.Offset, copy.Bounds.Center);
            Assert.Equal(mesh.Bounds.Size, copy.Bounds.Size);
        }
    }

    [Fact]
    public void AMaterialThatChangesIsDescribedAgain()
    {
        var shield = Sprite("Shield");
        shield.Material = new Material(Shaders.SpriteUnlit, "shield");
        Step(30);
        // Kept from before the change. The new tint must appear on this same material, not only on
        // a new one.
        var copy = Copy(shield).Material;
        // The sprite still has the same material, so the host must look at its values to find the
        // change.
        shield.Material.Set(SpriteProperties.Tint, new Color(0f, 0.6f, 0f));
        Step(45);
        Assert.Equal(new Color(0f, 0.6f, 0f), copy.GetColor(SpriteProperties.Tint));
    }

    [Fact]
    public void ALargeSceneComesInManyMessagesAndThenCostsNothing()
    {
        const int Count = 3000;
        for (int i = 0; i < Count; i++)
            Sprite("Thing", new Vector2(i % 50, i / 50f));
        Step(60);
        Assert.Equal(Count, m_Trip.View.NodeCount);
        // A batch may exceed its limit a little, since the room left is less than what the last
        // entry may need.
        Assert.InRange(m_Trip.Messages.Max(static message => message.Length), 1, MirrorLimits.FullReliableBytes + 1000);

        // Stops the trip's own updates, so that only the loop below drives the capture.
        m_Trip.Enabled = false;
        m_Trip.Messages.Clear();
        double now = Clock.PreciseRealTime + 20;
        // Sixty updates 0.05 seconds apart cover three seconds. With nothing changed they must
        // neither allocate nor send.
        Assert.Equal(0, Allocation.Of(() =>
        {
            for (int i = 0; i < 60; i++)
                m_Trip.Capture.Update(now += 0.05, m_Trip);
        }));
        Assert.Empty(m_Trip.Messages);
    }

    private static SpriteRenderer Sprite(string name, Vector2 at = default)
    {
        var renderer = new SceneObject(name, null, at).Add<SpriteRenderer>();
        renderer.Sprite = Art.Placeholder;
        return renderer;
    }

    private static SceneObject Group(string name) => new SceneObject(name).Add<SortingGroup>().SceneObject;

    private static void AssertBrightness(Color expected, Color color, Renderer renderer)
    {
        // Reads the tint that the renderer really draws with, and allows 0.01 for rounding on the
        // way.
        var block = new PropertyBlock();
        renderer.ReadBlock(block);
        var shown = color * block.GetColor(SpriteProperties.Tint);
        Assert.Equal([expected.R, expected.G, expected.B, expected.A], [shown.R, shown.G, shown.B, shown.A], static (a, b) => MathF.Abs(a - b) < 0.01f);
    }

    /// <summary>
    /// For a copy that must exist: without one this fails at once. Tests that expect none ask
    /// CopyOf directly.
    /// </summary>
    private SpriteRenderer Copy(SpriteRenderer original) => m_Trip.CopyOf(original)!.SceneObject.Get<SpriteRenderer>()!;

    /// <summary>
    /// Takes the offset away again, so that the result compares directly with places in the host's
    /// scene.
    /// </summary>
    private Vector2 PositionOfCopy(Component original) => m_Trip.CopyOf(original)!.Position - MirrorTrip.Offset;
}
