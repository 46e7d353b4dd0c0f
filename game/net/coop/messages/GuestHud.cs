using Veyldrift.Data;

namespace Veyldrift.Net;

/// <summary>What the guest's screen shows of its hero and the run, as the host knows it. Each one replaces the last whole.</summary>
public partial record struct GuestHud
{
    public float Health;
    public float MaxHealth;
    public float Shield;
    public float MaxShield;
    public float Energy;
    public float MaxEnergy;
    public string? ClassId;
    public int Level;

    /// <summary>The hero waits to be revived.</summary>
    public bool Down;

    /// <summary>The host's hero lies there, too, and nobody is left who could help.</summary>
    public bool Lost;
    public string? Weapon0;
    public string? Weapon1;
    public Rarity Rarity0;
    public Rarity Rarity1;
    public int ActiveSlot;
    public string? SkillId;
    public float Skill01;
    public int DashCharges;
    public float Dash01;
    public int Gold;
    public int Keys;

    /// <summary>The party's.</summary>
    public int Sigils;
    public int Act;
    public int Floor;
    public string? BiomeId;
    public bool InRun;

    /// <summary>Empty without a fight against a boss, and while one is introduced.</summary>
    public string? BossId;
    public Vector2 BossAt;
    public float Boss01;

    /// <summary>Counted from 0.</summary>
    public int BossPhase;
    public int BossPhases;

    /// <summary>What the hero can use from where it stands; empty for nothing.</summary>
    public string? Prompt;
    public Vector2 PromptAt;

    /// <summary>How high the name reaches that stands over the thing; 0 without one.</summary>
    public float PromptNameHeight;

    /// <summary>What is offered hears no press yet.</summary>
    public bool UseWaits;

    /// <summary>It pays, trades or leaves something for good.</summary>
    public bool UseIsForGood;
    public string? PotionId;
    public int Flask;
    public int FlaskMax;
    public float MoveSpeed;
    public float Traction;

    /// <summary>The hero cannot move.</summary>
    public bool Locked;

    /// <summary>How far the hero can be seen through, from 0 to 1.</summary>
    public float Faded;

    /// <summary>How far the hero's light reaches, 1 for as far as usual.</summary>
    public float Light;
    public bool AimTarget;

    /// <summary>The newest intent that the host has followed.</summary>
    public uint IntentSeq;

    /// <summary>When this was so, on the mirror's clock.</summary>
    public uint HostMs;

    /// <summary>Rounded up; 0 when the skill is ready.</summary>
    public int SkillSeconds;
    public bool SkillAffordable;
    public float SkillRemaining;

    /// <summary>How close the camera should come where the hero is; 0 for no wish.</summary>
    public float PlaceZoom;
    public bool PlaceFight;
    public bool Fighting;
}
