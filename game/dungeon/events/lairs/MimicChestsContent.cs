/*
 * Lays out three chests in a row and lets the party have one. Build draws the mimic's place,
 * spawns the chests in the same guise and scatters bones before the mimic. Tick watches for a
 * chest that is no longer closed, and then removes the others and sets m_Used, which also ends the
 * glinting and spends the circles. Until then it makes the honest chests sparkle at random
 * intervals.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Meta;

namespace Veyldrift.Dungeon;

/// <summary>Three chests, of which the hero may open one. One is a mimic: it never glints, and bones lie before it.</summary>
[Event(RoomVariant.EventMimicChests, FromAct = 1)]
internal sealed class MimicChestsContent : EventContent
{
    private const int Chests = 3;
    private const int Bones = 3;
    private const int FirstGoldFloor = 8;
    private const float Spacing = 3f;

    private static readonly Color s_SigilColor = new(1f, 0.8f, 0.45f, 0.28f);
    private static readonly Color s_Glint = new(1f, 0.88f, 0.45f);
    private static readonly Color s_BoneColor = new(0.75f, 0.72f, 0.66f, 0.75f);
    private static readonly Color s_Dust = new(0.7f, 0.62f, 0.5f, 0.85f);

    /// <summary>
    /// An entry is null if its chest could not be spawned, and may refer to a destroyed object
    /// later, so each use checks it first.
    /// </summary>
    private readonly SceneObject?[] m_Chests = new SceneObject?[Chests];
    /// <summary>
    /// Nothing creates the entries, so this relies on Countdown being a value type. Start and Tick
    /// must be called on the array element itself; a copy in a local would run on its own.
    /// </summary>
    private readonly Countdown[] m_NextGlint = new Countdown[Chests];
    private int m_Mimic;

    /// <summary>A trial lies on everybody's way.</summary>
    public override bool IsDiscovery => false;

    /// <summary>
    /// Four cells to each side of the centre cell and one above and below: 4 + 1 + 4 = 9 by 3.
    /// </summary>
    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 4, CenterCell.Y - 1, 9, 3));

    public override void Build()
    {
        // Must be drawn before the loop and the bones, which both go by it.
        m_Mimic = Rng.Range(0, Chests);
        string tier = Floor.GlobalFloor >= FirstGoldFloor ? "gold" : "iron";
        for (int i = 0; i < Chests; i++)
        {
            RoomKit.Circle(Room, SpotOf(i), s_SigilColor, width: 1.2f).SpendWhen(() => m_Used);
            // The mimic differs in content only. Its guise is the tier that the other two have, so
            // the chest itself does not give it away.
            string content = i == m_Mimic ? "mimic" : tier;
            m_Chests[i] = DRefs.Guard.Ask(
                (Spot: SpotOf(i), content, tier), static it => DRefs.Loot?.SpawnChest(it.Spot, it.content, guise: it.tier),
                "event.mimicchests.chest", neutral: null);
            // Between 1 and 4 seconds, drawn for each chest so that they do not glint in step.
            m_NextGlint[i].Start(1f + 3f * Rng.Value());
        }

        ScatterBones();
    }

    public override void Tick(float deltaTime)
    {
        // The lid takes its time, in which nobody is to give a key for another.
        for (int i = 0; i < Chests && !m_Used; i++)
        {
            // A missing chest, or one without a LootChest, does not match and counts as not
            // opened. If two are open in the same frame, the lower index is kept, because m_Used
            // ends the loop.
            if (m_Chests[i].OrNone()?.Get<LootChest>().OrNone() is { IsClosed: false })
                TakeAwayAllBut(i);
        }

        if (m_Used || !CombatFx.Instance.Exists())
            return;

        for (int i = 0; i < Chests; i++)
        {
            // The countdown is asked last, so it runs only for chests that may glint.
            if (i == m_Mimic || !m_Chests[i].Exists() || !m_NextGlint[i].Tick(deltaTime))
                continue;

            m_NextGlint[i].Start(2.5f + 2.5f * Rng.Value());
            var at = SpotOf(i) + new Vector2(Rng.Range(-0.3f, 0.3f), 0.55f);
            CombatFx.Sparks(at, s_Glint, count: 2, speed: 1.2f, duration: 0.35f);
        }
    }

    /// <summary>
    /// Index 1 is the middle one, which gives offsets of -3, 0 and 3. Another number of chests
    /// would need a new middle here and a wider reserved area.
    /// </summary>
    private Vector2 SpotOf(int chest) => CellGrid.CellCenter(CenterCell) + new Vector2((chest - 1) * Spacing, 0f);

    private void ScatterBones()
    {
        // Without the skull picture there are no bones, and the missing glint is the only hint
        // left.
        if (Art.TrySprite("prop.skull").OrNone() is not { } skull)
            return;

        for (int i = 0; i < Bones; i++)
        {
            var offset = new Vector2(0.9f * Rng.Range(-1f, 1f), Rng.Range(-1f, -0.4f));
            var bone = PropFactory.Flat(
                Room.SceneObject, "Bones", skull, SpotOf(m_Mimic) + offset, s_BoneColor, DrawLayers.FloorDecal, order: 2);
            bone.Transform.LocalScale = 0.6f * Vector2.One;
            bone.Transform.LocalRotation = Rng.Range(-40f, 40f);
        }
    }

    private void TakeAwayAllBut(int chosen)
    {
        m_Used = true;
        for (int i = 0; i < Chests; i++)
        {
            if (i != chosen && m_Chests[i].OrNone() is { } chest)
            {
                Cue.Fx("fx.dust", SpotOf(i), tint: s_Dust);
                chest.Destroy();
            }
        }
    }
}
