using Selvane;

namespace Qel;

// What windows call: show on the pointer's entering or a long press, hide on its leaving.
public sealed partial class QelTooltip
{
    static readonly Vector2 miniOffset = new(18, -46);

    /// <summary>One button below an item's card.</summary>
    public sealed class CardAction(string label, Action? run, bool primary = false, bool enabled = true)
    {
        public string label = label;
        public Action? run = run;
        public bool primary = primary, enabled = enabled, danger;
    }

    /// <summary>A button that takes the card away before it does its work.</summary>
    public static CardAction CardVerb(string label, Action run, bool primary = true, bool enabled = true) => new(label, () =>
    {
        HideForOtherStack();
        run();
    }, primary, enabled);

    /// <param name="templateOnly">The item is only spoken of: it is marked as a preview and compared with nothing.</param>
    public static void ShowItem(SelvaneInventoryItem? item, Element? source, bool templateOnly = false)
    {
        if (item is null) return;
        Instance?.Show(new(item) { TemplateOnly = templateOnly, Worn = templateOnly ? null : ItemCard.FindEquipped(item) }, source);
    }

    /// <param name="avoidElement">What the card should not cover: the window that asks, as a rule.</param>
    public static void ShowItem(SelvaneInventoryItem? item, Element? source, IReadOnlyList<CardAction?>? actions,
        Element? avoidElement = null, SelvaneInventoryItem? compareWith = null, bool noCompare = false)
    {
        if (item is null) return;
        var worn = noCompare ? null : compareWith ?? ItemCard.FindEquipped(item);
        Instance?.Show(new(item) { Worn = worn == item ? null : worn, Actions = actions ?? [] }, source, avoidElement);
    }

    /// <summary>An item that is only spoken of, beside something that its card should not cover.</summary>
    public static void ShowPreview(SelvaneInventoryItem? item, Element? source, Element avoidElement)
    {
        if (item is not null) Instance?.Show(new(item) { TemplateOnly = true }, source, avoidElement);
    }

    /// <summary>A preview that begins with a section of the caller's own.</summary>
    public static void ShowItemWithRows(SelvaneInventoryItem? item, Element? source, string? title,
        IReadOnlyList<KeyValuePair<string, string?>>? rows)
    {
        if (item is not null) Instance?.Show(new(item) { TemplateOnly = true, ExtraTitle = title ?? "", ExtraRows = rows ?? [] }, source);
    }

    public static void ShowAbility(SelvaneAbility? ability, Element? source)
    {
        if (ability is not null) Instance?.ShowAlone(card => AbilityCard.Fill(card, ability), source);
    }

    public static void ShowRecipe(SelvaneCraftingRecipe? recipe, Element? source)
    {
        if (recipe is not null) Instance?.ShowAlone(SimpleCard.Of(recipe).Fill, source);
    }

    public static void ShowSimple(string? title, string? typeLine, string? desc, Picture? icon, Element? source,
        params KeyValuePair<string, string?>[]? rows) =>
        Instance?.ShowAlone(new SimpleCard(title ?? "", typeLine ?? "", desc ?? "", () => icon, rows ?? []).Fill, source);

    public static void ShowMini(string text, Vector2 panelPos)
    {
        if (Instance?.mini is not { } line) return;
        line.Plain = QelLocalize.T(text);
        line.Style.Left = panelPos.X + miniOffset.X;
        line.Style.Top = panelPos.Y + miniOffset.Y;
        line.Displayed = true;
    }

    /// <summary>Shows a line at the right edge of an element, whose panel may have another scale than that of the cards.</summary>
    public static void ShowMini(string text, Element beside)
    {
        if (Instance?.RectOf(beside) is { } area) ShowMini(text, new Vector2(area.Right, area.Centre.Y));
    }

    public static void HideMini() => Instance?.mini.Displayed = false;

    /// <summary>Leaves a card that is pinned or that a press opened.</summary>
    public static void Hide()
    {
        if (Instance is { pinned: false, HoverBlocked: false } host) host.HideNow();
    }

    /// <summary>A window closes, and takes its card along.</summary>
    internal static void LeaveWith(Panel? window)
    {
        if (Instance is { home: { } home } host && home == window) host.HideNow();
    }

    /// <summary>A window fills the screen, and would have the cards of those behind it lie over its own page.</summary>
    internal static void StayOnlyWith(Panel? window)
    {
        if (Instance is { home: { } home } host && home != window) host.HideNow();
    }

    /// <summary>Takes away any card, whosever it is.</summary>
    public static void HideForOtherStack() => Instance?.HideNow();

    void Show(ItemCard content, Element? source, Element? avoidElement = null)
    {
        if (HoverBlocked) return;
        Write(content);
        Present(source, avoidElement, hasVerbs: content.Actions.Count > 0);
    }

    void Write(ItemCard content)
    {
        (lastItem = content).Fill(card);
        compare.Displayed = content.Worn is not null;
        if (content.Worn is { } worn) new ItemCard(worn).FillAsWorn(compare);
    }

    /// <summary>Shows a card without another beside it: only items are compared.</summary>
    void ShowAlone(Action<Card> fill, Element? source)
    {
        lastItem = null;
        compare.Displayed = false;
        fill(card);
        Present(source, null);
    }

    /// <summary>The card stays as the player has made it: pinned, or kept by his press.</summary>
    void OnPeekArrived(long itemOid, int templateId)
    {
        if (!card.Displayed || lastItem?.TellsOfPet(itemOid, templateId) is not true) return;
        Write(lastItem);
        layer.Schedule.AfterLayout(PreparePlacement);
    }
}
