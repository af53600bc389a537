namespace Qel;

/// <summary>
/// A cell of the bags or a socket of the equipment. It stays while what it shows changes, and makes each of its marks only when it first
/// needs it: most cells have none, and there are hundreds.
/// </summary>
abstract class SlotCell : Element
{
    readonly string block;
    readonly Dictionary<string, Element> marks = [];
    string? plate;

    /// <param name="block">Its class, with which those of its parts begin.</param>
    protected SlotCell(string block)
    {
        this.block = block;
        Classes.AddAll($"qel-slot {block}");
    }

    public InvSlotRef Ref { get; private set; }

    public bool IsSelected
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Classes.Set($"{block}--sel", value);
            Mark("selframe", value);
        }
    }

    /// <summary>The cell that an element is part of.</summary>
    public static SlotCell? Around(Element? element) => element?.SelfAndAncestors.OfType<SlotCell>().FirstOrDefault();

    /// <summary>The same place, with the same item in it.</summary>
    public static bool AreSame(InvSlotRef one, InvSlotRef other) => one == other && one.item?.id == other.item?.id;

    public void Show(InvSlotRef place)
    {
        Ref = place;
        ShowPlate(place.item is { } item ? InvRarityBorders.ClassFor(item.rarity) : null);
        Paint(place.item);
    }

    protected abstract void Paint(InvItem? item);

    /// <summary>The item's icon, or its initials until there is one.</summary>
    protected void PaintArt(string part, InvItem? item)
    {
        Mark(part, item is not null)?.Style.BackgroundImage = item?.icon;
        Word("ini", item is { icon: null } ? InventoryWords.Initials(item.name) : null);
    }

    /// <summary>Shows or hides a part. Null when it is hidden.</summary>
    protected Element? Mark(string part, bool on) => Part<Element>(part, on);

    /// <summary>Shows a label, or hides it for no text. Null when it is hidden.</summary>
    protected Label? Word(string part, string? text)
    {
        var label = Part<Label>(part, text is not null);
        label?.Plain = text!;
        return label;
    }

    T? Part<T>(string part, bool on) where T : Element, new()
    {
        if (!marks.TryGetValue(part, out var mark))
        {
            if (!on) return null;
            marks[part] = mark = new T { IgnoresPointer = true, Classes = { $"{block}__{part}" } };
            // The picture lies below every mark, whenever it comes.
            Insert(part is "i" or "item" ? 0 : Children.Count, mark);
        }
        mark.Displayed = on;
        return on ? (T)mark : null;
    }

    void ShowPlate(string? wanted)
    {
        if (wanted == plate) return;
        if (plate is not null) Classes.Remove(plate);
        if (wanted is not null) Classes.Add(wanted);
        plate = wanted;
    }
}
