using Qel;

namespace Selvane;

/// <summary>A bar of slots for abilities and items, each with a key of its own.</summary>
public class UISelvaneActionBar : ListeningComponent
{
    /// <summary>The bar that it shows, unless it always shows the one that is in use.</summary>
    public int barNum;
    public bool mainActionBar = true;
    /// <summary>By slot. Those beyond its end have none.</summary>
    public Key[] activateKeys = QelDesktopMode.SkillKeys;

    readonly SprintKey sprint = new();
    List<UISelvaneActionBarSlot> slots = [];

    public Document? uiDocument => field ??= Get<Document>();
    public IReadOnlyList<UISelvaneActionBarSlot> Slots => slots;

    public void UpdateActions()
    {
        if (Actions.Instance is not { PlayerActions: { Count: > 0 } bars } actions) return;
        if (mainActionBar) barNum = actions.MainActionBar;
        var entries = bars.ElementAtOrDefault(barNum) ?? [];
        foreach (var slot in slots) slot.UpdateActionData(entries.ElementAtOrDefault(slot.slotNum), barNum);
    }

    protected override void Listen(Wiring wiring)
    {
        slots = uiDocument!.Root!.FindAll<UISelvaneActionBarSlot>();
        foreach (var (place, slot) in slots.Index()) (slot.slotNum, slot.activateKey) = (place, activateKeys.ElementAtOrDefault(place));
        SelvaneSettings.Instance?.AddActionBar(this);
        wiring.Events([EVENTS.ACTION_UPDATE, EVENTS.INVENTORY_UPDATE, EVENTS.ABILITY_UPDATE], UpdateActions);
        wiring.AtEnd(() =>
        {
            if (QelSafeClient.HasPlayer) sprint.End();
            SelvaneSettings.Instance?.RemoveActionBar(this);
            slots.ForEach(slot => slot.TakeDown());
        });
        UpdateActions();
    }

    protected override void OnFrame()
    {
        sprint.Read();
        slots.ForEach(static slot => slot.ReadKey());
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/action-bar", DocumentUi.Hud);
        owner.Add<UISelvaneActionBar>();
    }
}
