namespace Qel;

/// <summary>A player or a party in the lists of the party's window, with a button for it.</summary>
public sealed class PartyDrawerRow : CanvasPart
{
    public CanvasLabel name = null!, sub = null!, level = null!, verb = null!;
    public CanvasButton button = null!;
    public SceneObject autoBadge = null!;

    Action? act;

    /// <param name="name">As others have written it.</param>
    /// <param name="accepts">A party that takes in whoever fits.</param>
    public void Show(string name, string sub, string level, Action act, bool accepts = false)
    {
        this.name.Plain = name;
        this.sub.Plain = sub;
        this.level.Text = level;
        this.act = act;
        autoBadge.Active = accepts;
    }

    public void Offer(string verb, bool enabled)
    {
        this.verb.Text = verb;
        button.Interactable = enabled;
    }

    public void Act() => act?.Invoke();
}
