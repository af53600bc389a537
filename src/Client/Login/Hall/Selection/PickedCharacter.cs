/*
 * Writes one character's facts into the dock of every bound document and passes clicks on its two
 * buttons to the actions given at construction. It keeps no character of its own: ApplyCharacter
 * must be called again whenever the entry changes. Visibility, entrance and whether the buttons
 * can be pressed are set separately, through Show, Reveal and Enable, and none of them follows
 * from the facts.
 */
using Selvane;

namespace Qel;

/// <summary>The dock beside the picked character: who that is, and the buttons to enter the world with them or to delete them.</summary>
sealed class PickedCharacter(Action enter, Action delete) : HallPiece<PickedCharacter.BoundRoot>(static root => new(root))
{
    /// <summary>Longer names and levels are set in a smaller size.</summary>
    const int LongName = 10, LongLevel = 3;

    internal sealed class BoundRoot(Element screen)
    {
        public readonly Element? focus = screen.Find("qel_cs_focusedDetailDock");
        public readonly Element? spin = screen.Find("qel_cs_spin");
        public readonly Label? characterName = screen.Find<Label>("qel_cs_characterNameLabel");
        public readonly Label? characterRace = screen.Find<Label>("qel_cs_tribeLabel");
        public readonly Label? characterClass = screen.Find<Label>("qel_cs_jobLabel");
        public readonly Label? characterLevel = screen.Find<Label>("qel_cs_levelLabel");
        public readonly Label? characterLocation = screen.Find<Label>("qel_cs_locationLabel");
        /// <summary>
        /// The parent is taken so that hiding the row removes everything in it, and not just the
        /// text. It is null when the label is missing.
        /// </summary>
        public readonly Element? characterLocationRow = screen.Find("qel_cs_locationLabel")?.Parent;
        public readonly Label? idLine = screen.Find<Label>("qel_cs_idLineLabel");
        public readonly Button? enterButton = screen.Find<Button>("qel_cs_enterButton");
        public readonly Button? deleteButton = screen.Find<Button>("qel_cs_deleteButton");
    }

    protected override void Bind(BoundRoot bound, Wiring toElements)
    {
        toElements.ClickIfAny(bound.enterButton, enter);
        toElements.ClickIfAny(bound.deleteButton, delete);
        HallScreens.Spin(bound.spin, 0.25f);
    }

    public void Show(bool isShown)
    {
        foreach (var bound in boundRoots) bound.focus?.Displayed = isShown;
    }

    public void Reveal()
    {
        // Kept apart from Show, so that the dock can be shown or refilled without playing its
        // entrance again.
        foreach (var bound in boundRoots) HallScreens.Reveal(bound.focus);
    }

    /// <summary>
    /// Switches both buttons together; neither is hidden.
    /// </summary>
    public void Enable(bool canAct)
    {
        foreach (var bound in boundRoots)
        {
            bound.enterButton?.Enabled = canAct;
            bound.deleteButton?.Enabled = canAct;
        }
    }

    public void ApplyCharacter(CharacterEntry? entry)
    {
        var facts = CharacterFacts.Of(entry);
        foreach (var bound in boundRoots)
        {
            bound.characterName?.Plain = facts.Name;
            // A name of 10 characters keeps the usual size and one of 11 gets the smaller. Set
            // also takes the class away again when a shorter name follows.
            bound.characterName?.Classes.Set("qel-cs-name--long", facts.Name.Length > LongName);
            bound.characterRace?.Plain = facts.Tribe;
            bound.characterClass?.Plain = facts.Job;
            bound.characterLevel?.Plain = facts.Level;
            // By the same rule "100" keeps its size and "1000" is made smaller. Text length is
            // counted, not the value.
            bound.characterLevel?.Classes.Set("qel-cs-level--long", facts.Level.Length > LongLevel);
            bound.characterLocation?.Plain = QelLocalize.T(facts.Place);
            // Without a place the whole row goes, so no empty line is left in the dock.
            bound.characterLocationRow?.Displayed = facts.Place.Length > 0;
            bound.idLine?.Plain = QelLocalize.T(facts.IdLine);
        }
    }
}
