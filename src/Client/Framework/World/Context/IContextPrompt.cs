namespace Selvane;

/// <summary>The text over one usable object: its name, or the key and what it does while the object is the one that would be used.</summary>
public interface IContextPrompt
{
    ContextInfo contextInfo { get; }

    /// <summary>Takes over what the object offers now.</summary>
    void UpdateContext(Key key);

    /// <param name="held">How long the key has been held, as a share of what it takes; null while another object would be used.</param>
    void Place(Camera eye, float? held);

    void Hide();
    void Delete();
}
