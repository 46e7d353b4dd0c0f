/*
 * Checks a hero that follows reported poses instead of walking by itself. The constructor spawns a
 * friend's hero and turns it into a puppet; tests then hand it poses, step the game and read
 * position, aim, dash and invulnerability. The intent still counts, but for the direction of a
 * dash.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>The online guest's hero on the host's device.</summary>
public sealed class PuppetTests : HeroTest
{
    private readonly PlayerController m_Puppet;
    private PlayerIntent m_Intent;

    public PuppetTests()
    {
        // The lambda reads the field whenever it is called, so a test can change m_Intent after
        // the spawn.
        m_Puppet = Factory.SpawnFriend("ranger", Vector2.Zero, Run, () => m_Intent);
        m_Puppet.MakePuppet();
    }

    [Fact]
    public void ItGoesWhereTheGuestWent()
    {
        // A gap of 2 is closed within half a second. The following gap of 10 is closed in two
        // frames, so the puppet jumps there.
        Pose(at: new Vector2(2f, 0f));
        StepSeconds(0.5);
        Assert.Equal(2f, m_Puppet.Position.X, 0.05f);

        Pose(at: new Vector2(12f, 0f));
        Step(2);
        Assert.Equal(12f, m_Puppet.Position.X, 0.01f);
    }

    [Fact]
    public void APoseFromBeforeARelocationOnlyTurnsIt()
    {
        Vector2? told = null;
        m_Puppet.HostMoved = (_, to) => told = to;
        m_Puppet.Teleport(new Vector2(5f, 5f));
        Assert.Equal(new Vector2(5f, 5f), told);

        // The pose carries epoch 1 while the puppet is at 2. Its position is dropped and leaves no
        // PoseGap, but its aim is taken.
        m_Puppet.Epoch = 2;
        m_Puppet.SetPose(1, new Vector2(9f, 9f), Vector2.Zero, dashing: false, Vector2.Up, aimEngaged: true);
        StepSeconds(0.2);
        Assert.Equal(new Vector2(5f, 5f), m_Puppet.Position);
        Assert.Equal(Vector2.Up, m_Puppet.AimDirection);
        Assert.Equal(0f, m_Puppet.PoseGap);
    }

    [Fact]
    public void ItIsSafeWhileTheGuestDashesAndNoLonger()
    {
        Pose(at: Vector2.Zero, dashing: true);
        Step();
        Assert.True(m_Puppet.IsDashing && m_Puppet.Health.IsInvulnerable);

        // The pose that ends the dash has been lost.
        StepSeconds(0.8);
        // The dash ends by itself within 0.8 seconds, and the invulnerability with it. Below, a
        // pose without the dash ends both in the next frame.
        Assert.False(m_Puppet.IsDashing || m_Puppet.Health.IsInvulnerable);

        Pose(at: Vector2.Zero, dashing: true);
        Step();
        Pose(at: Vector2.Zero);
        Step();
        Assert.False(m_Puppet.IsDashing || m_Puppet.Health.IsInvulnerable);
    }

    /// <summary>One who leans on a wall gets nowhere, but may well want to break it.</summary>
    [Fact]
    public void ItDashesWhereItsPlayerWantsTo()
    {
        Vector2? dash = null;
        EventBus.Subscribe<PlayerDashedEvent>(dashed => dash = dashed.Direction);
        // The pose has no velocity and aims right, so a dash downwards can come from the intent
        // alone.
        m_Intent.Move = Vector2.Down;
        Pose(at: Vector2.Zero, dashing: true);
        Step();
        Assert.Equal(Vector2.Down, dash);
    }

    [Fact]
    public void TheHostHoldsAFallenOrLockedPuppet()
    {
        Pose(at: new Vector2(2f, 0f));
        m_Puppet.ControlsLocked = true;
        StepSeconds(0.3);
        Assert.True(m_Puppet.HostDriven);
        Assert.Equal(Vector2.Zero, m_Puppet.Position);

        // Unlocked first, so that HostDriven can be true only because of the deadly damage.
        m_Puppet.ControlsLocked = false;
        m_Puppet.Health.TakeDamage(DamageInfo.Simple(100_000f, Team.Enemy));
        Assert.True(m_Puppet.HostDriven);
    }

    private void Pose(Vector2 at, bool dashing = false) => m_Puppet.SetPose(0, at, Vector2.Zero, dashing, Vector2.Right, aimEngaged: false);
}
