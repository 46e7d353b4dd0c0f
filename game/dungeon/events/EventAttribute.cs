namespace Veyldrift.Dungeon;

/// <summary>Puts the content of an event room into the <see cref="EventRegistry"/>, and says how such a room is built and when it comes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
internal sealed class EventAttribute(RoomVariant kind) : Attribute
{
    public RoomVariant Kind => kind;

    /// <summary>In cells, and odd, so that the room has a middle.</summary>
    public int Width { get; init; } = 15;

    /// <inheritdoc cref="Width"/>
    public int Height { get; init; } = 13;

    /// <summary>Some rooms are up to this much wider, as the seed has it.</summary>
    public int SpareWidth { get; init; }

    /// <inheritdoc cref="SpareWidth"/>
    public int SpareHeight { get; init; }

    /// <summary>The first floor that can have it, counted from 0 through all acts.</summary>
    public int FromFloor { get; init; }

    /// <summary>The first act that can have it. It makes the room a trial, which lies on everybody's way.</summary>
    public int FromAct { get; init; }

    /// <summary>How often it comes, beside the others that can.</summary>
    public float Weight { get; init; } = 1f;

    /// <summary>Its doors shut as those of a fight do.</summary>
    public bool ShutsDoors { get; init; }

    public bool IsTrial => FromAct > 0;
}
