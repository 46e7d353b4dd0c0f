using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

/// <summary>
/// The one answer that a question gets. Its callbacks go to the screen through <see cref="Of(Action)"/>: the first to be called counts,
/// and the others are dead, whether a screen fails half-way or a player presses twice.
/// </summary>
internal sealed class Answer
{
    private bool m_IsGiven;

    [return: NotNullIfNotNull(nameof(callback))]
    public Action? Of(Action? callback) => callback is null ? null : () =>
    {
        if (TryGive())
            callback();
    };

    [return: NotNullIfNotNull(nameof(callback))]
    public Action<T>? Of<T>(Action<T>? callback) => callback is null ? null : answer =>
    {
        if (TryGive())
            callback(answer);
    };

    private bool TryGive()
    {
        bool isFirst = !m_IsGiven;
        m_IsGiven = true;
        return isFirst;
    }
}
