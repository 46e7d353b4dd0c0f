/*
 * Pins down the text format of Json by writing and reading small private types. Run has defaults
 * and members that must stay out of the text, while Bag has a nullable field for each kind of
 * value, so that a case shows just what it sets. Cases that must hold exactly compare whole texts,
 * and faults must surface as JsonException or a type derived from it.
 */
using System.Text.Json;

namespace Veyldrift.Engine.Tests;

public sealed class JsonTests
{
    private enum Slot { Weapon, Helm }

    [Fact]
    public void ARecordIsItsPublicFieldsInOrder()
    {
        // BiomeId is missing because null fields are left out, yet nulls inside an array are kept
        // to hold their places. The enum is written as its number, and whole floats keep a ".0".
        const string Fresh = """
            {"Config":{"ClassId":"knight","Seed":0,"Mode":0},"Act":1,"WeaponIds":[null,null],"HpFraction":1.0,"Energy":-1.0,"RiftFloor":-1}
            """;

        Assert.Equal(Fresh, Json.Write(new Run()));
        Assert.Equal(Fresh, Json.Write(Json.Read<Run>(Fresh)));
    }

    /// <summary>
    /// Several numbers sit just past a limit: 16777217 is 2^24 + 1, which a float can't hold, and
    /// 9007199254740993 is 2^53 + 1, which a double can't. The key "7" matches no Slot name and so
    /// stays a number.
    /// </summary>
    [Theory]
    [InlineData("""{"Energy":0.1}""")]
    [InlineData("""{"Energy":1E+30}""")]
    [InlineData("""{"Energy":"NaN"}""")]
    [InlineData("""{"Energy":"-Infinity"}""")]
    [InlineData("""{"Time":0.30000000000000004}""")]
    [InlineData("""{"Time":16777217.0}""")]
    [InlineData("""{"Uid":-9223372036854775807}""")]
    [InlineData("""{"Name":"é 漢 😀 <&>' / \" \\ \n \u0001"}""")]
    [InlineData("""{"Worn":{"Helm":9007199254740993,"7":2}}""")]
    [InlineData("""{"Bags":{"-5":null,"9007199254740993":{"Name":"x"}}}""")]
    [InlineData("""{"Counters":{"kill.é":3}}""")]
    [InlineData("""{"Rolls":[{"Value":2.0}]}""")]
    public void TextsSurviveTheRoundTripUnchanged(string text) => Assert.Equal(text, Json.Write(Json.Read<Bag>(text)));

    /// <summary>
    /// Names match by case, the last duplicate wins, and a key that fits neither the enum nor a
    /// long is dropped with its value.
    /// </summary>
    [Theory]
    [InlineData("""{"Unknown":{"a":[1,{}]},"name":"x","Name":"y"}""", """{"Name":"y"}""")]
    [InlineData("""{"Name":"x","Name":"y"}""", """{"Name":"y"}""")]
    [InlineData("""{"Worn":{"Cape":{"a":[]},"Helm":1,"Helm":2}}""", """{"Worn":{"Helm":2}}""")]
    [InlineData("""{"Bags":{"x":{},"99999999999999999999":{},"1":{}}}""", """{"Bags":{"1":{}}}""")]
    [InlineData("""{"Rolls":[{}],"$type":"Other"}""", """{"Rolls":[{"Value":0.0}]}""")]
    public void WhatDoesNotFitIsSkipped(string text, string kept) => Assert.Equal(kept, Json.Write(Json.Read<Bag>(text)));

    [Fact]
    public void NullLeavesTheDefaultAndAllElseReplacesItWhole()
    {
        // The one-element array replaces the default of two instead of filling its first place.
        // Secret is internal and Floor is a property, so neither is read.
        var run = Json.Read<Run>("""{"RiftFloor":null,"Config":null,"WeaponIds":["bow"],"Secret":5,"Floor":5}""")!;

        Assert.Equal((-1, "knight", 0), (run.RiftFloor, run.Config.ClassId, run.Floor));
        Assert.Equal("bow", Assert.Single(run.WeaponIds));
        Assert.Null(Json.Read<Run>("null"));
    }

    /// <summary>
    /// A value of the wrong kind is a fault, unlike an unknown name. 9223372036854775808 is one
    /// more than a long holds, and 1e39 is beyond a float.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("""{"Name":"x" """)]
    [InlineData("{} {}")]
    [InlineData("[]")]
    [InlineData("""{"Name":1}""")]
    [InlineData("""{"Uid":"1"}""")]
    [InlineData("""{"Uid":1.5}""")]
    [InlineData("""{"Uid":9223372036854775808}""")]
    [InlineData("""{"Energy":1e39}""")]
    [InlineData("""{"Energy":"1.0"}""")]
    [InlineData("""{"Worn":[]}""")]
    [InlineData("""{"Rolls":[null]}""")]
    public void FaultsAreThrown(string text) => Assert.ThrowsAny<JsonException>(() => Json.Read<Bag>(text));

    [Fact]
    public void NestingAndLengthAreLimited()
    {
        Assert.NotNull(Json.Read<Bag>(Nested(32)));
        Assert.ThrowsAny<JsonException>(() => Json.Read<Bag>(Nested(33)));
        Assert.ThrowsAny<JsonException>(() => Json.ReadTree(Nested(33)));
        Assert.ThrowsAny<JsonException>(() => Json.Read<Bag>("{ }", maxLength: 2));

        // The object itself is the first level, so depth 32 means 31 arrays inside it.
        static string Nested(int depth) => $$"""{"Unknown":{{new string('[', depth - 1)}}{{new string(']', depth - 1)}}}""";
    }

    /// <summary>
    /// The cut at two chars keeps "a" and the first half of the emoji's pair, which comes back as
    /// U+FFFD.
    /// </summary>
    [Fact]
    public void HalfASurrogatePairDoesNotCostTheSave() =>
        Assert.Equal("a\uFFFD", Json.Read<Bag>(Json.Write(new Bag { Name = "a😀"[..2] }))!.Name);

    [Fact]
    public void TheTreeKeepsLongIntegers() =>
        Assert.Equal(9007199254740993, Json.ReadTree("""{"a":[9007199254740993]}""").GetProperty("a")[0].GetInt64());

#pragma warning disable CS0649 // The reader fills these fields.
    private sealed class Config
    {
        public string ClassId = "knight";
        public int Seed;
        public Slot Mode;
    }

    private sealed class Run
    {
        public const int Version = 1;

        public Config Config = new();
        public int Act = 1;
        public string? BiomeId;
        public string?[] WeaponIds = new string?[2];
        public float HpFraction = 1f;
        public float Energy = -1f;
        public int RiftFloor = -1;
        internal int Secret;

        public int Floor { get; set; }

        public ReadOnlySpan<string?> Carried => WeaponIds;
    }

    private sealed class Bag
    {
        public string? Name;
        public float? Energy;
        public double? Time;
        public long? Uid;
        public Dictionary<Slot, long>? Worn;
        public Dictionary<long, Bag?>? Bags;
        public Dictionary<string, long>? Counters;
        public List<Roll>? Rolls;
    }

    private struct Roll()
    {
        /// <summary>
        /// An empty object in a list must give 0, not 5, which shows that the reader doesn't run
        /// this initializer.
        /// </summary>
        public float Value = 5f;
    }
}
