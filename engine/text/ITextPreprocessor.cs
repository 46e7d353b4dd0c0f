namespace Veyldrift.Engine;

/// <summary>Gets a text's string before it is laid out, and returns the one to draw.</summary>
public interface ITextPreprocessor
{
    string Process(string text);
}
