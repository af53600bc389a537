using Selvane;

namespace Qel;

/// <summary>
/// A list whose buttons act on the selected record. The selection goes by object id, since every new list is made of new records,
/// and it never moves on by itself: a button that was meant for somebody who has just gone must not hit the next.
/// </summary>
public abstract class QelSelectionBinder<T>(string listName, string prefix) : QelListBinder<T>(listName, prefix) where T : class
{
    OID? selectedId;

    protected T? Selected { get; private set; }

    protected abstract OID? IdOf(T record);

    protected virtual void OnSelected() { }

    /// <summary>A list that has just got its first records begins at its top.</summary>
    protected sealed override void Take(IEnumerable<T> records)
    {
        base.Take(records);
        selectedId = Shown is [var first, ..] ? selectedId ?? IdOf(first) : null;
        Selected = Shown.FirstOrDefault(record => IdOf(record) == selectedId);
    }

    protected sealed override void OnPicked(int index)
    {
        Selected = Shown[index];
        selectedId = IdOf(Selected);
        OnSelected();
    }
}
