namespace Qel;

/// <summary>The talk as the parts of its card see it.</summary>
interface ITalk
{
    QelDialogueWindow.Face Face { get; }

    /// <summary>Paints at once, so that no key can take a reply of the face before.</summary>
    void Turn(QelDialogueWindow.Face to);

    /// <summary>Leads from a quest back to all that the speaker has to offer, which is asked for anew.</summary>
    void GoBack();

    void End();
}
