using System.Globalization;

namespace Diya;

/// <summary>A text field for a whole number. While something else is written, it keeps the last number.</summary>
public class IntegerField : TextField
{
    int number;

    public IntegerField()
    {
        Classes.Add("integer-field");
        Keypad = Keypad.Numbers;
        SetNumberSilently(0);
        On<ValueChange<string>>(change => Read(change.Value));
        On<FocusOut>(_ => SetSilently(Write(number)));
    }

    public int Low { get; set; } = int.MinValue;
    public int High { get; set; } = int.MaxValue;

    /// <summary>Setting it tells listeners of <see cref="ValueChange{T}"/> with an int.</summary>
    public int Number
    {
        get => number;
        set
        {
            var before = number;
            SetNumberSilently(value);
            if (number != before) Send(ValueChange<int>.Of(before, number));
        }
    }

    public void SetNumberSilently(int value)
    {
        number = Math.Clamp(value, Low, High);
        SetSilently(Write(number));
    }

    void Read(string text)
    {
        if (!int.TryParse(text.Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var read)) return;
        var before = number;
        // What is written stays as it is until the player is done: "1" may be on its way to "15".
        number = Math.Clamp(read, Low, High);
        if (number != before) Send(ValueChange<int>.Of(before, number));
    }

    static string Write(int value) => value.ToString(CultureInfo.InvariantCulture);
}
