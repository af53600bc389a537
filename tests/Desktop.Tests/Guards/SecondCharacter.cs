using System.Reflection;

namespace Tests.Guards;

/// <summary>
/// A character with a name and a fortune that nobody else has sees every window. Nothing of it shows to the next one, and nothing goes on
/// calling its windows.
/// </summary>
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
        LookForTheForgotten();
        await LookEverywhere(() =>
        {
            foreach (var text in Texts.Where(text => marks.Any(mark => text.Text.Contains(mark, StringComparison.OrdinalIgnoreCase))))
                Fault(text.Panel!.Name, $"shows \"{text.Text}\" of the last character in {text}");
            foreach (var label in CanvasTexts.Where(label => marks.Any(mark => label.Text.Contains(mark, StringComparison.OrdinalIgnoreCase))))
                Fault(label.Object.Path, $"shows \"{label.Text}\" of the last character");
        });
    }

    /// <summary>A static event outlives every window, and would call those that are gone until the game ends.</summary>
    void LookForTheForgotten()
    {
        const BindingFlags Fields = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var events = from type in Engine.Options.Assemblies.Prepend(typeof(Engine).Assembly).SelectMany(static assembly => assembly.GetTypes())
                     where !type.ContainsGenericParameters
                     from field in type.GetFields(Fields | BindingFlags.Static)
                     where field.FieldType.IsSubclassOf(typeof(Delegate))
                     select field;
        foreach (var field in events)
            foreach (var listener in (field.GetValue(null) as Delegate)?.GetInvocationList() ?? [])
                if (Subject(listener.Target) is { Destroyed: true } gone)
                    Fault(gone, $"is gone, and {field.DeclaringType!.Name}.{field.Name} still calls it");

        // A lambda is called on an object of its own, which holds the component.
        static Component? Subject(object? target) =>
            target as Component ?? target?.GetType().GetField("<>4__this", Fields | BindingFlags.Instance)?.GetValue(target) as Component;
    }
}
