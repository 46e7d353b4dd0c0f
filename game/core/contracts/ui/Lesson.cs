namespace Veyldrift.Contracts;

/// <summary>Something that the player at this device is taught.</summary>
/// <param name="TextKey">The words are those for the device in the player's hand, and change with it.</param>
/// <param name="IsOver">From then on it is not shown, nor if that was so before its turn.</param>
/// <param name="IsDeed">It asks for something, and stays until it is over. Anything else goes when it has been read.</param>
public sealed record Lesson(string TextKey, Sprite? Icon, Func<bool> IsOver, bool IsDeed);
