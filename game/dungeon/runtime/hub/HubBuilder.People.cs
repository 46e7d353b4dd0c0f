/*
 * Places the townspeople with what belongs to them, and says what happens when one is talked to.
 * PlaceStations handles those with a workplace, PlaceRescued the others who were freed; both make
 * the figure with Person, wrap it in a Speaker and attach the talk action. Somebody freed is
 * introduced once by dialogue, and afterwards says a line and opens a panel. QueueArrival counts
 * the freed in m_Freed, which BuildHouses uses to decide how many houses are lit, so the people
 * have to be placed before the houses.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// The people of the town. Most of them had to be freed first.
public sealed partial class HubBuilder
{
    private const float SecondsBetweenLines = 25f;
    private const float SpeechSeconds = 4f;
    private const int Lines = 3;
    private const float UnknownHeight = 1.6f;
    private const string StallKey = "prop.town_stall_";

    /// <summary>From somebody's feet to those of the roof over them, and from there to its lamp.</summary>
    private static readonly Vector2 s_StallOffset = new(0.9f, 1.25f), s_StallLamp = new(0f, 1.5f);

    /// <summary>
    /// The last argument, where there is one, names the captive who must be freed first. Smith and
    /// herald have none and are there from the start. It can differ from the text id: the abbess is
    /// freed as "bishop".
    /// </summary>
    private static readonly HubStation s_Smith     = new("npc.blacksmith",        new(-12, 4),  "blacksmith", HubPanel.Inventory);
    private static readonly HubStation s_Alchemist = new("npc.alchemist",         new(-12, -3), "alchemist",  HubPanel.Alchemist, "alchemist");
    private static readonly HubStation s_Abbess    = new("npc.bishop",            new(-21, 0),  "abbess",     HubPanel.SkillTree, "bishop");
    private static readonly HubStation s_Merchant  = new("npc.merchant",          new(21, 1),   "merchant",   HubPanel.Shop,      "merchant");
    private static readonly HubStation s_Tailor    = new("npc.magic_shop_keeper", new(12, -5),  "tailor",     HubPanel.Wardrobe,  "magic_shopkeeper");
    private static readonly HubStation s_Herald    = new("npc.herald",            new(12, 4),   "herald",     HubPanel.Missions);

    /// <summary>
    /// With HubPanel.None somebody only talks, and in a dialogue instead of a speech bubble.
    /// </summary>
    private static readonly (string Id, Vector2Int Cell, HubPanel Panel)[] s_Rescued =
    [
        ("pilgrim",     new(-4, -6),  HubPanel.Codex),
        ("gravedigger", new(-9, -12), HubPanel.RunSetup),
        ("caged_imp",   new(6, -6),   HubPanel.None),
    ];

    private static readonly Color s_SpeechColor = new(1f, 0.95f, 0.85f);

    private readonly List<HubArrival> m_Arrivals = new(4);

    private void PlaceStations()
    {
        Station(s_Smith);
        Furniture(new(-10, 4), "prop.anvil", "prop.forge");
        Glow(new(-9.5f, 4.6f), new(1f, 0.45f, 0.15f), intensity: 0.9f, radius: 3.2f);

        // Table, flasks and glow appear only together with the alchemist; the same goes for the
        // things of abbess, merchant and tailor.
        if (Station(s_Alchemist))
        {
            Furniture(new(-10, -3), "prop.cauldron", "prop.table", "prop.crate");
            ShelveFlasks(new(-10.5f, -2.1f));
            Glow(new(-10.5f, -2.4f), new(0.5f, 1f, 0.55f), intensity: 0.6f, radius: 2.4f);
        }

        if (Station(s_Abbess))
            Furniture(new(-21, 3), "prop.shrine", "prop.statue");
        // Candles and lectern do not depend on the abbess and stand there before she is freed.
        m_Decorator.Candle(new(-22.5f, 2.2f), lit: true);
        m_Decorator.Candle(new(-19.5f, 2.2f), lit: true);
        Lectern(new(-20, -3));

        if (Station(s_Merchant))
        {
            Furniture(new(22, -3), "prop.crate");
            Furniture(new(19, 3), "prop.barrel", "prop.crate");
            Furniture(new(22, 3), "prop.crate");
            Glow(new(21f, 2.4f), new(1f, 0.75f, 0.45f), intensity: 0.7f, radius: 3.5f);
        }

        if (Station(s_Tailor))
            Furniture(new(14, -5), "prop.mannequin", "prop.wardrobe", "prop.crate");
        Station(s_Herald);
        HangHeraldsBanner(new(14, 4));
    }

    private void PlaceRescued()
    {
        foreach (var (id, cell, panel) in s_Rescued)
        {
            if (RescueCage.IsRescued(id))
                Rescued(id, cell, panel);
        }
    }

    /// <summary>False while its captive has not been freed.</summary>
    private bool Station(HubStation station)
    {
        if (station.RescueId is { } captive && !RescueCage.IsRescued(captive))
            return false;

        var npc = Person("NPC_" + station.TextId, station.Cell, station.NpcSet + ".idle", Art.TrySprite(station.NpcSet), shadowWidth: 0.9f);
        // A station is never left without its figure: a darkened hero picture takes over. It must
        // be aligned anew because its size differs, and this comes before the Speaker, which takes
        // height and portrait from the sprite.
        if (!npc.Sprite.Exists())
        {
            npc.Sprite = Art.TrySprite("hero.wizzard_m.idle");
            npc.Color = new Color(0.55f, 0.5f, 0.6f);
            PropFactory.AlignBottom(npc);
        }

        var root = PropFactory.RootOf(npc)!;
        Hub!.Stations.Add(root.Transform.Position);
        // Lines are looked up by the text id, the saved flags by the captive's id: "abbess" and
        // "bishop" for the same person. Without a captive both are the text id.
        var speaker = new Speaker(root, HeightOf(npc), station.TextId, station.RescueId ?? station.TextId, station.NameKey, npc.Sprite);
        Nameplate.Create(root, station.NameKey, new(0f, speaker.Height + 0.35f), s_NameColor, size: 2.4f, station.RoleKey);

        // Captured by the action below, so each person has a time of their own. Starting at 0 lets
        // the first talk bring a line.
        double nextLineAt = 0;
        AddUse(root, "ui.dungeon.prompt.talk", () =>
        {
            // The introduction opens the panel itself when it is over, so going on here would open
            // it too early. If the dialogue could not be shown, Introduce gives false and the talk
            // goes on as usual.
            if (station.RescueId is not null && Introduce(speaker, station.Panel))
                return;

            // Only the line has to wait, not the panel: somebody who talks again after 10 seconds
            // gets the panel in silence, after 25 seconds a new line as well.
            if (Clock.PreciseRealTime >= nextLineAt)
            {
                nextLineAt = Clock.PreciseRealTime + SecondsBetweenLines;
                Say(speaker);
            }

            OpenPanel(station.Panel);
        }, radius: 1.2f, height: 0.3f, UsePriority.Townsfolk);
        RaiseStall(StallKey + station.TextId, root.Transform.Position);
        if (station.RescueId is not null)
            QueueArrival(speaker);
        return true;
    }

    private void Rescued(string id, Vector2Int cell, HubPanel panel)
    {
        var npc = Person("Rescued_" + id, cell, NpcLook.AnimKey(id), NpcLook.Still(id), shadowWidth: 0.8f);
        var root = PropFactory.RootOf(npc)!;
        // Unlike at a station, nobody takes the place of a missing picture. Returning here also
        // keeps the person out of m_Freed and the arrivals.
        if (!npc.Sprite.Exists())
        {
            root.Destroy();
            return;
        }

        var speaker = new Speaker(root, HeightOf(npc), id, id, NpcLook.NameKey(id), npc.Sprite);
        Nameplate.Create(
            root, speaker.NameKey, new(0f, speaker.Height + 0.35f), s_NameColor, size: 2.2f, $"ui.dungeon.npc.{id}.role", showDistance: 4.5f);
        AddUse(root, "ui.dungeon.prompt.talk", () =>
        {
            if (Introduce(speaker, panel))
                return;

            // OpenPanel would do nothing with None, so the line is shown as a dialogue with
            // nothing to follow it.
            if (panel == HubPanel.None)
            {
                string line = LineOf(speaker);
                DRefs.Try(() => DRefs.UI?.ShowDialogue(Loc.T(speaker.NameKey), line, speaker.Portrait, null), "ui.dialogue");
                return;
            }

            Say(speaker);
            OpenPanel(panel);
        }, radius: 1.1f, height: 0.3f, UsePriority.Townsfolk);
        QueueArrival(speaker);
    }

    /// <summary>
    /// Gives back a renderer even when no picture was found, so callers test its Sprite. The cell
    /// is marked as blocked without being tested first.
    /// </summary>
    private SpriteRenderer Person(string name, Vector2Int cell, string? animKey, Sprite? sprite, float shadowWidth)
    {
        var feet = new Vector2(cell.X + 0.5f, cell.Y + 0.1f);
        var figure = PropFactory.StandingAnim(Props, name, animKey, sprite, feet, Color.White, shadowWidth).SceneObject.Get<SpriteRenderer>()!;
        NpcFacing.Add(figure);
        Block(PropFactory.RootOf(figure)!, cell, new(0.7f, 0.45f), height: 0.22f);
        return figure;
    }

    private static float HeightOf(SpriteRenderer figure) => figure.Sprite.Exists() ? figure.Sprite.Bounds.Size.Y : UnknownHeight;

    /// <summary>
    /// Lines are numbered from 1, and the + 1 lets the last one, number 3, be drawn too. Each call
    /// uses a draw of m_Rng.
    /// </summary>
    private string LineOf(Speaker speaker) => Loc.T(DungeonText.Line(speaker.LineId, m_Rng.Range(1, Lines + 1)));

    private void Say(Speaker speaker) =>
        HubSpeech.Say(speaker.Root, LineOf(speaker), speaker.Height + HubSpeech.OverName, SpeechSeconds, s_SpeechColor);

    /// <summary>A roof with a lamp. It blocks nobody.</summary>
    private void RaiseStall(string key, Vector2 feet)
    {
        var sprite = Art.TrySprite(key);
        if (!sprite.Exists())
            return;

        // For feet at (-11.5, 4.1) the roof's foot is at (-10.6, 5.35) and the lamp at (-10.6,
        // 6.85).
        var at = feet + s_StallOffset;
        PropFactory.Standing(Props, "Stall", sprite, at, Tinted(m_Theme.FloorTint, 0.2f));
        Glow(at + s_StallLamp, s_Lamplight, Lamplight, LamplightRadius);
    }

    private void QueueArrival(Speaker speaker)
    {
        // Counted on every visit, so the houses stay lit. The arrival below is queued only until
        // its flag is set, which Introduce does as well, and only with a loaded profile.
        m_Freed++;
        if (Profile.IsLoaded && !Profile.Data.HasFlag(HubArrivals.ArrivedFlag(speaker.NpcId)))
            m_Arrivals.Add(new HubArrival(speaker.NpcId, speaker.NameKey, speaker.Root, speaker.Height, speaker.Portrait));
    }

    private void Lectern(Vector2Int cell)
    {
        // The first picture that exists is taken; with none of them there is no lectern, nor its
        // light, nameplate or prompt.
        var sprite = Art.FirstSprite("prop.lectern", "prop.bookstand", "prop.book_open", "prop.bookshelf", "prop.crate");
        if (!sprite.Exists())
            return;

        var lectern = PropFactory.RootOf(PropFactory.Standing(Props, "CodexLectern", sprite, FeetIn(cell), Color.White, shadowWidth: 0.8f))!;
        Block(lectern, cell, new(0.8f, 0.45f), height: 0.22f);
        var light = new SceneObject("Light", lectern);
        light.Transform.LocalPosition = new(0f, 1f);
        DungeonLights.Attach(light, new Color(1f, 0.85f, 0.6f), intensity: 0.55f, radius: 2f, flicker: true);
        Nameplate.Create(lectern, "ui.dungeon.hub.lectern", new(0f, 1.7f), s_NameColor, size: 2.1f, showDistance: 3.5f);
        AddUse(lectern, "ui.dungeon.prompt.read", () => OpenPanel(HubPanel.Codex), radius: 1f, height: 0.2f, UsePriority.Lectern);
    }

    private void HangHeraldsBanner(Vector2Int cell)
    {
        var sprite = Art.FirstSprite("prop.wall_banner_red", "tile.duskit.wall_banner_red");
        if (!sprite.Exists())
            return;

        var banner = PropFactory.Standing(Props, "HeraldBanner", sprite, FeetIn(cell), Color.White, shadowWidth: 0.5f);
        PropFactory.RootOf(banner)!.Transform.LocalScale = new(1f, 1.6f);
        // Only the grid learns of the banner; unlike Block, this adds no collider.
        m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
    }

    /// <summary>
    /// For light without a visible source of its own: an empty object under Props carries it, and
    /// it flickers.
    /// </summary>
    private void Glow(Vector2 at, Color color, float intensity, float radius) =>
        DungeonLights.Attach(new SceneObject("Glow", Props, at), color, intensity, radius, flicker: true);

    private void ShelveFlasks(Vector2 at)
    {
        // The index spreads the flasks by -0.32, 0 and 0.32 around the middle. A missing picture
        // leaves its gap, and the others keep their places.
        foreach (var (index, key) in new[] { "item.flask_red", "item.flask_green", "item.flask_blue" }.Index())
        {
            var sprite = Art.TrySprite(key);
            if (!sprite.Exists())
                continue;

            var flask = PropFactory.Standing(Props, "Flask", sprite, at + new Vector2((index - 1) * 0.32f, 0f), Color.White);
            // The flasks' feet, at y = -2.1, are farther back than those of the table at -2.95.
            // The higher order draws them on top of it.
            PropFactory.RootOf(flask)!.Get<SortingGroup>()!.SortingOrder = 1;
        }
    }

    /// <summary>
    /// What the talk actions need after building: Root and Height place the speech bubble, LineId
    /// finds the spoken lines, and NpcId the introduction and the saved flags.
    /// </summary>
    private sealed record Speaker(SceneObject Root, float Height, string LineId, string NpcId, string NameKey, Sprite? Portrait);
}
