using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Playtest;

/// <summary>Fights against foes who stand still, always at the same place.</summary>
internal sealed class Sparring(Players players)
{
    private const float FoeHealth = 1e5f;

    // The first is struck, and the others stand by for what passes on to them.
    private static readonly Vector2[] s_Foes = [new(1.3f, 0f), new(1.6f, 1.6f), new(1.6f, -1.6f)];

    private readonly Vector2 m_Place = players.Hero.Position;

    private static IEnemyService Foes => GameServices.Get<IEnemyService>()!;

    private Vector2 Goal => m_Place + s_Foes[0];

    /// <summary>The hero stands there again, and nothing lies about any more.</summary>
    public void Clear()
    {
        Foes.DespawnAll();
        var loot = new List<PickupBase>();
        Scene.FindAll(loot);
        loot.ForEach(static pickup => pickup.SceneObject.Destroy());
        players.Hero.Teleport(m_Place);
    }

    public void Hurt(float share) => players.Hero.Health.TakeDamage(
        DamageInfo.Simple(players.Hero.Health.Max * share, Team.Enemy, Foes.Alive.FirstOrDefault().OrNone()?.SceneObject, Vector2.Left));

    public void Cast(SkillDef skill)
    {
        Summon();
        using (Party.Act(players.Hero))
            GameServices.Get<ISkillRegistry>()!.Cast(skill, rank: 1, players.Hero, Vector2.Right);
        players.Wait(2.5);
        Foes.DespawnAll();
    }

    /// <summary>Some weapons strike when the button is let go.</summary>
    public void Strike(WeaponDef weapon)
    {
        players.Hero.Weapons.SetSlot(0, weapon);
        Summon();
        for (int i = 0; i < 2; i++)
            Attack(seconds: 1.5);
        Foes.DespawnAll();
    }

    /// <summary>It strikes, dodges, strikes again, is struck twice, uses its skill and wins.</summary>
    public void Fight()
    {
        Summon();
        Attack(seconds: 3);
        players.Press(Deed.Dash);
        players.Wait(0.4);
        Return();
        Attack(seconds: 1);
        Hurt(0.1f);
        players.Wait(0.7);
        Hurt(0.45f);
        players.Wait(0.7);
        players.Press(Deed.Skill);
        players.Wait(0.7);

        // The skill may have thrown them out of reach.
        Foes.DespawnAll();
        Return();
        Summon(firstHealth: 1f);
        Attack(seconds: 1);
        Foes.DespawnAll();
    }

    /// <summary>A cursor points at nothing while the picture still moves.</summary>
    private void Return()
    {
        players.Hero.Teleport(m_Place);
        players.Wait(1);
    }

    private void Attack(double seconds)
    {
        players.Fire(Goal);
        players.Wait(seconds);
        players.Rest();
        players.Wait(0.4);
    }

    private void Summon(float firstHealth = FoeHealth)
    {
        foreach (var place in s_Foes)
        {
            if (Foes.Spawn(ContentDB.Enemies.All[0], m_Place + place, default).OrNone() is not { } foe)
                continue;

            foe.Health.Setup(Team.Enemy, place == s_Foes[0] ? firstHealth : FoeHealth);
            foe.SceneObject.Get<IStatusReceiver>().OrNone()?.ApplyStatus(StatusType.Stun, 1f, 30f);
        }
    }
}
