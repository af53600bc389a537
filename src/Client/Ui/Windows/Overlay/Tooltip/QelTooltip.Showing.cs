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

    /// <summary>A preview that begins with a section of the caller's own.</summary>
    public static void ShowItemWithRows(SelvaneInventoryItem? item, Element? source, string? title,
        IReadOnlyList<KeyValuePair<string, string?>>? rows)
    {
        if (item is not null) Instance?.Show(new(item) { TemplateOnly = true, ExtraTitle = title ?? "", ExtraRows = rows ?? [] }, source);
    }

    public static void ShowAbility(SelvaneAbility? ability, Element? source)
    {
        if (ability is null || Instance is not { } host) return;
        AbilityCard.Fill(host.card, ability);
        host.compare.Displayed = false;
        host.Present(source, null, isItem: false);
    }

    public static void ShowMini(string text, Vector2 panelPos)
    {
        if (Instance?.mini is not { } line) return;
        line.Plain = text;
        line.Style.Left = panelPos.X + miniOffset.X;
        line.Style.Top = panelPos.Y + miniOffset.Y;
        line.Displayed = true;
    }

    /// <summary>At the right edge of an element, whose panel may have another scale than that of the cards.</summary>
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

    /// <summary>Takes away any card: its window closes, or another tooltip takes over.</summary>
    public static void HideForOtherStack() => Instance?.HideNow();

    void Show(ItemCard content, Element? source, Element? avoidElement = null)
    {
        if (HoverBlocked) return;
        content.Fill(card);
        compare.Displayed = content.Worn is not null;
        if (content.Worn is { } worn) new ItemCard(worn).FillAsWorn(compare);
        Present(source, avoidElement, isItem: true, hasVerbs: content.Actions.Count > 0);
    }
}
