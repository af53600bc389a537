namespace Qel;

/// <summary>
/// Whether input can reach a window. The router serves every panel from its first frame, so there is nothing to wait for and nothing to
/// rebuild.
/// </summary>
public static class QelPanelInput
{
    public static bool Served(Document? document) => document.Live()?.Root?.Panel is not null;

    /// <summary>Names a window whose scene gave it no panel, the one way in which it can be left without input.</summary>
    /// <param name="tag">The window's tag in the log, such as "[QEL Mail]".</param>
    public static void EnsureInputPath(Document? document, string tag)
    {
        if (document is { IsActive: true } && !Served(document)) Log.Warning($"{tag} The window is on no panel and cannot receive input.", document);
    }
}
