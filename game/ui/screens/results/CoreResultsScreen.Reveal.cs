using Veyldrift.Data;

namespace Veyldrift.UI;

// The order in which it is all revealed. Once the player skips, every step that is left completes at once.
public sealed partial class CoreResultsScreen
{
    private const float TitleSeconds = 0.45f;
    private const float TitleDrop = 0.7f;
    private const float ItemSeconds = 0.06f;

    private IEnumerator<Wait> Reveal(bool isWon)
    {
        Cue.UiSound(isWon ? "sfx.ui_reward" : "sfx.ui_open");
        yield return Wait.For(CoreTween.Run(TitleSeconds, DropTitle, CoreEase.OutBack));
        m_Burst.Play(isWon ? UITheme.Gold : new Color(0.9f, 0.3f, 0.2f), speed: isWon ? 200f : 120f, life: 1.1f);
        if (isWon)
            Cue.Haptic(0.5f, 0.08f);

        foreach (var row in m_Rows)
        {
            if (row.Root.Active)
                yield return Wait.For(row.Reveal(IsSkipping));
        }

        int items = 0;
        foreach (var cell in m_Cells)
        {
            if (!cell.Root.Active)
                continue;

            StartRoutine(cell.Pop(IsSkipping));
            bool isOdd = ++items % 2 == 1;
            if (!m_Skips)
                Cue.UiSound(cell.Item!.Rarity > Rarity.Epic ? "sfx.legendary_drop" : isOdd ? "sfx.ui_tab" : null);
            yield return Wait.For(CoreTween.WaitOrSkip(ItemSeconds, IsSkipping));
        }

        if (m_Experience.HasGained)
            yield return Wait.For(m_Experience.Fill(IsSkipping));

        foreach (var record in m_Records)
        {
            if (record.Root.Active)
                yield return Wait.For(record.Pop(IsSkipping));
        }

        m_Stage = Stage.Revealed;
        m_RevealedAt = Clock.PreciseRealTime;
        m_Hint.Rect.Active = false;
        m_Continue.Rect.Active = true;
        CorePunch.On(m_Continue).Punch(0.2f, 0.3f);

        // It comes up where the words were that offer to skip: the second of two quick clicks on them was not meant for it.
        ScreenChanges.Note();
    }

    private bool IsSkipping() => m_Skips;

    private void DropTitle(float progress)
    {
        m_Title.Rect.Scale = Vector2.One * (1f + TitleDrop * (1f - progress));
        m_Title.Color = m_Title.Color.WithAlpha(Maths.Clamp01(2f * progress));
        m_Subtitle.Color = m_Subtitle.Color.WithAlpha(Maths.Clamp01(1.5f * progress - 0.5f));
    }
}
