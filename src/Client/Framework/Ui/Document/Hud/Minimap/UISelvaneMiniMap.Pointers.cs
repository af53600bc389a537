namespace Selvane;

// The player's own mark: a click on the large map sets it, a click on the mark takes it away.
public sealed partial class UISelvaneMiniMap
{
    /// <summary>In layout units: so near to a mark, a click means it.</summary>
    const float Near = 24;
    const float PointerSize = 28;

    static readonly Colour playerColor = Colour.Parse("#FFD878");

    public bool AllowMapMarks = true, AllowMultipleMarks;

    readonly List<SceneObject> pointers = [];

    public void SetPointMark(Vector3 Position)
    {
        if (!AllowMapMarks) return;
        if (!AllowMultipleMarks) pointers.ToList().ForEach(Remove);
        var pointer = new SceneObject("Map pointer", Object) { Position = Position };
        pointers.Add(pointer);
        pointer.Add<UISelvaneMiniMapItem>(static mark =>
        {
            mark.Icon = Resources.Load<Picture>("icon/Bullseye");
            mark.IconColor = playerColor;
            mark.Size = PointerSize;
        });
    }

    void WirePointers(Wiring wiring) => wiring.On<Click>(mapImage, click =>
    {
        if (!isFullScreen) return;
        // The second click of a double one would take the mark away again.
        Router.CountOnce();
        var at = click.LocalPosition;
        if (pointers.Find(pointer => Vector2.Distance(View.DiscPoint(pointer.Position), at) < Near) is { } old) Remove(old);
        else SetPointMark(View.WorldAt(at));
    });

    void Remove(SceneObject pointer)
    {
        pointers.Remove(pointer);
        pointer.Destroy();
    }
}
