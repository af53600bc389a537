using Qel;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>An element of the overlay.</summary>
    public Element Above(string name) => QelOverlay.Instance!.Root.Need(name);

    /// <summary>What a label of the overlay says; null while it is not seen.</summary>
    public string? Notice(string name) => Above(name) is TextElement { IsShown: true } label ? label.Text : null;

    /// <summary>Has the realm send the player an extension message.</summary>
    public Task Hear(string subtype, Realm.Properties values)
    {
        InRealm(_ => Guest.Tell(subtype, values));
        return Answered();
    }
}
