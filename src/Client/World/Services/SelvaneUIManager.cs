namespace Selvane;

/// <summary>Takes the player's answer, with the object that was asked about.</summary>
public delegate void ConfirmationResponse(object confirmObject, bool accepted);

/// <summary>Asks the player before something is done that cannot be undone.</summary>
public sealed class SelvaneUIManager : Component
{
    /// <summary>The box that asks. Its components take the notices SetMessage, SetObject, SetConfirmationResponse and Show.</summary>
    public SceneObject? confirmationUI;

    public static SelvaneUIManager? Instance { get => field.Live(); private set; }

    protected override void OnStarted() => Instance = this;

    public void ShowConfirmationBox(string message, object? confirmObject, ConfirmationResponse response)
    {
        if (confirmationUI.Live() is not { } box) return;
        Tell("SetMessage", message);
        Tell("SetObject", confirmObject ?? new object());
        Tell("SetConfirmationResponse", response);
        Tell("Show");

        void Tell(string notice, object? value = null)
        {
            foreach (var failure in box.Send(notice, value)) Log.Error("The confirmation box failed", failure, box);
        }
    }
}
