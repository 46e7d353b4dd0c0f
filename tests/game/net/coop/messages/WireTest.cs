/*
 * Gives message tests a writer, a reader over what was written, and hex in both directions.
 */
using Veyldrift.Net;

namespace Veyldrift.Tests;

/// <summary>A test on what one player writes and the other reads.</summary>
public abstract class WireTest : ContentTest
{
    protected NetWriter Writer { get; } = new();

    protected NetReader Reader
    {
        // Every access goes back to the first byte, so keep the returned reader to read on.
        get
        {
            field.Reset(Writer.Buffer, 0, Writer.Length);
            return field;
        }
    } = new();

    protected string Bytes => Convert.ToHexString(Writer.Written);

    protected static NetReader Read(string hex)
    {
        var reader = new NetReader();
        reader.Reset(Convert.FromHexString(hex.Replace(" ", "")));
        return reader;
    }
}
