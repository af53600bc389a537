using Qel;

namespace Selvane;

/// <summary>Looks at somebody else. It shows what the client knows of them, and asks nothing of the server.</summary>
public sealed class CanvasOtherCharacterPanel : CanvasWindowBase, IInspectDoor
{
    const string Unknown = "-";

    public CanvasLabel? targetName;

    /// <summary>Each shows the property that <see cref="StatsName"/> has in its place.</summary>
    public List<CanvasLabel> StatsText = [];
    public List<string> StatsName = [];

    /// <summary>Each shows the slot that <see cref="slotName"/> has in its place.</summary>
    public List<CanvasItemDisplay> slots = [];
    public List<string> slotName = [];

    /// <summary>Shows what the window's camera sees.</summary>
    public CanvasPicture? portrait;

    public static CanvasOtherCharacterPanel? Instance { get => field.Live(); private set; }

    public new long Id { get; private set; }

    long IInspectDoor.ShownOid => Id;
    bool IInspectDoor.FollowsChanges => true;

    public void UpdateCharacterData(long id)
    {
        Id = id;
        if (ClientAPI.GetObjectNode(id) is not { } other) return;
        targetName?.Plain = (Translations.Find($"Mobs/{other.Name}") ?? other.Name).ToUpperInvariant();
        foreach (var (label, stat) in StatsText.Zip(StatsName))
            label.Text = other.PropertyExists(stat) ? other.GetProperty(stat).ToString() ?? Unknown : Unknown;
        foreach (var (cell, slot) in slots.Zip(slotName)) cell.SetItemData(ShownItem.WornBy(other, slot), null);
        portrait?.Picture = PreviewStand.OfOther.Film(other);
        Show();
    }

    protected override void Listen(Wiring wiring) { }

    protected override void OnCreated()
    {
        Instance?.DestroyNow();
        Instance = this;
        base.OnCreated();
    }

    protected override void Hidden() => PreviewStand.OfOther.Clear();
}
