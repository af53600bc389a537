namespace Selvane;

/// <inheritdoc/>
public sealed class ContextManager : ContextSensor
{
    /// <summary>A copy floats over each thing that can be used.</summary>
    public ContextPrefab contextPrefab = null!;

    protected override IContextPrompt MakePrompt(ContextInfo info)
    {
        var prompt = contextPrefab.Object.Copy(Object).Get<ContextPrefab>()!;
        prompt.contextInfo = info;
        return prompt;
    }
}
