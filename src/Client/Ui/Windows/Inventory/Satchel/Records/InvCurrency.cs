namespace Qel;

/// <summary>How much the player has of one currency.</summary>
public readonly record struct InvCurrency(int id, string name, Picture? icon, long amount);
