namespace Selvane;

/// <summary>Takes the player's answer, with the object that was asked about.</summary>
public delegate void ConfirmationResponse(object confirmObject, bool accepted);

/// <summary>Asks the player before something is done that cannot be undone.</summary>
[Service(ServiceStep.World)]
public sealed class SelvaneUIManager : Component
{
    /// <summary>The box that asks. Its components take the notices SetMessage, SetObject, SetConfirmationResponse and Show.</summary>
    public SceneObject? confirmationUI;

    public static SelvaneUIManager? Instance { get => field.Live(); private set; }

    protected override void OnStarted() => Instance = this;

    public void ShowConfirmationBox(string message, object? confirmObject, ConfirmationResponse response)
    {
        if (confirmationUI.Live() is not { } box) return;
        box.Send("SetMessage", message);
        box.Send("SetObject", confirmObject ?? new object());
        box.Send("SetConfirmationResponse", response);
        box.Send("Show");
    }
}
