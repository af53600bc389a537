/*
 * Fills one cell with a building's name, category, needs and icon, and on a click gives the
 * template's id to WorldBuilder to start placing it. The template last given is kept for the click
 * and for later icon updates.
 */
namespace Selvane;

/// <summary>A building to choose, with what it takes. A click hangs it on the pointer.</summary>
public sealed class CanvasBuildObject : CanvasPart
{
    readonly Wiring wiring = new();

    public CanvasPicture icon = null!;
    public CanvasLabel nameText = null!, requirementsText = null!, categoryText = null!;

    SelvaneBuildObjectTemplate? template;

    public void UpdateBuildObjectInfo(SelvaneBuildObjectTemplate template)
    {
        this.template = template;
        nameText.Text = template.buildObjectName;
        categoryText.Text = Translations.Say(WorldBuilder.Instance?.GetBuildingCategory(template.category) ?? "");
        requirementsText.Text = BuildingNeeds.Of(template);
        ShowIcon();
    }

    public void BuildObjectClicked()
    {
        if (template is not null) WorldBuilder.Instance!.StartPlaceBuildObject(template.id);
    }

    protected override void OnStarted() => wiring.Event(EVENTS.BUILDER_ICON_UPDATE, ShowIcon);
    /// <summary>
    /// Ends the subscription made in OnStarted, which would otherwise go on calling ShowIcon on a
    /// destroyed cell.
    /// </summary>
    protected override void OnDestroyed() => wiring.Dispose();

    /// <summary>
    /// The event can come before any template is set; the icon is then Picture.None.
    /// </summary>
    void ShowIcon() => icon.Picture = template?.Icon ?? Picture.None;
}
