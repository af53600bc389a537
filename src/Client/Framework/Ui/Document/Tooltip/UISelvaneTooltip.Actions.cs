namespace Selvane;

// The buttons at the foot of the card, which a clicked slot switches on.
public sealed partial class UISelvaneTooltip
{
    const int MostToDivide = 199;

    /// <summary>For each the layout has a section and a button, such as "sell-section" and "sell-button".</summary>
    static readonly string[] verbs = ["divide", "equip", "unequip", "upgrade", "use", "clean", "move", "sell", "buy", "repair"];

    public UISelvaneWindowBase? MerchantWindow, ShopWindow, BankWindow, RepairWindow;
    /// <summary>The slot that was clicked last.</summary>
    public ITooltipSlot? uISelvaneActivatable;

    readonly Dictionary<string, Element?> sections = [];
    TextField? uiDivideInput;
    int count = 1;

    public void ActivatePanel(string state, SelvaneInventoryItem? item)
    {
        TurnOffAll();
        foreach (var verb in VerbsFor(state, item)) UITools.ShowElement(sections[verb]);
        // Wares lie with a merchant or in a stall, and both may be open.
        UISelvaneWindowBase?[] homes = state switch { "Bank" => [BankWindow], "Merchant" => [MerchantWindow, ShopWindow], _ => [] };
        var standing = homes.Where(static home => home.Live() is not null).ToArray();
        if (standing.Length > 0 && !standing.Any(static home => home!.IsVisible)) Hide();
    }

    public void TurnOffAll() => UITools.HideElements([.. sections.Values]);

    /// <summary>What most of the buttons do: the slot knows what a click means where it is.</summary>
    public void Equip()
    {
        uISelvaneActivatable?.OnClick();
        uISelvaneActivatable = null;
    }

    public void Divide() => uISelvaneActivatable?.Divide(count);
    public void IncrementCount() => SetCount(count + 1);
    public void DecrementCount() => SetCount(count - 1);

    /// <summary>What is no whole number counts as 1.</summary>
    public void ChangeValue(string text) => SetCount(text.AsLong() ?? 1);

    void SetCount(long wanted)
    {
        count = (int)Math.Clamp(wanted, 1, MostToDivide);
        uiDivideInput?.SetSilently($"{count}");
    }

    string[] VerbsFor(string state, SelvaneInventoryItem? item) => state switch
    {
        "Upgrade" => ["clean"],
        "Bank" => ["move"],
        "Merchant" => ["buy"],
        "Equip" => ["unequip"],
        "Inventory" when item is not null => VerbsInTheBag(item),
        _ => [],
    };

    /// <summary>While a window takes the clicked items, the button says what it does with them.</summary>
    string[] VerbsInTheBag(SelvaneInventoryItem item)
    {
        var isGear = item.itemType is "Weapon" or "Armor";
        if (SelvaneCursor.Instance?.TakesUIActivatables is { } taker)
        {
            return taker == (object?)MerchantWindow ? ["sell"] : taker == (object?)BankWindow ? ["move"] : taker == (object?)RepairWindow ? ["repair"]
                : [isGear ? "upgrade" : "use"];
        }
        if (isGear) return ["equip"];
        string[] use = item.itemType == "Consumable" ? ["use"] : [];
        return item.count > 1 ? [.. use, "divide"] : use;
    }

    void WireActions(Wiring wiring)
    {
        foreach (var verb in verbs)
        {
            sections[verb] = main.Card?.Find($"{verb}-section");
            Wire(verb, $"{verb}-button", verb switch { "divide" => Divide, "clean" => main.Cleanup, _ => Equip });
        }
        Wire("divide", "increase-button", IncrementCount);
        Wire("divide", "decrease-button", DecrementCount);
        uiDivideInput = sections["divide"]?.Find<TextField>("divide-input");
        if (uiDivideInput is not null) wiring.On<ValueChange<string>>(uiDivideInput, change => ChangeValue(change.Value));
        SetCount(count);
        TurnOffAll();

        void Wire(string section, string name, Action action)
        {
            if (sections[section]?.Find(name) is { } button) wiring.Click(button, action);
        }
    }
}
