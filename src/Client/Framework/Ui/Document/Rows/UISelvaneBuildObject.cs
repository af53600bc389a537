/*
 * Shows one building template in a row and starts its placement through WorldBuilder on a click.
 * SetElement comes first, as it finds the labels and hooks the button; UpdateBuildObjectInfo may
 * then run again for another template, and the click uses the latest.
 */
namespace Selvane;

/// <summary>A row of the building window: what it takes to build something. A click on its picture starts placing it.</summary>
public sealed class UISelvaneBuildObject
{
    Label? nameLabel, categoryLabel, requirementsLabel;
    Button? button;
    SelvaneBuildObjectTemplate? template;

    public void SetElement(Element element)
    {
        nameLabel = element.Find<Label>("name");
        categoryLabel = element.Find<Label>("category");
        requirementsLabel = element.Find<Label>("requirements");
        button = element.Find<Button>("icon");
        // Each call adds a handler, so call SetElement once per button, or one click starts the
        // placement twice.
        button?.Clicked += BuildObjectClicked;
    }

    public void UpdateBuildObjectInfo(SelvaneBuildObjectTemplate template)
    {
        this.template = template;
        if (button is not null) Qel.LateIcon.Show(button, () => template.Icon);
        nameLabel?.Text = template.buildObjectName;
        categoryLabel?.Text = WorldBuilder.Instance?.GetBuildingCategory(template.category) ?? "";
        requirementsLabel?.Text = BuildingNeeds.Of(template, inWholeUnits: true);
    }

    public void BuildObjectClicked()
    {
        // A row not yet filled, or a missing WorldBuilder, makes the click do nothing.
        if (template is null || WorldBuilder.Instance is not { } builder) return;
        Log.Warning($"BuildObjectClicked {template}");
        builder.buildingState = WorldBuildingState.SelectItem;
        builder.StartPlaceBuildObject(template.id);
    }
}
