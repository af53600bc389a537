/*
 * Lets an administrator ask for experience, items, currency and skills, and pick what is meant
 * from one shared chooser. A select button calls Choose, which opens the kind in the model and
 * fills the list; a click on a row hands the entry to the model and writes the returned text on
 * that select button. The Get buttons then send only a count, as the model knows the choice. Icons
 * load in batches through the model's chains, each answer asking for the next.
 */
using Qel;

namespace Selvane;

// What an administrator can be given, the chooser for it, and the loading of icons.
public sealed partial class UISelvaneAdminPanel
{
    const float ChoiceHeight = 65;

    /// <summary>In the order of <see cref="AdminChooseType"/>. What was chosen stands on them.</summary>
    static readonly string[] chooseButtons = ["button-currency-select", "button-item-select", "button-skill-select", "button-weather-profile"];

    /// <summary>The kinds of icons by their words in the names of elements.</summary>
    static readonly string[] iconKinds = ["item", "skill", "currency"];

    /// <summary>
    /// The rows on show. BindRow looks entries up here by index, so this has to change together
    /// with the list's Items, as UpdateChooseList does.
    /// </summary>
    List<CatalogEntry> choices = [];

    /// <summary>
    /// A batch below 1, or text that gives no number, falls back to the usual size: "20" gives 20,
    /// "0" gives IconChain.UsualBatch.
    /// </summary>
    int Batch => Text("number-icon").AsInt() is >= 1 and var batch ? batch : IconChain.UsualBatch;

    public void GetExperience() => AdminPanelModel.GetExperience(Text("Text-Experience"));
    public void GenerateItem() => Get(AdminChooseType.Item, "field-item", whenEmpty: 0);
    public void GetCurrency() => Get(AdminChooseType.Currency, "field-currency", whenEmpty: 1);
    public void GainSkill() => Get(AdminChooseType.Skill, "field-skill", whenEmpty: 0);

    public void ChooseCurrency() => Choose(AdminChooseType.Currency);
    public void ChooseItem() => Choose(AdminChooseType.Item);
    public void ChooseSkill() => Choose(AdminChooseType.Skill);
    public void ChooseWeatherProfile() => Choose(AdminChooseType.Weather);
    public void ChoosePanelClose() => Need<Element>("Choose-panel").Displayed = false;

    void RegisterGains()
    {
        Click("Button-Experience", GetExperience);
        Click("button-item", GenerateItem);
        Click("button-currency", GetCurrency);
        Click("button-skill", GainSkill);
        // The button's index is cast to the kind, so a new kind needs its button at the same place
        // in chooseButtons.
        foreach (var (type, button) in chooseButtons.Index()) Click(button, () => Choose((AdminChooseType)type));

        Wiring.On<ValueChange<string>>(Need<TextField>("choose-search-field"), _ => UpdateChooseList());
        Wiring.Click(Need<Element>("Choose-panel").Need<Button>("Window-close-button"), ChoosePanelClose);
        var list = Need<ListView>("choose-list-view");
        list.RowHeight = ChoiceHeight;
        list.MakeRow = MakeRow;
        list.BindRow = BindRow;

        foreach (var (place, chain) in model.Icons.Index())
        {
            Click($"button-load-icon-{iconKinds[place]}", () => ToggleLoading(chain));
            Wiring.Event(chain.Answered, () =>
            {
                // This comes before the visibility check, so that loading goes on while the window
                // is hidden. Batch is read anew, so a changed number counts from the next request.
                chain.GoOn(Batch);
                if (!IsVisible) return;
                ShowIconCounts();
                // Only icons of the kind that the chooser has open can change its rows.
                if (chain.Answered != model.IconEvent) return;
                model.RefreshIcons();
                list.Refresh();
            });
        }
    }

    void Get(AdminChooseType type, string field, int whenEmpty)
    {
        // An empty field counts as 0 for items and skills and as 1 for currency. Where AsInt gives
        // null, nothing is sent.
        if ((Text(field).Length == 0 ? whenEmpty : Text(field).AsInt()) is { } count) model.Get(type, count);
    }

    void Choose(AdminChooseType type)
    {
        // Another kind starts with an empty search, while the same kind keeps its last one. The
        // comparison has to come before model.Open, and the list is filled once, at the end.
        if (type != model.chooseType) Need<TextField>("choose-search-field").SetSilently("");
        model.Open(type);
        Need<Label>("choose-title").Text = model.Title;
        Need<Element>("Choose-panel").Displayed = true;
        Need<TextField>("choose-search-field").Focus();
        UpdateChooseList();
    }

    void UpdateChooseList()
    {
        choices = model.Choices(Text("choose-search-field"));
        var list = Need<ListView>("choose-list-view");
        list.Items = choices;
        list.ScrollTo(0);
    }

    static Element MakeRow()
    {
        var row = (Button)Layout.Need("framework/admin-choice").CreateOne();
        // The handler is added once per row and looks up UserData at the click, so binding the row
        // again replaces the action instead of adding a second.
        row.Clicked += () => (row.UserData as Action)?.Invoke();
        return row;
    }

    void BindRow(Element row, int index)
    {
        var entry = choices[index];
        row.Need("choose-slot-panel").Displayed = model.chooseType != AdminChooseType.Weather;
        row.Need<Label>("choose-item-name").Plain = $"{entry.Name}  #{entry.IdText}";
        row.Need("choose-item-icon").Style.BackgroundImage = model.IconOf(entry);
        row.UserData = (Action)(() =>
        {
            ChoosePanelClose();
            Need<Button>(chooseButtons[(int)model.chooseType]).Text = model.Choose(entry);
        });
    }

    void ToggleLoading(IconChain chain)
    {
        // With no count yet, or with all loaded, a press starts nothing: 40 of 100 starts the
        // chain, 100 of 100 does not.
        if (chain.IsRunning) chain.Stop();
        else if (chain.Count is var (loaded, total) && loaded < total) chain.Start(Batch);
        ShowIconCounts();
    }

    void ShowIconCounts()
    {
        foreach (var (place, chain) in model.Icons.Index())
        {
            // A null Count does not match the pattern and shows as "-".
            Need<Label>($"{iconKinds[place]}-icon-loaded").Text = chain.Count is var (loaded, total) ? $"{loaded} / {total}" : "-";
            Need<Button>($"button-load-icon-{iconKinds[place]}").Text = chain.IsRunning ? "STOP" : "LOAD";
        }
    }
}
