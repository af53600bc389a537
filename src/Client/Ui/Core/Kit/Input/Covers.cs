namespace Qel;

/// <summary>
/// Says what comes and goes over the rest of the screen, so that no second click falls on what it leaves or hides: the framework's windows and
/// boxes, cards, menus and pickers of a person or a slot, a boss's sheet, the emotes, the chat, a list of choices, what lies over the world of the
/// dead, what pops up over a page of the bags or the store, and whatever a layout puts on a veil. The game's own windows say it themselves.
/// </summary>
static class Covers
{
    static readonly HashSet<string> classes =
    [
        "fw-window", "fw-popup", "qel-tt__card", "compose__card", "mnu__confirm", "mlc", "qel-modalscrim",
        "tgt__social", "ch__card", "ch__scrim", "veil", "mnu__more", "drop-down__veil", "pt-menu",
        "dmenu", "dpk", "qs", "bl", "em", "skp", "vdp", "ch__dock",
        "qelsc", "bzs__dim", "bzv__layer", "qel-cs-overlay",
        // Over a framework's window, or one of its pages.
        "fi-count", "fs-gift", "fs-menu", "fs-pane", "fs-ask", "fa-choose", "fa-page", "fl-page", "fm-page",
    ];

    [OnLoad(StartStep.GameParts)]
    static void Boot() => Element.IsWindow = static element =>
        element.Classes.HasAny(classes)
        || element.Children is [var first, ..] && (IsVeil(first) || IsVeil(element));

    /// <summary>The ground of a whole window is none: it comes with the window.</summary>
    static bool IsVeil(Element element) => element.Classes.Has("scrim") && !element.Classes.Has("scrim--window");
}
