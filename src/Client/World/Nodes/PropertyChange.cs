namespace Selvane;

/// <summary>Which property of a node has changed; the node itself has the new value.</summary>
public sealed record PropertyChangeEventArgs(string PropertyName);

public delegate void PropertyChangeEventHandler(SelvaneObjectNode sender, PropertyChangeEventArgs args);

/// <summary>Which property has changed, and on which of all objects.</summary>
public sealed record ObjectPropertyChangeEventArgs(long Oid, string PropName);

public delegate void ObjectPropertyChangeEventHandler(SelvaneObjectNode sender, ObjectPropertyChangeEventArgs args);
