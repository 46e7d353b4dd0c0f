using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Bosses;

/// <summary>Mother Hush: again and again she snuffs the light of the room, and her hero's own.</summary>
[Flair("mother_hush")]
internal sealed class MotherHushFlair : BossFlair
{
    private const float HushSeconds = 4f;
    private const float Gloom = 0.65f;

    private static readonly Color s_Violet = new(0.71f, 0.55f, 1f);

    private Countdown m_Next = new(6f);
    private Countdown m_Hush;

    /// <summary>The hero whom she darkened, who need not be the one whom she hunts when it ends.</summary>
    private readonly List<StatSheet> m_Darkened = [];

    public override void Tick(float deltaTime)
    {
        if (m_Hush.IsRunning)
        {
            if (m_Hush.Tick(deltaTime))
            {
                m_Next.Start(ByPhase(11f, 9f, 8f));
                RestoreLight();
            }
        }
        else if (IsDue(ref m_Next, deltaTime))
        {
            BeginHush();
        }
    }

    public override void OnDeath() => Stop();

    public override void OnDespawn() => Stop();

    private void BeginHush()
    {
        m_Hush.Start(HushSeconds);
        BossSvc.SetGloom(Gloom, 0.6f);
        foreach (var hero in Party.Standing)
        {
            m_Darkened.Add(hero.Stats);
            SecretMinis.ApplyHeroLight(hero.Stats, SecretMinis.HushSource, SecretMinis.HushLight);
        }

        Boss.Popup("ui.bosses.hush", s_Violet, 1f);
        Boss.Sfx("sfx.shadow", 1f);
    }

    private void Stop()
    {
        if (m_Hush.IsRunning)
            RestoreLight();
        m_Hush.Stop();
    }

    /// <summary>The room stays as dark as the hunt has made it.</summary>
    private void RestoreLight()
    {
        BossSvc.SetGloom(SecretMinis.ActiveRoomGloom, 1f);
        foreach (var sheet in m_Darkened)
            sheet.RemoveSource(SecretMinis.HushSource);
        m_Darkened.Clear();
    }
}
