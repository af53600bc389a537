/*
 * Appends descriptive passages to the report and counts no defects. Diagnose prints the style
 * sheets, layout and resolved styles around one window, and MeasureWindow calls it until a first
 * window has been audited. PortCheck sums up the HUD's nodes for MeasureHud, using the same
 * IsVisible test as the defect checks. Elements that are not found simply have no line.
 */
using System.Text;

namespace Qel;

// The passages of the report that only describe: they tell a missing style sheet from a fault of one layout.
public sealed partial class QelWindowAudit
{
    const float Unbounded = 99999, FarOff = -400;

    public static void Diagnose(QelWindowView view, StringBuilder report)
    {
        var root = view.Root;
        report.AppendLine("--- diagnostic (first window) ---");
        report.AppendLine($"panel root       : {root.Topmost.GetType().Name} sheets={root.Topmost.Sheets.Count}");
        report.AppendLine($"window container : {view.Container.GetType().Name} sheets={view.Container.Sheets.Count}");
        report.AppendLine($"window root      : {root.Name} sheets={root.Sheets.Count} classes={string.Join(',', root.Classes)}");
        // Number 0 is the window root itself, since the sequence starts with the element.
        foreach (var (number, one) in root.SelfAndAncestors.Index())
            report.AppendLine($"  ancestor[{number}] {one.GetType().Name} name='{one.Name}' sheets={one.Sheets.Count}");
        report.AppendLine($"root layout      : {root.Place}");
        report.AppendLine($"root bg          : {root.Resolved.BackgroundColour}");
        if (root.FindByClass<Label>("qel-row__title")?.Resolved is { } title)
            report.AppendLine($"a .qel-row__title : fontSize={title.FontSize} font={(title.Font is { Length: > 0 } font ? font : "NONE")}");
        if (view.Q<Button>("close:window") is { } close) DiagnoseClose(close, report);
        if (view.Q("Frame") is { } frame)
            report.AppendLine($"Frame            : layout={frame.Place} bgImage={(frame.Resolved.BackgroundImage is null ? "no" : "yes")}");
        report.AppendLine("---");
    }

    /// <summary>
    /// Prints the button's height limits and the flex settings of its nearest ancestors together,
    /// because either can decide the height it ends up with.
    /// </summary>
    static void DiagnoseClose(Button close, StringBuilder report)
    {
        var style = close.Resolved;
        report.Append($"close:window     : layout={close.Place} resolvedH={style.Height}");
        report.AppendLine($" minH={style.MinHeight} maxH={style.MaxHeight} flexShrink={style.Shrink}");
        // Skipping the button makes number 0 its direct parent.
        foreach (var (number, one) in close.SelfAndAncestors.Skip(1).Take(4).Index())
        {
            report.Append($"  close ancestor[{number}] {one.GetType().Name} name='{one.Name}' h={one.Place.Height}");
            report.AppendLine($" dir={one.Resolved.Direction} align={one.Resolved.AlignItems}");
        }
    }

    /// <summary>Sums up the elements of the HUD that carry the class "h".</summary>
    public static void PortCheck(Element hud, StringBuilder report)
    {
        var nodes = hud.FindAllByClass("h");
        var labels = nodes.OfType<Label>().ToArray();
        var fonts = labels.Count(static label => !string.IsNullOrEmpty(label.Resolved.Font));
        // Hidden and empty nodes would distort the bounds, so they are dropped here, though the
        // node, sprite, font and zero-size counts still include them.
        var areas = nodes.Where(IsVisible).Select(static node => node.PanelArea).Where(static area => area is { Width: > 0, Height: > 0 }).ToArray();
        // The bounds start inverted so that the first area replaces both corners. With no area at
        // all the report shows x 99999..-99999.
        var (least, most) = (new Vector2(Unbounded, Unbounded), new Vector2(-Unbounded, -Unbounded));
        var far = 0;
        foreach (var area in areas)
        {
            var end = new Vector2(area.X, area.Y) + area.Size;
            (least, most) = (Vector2.Min(least, new(area.X, area.Y)), Vector2.Max(most, end));
            // Tests the right and bottom edges: a node at x -500 with width 50 ends at -450 and
            // counts, but with width 200 it ends at -300 and does not.
            if (end.X < FarOff || end.Y < FarOff) far++;
        }
        report.AppendLine("QEL_HUD (port check — a transcription, not the doctrine audit)");
        report.AppendLine($"      nodes             {nodes.Count}");
        // Labels are left out, as they are counted by their fonts instead.
        report.AppendLine($"      sprites resolved  {nodes.Count(static node => node is not Label && node.Resolved.BackgroundImage is not null)}");
        report.AppendLine($"      fonts resolved    {fonts} / {labels.Length} labels");
        report.AppendLine($"      zero-size nodes   {nodes.Count(static node => node.Place is not { Width: > 0, Height: > 0 })}");
        report.AppendLine($"      far off-canvas    {far}");
        report.AppendLine($"      visible bounds    x {least.X:0}..{most.X:0}   y {least.Y:0}..{most.Y:0}");
    }
}
