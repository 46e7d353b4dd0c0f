/*
 * Keeps a statue's stone, light and name plate in step with the player's classes. Init hands over
 * the parts and paints them once; after that, while the component is enabled, each event about a
 * chosen hero or an unlocked class leads to Refresh, which reads the state anew from HubBuilder
 * and takes nothing from the event itself.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Shows by its stone and its light whether its hero has woken, and which one was chosen.</summary>
internal sealed class HeroStatue : Component
{
    private static readonly Color s_Chosen      = new(0.95f, 0.85f, 0.7f);
    private static readonly Color s_Awake       = new(0.72f, 0.7f, 0.76f);
    private static readonly Color s_Asleep      = new(0.36f, 0.35f, 0.4f);
    private static readonly Color s_SleeperName = new(0.6f, 0.58f, 0.62f);

    private readonly Subscriptions m_Heard = new();
    private string m_ClassId = "";
    private SpriteRenderer m_Stone = null!;
    private SceneObject m_Light = null!;
    private Nameplate m_Name = null!;
    private Color m_NameColor;

    public void Init(string classId, SpriteRenderer stone, SceneObject light, Nameplate name)
    {
        (m_ClassId, m_Stone, m_Light, m_Name) = (classId, stone, light, name);
        // Kept before Refresh can overwrite the plate's colour, so that a sleeper gets this colour
        // back on waking.
        m_NameColor = name.Color;
        Refresh();
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<HeroChosenEvent>(_ => Refresh());
        m_Heard.Listen<ClassUnlockedEvent>(_ => Refresh());
    }

    protected override void OnDisabled() => m_Heard.Clear();

    private void Refresh()
    {
        bool isAwake = HubBuilder.IsUnlocked(m_ClassId);
        bool isChosen = m_ClassId == HubBuilder.SelectedClass;
        m_Stone.Color = isChosen ? s_Chosen : isAwake ? s_Awake : s_Asleep;
        m_Light.Active = isChosen;
        m_Name.Color = isAwake ? m_NameColor : s_SleeperName;
    }
}
