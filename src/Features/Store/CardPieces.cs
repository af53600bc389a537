namespace Qel;

/// <summary>Short ways to build the cards that are made anew at every paint.</summary>
static class CardPieces
{
    /// <param name="classes">With spaces between them.</param>
    /// <param name="children">Null ones are left out.</param>
    public static Element New(string classes, params IEnumerable<Element?> children)
    {
        var element = new Element();
        element.Classes.AddAll(classes);
        foreach (var child in children.OfType<Element>()) element.Add(child);
        return element;
    }

    /// <summary>A label that lets the pointer through and reads no markup.</summary>
    public static Label Text(string text, string classes)
    {
        var label = new Label { RichText = false, Text = text, IgnoresPointer = true };
        label.Classes.AddAll(classes);
        return label;
    }

    extension<T>(T element) where T : Element
    {
        public T With(string state, bool on = true)
        {
            element.Classes.Set(state, on);
            return element;
        }

        /// <summary>A click ticks, acts, and is not also one on what holds the element.</summary>
        public T Tapped(Action act)
        {
            element.On<Click>(click =>
            {
                click.Stop();
                QelUIAudio.Tick();
                act();
            });
            return element;
        }
    }
}
