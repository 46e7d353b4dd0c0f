using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The flask and the one carried potion of a seat.</summary>
public interface IPotionService
{
    int FlaskCharges { get; }

    int FlaskMaxCharges { get; }

    PotionDef? CarriedPotion { get; }

    /// <summary>False when nothing happened.</summary>
    bool UseFlask();

    void RefillFlask();

    /// <summary>Keeps the potion for later, or drinks it at once.</summary>
    bool CarryOrDrink(PotionDef? potion);

    bool DrinkCarried();

    /// <summary>False, with a word to the hero, when the potion would do nothing now.</summary>
    bool TryDrink(PotionDef? potion);

    void Drink(PotionDef? potion);
}
