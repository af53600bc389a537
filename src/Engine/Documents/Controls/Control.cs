namespace Diya;

/// <summary>
/// An element with a value that the player can see or change. Setting <see cref="Value"/> tells listeners of <see cref="ValueChange{T}"/>.
/// </summary>
public abstract class Control<T> : Element
{
    T value;

    protected Control(T value) => this.value = value;

    public virtual T Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetSilently(value);
            if (!EqualityComparer<T>.Default.Equals(before, this.value)) Send(ValueChange<T>.Of(before, this.value));
        }
    }

    /// <summary>Sets the value without telling anyone.</summary>
    public virtual void SetSilently(T value)
    {
        this.value = Limit(value);
        ShowValue();
    }

    /// <summary>Calls an action with every new value.</summary>
    public void OnChange(Action<T> action) => On<ValueChange<T>>(change =>
    {
        if (change.Target == this) action(change.Value);
    });

    /// <summary>The nearest value that this control can have.</summary>
    protected virtual T Limit(T value) => value;

    /// <summary>Brings the parts in line with the value.</summary>
    protected virtual void ShowValue() { }

    /// <summary>Makes a part of this control: its class is the control's own and the part's name.</summary>
    protected static TPart Part<TPart>(TPart part, string className, bool ignoresPointer = true) where TPart : Element
    {
        part.Classes.Add(className);
        part.IgnoresPointer = ignoresPointer;
        return part;
    }
}
