namespace Qel;

/// <summary>The scene's one holder of drags; a second removes its object. No played scene has it: elements drag themselves.</summary>
public sealed class DragManager : Component
{
    public static DragManager? Instance { get => field.Live(); private set; }

    protected override void OnCreated()
    {
        if (Instance is null) Instance = this;
        else Object.Destroy();
    }
}
