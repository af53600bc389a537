namespace Qel;

/// <summary>One of the six pages, with what its tab says of it.</summary>
abstract class ResourcesPage(Element root, IResources resources) : ResourcesPart(root, resources)
{
    /// <summary>The line below the page's name.</summary>
    public abstract string TabLine { get; }

    /// <summary>How much there waits for the player.</summary>
    public virtual int Waiting => 0;

    public abstract void Paint();

    /// <summary>Shows what changes with time alone.</summary>
    public virtual void Tick() { }

    /// <summary>The player is done with the window.</summary>
    public virtual void Dismissed() { }
}
