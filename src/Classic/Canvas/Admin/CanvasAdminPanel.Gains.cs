/*
 * Lets an administrator choose an item, currency, skill or weather in one shared chooser, ask for
 * gains and load icons in batches. Choose opens the chooser for a kind, and a click on an entry
 * reaches Take, which closes it and writes the choice on that kind's button. Get then hands the
 * count from the kind's field to the model. Icon loading runs apart from this: every answer to a
 * chain leads to its next step.
 */
using Qel;

namespace Selvane;

// What an administrator can be given, the chooser for it, and the loading of icons.
public sealed partial class CanvasAdminPanel
{
    public CanvasField expField = null!, itemCountField = null!, currencyCountField = null!, skillCountField = null!;
    /// <summary>In the order of <see cref="AdminChooseType"/>. What was chosen stands on them.</summary>
    public List<CanvasButton> chooseButtons = [];

    public SceneObject choosePanel = null!;
    public CanvasLabel chooseTitle = null!;
    public CanvasField filterInputField = null!;
    public CanvasLongList chooseList = null!;

    public CanvasField iconLoadPartCountField = null!;
    /// <summary>The texts of items, skills and currencies.</summary>
    public List<CanvasLabel> iconCountTexts = [], iconLoadCaptions = [];

    /// <summary>
    /// A field with 25 gives 25; 0, a negative number or text without a number falls back to the
    /// usual batch.
    /// </summary>
    int Batch => iconLoadPartCountField.Text.AsInt() is >= 1 and var batch ? batch : IconChain.UsualBatch;

    public void GetExperience() => AdminPanelModel.GetExperience(expField.Text);
    public void GenerateItem() => Get(AdminChooseType.Item, itemCountField);
    public void GetCurrency() => Get(AdminChooseType.Currency, currencyCountField);
    public void GainSkill() => Get(AdminChooseType.Skill, skillCountField);

    public void ChooseCurrency() => Choose(AdminChooseType.Currency);
    public void ChooseItem() => Choose(AdminChooseType.Item);
    public void ChooseSkill() => Choose(AdminChooseType.Skill);
    public void ChooseWeatherProfile() => Choose(AdminChooseType.Weather);

    /// <summary>For each letter of the filter.</summary>
    public void UpdateChooseFilter()
    {
        var choices = model.Choices(filterInputField.Text);
        // The rows go on reading this filtered list until the next Show. Icons are looked up when
        // a cell is filled, so a Refill is enough to bring in new ones.
        chooseList.Show(choices.Count, (row, cell) =>
            cell.Get<CanvasAdminChooseEntry>()!.SetEntryDetails(choices[row], model.IconOf(choices[row]), Take));
    }

    public void CloseChooser() => choosePanel.Active = false;

    public void GetItemIcons() => ToggleLoading(0);
    public void GetSkillIcons() => ToggleLoading(1);
    public void GetCurrencytIcons() => ToggleLoading(2);

    /// <summary>An empty field and 0 count one.</summary>
    void Get(AdminChooseType type, CanvasField field)
    {
        // A text for which AsInt gives null asks for nothing.
        if ((field.Text.Length == 0 ? 1 : field.Text.AsInt()) is { } count) model.Get(type, count == 0 ? 1 : count);
    }

    void Choose(AdminChooseType type)
    {
        // The filter is kept when the same kind is opened again. For another kind it is emptied
        // before UpdateChooseFilter reads it below.
        if (type != model.chooseType) filterInputField.SetSilently("");
        model.Open(type);
        chooseTitle.Text = model.Title;
        choosePanel.Active = true;
        UpdateChooseFilter();
    }

    void Take(CatalogEntry entry)
    {
        CloseChooser();
        // The kind's number is the index of its button, so the list needs a button at that place,
        // with a label inside it.
        chooseButtons[(int)model.chooseType].GetInChildren<CanvasLabel>()!.Plain = model.Choose(entry);
    }

    void ListenForIcons(Wiring wiring)
    {
        foreach (var chain in model.Icons)
            wiring.Event(chain.Answered, () =>
            {
                // Comes before the check for an open window, so loading goes on while the panel is
                // closed and only the drawing is skipped.
                chain.GoOn(Batch);
                if (!IsOpen) return;
                ShowIconCounts();
                // Only the chain whose event belongs to the chooser's present kind can change the
                // icons in its list.
                if (!choosePanel.Active || chain.Answered != model.IconEvent) return;
                model.RefreshIcons();
                chooseList.Refill();
            });
    }

    /// <summary>
    /// The kind indexes model.Icons and both lists of labels: 0 is items, 1 skills and 2
    /// currencies, so all three have to keep this order.
    /// </summary>
    void ToggleLoading(int kind)
    {
        var chain = model.Icons[kind];
        // A press stops a running chain and otherwise starts it, unless the count is unknown or
        // everything is loaded, as with 40 of 40.
        if (chain.IsRunning) chain.Stop();
        else if (chain.Count is var (loaded, total) && loaded < total) chain.Start(Batch);
        ShowIconCounts();
    }

    void ShowIconCounts()
    {
        foreach (var (place, chain) in model.Icons.Index())
        {
            iconCountTexts[place].Text = chain.Count is var (loaded, total) ? $"{loaded} / {total}" : "-";
            iconLoadCaptions[place].Text = chain.IsRunning ? "STOP" : "LOAD";
        }
    }
}
