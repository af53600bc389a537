namespace Qel;

/// <summary>The small pieces of which the card of a talk is made.</summary>
static class TalkKit
{
    /// <summary>For a label that takes no room while it has nothing to say.</summary>
    public static void Write(this Label label, string text)
    {
        label.Plain = QelLocalize.T(text);
        label.Displayed = text.Length > 0;
    }

    /// <summary>A label for what the server wrote, whose tags are not read.</summary>
    public static Label Quote(string text, string classes)
    {
        var label = Pieces.Word("", classes);
        label.Plain = QelLocalize.T(text);
        return label;
    }

    public static Element Tappable(string classes, Action<Element> tap)
    {
        var element = new Element();
        element.Classes.AddAll(classes);
        element.On<Click>(click =>
        {
            click.Stop();
            tap(element);
        });
        return element;
    }

    /// <summary>Gives how many there are. An empty holder takes no room.</summary>
    public static int ShowAny(this Element holder, IEnumerable<Element> parts)
    {
        holder.Refill(parts);
        holder.Displayed = holder.Children.Count > 0;
        return holder.Children.Count;
    }
}
