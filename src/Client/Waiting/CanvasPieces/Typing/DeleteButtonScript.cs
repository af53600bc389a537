namespace Selvane;

/// <summary>Lets something go on only when the player has typed the word for it.</summary>
public sealed class DeleteButtonScript : Component
{
    const string Word = "DELETE";

    public CanvasField? inputField;
    public CanvasLabel? messageText;
    public SceneObject? objectToEnable, objectToDisable;

    bool isDeleteTyped;

    public bool IsDeleteTyped() => isDeleteTyped;

    public void CheckInput()
    {
        isDeleteTyped = inputField.Live()?.Text.Trim() == Word;
        messageText.Live()?.Text = isDeleteTyped ? "Object activated!" : "Incorrect. Type 'DELETE' to proceed.";
        if (!isDeleteTyped) return;
        objectToEnable.Live()?.Active = true;
        objectToDisable.Live()?.Active = false;
    }
}
