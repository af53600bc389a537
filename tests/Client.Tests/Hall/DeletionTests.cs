/*
 * Checks the deletion of a character in the hall, which takes a tick, the typed name and a hold of
 * three seconds. The tests prepare the form, hold the button and compare the captions on the way,
 * then look at both the hall and the realm's account. A finished deletion leaves a line in the
 * preferences, while a broken hold must leave neither a line nor a loss.
 */
using Qel;

namespace Tests.Halls;

public class DeletionTests
{
    static readonly Soul[] pair = [new("Ana"), new("Kesh")];

    /// <summary>
    /// Asks the realm's account inside its own world, so the answer does not depend on what the
    /// hall displays.
    /// </summary>
    static string[] Kept(HallVisit hall) => hall.Realm.World.Do(_ => hall.Account.Characters.Select(character => character.Name).ToArray());

    [Fact]
    public void A_tick_the_name_and_three_seconds_delete_and_leave_a_record() => HallVisit.With(pair, async hall =>
    {
        await hall.Pick(1);
        await hall.Click("deleteButton");
        await hall.Write("deleteConfirmField", "Ana");
        // Kesh is selected, so Ana is the wrong name. The button's caption asks for the tick
        // first, even while the name is wrong too.
        Assert.Equal(("ACKNOWLEDGE FIRST", "THAT IS NOT THIS CHARACTER'S NAME."), (hall.Text("holdLabel"), hall.Text("deleteValidationLabel")));
        await hall.Click("deleteAckToggle");
        Assert.Equal("TYPE THE NAME", hall.Text("holdLabel"));
        // Blanks around the name and the case of its letters do not count.
        await hall.Write("deleteConfirmField", " kESH ");
        await hall.HoldDeletion(1.5);
        // Half of the three seconds is left, and 1.5 is shown rounded up to 2.
        Assert.Equal("KEEP HOLDING · 2", hall.Text("holdLabel"));
        await hall.Says("Kesh was deleted.");
        await hall.LetGo();
        await hall.Game.Seconds(5.1);
        Assert.Null(hall.Status);
        Assert.Equal(["Ana"], hall.Names);

        await hall.Pick(0);
        await hall.PrepareDeletion("Ana");
        await hall.HoldDeletion(3.1);
        // With the last character gone, the hall moves on to making a new one.
        await hall.Game.Until(() => hall.Stage.Mode == StageMode.Creating);
        Assert.Empty(Kept(hall));
        var record = Preferences.GetText(QelCharacterSelectionUI.DeleteLogPref);
        // One line for each deletion, the oldest first: the time marked Z, the name, and a last
        // field without blanks.
        Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\dZ \| Kesh \| \S+\n.*Z \| Ana \| \S+$", record);
    });

    [Theory]
    [InlineData("let go", "HOLD TO DELETE")]
    [InlineData("slide off", "HOLD TO DELETE")]
    [InlineData("untick", "ACKNOWLEDGE FIRST")]
    [InlineData("escape", null)]
    [InlineData("select another", null)]
    public void A_hold_that_is_broken_deletes_nobody(string by, string? caption) => HallVisit.With(pair, async hall =>
    {
        await hall.Pick(0);
        await hall.PrepareDeletion("Ana");
        await hall.HoldDeletion(2.7);
        switch (by)
        {
            case "let go": await hall.LetGo(); break;
            case "slide off": await hall.Game.Point(InputKind.PointerMove, new(5, 5)); break;
            case "untick": hall.Find<Toggle>("deleteAckToggle").Value = false; break;
            case "escape": await hall.Game.Press(Key.Escape); break;
            default: hall.Manager.CharacterSelected(hall.Manager.CharacterEntries![1]); break;
        }
        // The hold was broken at 2.7 seconds. If it secretly ran on, this second would carry it
        // past three and delete Ana.
        await hall.Game.Seconds(1);

        // A caption of null means that the form itself is gone, as after Escape or another
        // selection.
        Assert.Equal(caption, hall.Shows("holdLabel") ? hall.Text("holdLabel") : null);
        Assert.False(Preferences.Has(QelCharacterSelectionUI.DeleteLogPref));
        Assert.Equal(["Ana", "Kesh"], Kept(hall));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_deletion_that_is_refused_or_unheard_says_so_and_keeps_the_selection(bool isCutOff) => HallVisit.With(pair, async hall =>
    {
        await hall.Pick(1);
        await hall.PrepareDeletion("Kesh");
        // Either the line to the login server is cut and no answer comes, or the realm no longer
        // has Kesh and refuses.
        if (isCutOff) Selvane.SelvaneClient.Instance!.NetworkHelper!.DisconnectFromLogin();
        else hall.Lose("Kesh");
        await hall.HoldDeletion(3.1);
        await hall.Says("Kesh could not be deleted.");
        Assert.Equal(("Kesh", true), (hall.Text("characterNameLabel"), hall.Find<Button>("enterButton").EnabledInTree));
    });
}
