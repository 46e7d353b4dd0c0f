/*
 * Opens the screens on which a player chooses something, filled with the longest texts in the
 * content so that cramped layouts show. Offer serves both boon screens, and LongestBiomes serves
 * the biome choice, the vote and the journey. The callbacks for picking and finishing are null, so
 * a choice leads nowhere.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class ChoiceScreens
{
    /// <summary>The boons with the most to say.</summary>
    [Screen("boons", GameState.Run, Act = "Card0")]
    private static void Boons(VeteranGame game) => Offer(game, 3);

    [Screen("boons-four", GameState.Run, Act = "Card0")]
    private static void FourBoons(VeteranGame game) => Offer(game, 4);

    [Screen("choice", GameState.Run, Act = "Card0")]
    private static void Choice(VeteranGame game)
    {
        var boons = ContentDB.Blessings.All.OrderByDescending(boon => CoreText.Name(boon).Length).Take(3).ToArray();
        // Between them the three cards cover a tag with a colour, an icon, and a disabled card
        // with a footer.
        ChoiceOption[] options =
        [
            new() { Title = CoreText.Name(boons[0]), Desc = CorePauseScreen.BoonDescription(boons[0]), Tag = "Epic", Footer = "350", Color = UITheme.Gold },
            new() { Title = CoreText.Name(boons[1]), Desc = CorePauseScreen.BoonDescription(boons[1]), Icon = CoreSprites.Try("ui.icon_chest") },
            new() { Title = CoreText.Name(boons[2]), Desc = CorePauseScreen.BoonDescription(boons[2]), Footer = "12,500", Disabled = true },
        ];
        game.UI.ShowChoice("THE LAST ENTRY", "We sealed the gate and left the candles burning.", options, onPick: null, cancellable: true);
    }

    [Screen("biomes", GameState.Run, Act = "Card0")]
    private static void Biomes(VeteranGame game) => game.UI.ShowBiomeChoice(LongestBiomes(), onPick: null);

    /// <summary>The votes differ, and the guest's wins.</summary>
    [Screen("biomes-vote", GameState.Run, Act = "Card0")]
    private static void Vote(VeteranGame game)
    {
        game.UI.ShowBiomeVote(LongestBiomes(), "Maximiliane von Aschenbrück", onVote: null);
        game.UI.ShowBiomeVoteResult(hostVote: 0, guestVote: 2, winner: 2, mineIsHost: true, onDone: null);
    }

    [Screen("journey", GameState.Run)]
    private static void Journey(VeteranGame game)
    {
        var biomes = LongestBiomes();
        // Goes from an ordinary biome to the first of the list, which is one of act 7, to match
        // FromAct = 6.
        game.UI.ShowActJourney(new ActJourney
        {
            FromAct = 6,
            FromBiome = biomes[2],
            ToBiome = biomes[0],
            Floors = 4,
            NextFloors = 5,
            ClassId = game.Run.Config.ClassId,
            Kills = game.Run.Kills,
            ElapsedSeconds = game.Run.ElapsedSeconds,
        }, onDone: null);
    }

    /// <summary>
    /// Biomes of act 7 come first, then those of acts 1 to 6 by falling length of description. With
    /// one biome in act 7, the other two places go to the longest descriptions. Callers index up to
    /// 2, so the content must hold three such biomes.
    /// </summary>
    private static BiomeDef[] LongestBiomes() => [.. ContentDB.Biomes.All.Where(biome => biome.Act == 7)
        .Concat(ContentDB.Biomes.All.Where(biome => biome.Act is > 0 and < 7).OrderByDescending(biome => CoreText.Desc(biome).Length)).Take(3)];

    private static void Offer(VeteranGame game, int count)
    {
        // Takes the wordiest boon of each rarity, with cursed ones counted as Mythic whatever
        // their own rarity. Groups stand in the order in which their rarity first appears, and the
        // last ones are kept; fewer groups than count give fewer cards.
        var boons = ContentDB.Blessings.All.GroupBy(boon => boon.Cursed ? Rarity.Mythic : boon.Rarity)
            .Select(group => group.MaxBy(boon => CoreText.Name(boon).Length + CorePauseScreen.BoonDescription(boon).Length))
            .TakeLast(count);
        // A reroll offers the same boons again, as nothing here is random.
        game.UI.ShowBoonChoice([.. boons], onPick: null, canReroll: true, onReroll: () => Offer(game, count));
    }
}
