/*
 * Both buttons move an index round the list, and the object at that index replaces the one
 * selected before.
 */
namespace Selvane;

/// <summary>Shows one of several things, and leads round them with two buttons.</summary>
public sealed class ObjectSelector : Component
{
    public List<SceneObject?> objectsToSelect = [];
    public int currentIndex;
    public CanvasButton? nextButton, prevButton;

    public SceneObject? selectedObject { get; private set; }

    public void NextObject() => Go(1);
    public void PreviousObject() => Go(-1);

    public void SelectObject(int index)
    {
        if (index < 0 || index >= objectsToSelect.Count) return;
        // Only the last selected object is switched off, so the others in the list have to be
        // inactive from the beginning.
        selectedObject.Live()?.Active = false;
        selectedObject = objectsToSelect[index];
        selectedObject.Live()?.Active = true;
    }

    protected override void OnStarted()
    {
        SelectObject(currentIndex);
        nextButton?.Clicked += NextObject;
        prevButton?.Clicked += PreviousObject;
    }

    protected override void OnDestroyed()
    {
        nextButton?.Clicked -= NextObject;
        prevButton?.Clicked -= PreviousObject;
    }

    void Go(int step)
    {
        if (objectsToSelect.Count == 0) return;
        // Adding the count keeps the remainder from going negative: of 3 objects, a step back from
        // 0 gives (0 - 1 + 3) % 3 = 2.
        currentIndex = (currentIndex + step + objectsToSelect.Count) % objectsToSelect.Count;
        SelectObject(currentIndex);
    }
}
