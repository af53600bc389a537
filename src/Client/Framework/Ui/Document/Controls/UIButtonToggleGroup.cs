namespace Selvane;

/// <summary>A row of buttons of which one is on: tabs or choices. The layout or the window names them, with commas in between.</summary>
public class UIButtonToggleGroup : Element
{
    public event Action<int>? OnItemIndexChanged;

    public string itemClassName { get; set; } = "k-tab";
    public string selectedItemClassName { get; set; } = "k-tab--on";
    public string Items { get; set; } = "Item1,Item2";
    public Colour BackgroundColorNormal { get; set; }
    public Colour TextColorNormal { get; set; }
    public Colour BackgroundColorChecked { get; set; }
    public Colour TextColorChecked { get; set; }
    /// <summary>Whether none may be on.</summary>
    public bool CanDeselect { get; set; }
    /// <summary>The one that is on at first; -1 for none.</summary>
    public int DefaultItemIndex { get; set; } = -1;

    /// <summary>The last one chosen.</summary>
    public int ItemIndex { get; private set; } = -1;
    public List<UIButtonToggle> listofItems { get; } = [];

    /// <summary>Where the buttons stand.</summary>
    protected virtual Element Header => this;

    /// <param name="buttonNames">A text is a term of the player's language, or stands as it is. Blanks around it count.</param>
    public virtual void CreateButtons(string buttonNames)
    {
        Items = buttonNames;
        foreach (var button in listofItems) button.RemoveFromParent();
        listofItems.Clear();
        foreach (var (place, text) in (buttonNames.Length > 0 ? buttonNames.Split(',') : []).Index())
        {
            var button = MakeButton(place, text);
            listofItems.Add(button);
            Header.Add(button);
        }
    }

    /// <summary>The nearest that there is.</summary>
    /// <param name="notify">Whether <see cref="OnItemIndexChanged"/> is told, also of the one that was on already.</param>
    public virtual void Set(int index, bool notify)
    {
        ItemIndex = listofItems.Count == 0 ? -1 : Math.Clamp(index, CanDeselect ? -1 : 0, listofItems.Count - 1);
        foreach (var (place, button) in listofItems.Index()) button.IsOn = place == ItemIndex;
        ShowSelection();
        if (notify && ItemIndex >= 0) OnItemIndexChanged?.Invoke(ItemIndex);
    }

    protected virtual void ShowSelection() { }

    protected override void OnLoaded() => CreateButtons(Items);

    UIButtonToggle MakeButton(int place, string text)
    {
        var button = new UIButtonToggle
        {
            Name = $"Item {place + 1}",
            ViewKey = $"{place}",
            Text = text,
            Classes = { itemClassName },
            Focusable = false,
            SelectedClassName = selectedItemClassName,
            BackgroundColorNormal = BackgroundColorNormal,
            TextColorNormal = TextColorNormal,
            BackgroundColorChecked = BackgroundColorChecked,
            TextColorChecked = TextColorChecked,
            IsOn = place == DefaultItemIndex,
        };
        button.Clicked += () => Set(place, notify: true);
        return button;
    }
}
