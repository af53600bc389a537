using Qel;

namespace Selvane;

/// <summary>
/// Asks whether the player rolls for an item that the party has found. One is asked for at a time, and each is answered once: silence
/// counts as a roll.
/// </summary>
public sealed class UISelvaneGroupDice : ListeningComponent
{
    const string TimeRemaningPrefix = "Remaining Time";
    const float LookMs = 40;

    readonly Wiring asking = new();
    Element screen = null!;
    UISelvaneItemDisplay uiItemDisplay = null!;
    Label uiRemainingTime = null!;
    UIProgressBar uiProgressBar = null!;
    /// <summary>The corpse of the item on show: the service already knows the next.</summary>
    OID? target;
    /// <summary>By <see cref="Clock.Time"/>.</summary>
    double expiration;

    public bool IsVisible { get; private set; }

    /// <param name="item">When it is not known, the question is asked all the same.</param>
    /// <param name="length">In seconds.</param>
    public void Show(SelvaneInventoryItem? item, double expiration, float length)
    {
        if (item is null) Log.Warning("Selvane item reference is null!", this);
        IsVisible = true;
        this.expiration = expiration;
        // A press that was meant for the item before, or for the world behind the card, answers nothing.
        screen.Meaning = expiration;
        target = SelvaneGroup.Instance?.LootTarget;
        uiItemDisplay.SetItemData(item);
        uiRemainingTime.Text = "";
        (uiProgressBar.Low, uiProgressBar.High) = (0, length);
        screen.Displayed = true;
        asking.Dispose();
        asking.Every(screen, LookMs, CountDown);
        CountDown();
    }

    public void Roll() => Answer(rolls: true);
    public void Pass() => Answer(rolls: false);

    protected override void Listen(Wiring wiring)
    {
        screen = Get<Document>()!.Root!.Need("Screen");
        uiItemDisplay = screen.Need<UISelvaneItemDisplay>("item");
        uiRemainingTime = screen.Need<Label>("time-label");
        uiProgressBar = screen.Need<UIProgressBar>("progress");
        screen.Displayed = false;
        wiring.Click(screen.Need("Roll"), Roll);
        wiring.Click(screen.Need("Pass"), Pass);
        wiring.Event(EVENTS.GROUP_DICE, offer =>
        {
            if (IsVisible || offer.eventArgs is not [var time, var item, ..]
                || !int.TryParse(time, out var seconds) || !int.TryParse(item, out var template)) return;
            Show(Inventory.Instance?.GetItemByTemplateID(template), Clock.Time + seconds, seconds);
        });
        wiring.AtEnd(asking.Dispose);
    }

    void Answer(bool rolls)
    {
        if (!IsVisible) return;
        IsVisible = false;
        asking.Dispose();
        screen.Displayed = false;
        if (rolls) SelvaneGroup.Instance!.Roll(target);
        else SelvaneGroup.Instance!.Pass(target);
    }

    /// <summary>In the last minute only the bar tells how much is left.</summary>
    void CountDown()
    {
        var remaining = expiration - Clock.Time;
        if (remaining > 60) uiRemainingTime.Text = $"{Translations.Say(TimeRemaningPrefix)} {(int)remaining / 60}m";
        uiProgressBar.Value = (float)Math.Max(0, remaining);
        if (remaining <= 0) Roll();
    }

    [StandsIn(Setups.Documents)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/dice", DocumentUi.Notices);
        owner.Add<UISelvaneGroupDice>();
    }
}
