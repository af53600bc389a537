/*
 * Fills one row of the faction list. The constructor finds the parts once and puts the entry in
 * UserData, where the list's binding finds it again; UpdateDisplay sets each part, so a row can be
 * filled again.
 */
namespace Selvane;

/// <summary>One faction: its stance, the next ones on both sides, and how far the player is within it.</summary>
public sealed class UISelvaneFactionStancesListEntry
{
    readonly Label name, stance, stanceNext, stancePrev;
    readonly UIProgressBar slider;

    public UISelvaneFactionStancesListEntry(Element root)
    {
        uiRoot = root;
        root.UserData = this;
        name = root.Need<Label>("name");
        stance = root.Need<Label>("stance");
        slider = root.Need<UIProgressBar>("slider");
        stanceNext = root.Need<Label>("stance-next");
        stancePrev = root.Need<Label>("stance-prev");
    }

    public Element uiRoot { get; }

    public void UpdateDisplay(FactionStance shown)
    {
        name.Text = Translations.Say(shown.Faction);
        stance.Text = Translations.Say(shown.Stance);
        // An empty name means there is no stance on that side.
        stanceNext.Text = shown.Above == "" ? "" : Translations.Say(shown.Above);
        stancePrev.Text = shown.Below == "" ? "" : Translations.Say(shown.Below);
        // The bar spans the present stance only: from 500 to 1500, a reputation of 750 stands a
        // quarter of the way along.
        slider.Low = shown.From;
        slider.High = shown.To;
        slider.Value = shown.Reputation;
    }
}
