namespace Qel;

/// <summary>Buttons side by side of which one is on. Which one is for their owner to say, who may refuse a press.</summary>
public sealed class Segments
{
    readonly Element host;

    public Segments(Element host, IReadOnlyList<string> captions, Action<int> pressed)
    {
        this.host = host;
        foreach (var (index, caption) in captions.Index())
        {
            var button = new Button { Classes = { "seg__b" } };
            button.Classes.Set("seg__b--last", index == captions.Count - 1);
            button.Add(new Label(caption) { Classes = { "seg__t" }, IgnoresPointer = true });
            button.Clicked += () => pressed(index);
            host.Add(button);
        }
    }

    public void Mark(int chosen)
    {
        foreach (var (index, button) in host.Children.Index()) button.Classes.Set("seg__b--on", index == chosen);
    }
}
