using Qel;

namespace Selvane;

/// <summary>The canvas card for an item, an ability or a recipe, with two more beside it. It goes with the element that it describes.</summary>
[Needs(typeof(CanvasGroup))]
public sealed partial class CanvasTooltip : ListeningComponent, IMeaningful
{
    /// <summary>Among the layers that Escape closes: below the questions, above the player's target.</summary>
    const float EscapeOrder = 34000;

    public CanvasTooltipCard main = null!;
    public CanvasTooltipCard? additionalTooltip, additionalTooltip2;
    public SceneObject? attributeRow, resourceRow, attributeTitle, socketRow, separator;
    public VelmoorRarityFrame? rarityFrame;

    SceneObject? target;
    bool showing;
    double pinnedAt;

    public static CanvasTooltip? Instance { get => field.Live(); private set; }

    public bool IsVisible => showing;

    /// <summary>A click has opened it. Then it takes the pointer and outlasts its leaving, until a press elsewhere or Escape.</summary>
    public bool IsPinned
    {
        get;
        set
        {
            if (!field) pinnedAt = Clock.UnscaledTime;
            field = value && showing;
            TakeOrLeavePointer();
        }
    }

    /// <summary>Builds the rows that were queued, and stands beside the target.</summary>
    public void Show(SceneObject? target)
    {
        QelTooltip.HideForOtherStack();
        SelvaneUIUtility.BringToFront(Object);
        // Only a clicked item has buttons.
        Get<ItemOption>()?.Hide();
        Get<CanvasGroup>()!.Shown = true;
        main.Build();
        showing = true;
        this.target = target;
        IsPinned = false;
        placementRoutine?.Stop();
        placementRoutine = StartRoutine(PlaceAfterLayout(target));
    }

    public void Hide()
    {
        QelTooltip.Hide();
        PutAway();
    }

    /// <summary>For a pointer that leaves what it has pointed at.</summary>
    public void HideUnlessPinned()
    {
        if (!IsPinned) Hide();
    }

    internal static bool CanBeSeen(SceneObject? element) => element is { ActiveInTree: true, Box: null or { DrawnOpacity: > 0 } };

    protected override void OnCreated()
    {
        if (Instance is null) Instance = this;
        else Object.Destroy();
        PutAway();
    }

    protected override void Listen(Wiring wiring) => wiring.Escape(EscapeOrder, () =>
    {
        if (!IsPinned) return false;
        Hide();
        return true;
    });

    protected override void OnFrame()
    {
        if (showing && (!CanBeSeen(target) || IsPinned && WasPressedElsewhere)) Hide();
        if (IsPinned) TakeOrLeavePointer();
    }

    /// <summary>Cards may have no room but on their target. They leave it the pointer, and also the second half of a double click.</summary>
    void TakeOrLeavePointer()
    {
        var isTooSoon = Clock.UnscaledTime - pinnedAt < CanvasSelvaneActivatable.DOUBLE_CLICK_THRESHOLD
            && target.Live()?.Box?.Covers(Input.Pointer) == true;
        foreach (var card in (ReadOnlySpan<CanvasTooltipCard?>)[main, additionalTooltip, additionalTooltip2])
            card?.Get<CanvasGroup>()!.BlocksPointer = IsPinned && !isTooSoon;
    }

    bool WasPressedElsewhere =>
        (Input.WasPressed(Key.Mouse0) || Input.WasPressed(Key.Mouse1)) && !Object.Holds((Router.Pick(Input.Pointer) as CanvasBox)?.Object);

    static void ShowCard(CanvasTooltipCard? card)
    {
        card?.Object.Active = true;
        card?.Build();
    }

    void PutAway()
    {
        placementRoutine?.Stop();
        placementRoutine = null;
        RestoreFittedViewport();
        Get<ItemOption>()?.Hide();
        Get<CanvasGroup>()!.Shown = showing = IsPinned = false;
        additionalTooltip?.Object.Active = false;
        additionalTooltip2?.Object.Active = false;
        rarityFrame?.Clear();
    }
}
