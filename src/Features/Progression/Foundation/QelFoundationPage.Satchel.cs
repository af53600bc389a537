using Selvane;
using static Qel.QelFoundationClient;

namespace Qel;

// The materials that the player carries, each with its item's card on a tap.
public sealed partial class QelFoundationPage
{
    const string NoMaterialsLine = "YOU OWN NO FOUNDATION MATERIALS", NoLedgerLine = "THE SERVER NAMED NO MATERIALS";

    /// <summary>All stacks of one material.</summary>
    sealed record Holding(SelvaneInventoryItem Item, int Count)
    {
        public int Template => Item.templateId;
        public MaterialDef? Material => MaterialRegistry.GetValueOrDefault(Template);
    }

    Holding[] satchelItems = [];
    KeyedList<int, Holding> satchelStrip = null!;
    /// <summary>The cell whose card is open.</summary>
    Element? tipCell;
    /// <summary>The press that becomes a click has closed the card already, so the click must know what was open before.</summary>
    Element? tipCellAtThePress;

    static bool IsFoundationMaterial(int template) => template > 0
        && (MaterialRegistry.ContainsKey(template) || Slots.Any(slot => slot.matTemplateId == template || slot.fosTemplateId == template));

    static bool KnowsMaterials() => MaterialRegistry.Count > 0 || Slots.Any(static slot => slot.matTemplateId > 0 || slot.fosTemplateId > 0);

    static Picture? IconOf(int template) => Inventory.Instance?.GetItemByTemplateID(template)?.Icon;

    void BuildSatchel(Wiring wiring)
    {
        var strip = host.Need<ScrollView>("fd_satchel");
        QelDragScroll.Enable(strip);
        satchelStrip = new(strip, MakeCell, static holding => holding.Template, ShowHolding)
        {
            SelectedClass = null,
            Empty = host.Need("fd_satchel_none"),
            Clicked = (holding, _) => ToggleTip(holding),
        };
        wiring.On<PointerDown>(host, OnPagePointerDown, Way.Down);

        static Element MakeCell() => Layout.Need("kit/cell").CreateOne();
    }

    static void ShowHolding(Element cell, Holding holding)
    {
        cell.Classes.Add($"k-cell--{Rarity.OfQuality(holding.Item.quality)}");
        cell.Need<Label>("count").Text = $"{holding.Count}";
        LateIcon.Show(cell.Need("icon"), () => holding.Item.Icon);
    }

    void ScanBags() => satchelItems = [.. ByFamilyThenTier(
        from item in Inventory.Instance?.CarriedItems ?? []
        where IsFoundationMaterial(item.templateId)
        group item by item.templateId into stacks
        select new Holding(stacks.Last(), stacks.Sum(static stack => Math.Max(1, stack.count))))];

    /// <summary>Sorts the materials. Those that the server has not registered come last.</summary>
    static IEnumerable<Holding> ByFamilyThenTier(IEnumerable<Holding> holdings) => holdings
        .OrderBy(static one => one.Material?.family is { Length: > 0 } family ? family : "z", StringComparer.Ordinal)
        .ThenBy(static one => one.Material?.tier ?? 99);

    void RefreshSatchel()
    {
        Write("fd_satchel_count", !Ready ? Unknown : satchelItems.Length == 1 ? "1 MATERIAL" : $"{satchelItems.Length} MATERIALS");
        Write("fd_satchel_none", !Ready ? AwaitingLine : KnowsMaterials() ? NoMaterialsLine : NoLedgerLine);
        if (!satchelItems.Select(Signature).SequenceEqual(satchelStrip.Items.Select(Signature))) HideTip();
        satchelStrip.Show(satchelItems);

        static (int, int) Signature(Holding holding) => (holding.Template, holding.Count);
    }

    void OnPagePointerDown(PointerDown press)
    {
        tipCellAtThePress = QelTooltip.Visible ? tipCell : null;
        HideTip();
    }

    void ToggleTip(Holding holding)
    {
        QelUIAudio.Tick();
        var cell = satchelStrip.RowOf(holding.Template);
        var wasOpen = cell == (tipCellAtThePress ?? tipCell);
        tipCellAtThePress = null;
        HideTip();
        if (wasOpen) return;
        QelTooltip.ShowItem(holding.Item, tipCell = cell);
        ArmTipCatcher(true);
    }

    void HideTip()
    {
        ArmTipCatcher(false);
        if (tipCell is null) return;
        tipCell = null;
        QelTooltip.HideForOtherStack();
    }

    /// <summary>
    /// Switches the sheet over the page that takes the press which closes a card, so that nothing behind it acts on that.
    /// </summary>
    void ArmTipCatcher(bool on) => host.Find("FoundationTipCatcher")?.Displayed = on;
}
