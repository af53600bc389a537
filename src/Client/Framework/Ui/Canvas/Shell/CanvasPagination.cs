/*
 * Keeps activePage and the Active flags of the container's children in step: the buttons pass a
 * wrapped index to Turn, which stores it and has UpdatePages switch on that child alone.
 */
namespace Selvane;

/// <summary>Shows one child of a container at a time, and steps through them round and round.</summary>
public sealed class CanvasPagination : Component
{
    public CanvasButton? buttonPrev, buttonNext;
    public SceneObject? pagesParent;
    public int activePage;

    IReadOnlyList<SceneObject> Pages => pagesParent?.Children ?? [];

    public void OnPrevClick() => Turn(to: activePage == 0 ? Pages.Count - 1 : activePage - 1);
    public void OnNextClick() => Turn(to: activePage + 1 == Pages.Count ? 0 : activePage + 1);

    public void UpdatePages()
    {
        for (var page = 0; page < Pages.Count; page++) Pages[page].Active = page == activePage;
    }

    protected override void OnStarted()
    {
        buttonPrev?.Clicked += OnPrevClick;
        buttonNext?.Clicked += OnNextClick;
        // A page already active in the scene wins over the activePage that was set.
        activePage = Pages.FirstOrDefault(page => page.Active)?.Index ?? activePage;
        UpdatePages();
    }

    void Turn(int to)
    {
        // Without pages, OnPrevClick asks for -1, which must not be stored.
        if (!Enabled || Pages.Count == 0) return;
        activePage = to;
        UpdatePages();
    }
}
