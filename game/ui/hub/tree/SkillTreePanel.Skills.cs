/*
 * Shows up to three active skills of the class in a row, with the name, cooldown and state of one
 * of them below. ShowSkills fills the slots and describes m_ShownSkill, or the equipped skill when
 * that is null. A press lands in Equip, which changes m_ShownSkill and equips the skill if it is
 * known and not yet equipped.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

// The active skills of the hero, of which one goes along.
public sealed partial class SkillTreePanel
{
    private const int SkillCount = 3;
    private const float SkillSize = 26f;
    private const float ShortestCooldownShare = 0.2f;

    private static readonly Color s_UnknownSkill = new(0.3f, 0.28f, 0.32f);

    private readonly SkillSlot[] m_Skills = new SkillSlot[SkillCount];
    private CanvasText m_SkillName = null!;
    private CanvasText m_SkillDesc = null!;
    /// <summary>
    /// The skill last pressed, known or not. OnShow and Respec clear it, and the text then returns
    /// to the equipped skill.
    /// </summary>
    private string? m_ShownSkill;

    private string? EquippedSkill => Progression?.EquippedSkill(m_ClassId)?.Id;

    private void BuildSkills(UIRect strip)
    {
        HubUI.BoxCaption(strip, "ui.hub.tree.active_skill");
        var row = HubUI.TopStrip(strip, "SkillRow", height: 28f, fromTop: 16f, sidePad: 6f);
        var layout = UIKit.HLayout(row, spacing: 6f, padding: 0f);
        // The slots are 26 high in a row of 28; with both off, the layout leaves their height
        // alone.
        layout.ExpandsHeight = layout.ControlsHeight = false;
        for (int i = 0; i < SkillCount; i++)
            m_Skills[i] = new SkillSlot(row, Equip);

        m_SkillName = UIKit.FitLine(HubUI.Band(HubUI.Line(strip, "", 8f, UITheme.Gold, name: "SkillName"), 46f, 56f, side: 6f), min: 6f)!;
        m_SkillDesc = UIKit.FitBlock(UIKit.Text(strip, "", 8f, UITheme.TextDim, TextAlignment.TopLeft, "SkillDesc"), min: 6f)!;
        m_SkillDesc.Rect.Stretch(new Padding(6f, 6f, Top: 57f, Bottom: 3f));
    }

    private bool Knows(string? skillId) => Progression?.AvailableSkills(m_ClassId).Any(skill => skill.Id == skillId) ?? false;

    private void ShowSkills(ClassDef? hero)
    {
        string? equipped = EquippedSkill;
        for (int i = 0; i < SkillCount; i++)
        {
            // A class with fewer than three skills, or an id without content, leaves this null,
            // and Show then hides the slot.
            var skill = ContentDB.Skills.TryGet(hero?.SkillIds.ElementAtOrDefault(i), out var known) ? known : null;
            int rank = Progression?.SkillRank(m_ClassId, skill?.Id) ?? 1;
            m_Skills[i].Show(skill, Knows(skill?.Id), skill?.Id == equipped, rank);
        }

        if (!ContentDB.Skills.TryGet(m_ShownSkill ?? equipped, out var shown))
        {
            m_SkillName.Text = "";
            m_SkillDesc.Text = Loc.T("ui.hub.tree.no_skill");
            return;
        }

        // An unknown skill is described at rank 1, with its full cooldown. Knows is false without
        // a progression service, so the service cannot be null where the rank is read.
        int shownRank = Knows(shown.Id) ? Progression!.SkillRank(m_ClassId, shown.Id) : 1;
        // Ranks above the first shorten the cooldown, but not below a fifth. With 10 seconds and
        // 0.1 per rank, rank 3 gives 10 * 0.8 = 8; rank 11 would reach 0 and is held at 2.
        float cooldown = shown.Cooldown * MathF.Max(ShortestCooldownShare, 1f - (shown.CooldownPerRank * (shownRank - 1)));
        string meta = Loc.T("ui.hub.tree.skill_meta", shownRank, cooldown.ToString("0.#", Loc.Culture));
        string state = !Knows(shown.Id) ? "\n" + UIKit.Colorize(Loc.T("ui.hub.tree.skill_locked"), UITheme.Bad)
            : shown.Id == equipped ? "\n" + UIKit.Colorize(Loc.T("ui.hub.tree.equipped"), UITheme.Good)
            : "";
        m_SkillName.Text = $"{CoreText.Name(shown)}  {UIKit.Colorize(meta, UITheme.TextDim)}";
        m_SkillDesc.Text = CoreText.Desc(shown) + state;
    }

    private void Equip(SkillSlot slot)
    {
        if (slot.Skill is not { } skill)
            return;

        // Set before the checks, so that a locked skill can be read about too. Pressing the
        // equipped skill changes only the text.
        m_ShownSkill = skill.Id;
        MarkDirty();
        if (!Knows(skill.Id))
        {
            Deny(slot.Root, Loc.T("ui.hub.tree.skill_locked"));
        }
        else if (skill.Id != EquippedSkill)
        {
            Progression!.EquipSkill(m_ClassId, skill.Id);
            Burst.EmitAt(slot.Root, UITheme.Ember, count: 14, speed: 80f, gravity: -240f);
            CorePunch.On(slot.Root).Punch(0.3f, HubUI.PunchSeconds);
        }
    }

    private sealed class SkillSlot
    {
        private readonly UIKit.Slot m_Slot;
        private readonly Image m_Lock;

        public SkillSlot(UIRect row, Action<SkillSlot> onClick)
        {
            m_Slot = UIKit.CreateSlot(row, SkillSize, () => onClick(this), "Skill");
            UIKit.Layout(m_Slot.Background, SkillSize, SkillSize);
            m_Lock = UIKit.Image(Root, "ui.icon_lock", Color.White, name: "Lock");
            m_Lock.Rect.Place(Vector2.Right, new(9f, 9f), new(1f, -1f));
        }

        public UIRect Root => m_Slot.Root;

        public SkillDef? Skill { get; private set; }

        /// <summary>
        /// Keeps the skill for the click handler, which reads it at the time of the press. The rank
        /// is written only for a known skill above rank 1.
        /// </summary>
        public void Show(SkillDef? skill, bool isKnown, bool isEquipped, int rank)
        {
            Skill = skill;
            Root.Active = skill is not null;
            var frame = isEquipped ? UITheme.Ember : Color.White.WithAlpha(isKnown ? 0.35f : 0.1f);
            UIKit.SetSlot(m_Slot, HubArt.SkillIcon(skill), frame, isKnown && rank > 1 ? rank.ToString(Loc.Culture) : "");
            m_Slot.Icon.Color = isKnown ? Color.White : s_UnknownSkill;
            m_Lock.Enabled = !isKnown;
        }
    }
}
