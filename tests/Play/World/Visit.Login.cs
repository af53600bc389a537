using Selvane;

namespace Tests;

public sealed partial class Visit
{
    /// <summary>What the popup before the login says, in whichever set-up; null while there is none.</summary>
    public static string? WordAtTheLogin =>
        Scenes.FindComponent<CanvasDialogPopup>() is { IsActive: true } popup ? popup.RichTextElement!.Text
        : Scenes.FindComponents<Document>().Select(static document => document.Root?.Find<TextElement>("messageLabel"))
            .FirstOrDefault(static label => label is { IsShown: true })?.Text;

    /// <summary>As a process ends that is killed: nobody says goodbye, and nobody is there any more.</summary>
    public static void KillTheRealm()
    {
        var realm = Qel.GameServers.OwnRealm!;
        realm.Switches.Loss = 1;
        realm.Switches.RefuseConnections = true;
        realm.Disconnect();
    }

    /// <summary>It has all that it knew.</summary>
    public static void BringTheRealmBack()
    {
        var switches = Qel.GameServers.OwnRealm!.Switches;
        switches.Loss = 0;
        switches.RefuseConnections = false;
    }
}
