/*
 * Builds one text report about the documents and panels of the scene, logs it and, if wanted,
 * writes it to a file. OnFrame decides when: on the key, or once the delay has passed and no cover
 * is closed. Run then calls Report, which lists the panels and lets Describe examine each document
 * by making trial picks.
 */
using System.Text;

namespace Qel;

/// <summary>
/// A developer's aid for taps that do not arrive. Added to any object, it reports a few seconds later, and again on a key, which panels
/// there are and what each of them would pick. No played scene has it.
/// </summary>
public sealed class QelUIInputDiagnostic : Component
{
    /// <summary>
    /// In the panel's own coordinates, like the centre that PickAt uses; a pick that finds nothing
    /// here leaves the click to the world.
    /// </summary>
    static readonly Vector2[] worldPoints = [new(1480, 760), new(2400, 1100), new(1200, 1300)];

    /// <summary>
    /// Time of the pending report; null when none is due, and a comparison with null is false.
    /// </summary>
    double? at;

    /// <summary>In seconds.</summary>
    public float delay = 3;
    public bool writeFile = true;
    /// <summary>Unheard in the keyboard form, whose function keys cast skills.</summary>
    public Key rerunKey = Key.F6;

    protected override void OnStarted() => at = Clock.UnscaledTime + delay;

    protected override void OnFrame()
    {
        // The key is looked at first, so it gives a report even behind a closed cover, which only
        // puts the timed one off by a second.
        if (!QelDesktopMode.On && Router.Take(rerunKey)) Run();
        else if (Clock.UnscaledTime >= at && SceneCover.IsClosed) at = Clock.UnscaledTime + 1;
        else if (Clock.UnscaledTime >= at) Run();
    }

    void Run()
    {
        // A report by key also cancels a timed one that is still pending.
        at = null;
        var report = Report();
        // Logged before the file is tried, so a failed write does not lose the report.
        Log.Info(report);
        if (!writeFile) return;
        try
        {
            Files.Replace(Files.DataPath("Logs", "qel_input_diagnostic.txt"), Encoding.UTF8.GetBytes(report));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[QEL UI] could not write the diagnostic: {failure.Message}");
        }
    }

    static string Report()
    {
        var documents = Scenes.FindComponents<Document>(inactive: true).ToArray();
        return string.Join('\n',
        [
            "[QEL UI] input diagnostic",
            $"scene {Scenes.Active.Name}",
            $"keyboard with {Router.Keyboard?.GetType().Name ?? "the world"}, typing {Router.IsTyping}",
            $"panels that are asked for the pointer, topmost first: {Panel.TopDown.Count}",
            .. Panel.TopDown.Select(panel => $"    {panel.Name}  order {panel.Order}"),
            $"documents: {documents.Length}",
            .. documents.SelectMany(Describe),
        ]);
    }

    static IEnumerable<string> Describe(Document document)
    {
        yield return $"    {document.Object.Name}  enabled {document.Enabled}  order {document.Order}"
            + $"  panel {document.Panel?.Name ?? "NONE"}  root {(document.Root is null ? "NULL" : "yes")}";
        // Without a root or a panel there is nothing to pick from, so the headline is all that is
        // told.
        if (document.Root is not { Panel: { } panel } root) yield break;

        // Climbs from the root to its topmost ancestor; 0 is the root itself.
        var height = 0;
        for (var element = root; element is not null; element = element.Parent)
            yield return $"       {height++}: {Named(element)}  {(element.IgnoresPointer ? "Ignore" : "Position")}  {element.PanelArea}";
        Element[] all = [root, .. root.Descendants];
        var ignoring = all.Count(element => element.IgnoresPointer);
        yield return $"       picking: {all.Length - ignoring} Position, {ignoring} Ignore";

        // Prefers the first shown element over 4 in both width and height that takes the pointer.
        // Failing that, it takes the first over 8, which must then be an ignoring one and is
        // marked FORCED.
        var probe = Array.Find(all, element => !element.IgnoresPointer && IsLarger(element, 4))
            ?? Array.Find(all, element => IsLarger(element, 8));
        if (probe is null)
        {
            yield return "       nothing visible to probe";
            yield break;
        }
        yield return $"       probe {(probe.IgnoresPointer ? "(FORCED) " : "")}{Named(probe)}  {probe.PanelArea}";
        yield return "       pick " + (PickAt(panel, probe) is { } found
            ? $"{Named(found)}  <-- picking WORKS; nothing was set pickable"
            : "NULL  <-- the panel cannot pick here");
        foreach (var point in worldPoints)
            yield return $"       at {point}: " + (panel.Pick(point) is { } eater
                ? $"{Named(eater)}  <-- THIS IS EATING THE CLICK"
                : "null  (good, the world gets this click)");
    }

    static Element? PickAt(Panel panel, Element probe)
    {
        var ignored = probe.IgnoresPointer;
        // Lets an ignoring probe take part in this one pick; its former setting is put back right
        // after. The result may still be another element that lies over the probe's centre.
        probe.IgnoresPointer = false;
        var found = panel.Pick(probe.PanelArea.Centre);
        probe.IgnoresPointer = ignored;
        return found;
    }

    static bool IsLarger(Element element, float size) => element.IsShown && element.Box.Width > size && element.Box.Height > size;

    static string Named(Element element) => $"{element.GetType().Name} '{element.Name}'";
}
