using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Playtest;

/// <summary>What befalls a hero, and what it does with each gift. What its own player sees, hears and feels of that is compared.</summary>
internal sealed class BodyDeeds(Players players, PlayOptions options)
{
    private const int Tries = 4;

    // A sight that came less often is left to chance.
    private const int Sure = 3;

    // Some fly about after most blows.
    private const string Splinter = "picture made 0.9x0.2";

    // Of others, of what lies about or is to be pressed, and hints, which wait for a calm moment.
    private static readonly string[] s_Left =
    [
        "picture enemy.", "picture item.", "picture pickup.", "picture prop.", "picture icon.", "picture tile.", Splinter, "sound sfx.ev.", "sound sfx.hit",
        "sound sfx.footstep", "sound sfx.item", "sound sfx.ui", "text \"Drink", "text \"<size",
        "text \"You are badly hurt", "picture fx.coin_pickup",
    ];

    private readonly Sparring m_Sparring = new(players);
    private IDisposable? m_Effect;

    private Health Body => players.Hero.Health;

    private IStatusReceiver Ailments => Body.SceneObject.Get<IStatusReceiver>()!;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        players.Idle.OrNone()?.Teleport(players.Hero.Position + new Vector2(-4f, 0f));
        foreach (var (name, deed) in Deeds())
        {
            if (ParityPlay.IsWanted(options, name))
                keep(name, () => Watch(static () => { }, deed, usual: []));
        }

        HashSet<string>? usual = null;
        foreach (string key in ((EffectRegistry)GameServices.Get<IEffectRegistry>()!).Keys.Order())
        {
            if (!ParityPlay.IsWanted(options, $"effect {key}"))
                continue;

            usual ??= [.. Watch(static () => { }, m_Sparring.Fight, usual: null).Doers.Keys];
            keep($"effect {key}", () => Watch(() => Grant(key), m_Sparring.Fight, usual));
        }
    }

    private IEnumerable<(string Name, Action Do)> Deeds()
    {
        foreach (var ailment in Enum.GetValues<StatusType>().Where(static type => type != StatusType.None))
            yield return ($"ailment {ailment}", () => Ailments.ApplyStatus(ailment, 0.2f, 2f));

        yield return ("a light blow", () => m_Sparring.Hurt(0.08f));
        yield return ("a heavy blow", () => m_Sparring.Hurt(0.5f));
        yield return ("a healing", () => Body.Heal(20));
        yield return ("a push", () => ((Player.PlayerController)players.Hero).ApplyKnockback(new Vector2(8f, 0f)));
        yield return ("invisible", () => PlayerStealth.Enter(players.Hero, 1f, breakOnAttack: true));
        yield return ("a dash", () => players.Press(Deed.Dash));
        yield return ("a flask", () => players.Press(Deed.Flask));
        yield return ("an empty flask", () => { players.Seat.FlaskCharges = 0; players.Press(Deed.Flask); });
        foreach (var potion in ContentDB.Potions.All)
            yield return ($"potion {potion.Id}", () => { players.Seat.PotionId = potion.Id; players.Press(Deed.Potion); });
        foreach (var skill in ContentDB.Skills.All)
            yield return ($"skill {skill.Id}", () => m_Sparring.Cast(skill));
        foreach (var weapon in ContentDB.Weapons.All)
            yield return ($"weapon {weapon.Id}", () => m_Sparring.Strike(weapon));
    }

    /// <summary>A boon is given as one, since the online guest's own game has a part in some.</summary>
    private void Grant(string key)
    {
        using var turn = Party.Act(players.Hero);
        if (ContentDB.Blessings.All.FirstOrDefault(boon => boon.EffectKey == key) is { } boon)
            GameServices.Get<IBlessingService>()!.Apply(boon);
        else
            m_Effect = GameServices.Get<IEffectRegistry>()!.Activate(key, players.Hero);
    }

    private void TakeBack()
    {
        m_Effect?.Dispose();
        m_Effect = null;
        using var turn = Party.Act(players.Hero);
        GameServices.Get<IBlessingService>()!.ClearRun();
        players.Seat.Blessings.Clear();
    }

    /// <summary>What comes up nearly every time, each as one.</summary>
    /// <param name="usual">It comes up without this gift, too. None while just that is to be found out, and a single time counts.</param>
    private Outcome Watch(Action prepare, Action deed, HashSet<string>? usual)
    {
        var seen = new List<string>();
        prepare();
        for (int i = 0; i < Tries; i++)
        {
            Recover();
            players.RepeatChance(options.Seed * Tries + i);
            players.TakeSights();
            players.Wait(0.8);
            var before = players.TakeSights();
            deed();
            players.Wait(1.5);
            var after = players.TakeSights();
            seen.AddRange(after.Keys.Where(sight => after[sight] > before.GetValueOrDefault(sight)));
        }

        TakeBack();
        int least = players.Doer == Doer.Alone && usual is not null ? Sure : 1;
        return new Outcome(seen.CountBy(static sight => sight)
            .Where(sight => sight.Value >= least && usual?.Contains(sight.Key) != true && !s_Left.Any(sight.Key.StartsWith))
            .ToDictionary(static sight => sight.Key, static _ => 1.0), [], IsShow: true);
    }

    private void Recover()
    {
        foreach (var ailment in Enum.GetValues<StatusType>())
            Ailments.ClearStatus(ailment);
        if (!players.Hero.IsAlive)
            Body.Revive(1f, invulnSeconds: 0f);
        Body.SetShare(0.8f);
        Body.RestoreShield(Body.MaxShield);
        players.Hero.AddEnergy(players.Hero.MaxEnergy);
        players.Seat.FlaskCharges = 2;
        m_Sparring.Clear();
        players.Wait(1.6);
    }
}
