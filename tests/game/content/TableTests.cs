/*
 * Pins how a content table treats bad ids: Add refuses the row with an error, while Get answers
 * null.
 */
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class TableTests : GameTest
{
    private readonly ContentDB.Table<PetDef> m_Pets = new("Pets");

    [Fact]
    public void ARowWithoutIdOrWithATakenOneIsRefused()
    {
        PetDef first = new() { Id = "fox" }, second = new() { Id = "fox" };
        m_Pets.Add(first);
        m_Pets.Add(new());

        // Add hands back its argument even when it refuses it, so the result does not prove that
        // the row is in the table.
        Assert.Same(second, m_Pets.Add(second));
        Assert.Equal([first], m_Pets.All);
        Assert.Same(first, m_Pets.Get("fox"));
        Assert.Equal(["[ContentDB] Pets: def without id", "[ContentDB] Pets: duplicate id 'fox'"], Errors);
    }

    [Fact]
    public void OnlyGetWarnsAndOnlyOnceAnId()
    {
        m_Pets.Add(new() { Id = "fox" });

        Assert.False(m_Pets.Has("cat") || m_Pets.Has(null) || m_Pets.TryGet("cat", out _));
        // Lookup is case-sensitive, and the repeated "Fox" warns once.
        Assert.All([null, "", "Fox", "Fox"], id => Assert.Null(m_Pets.Get(id)));
        Assert.Equal(["[ContentDB] Pets: unknown id 'Fox'"], Warnings);
    }
}
