namespace Selvane;

/// <summary>
/// A drop-down of the framework's windows. Its change events are a <see cref="ValueChange{T}"/> of the place and one of the text; both
/// come whenever something is chosen, also the same again, and never by themselves.
/// </summary>
public class UIDropdown : DropDown
{
    public UIDropdown()
    {
        Empty = "Choose";
        PopupOptions = "Option 1,Option 2";
        SetSilently(0);
    }

    /// <summary>Shown while nothing is chosen.</summary>
    public string Empty { get => Placeholder; set => Placeholder = value; }

    /// <summary>The choices that a layout gives, with commas between them.</summary>
    public string PopupOptions { get => string.Join(',', Choices); set => Options(value); }

    /// <summary>The beginning of the class names of its parts, for a look of its own.</summary>
    public string ClassStyle { get; set; } = nameof(UIDropdown);

    /// <summary>-1 for none.</summary>
    public int Index { get => Value; set => Select(value); }

    public override int Value { get => base.Value; set => Select(value); }

    public void Options(string options) => Options(UITools.ParseChoiceList(options) ?? []);

    /// <summary>Changes the options. The choice stays at its place; where there was none, or no longer is, the first takes over.</summary>
    public void Options(IEnumerable<string> options)
    {
        Choices = [.. options];
        if (Value < 0) SetSilently(0);
    }

    public void Select(int index)
    {
        var last = Value;
        var lastText = GetSelectedOption();
        SetSilently(index);
        if (Value != index && index >= 0) Log.Warning($"Dropdown option not found {index} in {PopupOptions}");
        Send(ValueChange<int>.Of(last, Value));
        Send(ValueChange<string>.Of(lastText, GetSelectedOption()));
    }

    /// <summary>Empty while nothing is chosen.</summary>
    public string GetSelectedOption() => Choice ?? "";

    /// <summary>Opens the list, and closes any other.</summary>
    public void ShowPopup()
    {
        SelvaneSettings.Instance?.ShowUIDropdown(this);
        Open();
    }

    public void HidePopup() => Close();

    protected override void OnLoaded()
    {
        Classes.Add(ClassStyle);
        Caption.Classes.Add(ClassStyle + "__label");
        Arrow.Classes.Add(ClassStyle + "__arrow");
    }
}
