namespace Selvane;

/// <summary>Marks what is not written to the cache file.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class MemoryOnlyAttribute : Attribute;
