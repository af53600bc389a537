using System.Collections.ObjectModel;

namespace Selvane;

/// <summary>A list in a record that people edit.</summary>
public abstract class ReorderableArray<T> : Collection<T>;
