/*
 * Turns the hero state that a guest's device holds as plain ids and numbers into the same
 * HeroActions that a local hero yields, so that Show draws both alike. HudControls.Tick turns to
 * Remote only while no local hero exists, but HeroActions.Drinks asks it before any other source.
 * Ids are looked up at each read, and one that is not in its table gives null, which is drawn as
 * an empty slot.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

internal sealed partial class HudControls
{
    /// <summary>On an online guest's device in a run: its own hero, as the host last described it.</summary>
    public static RemoteHero? Remote { get; set; }

    /// <summary>
    /// The value is static and outlives the controls; left in place, it would still answer Drinks
    /// ahead of the local potions.
    /// </summary>
    internal static void ResetStatics() => Remote = null;

    /// <summary>The weapons, the skill and the potion are ids of the content tables.</summary>
    public readonly record struct RemoteHero
    {
        public string? Weapon0 { get; init; }
        public string? Weapon1 { get; init; }
        public Rarity Rarity0 { get; init; }
        public Rarity Rarity1 { get; init; }
        public int ActiveSlot { get; init; }
        public string? SkillId { get; init; }
        public float Skill01 { get; init; }
        public int SkillSeconds { get; init; }
        public bool SkillAffordable { get; init; }
        public int DashCharges { get; init; }
        public float Dash01 { get; init; }
        public int Flask { get; init; }
        public string? PotionId { get; init; }

        public PotionDef? Potion => Find(ContentDB.Potions, PotionId);

        public HeroActions Actions
        {
            get
            {
                var first = (Weapon: Find(ContentDB.Weapons, Weapon0), Rarity: Rarity0);
                var second = (Weapon: Find(ContentDB.Weapons, Weapon1), Rarity: Rarity1);
                // Any slot but 1 counts as the first: with ActiveSlot 1 the second weapon is held
                // and the first is what a swap brings.
                var (held, other) = ActiveSlot == 1 ? (second, first) : (first, second);
                // Upgrade and charge are not set and stay 0, so the attack button shows neither a
                // "+" number nor the charge ring.
                return new HeroActions
                {
                    Weapon = held.Weapon,
                    WeaponRarity = held.Rarity,
                    Other = other.Weapon,
                    OtherRarity = other.Rarity,
                    Skill = Find(ContentDB.Skills, SkillId),
                    SkillCooldown01 = Skill01,
                    SkillSeconds = SkillSeconds,
                    SkillAffordable = SkillAffordable,
                    DashCharges = DashCharges,
                    DashRecharge01 = Dash01,
                    FlaskCharges = Flask,
                    Potion = Potion,
                };
            }
        }

        private static T? Find<T>(ContentDB.Table<T> table, string? id) where T : Def => table.TryGet(id, out var row) ? row : null;
    }
}
