using Qel;

namespace Selvane;

/// <summary>Looks at somebody else. It shows what the client knows of them when it opens, and asks nothing of the server.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneOtherCharacterPanel() : UISelvaneFigureWindow("framework/inspect", PreviewStand.OfOther), IInspectDoor
{
    Dictionary<string, UISelvaneItemDisplay> slots = [];

    public new long Id { get; private set; }
    public IReadOnlyDictionary<string, UISelvaneItemDisplay> Slots => slots;

    long IInspectDoor.ShownOid => Id;
    bool IInspectDoor.FollowsChanges => false;

    protected override SelvaneObjectNode? Subject => ClientAPI.GetObjectNode(Id);

    public void UpdateCharacterData(long id)
    {
        var last = Id;
        Id = id;
        // Whoever dresses the figure looks for it by the id.
        if (!ShowFigure(Subject))
        {
            Id = last;
            return;
        }
        uiWindowTitle?.Plain = (Translations.Find($"Mobs/{Subject!.Name}") ?? Subject.Name).ToUpperInvariant();
        UpdateStats(Subject);
        foreach (var (name, slot) in slots)
        {
            var item = ShownItem.WornBy(Subject, name);
            slot.SetItemData(item);
            slot.Need("ghost").Displayed = item is null;
            slot.Tooltip = item is null ? Translations.Say(name) : "";
        }
        Show();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        BindSlots();
        Wiring.Event(EVENTS.SLOTS_UPDATE, BindSlots);
        return true;
    }

    void BindSlots() => slots = FindSlots<UISelvaneItemDisplay>();
}
