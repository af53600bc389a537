namespace Tests.Documents;

/// <summary>A panel to try documents on; its units are pixels.</summary>
static class Stage
{
    /// <summary>The body starts within a frame, so that each awaited frame shows what was done before.</summary>
    public static void Show(Func<Game, Element, Task> body, string sheet = "", EngineOptions? options = null) => Play(async game =>
    {
        await game.Frames();
        var panel = new Panel { Scaling = PanelScaling.Constant };
        panel.Root.AddSheet(StyleSheet.Parse(sheet));
        await body(game, panel.Root);
    }, options);

    /// <summary>Adds an element with classes.</summary>
    public static Element Put(this Element parent, string classes = "")
    {
        var element = new Element();
        element.Classes.AddAll(classes);
        parent.Add(element);
        return element;
    }
}
