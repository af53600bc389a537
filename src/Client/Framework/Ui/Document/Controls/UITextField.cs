using System.Globalization;

namespace Selvane;

/// <summary>A field with a hint while it is empty and idle. It can be kept to numbers, and tells the client of its focus.</summary>
public class UITextField : TextField
{
    Label? uiPlaceholderLabel;

    public UITextField()
    {
        On<FocusIn>(_ => SetFocused(true));
        On<FocusOut>(_ => SetFocused(false));
        On<Detach>(_ =>
        {
            if (IsFocused) ClientAPI.Instance?.UiElementFocused = false;
        });
    }

    /// <summary>A field whose layout gives none never shows one.</summary>
    public string placeholder { get; set; } = "";
    public string placeholderClassStyle { get; set; } = "UITextField__placeholder";
    public string labelClassStyle { get; set; } = "";
    public bool removeEngineClassStyles { get; set; }
    public bool onlyNumbers { get; set; }
    public bool IsFocused { get; private set; }

    /// <summary>Where only numbers are wanted, anything else is dropped without a word.</summary>
    public override string Value
    {
        get => base.Value;
        set => base.Value = !onlyNumbers || IsOnTheWayToANumber(value) ? value : base.Value;
    }

    public override void SetSilently(string value)
    {
        base.SetSilently(value);
        ShowPlaceholder();
    }

    public void SetPlaceholder(string text)
    {
        placeholder = text;
        uiPlaceholderLabel?.Text = text;
    }

    public void FocusInput() => Input.Focus();

    protected override void OnLoaded()
    {
        if (placeholder.Length == 0) return;
        uiPlaceholderLabel = new(placeholder) { Name = "placeholder-label", Classes = { placeholderClassStyle }, IgnoresPointer = true };
        uiPlaceholderLabel.Style.Width = uiPlaceholderLabel.Style.Height = Diya.Length.Percent(100);
        Input.Add(uiPlaceholderLabel);
        if (labelClassStyle.Length > 0) Input.Classes.Add(labelClassStyle);
        if (removeEngineClassStyles) Input.Classes.Remove("text-field__input");
        ShowPlaceholder();
    }

    /// <summary>A negative one begins with a lone minus sign.</summary>
    static bool IsOnTheWayToANumber(string? text) =>
        text is null or "" or "-" || float.TryParse(text, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number);

    void SetFocused(bool isFocused)
    {
        IsFocused = isFocused;
        ClientAPI.Instance?.UiElementFocused = isFocused;
        // A number that is typed takes the place of the last one, and is not written into it.
        if (isFocused && onlyNumbers) Schedule.Once(SelectAll);
        ShowPlaceholder();
    }

    void ShowPlaceholder() => uiPlaceholderLabel?.Displayed = !IsFocused && Value.Length == 0;
}
