namespace Tests.Guards;

/// <summary>A character with a name and a fortune that nobody else has sees every window. Nothing of it shows to the next one.</summary>
public sealed class SecondCharacter : Guard
{
    const string Name = "Quixana";
    const int Fortune = 7_654_321;

    static readonly string[] marks = [Name, $"{Fortune}", $"{Fortune:N0}"];

    protected override async Task Check()
    {
        // The account keeps its own name, which windows may well show.
        await Visit.ChangeCharacter(Name);
        await Visit.Try($"give Verida {Fortune}");
        await LookEverywhere(() => { });

        var first = Visit.Guest;
        // Gone from the realm as well, so that no ranking or roster names it by right.
        await Visit.ChangeCharacter("Second", inTheHall: world => world.Accounts.DeleteCharacter(first.Account, first.Id));
        await LookEverywhere(() =>
        {
            foreach (var text in Texts.Where(text => marks.Any(mark => text.Text.Contains(mark, StringComparison.OrdinalIgnoreCase))))
                Fault(text.Panel!.Name, $"shows \"{text.Text}\" of the last character in {text}");
            foreach (var label in CanvasTexts.Where(label => marks.Any(mark => label.Text.Contains(mark, StringComparison.OrdinalIgnoreCase))))
                Fault(label.Object.Path, $"shows \"{label.Text}\" of the last character");
        });
    }
}
