/*
 * Builds test messages that open with one of the given kinds and go on with random, well-formed
 * fields in no agreed order. Next writes the kind and up to 23 fields, each drawn by AddField. As
 * the choices come from the given Random, a fixed seed makes a run repeatable.
 */
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>What a damaged or ill-meant game could say: the right kind of message, with fields that may mean something.</summary>
internal sealed class MadeUpMessages(Random random, params CoopMessage[] kinds)
{
    private const int MostFields = 24;
    private const int SmallNumber = 26;

    private readonly string[] m_Words =
        ["", "knight", "crypts", "sfx.ui.click", "ui.ok", "{0}", ContentDB.Items.All[0].Id, ContentDB.Weapons.All[0].Id, "{\"DefId\":\"x\",\"Upgrade\":-9}"];

    public byte[] Next()
    {
        var writer = new NetWriter();
        writer.Byte((byte)kinds[random.Next(kinds.Length)]);
        for (int fields = random.Next(MostFields); fields > 0; fields--)
            AddField(writer);
        return writer.Written.ToArray();
    }

    private void AddField(NetWriter writer)
    {
        // Draws 3 to 5 share the default, so about half the fields are bytes from 0 to 25.
        switch (random.Next(6))
        {
            case 0:
                writer.String(m_Words[random.Next(m_Words.Length)]);
                break;
            case 1:
                writer.UInt((uint)random.NextInt64(uint.MaxValue + 1L));
                break;
            case 2:
                writer.Float(random.Next(3) == 0 ? float.NaN : random.NextSingle() * 100f);
                break;
            default:
                writer.Byte((byte)random.Next(SmallNumber));
                break;
        }
    }
}
