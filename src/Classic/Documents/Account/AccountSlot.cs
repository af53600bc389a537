namespace Selvane;

/// <summary>One of several things to choose from before the world. It lights up when it is clicked.</summary>
public abstract class AccountSlot<T> : Element where T : AccountSlot<T>
{
    protected AccountSlot() => On<Click>(_ => onClick());

    public event Action<T>? clicked;

    /// <summary>The class that it has while it is selected.</summary>
    public string SelectedClassName { get; set; } = $"{typeof(T).Name}__selected";

    public bool IsSelected { get; private set; }

    public void Select() => Mark(true);
    public void Unselect() => Mark(false);
    public void Show() => Displayed = true;
    public void Hide() => Displayed = false;

    /// <summary>Tells of the click, and lets go of itself as well. Whoever wants it to stay selected selects it again.</summary>
    void onClick()
    {
        Mark(!IsSelected);
        clicked?.Invoke((T)this);
    }

    void Mark(bool selected)
    {
        IsSelected = selected;
        Classes.Set(SelectedClassName, selected);
    }
}
