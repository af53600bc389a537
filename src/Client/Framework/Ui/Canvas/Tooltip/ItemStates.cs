namespace Selvane;

/// <summary>The kinds of slot that decide which buttons a clicked item offers.</summary>
public static class ItemStates
{
    public const string None = "", Merchant = "Merchant", Inventory = "Inventory", Equip = "Equip";
    public const string Upgrade = "Upgrade", Bank = "Bank", Guild = "Guild";
}
