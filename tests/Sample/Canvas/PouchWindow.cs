using Selvane;

namespace Sample;

/// <summary>
/// A canvas window for the first places of the bag. One of the game would have its layout in content/canvas/windows, and need no
/// making.
/// </summary>
public sealed class PouchWindow : CanvasWindowBase
{
    const int Places = 18;

    public SceneObject grid = null!;
    public PouchSlot cellPrefab = null!;
    public CanvasLabel room = null!;

    public List<PouchSlot> Slots { get; } = [];

    protected override bool KeyWasPressed => Router.Take(Key.F9);

    public static PouchWindow Make()
    {
        using var text = new StreamReader(typeof(PouchWindow).Assembly.GetManifestResourceStream("pouch.xml")!);
        return CanvasLayouts.Parse(text.ReadToEnd(), "pouch").Make(Scenes.Find("CanvasWindows")).Get<PouchWindow>()!;
    }

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.INVENTORY_UPDATE, Fill);
    protected override void Shown() => Fill();

    void Fill()
    {
        if (!IsOpen || Inventory.Instance?.GetBagData(0) is not { } bag) return;
        while (Slots.Count < Places) Slots.Add(cellPrefab.Object.Copy(grid).Get<PouchSlot>()!);
        foreach (var (place, slot) in Slots.Index()) slot.Show(place, bag.items.GetValueOrDefault(place));
        room.Text = $"{bag.items.Count} / {bag.numSlots}";
    }
}
