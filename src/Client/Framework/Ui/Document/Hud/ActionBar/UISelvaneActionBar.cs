using Qel;

namespace Selvane;

/// <summary>A bar of slots for abilities and items, each with a key of its own.</summary>
public class UISelvaneActionBar : ListeningComponent
{
    /// <summary>The bar that it shows, unless it always shows the one that is in use.</summary>
    public int barNum;
    public bool mainActionBar = true;
    /// <summary>By slot, as in the usual HUD: there the fifth to the eighth lie behind the first four. Those beyond its end have none.</summary>
    public Key[] activateKeys =
        [.. QelDesktopMode.SkillKeys[..4], Key.None, Key.None, Key.None, Key.None, .. QelDesktopMode.SkillKeys[4..]];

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
        var root = uiDocument!.Root!;
        slots = [.. root.FindAll<UISelvaneActionBarSlot>().Select((_, number) => root.Need<UISelvaneActionBarSlot>($"slot-{number}"))];
        foreach (var (number, slot) in slots.Index()) (slot.slotNum, slot.activateKey) = (number, activateKeys.ElementAtOrDefault(number));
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
        if (mainActionBar) sprint.Read();
        slots.ForEach(static slot => slot.ReadKey());
    }

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/action-bar", DocumentUi.Hud);
        owner.Add<UISelvaneActionBar>();
    }
}
