namespace Veyldrift.Combat;

/// <summary>The statuses on one body, and what they add up to.</summary>
public interface IStatusReceiver : ISceneThing
{
    float SpeedMultiplier { get; }

    /// <summary>Frozen or stunned.</summary>
    bool IsDisabled { get; }

    float IncomingDamageMultiplier { get; }

    float OutgoingDamageMultiplier { get; }

    /// <summary>The source gets the credit for the damage that the status deals.</summary>
    void ApplyStatus(StatusType type, float power, float duration, SceneObject? source = null);

    bool HasStatus(StatusType type);

    void ClearStatus(StatusType type);

    /// <summary>Ends whatever this one has inflicted.</summary>
    void ClearFrom(SceneObject source);
}
