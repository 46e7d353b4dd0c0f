using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// What gives the wall away: dust, a draught, and for a new player a word.
public sealed partial class SecretWall
{
    private const string HintFlag = "hint.secret_wall";
    private const float HintWithin = 5f;
    private const float DustSeenWithin = 12f;
    private const float DraughtHeardWithin = 4.5f;

    private static readonly Color s_Dust = new(0.7f, 0.65f, 0.6f, 0.8f);
    private static readonly Color s_FineDust = new(0.7f, 0.65f, 0.6f, 0.55f);
    private static readonly Color s_HintColor = new(0.85f, 0.8f, 0.7f);

    // Whether the player has been told since the game was started, or knew it already.
    private static bool s_IsHintGiven;

    private Interval m_Dust = new(period: 0f, firstAfter: 1.5f);
    private Interval m_Draught;

    /// <summary>The place before the wall in the room, where dust can be seen.</summary>
    private Vector2 BeforeWall => Center - 0.45f * Inward;

    private void ShowSigns(float distance, float deltaTime)
    {
        if (distance <= HintWithin && !s_IsHintGiven && Profile.IsLoaded)
            Hint();

        if (m_Dust.Tick(deltaTime))
        {
            m_Dust.DueIn(SharedRandom.Range(2.2f, 4.5f));
            if (distance < DustSeenWithin)
            {
                var crumbs = new Vector2(SharedRandom.Range(Door.Cells.XMin + 0.3f, Door.Cells.XMax - 0.3f), Door.Cells.YMin + 0.2f);
                Cue.Fx("fx.dust", crumbs - 0.4f * Inward, rotation: -90f, scale: 0.55f, tint: s_FineDust);
            }
        }

        if (m_Draught.Tick(deltaTime))
        {
            m_Draught.DueIn(SharedRandom.Range(3.5f, 6f));
            if (distance < DraughtHeardWithin)
                Cue.Sfx("sfx.dash", Center, volume: 0.18f);
        }
    }

    /// <summary>Gives a hint, once for each profile and only when the wall could really be broken.</summary>
    private void Hint()
    {
        if (Profile.Data.HasFlag(HintFlag))
        {
            s_IsHintGiven = true;
            return;
        }

        if (!CanBreakNow())
            return;

        s_IsHintGiven = true;
        Profile.Data.SetFlag(HintFlag);
        Profile.MarkDirty();
        Cue.Toast(Loc.T("msg.npcx.secret_wall_hint"), m_Crack.Picture, s_HintColor);
        Cue.Fx("fx.dust", BeforeWall, rotation: -90f, scale: 0.8f, tint: s_Dust);
        Cue.Sfx("sfx.dash", Center, volume: 0.3f);
    }
}
