namespace Veyldrift.FX;

/// <summary>What a floating text tells. Only texts of one kind merge.</summary>
internal enum FloatingKind { Hit, Crit, HeroHurt, HeroShield, Heal, OverTime, Popup }
