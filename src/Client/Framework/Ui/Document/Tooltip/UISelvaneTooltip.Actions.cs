namespace Selvane;

// The buttons at the foot of the card, which a clicked slot switches on.
public sealed partial class UISelvaneTooltip
{
    const int MostToDivide = 199;

    /// <summary>For each the layout has a section and a button, such as "sell-section" and "sell-button".</summary>
    static readonly string[] verbs = ["divide", "equip", "unequip", "upgrade", "use", "clean", "move", "sell", "buy", "repair", "add"];

    /// <summary>The slot that was clicked last. It is none any more once something else lies there than the card shows.</summary>
    public ITooltipSlot? uISelvaneActivatable
    {
        get => told is null || told.IsSameAs(field?.item) ? field : null;
        set => (field, told) = (value, value?.item);
    }

    /// <summary>The item that lay there when it was clicked.</summary>
    SelvaneInventoryItem? told;

    readonly Dictionary<string, Element?> sections = [];
    /// <summary>The window that would take the item, as the buttons say.</summary>
    ItemTaker<UISelvaneActivatable>? taker;
    /// <summary>How many there were when the buttons were written.</summary>
    int toldCount;
    TextField? uiDivideInput;
    int count = 1;

    public void ActivatePanel(string state, SelvaneInventoryItem? item)
    {
        TurnOffAll();
        (taker, toldCount) = (ItemTakers.InDocuments, item?.count ?? 0);
        // The count is still that of the last stack, and something stays where it is.
        if (item is { count: > 1 }) SetCount(Math.Min(count, item.count - 1));
        // Beside the count of "Divide" it would seem to mean only so many.
        var namesCount = toldCount > 1 && taker is not { AsksHowMany: true };
        sections["add"]?.Find<Label>("text")?.Text = namesCount ? $"{Translations.Say("Add")} × {toldCount}" : "Add";
        foreach (var verb in VerbsFor(state, item)) UITools.ShowElement(sections[verb]);
    }

    public void TurnOffAll() => UITools.HideElements([.. sections.Values]);

    /// <summary>Clicks the item's slot, as most of the buttons do: the slot knows what a click means where it is.</summary>
    public void Equip()
    {
        uISelvaneActivatable?.OnClick();
        uISelvaneActivatable = null;
    }

    public void Divide() => uISelvaneActivatable?.Divide(count);
    public void IncrementCount() => SetCount(count + 1);
    public void DecrementCount() => SetCount(count - 1);

    /// <summary>Takes the typed number; anything but a whole one counts as 1.</summary>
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
        "Merchant" => [uISelvaneActivatable is { isWanted: true } ? "sell" : "buy"],
        "Equip" => ["unequip"],
        "Inventory" when item is not null => VerbsInTheBag(item),
        _ => [],
    };

    string[] VerbsInTheBag(SelvaneInventoryItem item)
    {
        string[] deed = taker is not null ? [taker.WordFor(item).ToLowerInvariant()] : item.IsGear ? ["equip"] : item.itemType == "Consumable" ? ["use"] : [];
        return item.count > 1 && taker is not { MayTakePart: false } ? [.. deed, "divide"] : deed;
    }

    /// <summary>While the card is read, another window may have come in front, the item have gone elsewhere, or its stack have changed.</summary>
    void FollowTheItem()
    {
        if (!showing || told is null) return;
        if (uISelvaneActivatable is not { item: { } item } slot) Hide();
        else if (slot.state == ItemStates.Inventory && !SayTheSame(item)) ActivatePanel(ItemStates.Inventory, item);
    }

    /// <summary>Whether the buttons, written now, would be those that stand there.</summary>
    bool SayTheSame(SelvaneInventoryItem item)
    {
        var next = ItemTakers.InDocuments;
        return item.count == toldCount && (next?.Work, next?.AsksHowMany) == (taker?.Work, taker?.AsksHowMany);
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
