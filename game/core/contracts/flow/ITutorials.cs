namespace Veyldrift.Contracts;

/// <summary>The illustrated cards that explain one topic each.</summary>
public interface ITutorials
{
    /// <summary>A card or the library is open.</summary>
    bool IsOpen { get; }

    /// <summary>A card is open; the library alone does not count.</summary>
    bool CardOpen { get; }

    /// <summary>False when the topic was not opened, as after it has been seen; then the callback does not run.</summary>
    bool ShowOnce(string? id, Action? onClosed = null);

    /// <summary>The id of the topic that explains a panel, if there is one.</summary>
    string? ForHubPanel(HubPanel panel);

    /// <summary>Opens the list of the topics seen so far.</summary>
    void ShowLibrary();

    /// <summary>Closes the card, else the library; false when neither was open.</summary>
    bool CloseTop();
}
