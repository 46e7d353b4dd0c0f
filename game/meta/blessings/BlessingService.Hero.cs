/*
 * Turns the stacks in m_Active into stat modifiers and running effects on one hero. ReapplyTo
 * binds a hero and applies all known boons, while Apply calls ApplyTo alone when the hero is
 * already bound. Modifiers are filed under a source named after the boon, and effects are kept in
 * m_Effects, so that Bind can take both away. Bind has to run while m_Active still lists the old
 * boons, which is why ClearRun empties it only afterwards.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

// What the boons do to the hero.
public sealed partial class BlessingService
{
    private readonly Dictionary<string, IDisposable> m_Effects = [];

    // The hero who carries the boons now.
    private IPlayer? m_Hero;

    public void ReapplyTo(IPlayer? hero)
    {
        // Without boons the hero is not bound at all. Apply therefore records the first boon
        // before it comes here.
        if (!hero.Exists() || m_Active.Count == 0)
            return;

        Bind(hero);
        // Loops over a copy, so an effect that changes m_Active while it starts does not break the
        // enumeration.
        foreach (var (id, stacks) in m_Active.ToList())
        {
            if (ContentDB.Blessings.TryGet(id, out var blessing))
                ApplyTo(hero, blessing, stacks);
        }
    }

    private static string SourceOf(string blessingId) => "meta.blessing." + blessingId;

    /// <summary>Light and sound in the boon's colour.</summary>
    private static void Celebrate(IPlayer hero, BlessingDef blessing, int stacks)
    {
        var color = blessing.Cursed ? MetaColors.Veyl : RarityColors.Of(blessing.Rarity);
        string name = MetaText.Name(blessing);
        Cue.Sfx(blessing.Cursed ? "sfx.shadow" : "sfx.shrine", hero.Position, pitchVariance: 0f);
        Cue.Fx(blessing.Cursed ? "fx.shadow" : "fx.holy", hero.Position, scale: 1.2f, tint: color, follow: hero.Transform);
        Cue.LightFlash(hero.Position + new Vector2(0f, 0.7f), color, intensity: 1.8f, radius: 4f, seconds: 0.5f);
        Cue.TextPopup(hero.Position + new Vector2(0f, 1.8f), stacks > 1 ? Loc.T("ui.meta.boon.stacked", name, stacks) : name, color);
    }

    private void OnPlayerSpawned(PlayerSpawnedEvent spawned)
    {
        // The hero who is already bound still carries the boons and is skipped.
        if (Party.Run is not null && !ReferenceEquals(spawned.Player, m_Hero))
            ReapplyTo(spawned.Player);
    }

    /// <summary>Boons are carried by one hero at a time: the one before loses all of them.</summary>
    private void Bind(IPlayer? hero)
    {
        // Null never stops here, so Bind(null) takes the boons from the present hero and leaves
        // none bound.
        if (hero.Exists() && ReferenceEquals(hero, m_Hero))
            return;

        foreach (var effect in m_Effects.Values)
            MetaRefs.Guard.Try(effect, static effect => effect.Dispose(), "blessing effect");
        m_Effects.Clear();
        if (m_Hero.Exists())
        {
            // The sources to remove are found through m_Active; a boon missing from it would leave
            // its modifiers on the hero.
            foreach (string id in m_Active.Keys)
                m_Hero.Stats.RemoveSource(SourceOf(id));
        }

        m_Hero = hero;
    }

    private void ApplyTo(IPlayer hero, BlessingDef blessing, int stacks)
    {
        if (blessing.Mods.Count > 0)
            hero.Stats.SetMods(SourceOf(blessing.Id), blessing.Mods.Select(mod => mod.Scaled(stacks)));
        if (string.IsNullOrEmpty(blessing.EffectKey) || MetaRefs.Effects is not { } effects)
            return;

        // The old effect ends before one with the new count starts, or both would run at once.
        if (m_Effects.Remove(blessing.Id, out var old))
            MetaRefs.Guard.Try(old, static effect => effect.Dispose(), "blessing effect");
        if (!effects.Has(blessing.EffectKey))
            MetaRefs.Guard.WarnOnce($"Blessing effect '{blessing.EffectKey}' ({blessing.Id}) is not registered.");
        else if (MetaRefs.Guard.Ask(effects, it => it.Activate(blessing.EffectKey, hero, stacks), blessing.EffectKey, null) is { } effect)
            m_Effects[blessing.Id] = effect;
    }
}
