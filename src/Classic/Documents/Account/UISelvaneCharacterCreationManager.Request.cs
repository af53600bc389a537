/*
 * Sends the chosen character to the server and acts on the reply. CreateCharacter checks the name,
 * turns the choices into a request, adds what the figure shows and waits. It then either shows the
 * reason for a refusal or goes back to the selection window with the new character selected.
 */
using System.Net.Sockets;

namespace Selvane;

// Asking the server for the character that was chosen.
public partial class UISelvaneCharacterCreationManager
{
    bool isCreating;

    protected virtual void onCreateButtonClick() => _ = CreateCharacter();

    /// <summary>The game goes on while the server thinks about it. A refusal leaves all as it is.</summary>
    protected virtual async Task CreateCharacter()
    {
        // A second click, or the return key in the name field, does nothing while a request is
        // under way.
        if (isCreating) return;
        var name = characterNameTextField?.Value ?? "";
        if (name.Length == 0)
        {
            UISelvaneDialogPopupManager.Instance?.ShowDialogPopup("You must set character name.");
            return;
        }
        if ((Chosen with { Name = name }).Request() is not { } wishes) return;
        if (Selection?.CharacterModel is { } model) GetCharacterParamsForCreation(wishes, model);
        isCreating = true;
        // A network fault that is caught below leaves this null, and Refusal judges it like any
        // other reply.
        var reply = default(CharacterEntry);
        Say(Translations.Say("Please wait..."));
        try
        {
            reply = await NetworkAPI.CreateCharacterAsync(wishes);
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or SocketException)
        {
            Log.Warning($"{name} was not created: {fault.Message}");
        }
        finally
        {
            isCreating = false;
        }
        // The window may have been closed or destroyed during the wait; the reply then changes
        // nothing on screen.
        if (Destroyed || !IsVisible) return;
        if (NewCharacter.Refusal(reply) is { } reason)
        {
            Say("");
            UISelvaneDialogPopupManager.Instance?.ShowDialogPopup(Translations.Say(reason));
            return;
        }
        Say(Translations.Say("Character has been succesfully created."));
        Hide();
        Selection?.ZoomBody();
        Selection?.Show();
        Selection?.SelectCharacterItemSlot(reply!);
    }

    /// <summary>Adds what the figure shows to the request.</summary>
    protected virtual void GetCharacterParamsForCreation(Dictionary<string, EncodedValue> wishes, SceneObject model) =>
        NewCharacter.AddHair(wishes, model);
}
