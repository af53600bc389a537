namespace Selvane;

/// <summary>The land that an administrator is about to lay out.</summary>
public sealed class NewClaim
{
    public string Name { get; set; } = "";
    /// <summary>The length of a side, in metres.</summary>
    public int Size { get; set; } = 10;
    public bool IsPlayerOwned { get; set; } = true;
    public bool IsForSale { get; set; } = true;

    /// <summary>Places in the lists of <see cref="Types"/> and <see cref="Currencies"/>.</summary>
    public int Type { get; set; }
    /// <inheritdoc cref="Type"/>
    public int TaxCurrency { get; set; } = -1;

    public static OptionChoice[] Types => [.. WorldBuilder.Instance!.claimTypes.Values];
    public static Currency[] Currencies => [.. Inventory.Instance!.currencies.Values];

    /// <summary>Asks for it where the player stands.</summary>
    /// <param name="tax">As they were typed: the amount, and in hours how long it lasts, when it can be paid, and when the land goes.</param>
    /// <returns>False, and nothing is asked, when one of them is no number.</returns>
    public bool Order(int currency, long cost, params ReadOnlySpan<string> tax)
    {
        Span<long> numbers = stackalloc long[4];
        for (var i = 0; i < numbers.Length; i++)
        {
            if (i >= tax.Length || tax[i].Length == 0 || long.TryParse(tax[i], out numbers[i])) continue;
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("The tax and its hours are whole numbers."));
            return false;
        }
        if (Types.ElementAtOrDefault(Type) is not { name: { } type, id: var typeId }) return false;
        WorldBuilder.Instance!.CreateClaim(Name, Size, IsPlayerOwned, IsForSale, currency, cost, typeId, type,
            Currencies.ElementAtOrDefault(TaxCurrency)?.id ?? -1, numbers[0], numbers[1], numbers[2], numbers[3]);
        return true;
    }
}
