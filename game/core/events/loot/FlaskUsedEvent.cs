namespace Veyldrift.Contracts;

/// <summary>The hero of the acting seat drank from the flask.</summary>
public readonly record struct FlaskUsedEvent(int ChargesLeft);
