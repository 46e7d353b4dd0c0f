/*
 * Offers up to three boons at an altar and animates a copy of a hero's weapon above it. Until a
 * pact is signed, Tick gives the ghost the weapon of the nearest hero and lets it hover. Using the
 * altar runs ShowPacts, whose answer grants the boon and calls Seal. Seal spends the altar and
 * starts m_Sinking, which switches Tick from Hover to Sink until the ghost is destroyed.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>An altar over which the hero's weapon floats. It sinks in for one of three pacts, each a strength with a price.</summary>
[Event(RoomVariant.EventCorruption, Width = 13, Height = 13, FromFloor = 17, Weight = 0.6f)]
internal sealed class CorruptionContent : EventContent
{
    private const float GhostHeight = 2.3f;
    private const float GhostAlpha = 0.9f;
    private const float GhostDegrees = -45f;
    private const float SinkSeconds = 0.8f;
    private const float SinkDepth = 1.4f;

    private static readonly string[] s_Pacts = ["ev_corrupt_hunger", "ev_corrupt_frenzy", "ev_corrupt_ruin"];
    private static readonly Color s_Violet = new(0.72f, 0.38f, 1f);
    private static readonly Color s_SigilColor = new(0.6f, 0.25f, 0.9f, 0.5f);
    private static readonly Color s_AltarTint = new(0.78f, 0.62f, 0.95f);
    private static readonly Color s_SpentAltar = new(0.45f, 0.4f, 0.5f);
    private static readonly Color s_GhostColor = new(0.78f, 0.6f, 1f, GhostAlpha);

    /// <summary>
    /// Scratch list for WeaponOf, which runs on every hovering tick; sharing it spares a new list
    /// each time.
    /// </summary>
    private readonly List<SpriteRenderer> m_HeroParts = [];
    private SpriteRenderer? m_Altar;
    private SpriteRenderer? m_Ghost;
    /// <summary>
    /// Its Length stays zero until Seal starts it, and Tick reads that as not yet signed.
    /// </summary>
    private Countdown m_Sinking;

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_corruption");
        DrawSigil(s_SigilColor, width: 1.9f);
        var altar = RoomKit.Place(Room, new Station("CorruptionAltar", StationFeet)
        {
            Pictures = ["prop.ombrel.stele", "prop.shrine"],
            Tint = s_AltarTint,
            Light = s_Violet,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.corrupt"),
            OnUse = _ => ShowPacts(),
            CanUse = () => Ready,
            IsForGood = false,
        }, out m_Altar);
        RoomKit.Unlight(m_Altar);

        // Has no picture yet; Tick supplies one once a hero's weapon is found. As a part of the
        // altar it is placed by local positions.
        m_Ghost = PropFactory.Part(altar, "WeaponGhost", null, DrawLayers.Entities, order: 5, PropFactory.Unlit);
        m_Ghost.Color = s_GhostColor;
        m_Ghost.Transform.LocalPosition = new Vector2(0f, GhostHeight);
    }

    public override void Tick(float deltaTime)
    {
        // Also ends the work for good once Sink has destroyed the ghost.
        if (!m_Ghost.Exists())
            return;

        if (m_Sinking.Length > 0f)
        {
            // Returning after this keeps Hover from overwriting the sinking position, and keeps
            // the weapon of a passing hero from replacing the signed one.
            Sink(m_Ghost, deltaTime);
            return;
        }

        // It is that of whoever comes to sign.
        if (WeaponOf(Party.Nearest(StationFeet)).OrNone() is { } weapon)
            m_Ghost.Sprite = weapon.Sprite;
        // Runs even when no weapon was found; the ghost then keeps its last picture.
        Hover(m_Ghost.Transform, Clock.Time);
    }

    private SpriteRenderer? WeaponOf(IPlayer? hero)
    {
        if (!hero.Exists())
            return null;

        hero.SceneObject.GetAllInChildren(m_HeroParts, includeInactive: true);
        // Depends on the hero's weapon part being named exactly "Weapon"; renaming it there would
        // leave the ghost without a picture.
        return m_HeroParts.Find(static part => part.SceneObject.Name == "Weapon" && part.Sprite.Exists());
    }

    private static void Hover(Transform ghost, float time)
    {
        // Sways between 2.18 and 2.42 in height, while the angle swings from -51 to -39 degrees at
        // a slower pace, so the two drift out of step.
        ghost.LocalPosition = new Vector2(0f, GhostHeight + 0.12f * MathF.Sin(1.8f * time));
        ghost.LocalRotation = GhostDegrees + 6f * MathF.Sin(1.1f * time);
    }

    private static ChoiceOption CardOf(BlessingDef pact)
    {
        // A pact already signed stays on show, but disabled and with the reason in its footer.
        bool isSigned = RoomKit.BoonStacks(pact.Id) > 0;
        return Opt(
            Loc.T(pact.NameKey), Loc.T(pact.DescKey), Icon(pact.IconKey), s_Violet,
            isSigned ? Loc.T("ui.dungeon.event.corrupt.taken") : null, isSigned, Loc.T("ui.dungeon.event.corrupt.tag"));
    }

    private void Sink(SpriteRenderer ghost, float deltaTime)
    {
        m_Sinking.Tick(deltaTime);
        float depth = m_Sinking.Progress;
        // The square makes it sink slowly at first: at a progress of 0.5 the height is 2.3 - 1.4 *
        // 0.25 = 1.95, and at 1 it is 0.9.
        ghost.Transform.LocalPosition = new Vector2(0f, GhostHeight - SinkDepth * depth * depth);
        // Reckoned from GhostAlpha and not from the present alpha, which would compound the fade
        // on every tick.
        ghost.Color = ghost.Color.WithAlpha(GhostAlpha * (1f - depth));
        if (m_Sinking.IsOver)
            ghost.SceneObject.Destroy();
    }

    private void ShowPacts()
    {
        BlessingDef[] pacts = [.. s_Pacts.Select(RoomKit.Boon).OfType<BlessingDef>()];
        // Holds for an empty array too, so the altar is also spent when none of the ids yields a
        // boon.
        if (pacts.All(pact => RoomKit.BoonStacks(pact.Id) > 0))
        {
            m_Used = true;
            Cue.Tell(Loc.T("ui.dungeon.event.used"));
            return;
        }

        string price = Loc.T("ui.core.sentences", Loc.T("ui.dungeon.event.corrupt.sub"), Loc.T("ui.core.boon.lasts"));
        Choose(Loc.T("ui.dungeon.event.name.corruption"), price, [.. pacts.Select(CardOf)], card =>
        {
            // As uint, -1 becomes a huge number and fails the range test. A grant that returns
            // false leaves the altar unspent.
            if (!m_Used && (uint)card < (uint)pacts.Length && RoomKit.GrantBoon(pacts[card].Id))
                Seal(pacts[card]);
        });
    }

    private void Seal(BlessingDef pact)
    {
        m_Used = true;
        m_Sinking.Start(SinkSeconds);

        // The hero who signed, who need not be the nearest one that the ghost has been following.
        var hero = Party.Acting.Hero;
        var heart = StationFeet + new Vector2(0f, 1.2f);
        Cue.Fx("fx.shadow", hero.Exists() ? hero.Position + new Vector2(0f, 0.7f) : StationFeet, scale: 1.6f);
        Cue.Fx("fx.shadow", heart, scale: 1.8f);
        Cue.LightFlash(heart, s_Violet, intensity: 2.4f, radius: 6f, seconds: 0.7f);
        Cue.Shake(0.25f);
        Cue.Sfx("sfx.shadow", StationFeet);
        Cue.Tell(Loc.T("ui.dungeon.event.corrupt.done"), Icon(pact.IconKey), s_Violet);
        Cue.Flash(WeaponOf(hero), s_Violet, seconds: 0.5f);
        Tint(m_Altar, s_SpentAltar);
    }
}
