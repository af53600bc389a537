using Qel;

namespace Selvane;

/// <summary>
/// Waits for the key that the player wants for an action. Meanwhile it counts as typing, so that no key does anything else, and steering
/// leaves the keys alone. A key that another action has is taken from that one after a question.
/// </summary>
public sealed class KeyCapture(Component owner, Action changed)
{
    /// <summary>Until then, the key that was picked may still be down.</summary>
    const float SettlingSeconds = 0.1f;

    Question? question;
    Routine? settling;
    string currentKey = "";
    bool altKey;
    /// <summary>The frame of the press that began the waiting, or answered the question: it was meant for that alone.</summary>
    int deafFrame;

    public bool IsOn => currentKey != "" || settling is { IsRunning: true };

    static SelvaneKeySettings Keys => SelvaneSettings.Instance!.GetKeySettings();

    /// <summary>Every action that has keys, with the name under which it is known.</summary>
    static IEnumerable<(string Name, SelvaneKeyDefinition Keys)> All =>
        SelvaneKeySettings.Names.Select(static name => (name, Keys.Binding(name)))
            .Concat(Keys.additionalActions.Select(static action => (action.name, action)));

    public void Begin(string action, bool alternative)
    {
        if (IsOn) return;
        Router.CountOnce();
        currentKey = action;
        altKey = alternative;
        SelvaneEventSystem.DispatchEvent("CHANGE_KEY", "T");
        Wait();
        changed();
    }

    /// <summary>Once in each frame.</summary>
    public void Read()
    {
        if (currentKey == "" || question is { IsPending: true }) return;
        // Another question has taken the place of this one.
        if (question is not null) End();
        if (currentKey == "" || Clock.Frame == deafFrame) return;
        foreach (var happened in Input.Events)
        {
            // A plain click turns to something else, and so does a finger; but not the second click of a double one.
            if (happened is { Kind: InputKind.PointerDown, Button: 0 } && !Router.IsTooSoon(happened.Pointer, happened.Position)) End();
            else if (PressedBy(happened) is { } key && key != Key.None) Offer(key, happened.Modifiers);
            else continue;
            return;
        }
    }

    /// <summary>Leaves everything as it was.</summary>
    public void End()
    {
        question?.Withdraw();
        settling?.Stop();
        if (currentKey != "" || settling is not null) LetGo();
    }

    void Wait()
    {
        question = null;
        deafFrame = Clock.Frame;
        Router.KeysLocked = true;
    }

    static Key? PressedBy(in InputEvent happened) => happened switch
    {
        { Kind: InputKind.KeyDown, Repeated: false } => happened.Key,
        { Kind: InputKind.PointerDown, Button: > 0 and < 7 } => Key.Mouse0 + happened.Button,
        _ => null,
    };

    void Offer(Key key, Modifiers held)
    {
        if (!IsTaken(key))
        {
            // Escape leaves the action without a key.
            if (key == Key.Escape) Bind(Key.None, default);
            else Bind(key, held);
            return;
        }
        // The answer is given with the usual keys.
        Router.KeysLocked = false;
        question = Question.Put(owner, string.Format(Translations.Say("KeyConfirmText"), NameOf(key)), yes: () => Bind(key, held), no: Wait);
    }

    bool IsTaken(Key key) => All.Any(other =>
        other.Name != currentKey ? other.Keys.key == key || other.Keys.altKey == key : (altKey ? other.Keys.key : other.Keys.altKey) == key);

    void Bind(Key key, Modifiers held)
    {
        if (key != Key.None)
        {
            foreach (var (_, keys) in All)
            {
                if (keys.key == key) keys.key = Key.None;
                if (keys.altKey == key) keys.altKey = Key.None;
            }
        }
        if (Keys[currentKey] is { } own) Set(own, key, held);
        currentKey = "";
        SelvaneSettings.SaveAll();
        settling = owner.After(SettlingSeconds, LetGo);
        changed();
    }

    void Set(SelvaneKeyDefinition own, Key key, Modifiers held)
    {
        var control = (held & Modifiers.Control) != 0;
        var shift = (held & Modifiers.Shift) != 0;
        var alt = (held & Modifiers.Alt) != 0;
        if (altKey)
        {
            own.altKey = key;
            if (own.defControl) own.useAltKeyControl = control;
            if (own.defShift) own.useAltKeyShift = shift;
            if (own.defAlt) own.useAltKeyAlt = alt;
        }
        else
        {
            own.key = key;
            if (own.defControl) own.useKeyControl = control;
            if (own.defShift) own.useKeyShift = shift;
            if (own.defAlt) own.useKeyAlt = alt;
        }
    }

    void LetGo()
    {
        currentKey = "";
        settling = null;
        question = null;
        Router.KeysLocked = false;
        SelvaneEventSystem.DispatchEvent("CHANGE_KEY", "N");
        changed();
    }

    /// <summary>The name of a key with its modifiers.</summary>
    public static string Caption(Key key, bool control, bool shift, bool alt) =>
        $"{(control ? Held("CTRL") : "")}{(shift ? Held("SHIFT") : "")}{(alt ? Held("ALT") : "")}{NameOf(key)}";

    static string Held(string term) => Translations.Say(term) + " ";
    static string NameOf(Key key) => Translations.Say($"{key}".ToUpperInvariant());
}
