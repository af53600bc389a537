/*
 * Supplies the context sensor with prompts, each placed in the "Screen" element of the document
 * that Build shows before it adds this component.
 */
using Qel;

namespace Selvane;

/// <inheritdoc/>
public sealed class UISelvaneContextManager : ContextSensor
{
    protected override IContextPrompt MakePrompt(ContextInfo info) => new UISelvaneContextPrefab(Get<Document>()!.Root!.Need("Screen"), info);

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        DocumentUi.Show(owner, "framework/prompts", DocumentUi.Prompts);
        owner.Add<UISelvaneContextManager>();
    }
}
