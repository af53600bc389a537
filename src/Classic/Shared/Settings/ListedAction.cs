namespace Selvane;

/// <summary>An action whose keys a player can see.</summary>
/// <param name="Name">By which its keys are known.</param>
/// <param name="OpensWindow">Else it is something that the character does.</param>
public readonly record struct ListedAction(string Name, SelvaneKeyDefinition Keys, bool OpensWindow)
{
    /// <summary>The type of the keys that open windows; those of the character have 0.</summary>
    const int OfWindows = 1;
    const string Dodge = "dodge";

    /// <summary>The client's own, then those that the definition server has named: all of them things that the character does.</summary>
    public static IEnumerable<ListedAction> All(SelvaneKeySettings settings) =>
        SelvaneKeySettings.Names.Select(name => (Name: name, Keys: settings.Binding(name))).Where(static action => action.Keys.type is 0 or OfWindows)
            .Concat(settings.additionalActions.Where(static action => action.type == 0).Select(static action => (action.name, action)))
            .Where(static action => action.Item2.show)
            .Select(static action => new ListedAction(action.Item1, action.Item2, action.Item2.type == OfWindows));

    /// <summary>Whether the action needs a key. A player who dodges by tapping twice needs none for it.</summary>
    public bool IsNeeded(SelvaneKeySettings settings) => Name != Dodge || !settings.dodgeDoubleTap;

    public string Caption => KeyCapture.Caption(Keys.key, Keys.useKeyControl, Keys.useKeyShift, Keys.useKeyAlt);
    public string AltCaption => KeyCapture.Caption(Keys.altKey, Keys.useAltKeyControl, Keys.useAltKeyShift, Keys.useAltKeyAlt);
}
