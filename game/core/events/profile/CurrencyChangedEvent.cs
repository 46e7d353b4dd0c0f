namespace Veyldrift.Save;

/// <summary>A balance is now <c>Amount</c>. <c>Delta</c> is the change asked for, also where the floor at 0 cut it short.</summary>
public readonly record struct CurrencyChangedEvent(string Currency, long Amount, long Delta, string Reason);
