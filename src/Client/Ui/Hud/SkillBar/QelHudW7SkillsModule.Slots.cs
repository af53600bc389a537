using Selvane;

namespace Qel;

// The twenty skill slots, counted as their keys are: first the four of the row, then the arcs.
// They stand for 24 actions of the first bar: four for each set of the row, then the arcs'.
public sealed partial class QelHudW7SkillsModule
{
    public const int KeyCount = 20;

    const int RowLength = QelHudW7Skillbar.RowLength;
    /// <summary>Seconds in which a slot takes no second press, whatever either came from.</summary>
    const float RepeatGuard = 0.25f;
    /// <summary>Seconds without a refused press after which the reason is said anew: a player who goes on pressing in a fight has read it.</summary>
    const float ReasonIsKnown = 5;
    const float KeyFlashMs = 90;

    static int s_lastSlot = -1;
    static double s_lastSlotAt = -1;
    static readonly Dictionary<string, double> refusedAt = [];

    readonly Element?[] slots;

    public static string SlotName(int key) => $"slot_{(key < RowLength ? key : key + 1)}";

    /// <summary>The one road from any press to an action.</summary>
    public static void Activate(int action)
    {
        if (action == s_lastSlot && Clock.UnscaledTime - s_lastSlotAt < RepeatGuard) return;
        Stamp(action);
        if (QelDesktopMode.On) Feet.Meet(Happening.PressesSlot);
        if (ActionAt(action) is { actionObject: not null } entry)
        {
            if (entry.actionObject is SelvaneAbility { ReasonToWait: { } reason }) Refuse(reason);
            entry.Activate();
        }
        else if (QelDesktopMode.On) QelDesktopMode.PickSkill(action, s_live?.SlotOf(action));
    }

    static void Refuse(string reason)
    {
        var isKnown = refusedAt.TryGetValue(reason, out var last) && Clock.UnscaledTime - last < ReasonIsKnown;
        refusedAt[reason] = Clock.UnscaledTime;
        if (!isKnown) QelOverlay.PushError(QelOverlay.EKind.Refusal, QelLocalize.T(reason));
    }

    public static SelvaneAction? ActionAt(int action) =>
        Actions.Instance?.PlayerActions is [var first, ..] && action >= 0 && action < first.Count ? first[action] : null;

    public static Picture? IconOf(int action) => IconOf(ActionAt(action));

    public static Picture? IconOf(SelvaneAction? action) => action?.actionObject switch
    {
        SelvaneAbility ability => ability.Icon,
        SelvaneInventoryItem item => item.Icon,
        _ => null,
    };

    /// <summary>Presses the slot of a key. False when there is no such key, or no HUD.</summary>
    public static bool DesktopKey(int key)
    {
        if (key is < 0 or >= KeyCount || s_live is not { } live) return false;
        if (live.slots[key] is { } slot)
        {
            slot.Classes.Add("slot--pressed");
            slot.Schedule.Once(() => slot.Classes.Remove("slot--pressed"), KeyFlashMs);
        }
        Activate(live.ActionOfKey(key));
        return true;
    }

    /// <summary>The action that a key stands for now.</summary>
    /// <param name="slot">Lies on the bar that is meant; without one it is the HUD's.</param>
    public static int DesktopAction(int key, Element? slot = null) =>
        ActionOfKey(key, (QelHudW7Skillbar.Around(slot) ?? s_live?.bar) is { SetB: true });

    public static SelvaneAbility? DesktopAbilityAt(int action) => ActionAt(action)?.actionObject as SelvaneAbility;

    public static void DesktopTarget() => TargetCycle.CycleTarget(Scenes.FindComponent<SelvaneUniversalInput>());

    public void RefreshIcons()
    {
        for (var key = 0; key < RowLength; key++)
        {
            bar.SetRowIcon(key, setB: false, IconOf(ActionOfKey(key, setB: false)));
            bar.SetRowIcon(key, setB: true, IconOf(ActionOfKey(key, setB: true)));
        }
        for (var key = RowLength; key < KeyCount; key++)
        {
            QelHudW7Skillbar.ApplyLiveIcon(slots[key]?.FindByClass("slot__icon"), IconOf(ActionOfKey(key)), gateEmpty: true);
            // The arcs reach far into the view. Where they hold nothing, a finger means the prompt or the ground behind them.
            slots[key]?.IgnoresPointer = ActionAt(ActionOfKey(key)) is not { actionObject: not null } && !QelDesktopMode.On;
        }
        for (var key = 0; key < KeyCount; key++) slots[key]?.Tooltip = ActionAt(ActionOfKey(key))?.actionObject?.name ?? "";
    }

    static int ActionOfKey(int key, bool setB) => key >= RowLength || setB ? key + RowLength : key;

    static void Stamp(int action)
    {
        s_lastSlot = action;
        s_lastSlotAt = Clock.UnscaledTime;
    }

    int ActionOfKey(int key) => ActionOfKey(key, bar.SetB);

    Element? SlotOf(int action) => slots.Where((_, key) => ActionOfKey(key) == action).FirstOrDefault();

    void WireArcSlots(Wiring wiring)
    {
        foreach (var slot in slots.Skip(RowLength).OfType<Button>()) new ArcHold(slot, OnTap, AoeBegin, AoeEnd).Wire(wiring);
    }
}
