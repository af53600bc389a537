/*
 * Names a cell of the bags or the equipment by value, together with the item seen in it.
 * References are made through Bag, Equip or None, which fill the fields that do not apply with
 * fixed values, so that equal cells compare equal.
 */
namespace Qel;

public enum InvSlotKind { None, Bag, Equip }

/// <summary>A cell of the inventory window and the item it showed. Two references to one cell are equal, whatever lay in it.</summary>
public readonly record struct InvSlotRef(InvSlotKind kind, int bag, int slot, string? equipSlot, InvItem? item)
{
    const int HashFactor = 397;

    /// <summary>
    /// The default has the kind None, so a reference that was never set is not valid.
    /// </summary>
    public static InvSlotRef None => default;

    public static InvSlotRef Bag(int bag, int slot, InvItem? item) => new(InvSlotKind.Bag, bag, slot, null, item);

    public static InvSlotRef Equip(string equipSlot, InvItem? item) => new(InvSlotKind.Equip, -1, -1, equipSlot, item);

    public bool IsBagCell => kind == InvSlotKind.Bag;
    public bool IsEquipCell => kind == InvSlotKind.Equip;
    public bool IsEmpty => item is null;
    public bool IsValid => kind != InvSlotKind.None;

    /// <summary>
    /// Leaves the item out on purpose: a reference kept from before a change still matches its cell
    /// afterwards.
    /// </summary>
    public bool Equals(InvSlotRef other) => kind == other.kind && bag == other.bag && slot == other.slot && equipSlot == other.equipSlot;

    /// <summary>
    /// Must use only fields that Equals compares. Were the item mixed in, equal references could
    /// hash apart and be missed in a dictionary or set.
    /// </summary>
    public override int GetHashCode()
    {
        var hash = (int)kind * HashFactor * HashFactor;
        hash = (hash ^ bag) * HashFactor;
        hash = (hash ^ slot) * HashFactor;
        return hash ^ (equipSlot?.GetHashCode() ?? 0);
    }

    public override string ToString() => kind switch
    {
        InvSlotKind.Equip => $"equip '{equipSlot}'",
        InvSlotKind.Bag => $"bag {bag} slot {slot}",
        _ => "<none>",
    };
}
