namespace Selvane;

/// <summary>Tabs with a page for each, of which the chosen one is shown.</summary>
public class UIButtonToggleGroupPanel : UIButtonToggleGroup
{
    readonly Element header = new() { Name = "header-button-panel", Classes = { "UI-BTGP__header" } };
    readonly Element container = new() { Name = "container", Classes = { "UI-BTGP__container" } };

    public UIButtonToggleGroupPanel()
    {
        Add(header);
        Add(container);
    }

    public int headerButtonHeight { get; set; } = 80;
    /// <summary>For pages that scroll; set before the buttons are made.</summary>
    public bool ContentWithScroll { get; set; }
    public List<Element> contentPanels { get; } = [];

    protected override Element Header => header;

    public void SelectPanel(int index) => Set(index, notify: true);

    public void AddItem(Element e, int containerIndex) => contentPanels[containerIndex].Add(e);

    /// <summary>The pages are new, and none shows before one is selected.</summary>
    public override void CreateButtons(string buttonNames)
    {
        header.Style.Height = headerButtonHeight;
        base.CreateButtons(buttonNames);
        container.Clear();
        contentPanels.Clear();
        foreach (var button in listofItems)
        {
            var page = ContentWithScroll ? new ScrollView() : new Element();
            page.Name = "content-" + button.Name;
            page.Displayed = false;
            page.Classes.Add("UI-BTGP__panel");
            contentPanels.Add(page);
            container.Add(page);
        }
    }

    protected override void ShowSelection()
    {
        foreach (var (place, page) in contentPanels.Index()) page.Displayed = place == ItemIndex;
    }
}
