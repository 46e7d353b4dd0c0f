/*
 * Keeps one seat's carried potion and runs the timed buffs that potions give. A potion is put into
 * the run if nothing is carried, else drunk on the spot; the carried one is drunk later and then
 * cleared from the run. Each buff kind has one lasting PotionBuff, which is ticked here, ended
 * when a run starts or ends, and resumed when the seat's hero spawns. Party.Acting decides whose
 * run and hero are meant, so callers must have the right seat acting.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>The flask and the carried potion of a seat, and what they do to its hero. A run keeps both, so that they are saved with it.</summary>
public sealed partial class PotionService : Component, IPotionService
{
    /// <summary>
    /// Slack for comparing floats: with 100 health, 99.995 counts as unhurt because it lies above
    /// 99.99.
    /// </summary>
    private const float FullEnough = 0.01f;

    private readonly Subscriptions m_Heard = new();
    private readonly PotionBuff[] m_Buffs =
        [new(PotionKind.Rage), new(PotionKind.Swiftness), new(PotionKind.Ironskin), new(PotionKind.Fortune)];

    /// <summary>
    /// An id that the content doesn't know reads as nothing carried, so CarryOrDrink may then write
    /// over it.
    /// </summary>
    public PotionDef? CarriedPotion => ContentDB.Potions.TryGet(Party.Acting.Run?.PotionId, out var potion) ? potion : null;

    public bool CarryOrDrink(PotionDef? potion)
    {
        if (potion is null)
            return false;

        var hero = Party.Acting.Hero;
        if (CarriedPotion is null && Party.Acting.Run is { } run)
        {
            run.PotionId = potion.Id;
            Cue.Sfx("sfx.item", hero.Exists() ? hero.Position : Vector2.Zero);
            if (hero.Exists())
                Cue.TextPopup(Above(hero, 1.5f), MetaText.Name(potion), PotionVisuals.Tint(potion.Kind), scale: 0.85f);
            return true;
        }

        // Reached when something is carried already or there is no run. The potion is then drunk
        // without asking RefusalOf, unlike in TryDrink.
        if (!Party.Acting.LivingHero.Exists())
            return false;

        Drink(potion);
        return true;
    }

    public bool DrinkCarried()
    {
        // TryDrink stands last because it has effects; only when it succeeds is the potion cleared
        // from the run, so a refused one stays carried.
        if (CarriedPotion is not { } potion || Party.Acting.Run is not { } run || !TryDrink(potion, isCarried: true))
            return false;

        run.PotionId = null;
        return true;
    }

    public bool TryDrink(PotionDef? potion) => TryDrink(potion, isCarried: false);

    /// <summary>A hero who is made anew, as when a run is continued, goes on with what still works. The other seat's is no concern of this one.</summary>
    public void GoOn(IPlayer hero)
    {
        // With the hero's seat acting, MetaRefs.Potions can be compared with this service. Each
        // service hears every spawn, and the comparison lets only the one of that seat go on.
        using var seat = Party.Act(hero);
        if (!ReferenceEquals(MetaRefs.Potions, this))
            return;

        m_HubCapacityAt = double.NegativeInfinity;
        // Taken before the buffs resume, since they may change the largest shield. A shield that
        // was full is then filled to the new limit, while a damaged one is left as it is.
        bool hasFullShield = hero.Health.Shield >= hero.Health.MaxShield - FullEnough;
        foreach (var buff in m_Buffs)
            buff.GoOn(hero, Party.Acting.Run);
        if (hasFullShield)
            hero.Health.RestoreShield(hero.Health.MaxShield);
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<RunStartedEvent>(_ => EndBuffs());
        m_Heard.Listen<RunEndedEvent>(_ => EndBuffs());
        m_Heard.Listen<PlayerSpawnedEvent>(spawned => GoOn(spawned.Player));
        m_Heard.Listen<FloorStartedEvent>(_ => EndFloorBuffs());
        m_Heard.Listen<GameStateChangedEvent>(change =>
        {
            if (change.To is GameState.Title or GameState.Hub)
                EndBuffs();
        });
    }

    protected override void OnDisabled()
    {
        // Listening stops first, then the buffs are paused and not ended, so GoOn can take them up
        // again.
        m_Heard.Clear();
        foreach (var buff in m_Buffs)
            buff.Pause();
    }

    protected override void OnTick(float deltaTime)
    {
        foreach (var buff in m_Buffs)
        {
            // Tick hands back a hero only when there is a fading to show; otherwise the Exists
            // test skips the popup.
            if (buff.Tick(deltaTime) is var hero && hero.Exists())
                Cue.Popup(Above(hero, 1.5f), "ui.meta.potion.faded", MetaColors.Dim, scale: 0.7f);
        }
    }

    private bool TryDrink(PotionDef? potion, bool isCarried)
    {
        var hero = Party.Acting.LivingHero;
        if (potion is null || !hero.Exists())
            return false;

        // RefusalOf gives a message key, or null when the potion may be drunk. This comes before
        // Drink, so a refusal changes nothing and the caller keeps the potion.
        if (RefusalOf(potion, hero) is { } refusal)
        {
            // What the key does with a potion on the floor stands over it, and would cover the word.
            if (isCarried)
                Cue.Popup(Above(hero, 1.5f), refusal, MetaColors.Bad, scale: 0.8f);
            else
                Cue.TellTo(hero, Loc.T(refusal), MetaColors.Bad);
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        Drink(potion);
        return true;
    }

    private static Vector2 Above(IPlayer hero, float units) => hero.Position + new Vector2(0f, units);

    private static bool IsUnhurt(IPlayer hero) => hero.Health.Current >= hero.Health.Max - FullEnough;

    private void EndBuffs()
    {
        m_HubCapacityAt = double.NegativeInfinity;
        foreach (var buff in m_Buffs)
            buff.End();
    }

    private void EndFloorBuffs()
    {
        foreach (var buff in m_Buffs)
        {
            if (buff.IsFloorBound)
                buff.End();
        }
    }
}
