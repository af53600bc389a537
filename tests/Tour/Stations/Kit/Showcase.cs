/// <summary>A screen of dark cards, each with one exhibit and its name.</summary>
sealed class Showcase
{
    readonly Element all = KitStations.Open("gallery").Root!.Find("all")!;

    public Showcase(bool wide = false) => all.Classes.Set("ga--wide", wide);

    /// <summary>Adds a card with a plain shape on it: "disc", "panel", "pill", "bar" …</summary>
    public Element Add(string name, string shape) => Add(name, new Element { Classes = { "ga__" + shape } });

    public Element Add(string name, Element exhibit)
    {
        var card = new Element { Classes = { "k-card", "ga__card" } };
        var floor = new Element { Classes = { "ga__floor" } };
        floor.Add(exhibit);
        card.Add(floor);
        card.Add(new Label(name) { Classes = { "t-label" } });
        all.Add(card);
        return exhibit;
    }

    public static Element Put(Element parent, string shape)
    {
        var part = new Element { Classes = { "ga__" + shape } };
        parent.Add(part);
        return part;
    }

    public void Clear() => all.Clear();
}
