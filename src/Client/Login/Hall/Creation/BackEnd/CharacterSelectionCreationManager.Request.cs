using Qel;

namespace Selvane;

// Asking the server for the character that was chosen.
public partial class CharacterSelectionCreationManager
{
    /// <summary>The server has been asked for a new character, and has not answered yet.</summary>
    public bool IsCreating { get; private set; }

    public Task CreateCharacterWithName(string name)
    {
        characterName = name;
        return CreateCharacter();
    }

    /// <summary>
    /// Asks while the game goes on, and then shows the selection with the new character.
    /// A refusal stands in <see cref="errorMessage"/>; the creation and the former selection then stay as they are.
    /// </summary>
    /// <exception cref="IOException">The server is not on the line.</exception>
    /// <exception cref="InvalidDataException">The server's answer is of the wrong kind.</exception>
    public virtual async Task CreateCharacter()
    {
        if (IsCreating) return;
        if (morphShapesManager.Exists()) SetMorphShapes();
        if (characterName.Length == 0) return;

        CharacterEntry? reply;
        IsCreating = true;
        dialogMessage = QelLocalize.T("Please wait...");
        errorMessage = "";
        try
        {
            reply = DescribeNewCharacter() is { } wishes ? await NetworkAPI.CreateCharacterAsync(wishes) : null;
        }
        finally
        {
            IsCreating = false;
            dialogMessage = "";
        }

        if (NewCharacter.Refusal(reply) is { } reason)
        {
            errorMessage = reason;
            return;
        }
        characterSelected = reply;
        if (!Destroyed) StartCharacterSelection();
    }

    /// <summary>The request as it is sent; null while there is nothing to choose from.</summary>
    public Dictionary<string, EncodedValue>? DescribeNewCharacter() => Wishes.Request(Character);
}
