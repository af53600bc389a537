namespace Selvane;

/// <summary>How a slot treats an icon that is dragged out of it, or into it.</summary>
public enum DraggableBehaviour
{
    /// <summary>The slot owns its icon.</summary>
    Standard,
    /// <summary>Icons are taken out, but nothing is put in.</summary>
    SourceOnly,
    /// <summary>It points at something that is kept elsewhere; an icon from another kind of slot goes back there.</summary>
    Reference,
    /// <summary>It holds a copy for a deal, to which the icon at home is linked.</summary>
    Temporary,
}

/// <summary>The kind of thing that an icon carries.</summary>
public enum ActivatableType { Item, Ability, Bag, Action, Other }

/// <summary>A bar whose pages are swiped. A drag that begins on one of its icons is the bar's.</summary>
public interface ISwipedBar : IDraggable;
