/*
 * Switches the manager between choosing and making a character. Starting drops the preview, sets
 * both states and only then tells the stage; cancelling hands over to StartCharacterSelection,
 * which picks a character again.
 */
namespace Selvane;

// Making a new character.
public partial class CharacterSelectionCreationManager
{
    public CreationState creationState;

    public virtual void StartCharacterCreation()
    {
        Show(selectUI, false);
        Show(createUI, true);
        enterUI.Live()?.Active = false;
        DestroyPreview();
        creationState = CreationState.Body;
        loginState = LoginState.CharacterCreate;
        stageCreationStarted?.Invoke();
    }

    public virtual void CancelCharacterCreation()
    {
        DestroyPreview();
        StartCharacterSelection();
        ZoomCameraOut();
    }
}
