namespace Selvane;

/// <summary>A currency, and how much of it the player has.</summary>
public sealed partial class Currency
{
    public int id = -1;
    /// <summary>Also the term under which its translated name is found.</summary>
    public string name = "";
    public int group = 1;
    public int position = 1;
    /// <summary>The next larger currency; below 1 for none.</summary>
    public int convertsTo = -1;
    /// <summary>How much of this one makes one of the next.</summary>
    public int conversionAmountReq = 1;
    public long current;
    public long max = 999999;

    public long Current { get => current; set => current = value; }

    public Picture? Icon => SelvanePrefabManager.Instance?.GetCurrencyIconByID(id) ?? SelvaneSettings.Instance?.defaultItemIcon;

    public override string ToString() => $"[Currency: id={id} name={name} group={group}]";
}

/// <summary>One line of a purse or a price. The name is in the player's language.</summary>
public sealed record CurrencyDisplay(Picture? icon, string name, long amount);
