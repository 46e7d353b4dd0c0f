using Veyldrift.Bosses;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>A beast or a relic in its slot. Before the player has slain or found it, it is only a shadow.</summary>
internal sealed class CodexCell
{
    // It never shows itself without its chest.
    private const string Mimic = "prop.chest_mimic_open";

    private static readonly Color s_SelectedTint = new(1f, 0.88f, 0.7f);
    private static readonly Color s_Backlight = new(0.23f, 0.2f, 0.3f);

    private readonly UIKit.Slot m_Slot;
    private readonly Image m_Backlight;
    private Def? m_Entry;

    /// <param name="parent">What the cell stands in.</param>
    /// <param name="size">The side of the square.</param>
    /// <param name="onClick">None makes a cell that is only to be looked at.</param>
    public CodexCell(UIRect parent, float size, Action<Def>? onClick = null)
    {
        m_Slot = UIKit.CreateSlot(parent, size, onClick is null ? null : () => onClick(m_Entry!), "Entry");
        if (onClick is null)
            m_Slot.Button.Navigation = Navigation.None;
        m_Backlight = UIKit.Solid(Root, s_Backlight, "Backlight");
        m_Backlight.Rect.Stretch(2f);
        m_Backlight.SceneObject.MoveToFirst();
    }

    public static Color Shadow { get; } = Color.Black.WithAlpha(0.85f);

    public UIRect Root => m_Slot.Root;

    /// <summary>The sprite set of a beast, and the colour that it is drawn in.</summary>
    public static (string? Set, Color Tint) FigureOf(Def beast) => beast switch
    {
        BossDef boss                                 => BossLook.Of(boss, CoreSprites.ResolveSet(CoreSprites.HeroSet)),
        EnemyDef { Archetype: EnemyArchetype.Mimic } => (Mimic, Color.White),
        EnemyDef enemy                               => (enemy.SpriteSet, enemy.Tint.A > 0f ? enemy.Tint : Color.White),
        _                                            => (null, Color.White),
    };

    public void Show(Def entry, bool isSelected)
    {
        m_Entry = entry;
        bool isKnown = CodexKnowledge.IsKnown(entry);
        var tint = Color.White;
        if (entry is WeaponDef weapon)
        {
            CoreWidgets.SetWeaponIcon(m_Slot.Icon, weapon);
        }
        else
        {
            (string? set, tint) = FigureOf(entry);
            CoreWidgets.SetIcon(m_Slot.Icon, entry is ItemDef item ? ItemDescriber.Icon(item, item.Id) : CoreSprites.Character(set));
            m_Slot.Icon.Rect.Rotation = 0f;
        }

        m_Backlight.Enabled = !isKnown;
        m_Slot.Icon.Color = isKnown ? tint : Shadow;
        m_Slot.Frame.Color = isSelected ? UITheme.Ember : FrameOf(entry, isKnown);
        m_Slot.Background.Color = isSelected ? s_SelectedTint : Color.White;
    }

    private static Color FrameOf(Def entry, bool isKnown) => entry switch
    {
        BossDef { IsSecret: true } boss  => boss.LightColor.WithAlpha(isKnown ? 0.7f : 0.3f),
        _ when !isKnown                  => Color.White.WithAlpha(0.05f),
        BossDef boss                     => (boss.IsMiniBoss ? UITheme.Veyl : UITheme.Ember).WithAlpha(0.7f),
        EnemyDef                         => Color.White.WithAlpha(0.2f),
        _                                => RarityColors.Of(Rarity.Mythic).WithAlpha(0.8f),
    };
}
