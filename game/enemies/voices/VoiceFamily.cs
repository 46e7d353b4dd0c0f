namespace Veyldrift.Enemies;

/// <summary>What a creature sounds like, alive or struck.</summary>
public enum VoiceFamily
{
    Flesh,
    Bone,
    Metal,
    Slime,
    Spirit,
    Beast,
    Swarm,
    Arcane,
    Ember,
    Stone,
    Plant,
}
