namespace Diya;

/// <summary>A text that is only read.</summary>
public class Label : TextElement
{
    public Label() { }
    public Label(string text) => Text = text;
}
