/*
 * Checks the damage that a body deals to those who touch it: its rhythm, its victims and when it
 * stops. The hero stands at the origin in each test, Touch gives some body a contact radius around
 * the same place, and the health lost after a while shows how many touches landed, at 1 damage
 * each.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class ContactDamageTests : ShotTest
{
    private readonly Health m_Hero;

    public ContactDamageTests() => m_Hero = AddFoe(Vector2.Zero, layer: Layers.Player);

    [Fact]
    public void ABodyHurtsWhoeverTouchesItOnceAnInterval()
    {
        var other = AddFoe(new(0.4f, 0f), layer: Layers.Player);
        var body = AddFoe(Vector2.Zero);
        Touch(body.SceneObject, interval: 1f);

        Play(0.5f);
        // Both victims are hurt at the first touch, each in full, but not the body, which is of
        // the damage's own team.
        Assert.Equal((99f, 99f, 100f), (m_Hero.Current, other.Current, body.Current));
        Play(2f);
        Assert.Equal((97f, 97f), (m_Hero.Current, other.Current));

        // Kills the body, which must end its touch as well.
        body.TakeDamage(DamageInfo.Simple(1000f, Team.Player));
        Play(2f);
        Assert.Equal(97f, m_Hero.Current);
    }

    [Fact]
    public void WhoCouldNotBeHurtIsTriedAgainSoon()
    {
        // A touch that fails must not use up the interval of 5 s, or the hero would still be
        // unhurt at the end, 1.3 s in.
        m_Hero.InvulnerableLocks++;
        Touch(new SceneObject("Thorns"), interval: 5f);
        Play(1f);
        m_Hero.InvulnerableLocks--;

        Play(0.3f);

        Assert.Equal(99f, m_Hero.Current);
    }

    [Fact]
    public void SpikesHurtOnceEachTimeTheyRise()
    {
        var plate = new SceneObject("Floor spikes");
        plate.Add<SpriteRenderer>();
        plate.Add<SpriteAnimator>();
        Touch(plate, interval: 1f);

        // They rest 0.6 s and warn for 0.4 s; the next strike comes 1.85 s after the first.
        Play(0.45f);
        Assert.Equal(100f, m_Hero.Current);
        // Now at 1.6 s, past the first strike at about 1 s. The next falls at about 2.85 s, before
        // the last check at 3.45 s; the interval of 1 s alone would have hurt more often.
        Play(1.15f);
        Assert.Equal(99f, m_Hero.Current);
        Play(1.85f);
        Assert.Equal(98f, m_Hero.Current);
    }

    private static void Touch(SceneObject body, float interval) =>
        body.Add<ContactDamage>().Configure(radius: 0.5f, DamageInfo.Simple(1f, Team.Enemy), interval);
}
