namespace Veyldrift.Abilities;

/// <summary>Something that the <see cref="AbilityRunner"/> ticks every frame, with game time.</summary>
internal interface ITickable
{
    void Tick(float deltaTime);
}

/// <summary>Something that the <see cref="AbilityRunner"/> ticks in every fixed step.</summary>
internal interface IFixedTickable
{
    void FixedTick(float step);
}
