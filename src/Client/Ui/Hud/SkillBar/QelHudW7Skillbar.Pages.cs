/*
 * Shows one page of the group and lets a drag preview the following one. ShowPage settles which
 * page is current; Fade only mixes the opacities of that page and the next. A gesture calls Fade
 * while the pointer moves, then SpringBack on release, and after that ShowPage if it was a flick.
 */
namespace Qel;

// The group of potions, pet skills and quick slots, of which one page shows at a time.
public sealed partial class QelHudW7Skillbar
{
    const int PetPage = 1;
    /// <summary>How far up or down a drag shows all of its preview, and how much of the next page that is.</summary>
    const float DragGive = 26, FullGive = 0.55f;
    const float SpringSeconds = 0.16f, SpringStepMs = 16;

    Element[] pages = [];
    Element?[] pageDashes = [];
    ScheduledJob? spring;
    int page;
    float giveY;

    public static int CurrentPage => Instance?.page ?? 0;

    public int PageCount => pages.Length;

    /// <summary>
    /// Wraps round: of three pages, 2 leads to 0. The check for zero keeps the remainder from
    /// dividing by it.
    /// </summary>
    int FollowingPage => PageCount == 0 ? 0 : (page + 1) % PageCount;

    public static void NextPage() => Instance?.ShowPage(Instance.FollowingPage);

    public static void ShowPetPage()
    {
        foreach (var bar in allBars.Where(static bar => bar.page != PetPage)) bar.ShowPage(PetPage);
    }

    public void ShowPage(int index)
    {
        // The index is not checked here, and Fade looks up pages by it.
        page = index;
        foreach (var (i, one) in pages.Index()) (one.Style.Opacity, one.IsInert) = (i == page ? 1 : 0, i != page);
        foreach (var (i, dash) in pageDashes.Index()) Dash(dash, i == page);
        if (QelDesktopMode.On && root is not null) QelDesktopMode.TickBar(root);
    }

    void WirePages(Element tree, Wiring wiring)
    {
        pages = [.. Enumerable.Range(1, 3).Select(n => tree.Find($"cpage_{n}")).OfType<Element>()];
        pageDashes = [.. Enumerable.Range(0, 3).Select(n => WireDash(tree, $"cdot_{n}", wiring))];
        ShowPage(0);
        // With a single page the following one would be the page itself, so no gesture is wired.
        if (tree.Find("consumable_group") is not { } group || PageCount < 2) return;

        wiring.AtEnd(() => spring?.Pause());
        new Gesture(group, Press)
        {
            // Up and down count alike: a way of 13 gives 13 / 26 * 0.55 = 0.275, and from 26 on it
            // stays at 0.55.
            Dragged = way => Fade(MathF.Min(MathF.Abs(way.Y) / DragGive, 1) * FullGive),
            LetGo = () => SpringBack(group),
            Flicked = () => ShowPage(FollowingPage),
            Tapped = slot => liveTap?.Invoke(slot),
            Held = slot => liveHold?.Invoke(slot),
        }.Wire(wiring);
    }

    /// <summary>Lets a share of the next page shine through.</summary>
    void Fade(float give)
    {
        giveY = give;
        pages[page].Style.Opacity = 1 - give;
        pages[FollowingPage].Style.Opacity = give;
    }

    void SpringBack(Element group)
    {
        var from = giveY;
        var start = Clock.UnscaledTime;
        spring?.Pause();
        spring = group.Schedule.Every(SpringStepMs, () =>
        {
            var rest = 1 - Maths.Clamp01((float)(Clock.UnscaledTime - start) / SpringSeconds);
            // Halfway through, a give of 0.4 has shrunk to 0.4 * 0.125 = 0.05. The clamp brings
            // rest to exactly 0, which ends the job. Fade reads the page anew, so after a flick
            // the spring settles on the new one.
            Fade(from * rest * rest * rest);
            if (giveY == 0) spring?.Pause();
        });
    }
}
