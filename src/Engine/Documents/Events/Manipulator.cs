namespace Diya;

/// <summary>A way of handling that can be put on any element, such as being dragged.</summary>
public interface IManipulator
{
    /// <summary>The element it works on. Setting another leaves the first alone; null leaves it at that.</summary>
    Element? target { get; set; }
}

/// <summary>A manipulator that only says what to listen to on its element, and how to end that.</summary>
public abstract class Manipulator : IManipulator
{
    Element? element;

    public Element? target
    {
        get => element;
        set
        {
            if (element == value) return;
            if (element is not null) Detach(element);
            element = value;
            if (element is not null) Attach(element);
        }
    }

    protected abstract void Attach(Element element);
    protected abstract void Detach(Element element);
}
