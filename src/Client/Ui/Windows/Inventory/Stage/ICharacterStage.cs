namespace Qel;

public enum InvStageSubject { Character, Pet, Prop }

/// <summary>Draws the picture in the inventory window's arch.</summary>
public interface ICharacterStage
{
    /// <summary>Null while there is nothing fit to be shown.</summary>
    Texture? Output { get; }

    void Focus(InvStageSubject subject);

    /// <summary>Turns what is shown, as a drag of so many pixels to the right does.</summary>
    void Spin(float deltaPixels);

    /// <summary>Asleep it draws nothing and holds no picture.</summary>
    void SetActive(bool on);

    /// <summary><see cref="Output"/> may be another one now.</summary>
    event Action? OutputChanged;
}

/// <summary>A stage that can show a thing, too.</summary>
public interface IPropStage
{
    /// <param name="materials">What to dress it in; without any it keeps its own.</param>
    void ShowProp(Template? template, Material[]? materials);
}
