namespace Tests.Canvases;

/// <summary>A canvas of 1280 × 720 pixels with the elements that a test writes.</summary>
sealed class Board(string elements)
{
    public SceneObject Root { get; } = CanvasLayouts.Parse($"""<CanvasLayout><Box name="Board"><Canvas/>{elements}</Box></CanvasLayout>""").Make();

    public CanvasBox this[string name] => Root.FindFirst(name)!.Box!;

    public T Get<T>(string name) where T : class => this[name].Get<T>()!;
}
