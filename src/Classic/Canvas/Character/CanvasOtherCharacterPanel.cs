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
        foreach (var (cell, slot) in slots.Zip(slotName)) cell.SetItemData(WornBy(other, slot), null);
        ShowBody(other);
        Show();
    }

    protected override void Listen(Wiring wiring) { }

    protected override void OnCreated()
    {
        Instance?.DestroyNow();
        Instance = this;
        base.OnCreated();
    }

    protected override void Hidden() => SelvaneSettings.Instance?.otherCharacterPanelCamera.Live()?.Enabled = false;

    protected override void OnDestroyed()
    {
        if (IsOpen) Hidden();
        base.OnDestroyed();
    }

    static SelvaneInventoryItem? WornBy(SelvaneObjectNode other, string slot)
    {
        var value = $"{slot}DisplayVAL";
        return other.PropertyExists(value) ? ShownItem.Read(other.GetProperty(value).ToString()) : null;
    }

    void ShowBody(SelvaneObjectNode other)
    {
        if (SelvaneSettings.Instance is not { otherCharacterPanelSpawn: { } stand } settings) return;
        if (other.SceneObject?.Get<SelvaneNode>() is not { } node) return;
        CharacterCopy.Show(node, stand, settings.otherCharacterAvatar, body => settings.otherCharacterAvatar = body, mayStandIn: false);
        settings.otherCharacterPanelCamera?.Enabled = true;
        portrait?.Picture = settings.otherCharacterPanelCamera?.Target;
    }
}
