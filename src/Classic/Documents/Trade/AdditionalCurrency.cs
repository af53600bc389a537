namespace Selvane;

/// <summary>A part of a merchant's window that shows what the player has of one more group of currencies.</summary>
/// <param name="elementName">Looks like "framework/money".</param>
public sealed record AdditionalCurrency(string elementName, int group);
