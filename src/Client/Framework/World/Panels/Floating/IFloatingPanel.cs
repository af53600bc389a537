namespace Selvane;

/// <summary>A panel over the head of one character: its name plate, a number of the fight, a bubble.</summary>
public interface IFloatingPanel
{
    bool IsShown { get; set; }

    /// <summary>Its text or bubble has had its time.</summary>
    bool IsOver { get; }

    /// <summary>In metres from the camera.</summary>
    float RenderDistance { get; }

    /// <summary>Shows somebody on the plate; with nobody, it is emptied and the last one is let go.</summary>
    void SetMobDetails(SelvaneObjectNode? mobNode, bool showName);

    void ClearTexts();
    void ShowChatBubble(string text);

    /// <param name="foot">Where its character or building stands.</param>
    void RunUpdate(Camera cam, Vector3 foot);
}
