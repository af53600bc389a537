namespace Qel;

/// <summary>Does something to every document of a scene: to those that stand there, and to each that is built later.</summary>
public abstract class DocumentFollower : Component
{
    public void HookAll()
    {
        foreach (var document in Scenes.FindComponents<Document>()) Hook(document.Root);
    }

    /// <summary>May be called again for the same root.</summary>
    protected abstract void Hook(Element? root);

    protected override void OnEnabled()
    {
        Document.Built += Hook;
        HookAll();
    }

    protected override void OnDisabled() => Document.Built -= Hook;
}
