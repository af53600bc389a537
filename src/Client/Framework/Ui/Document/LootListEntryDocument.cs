namespace Selvane;

/// <summary>A row of a list in a document: one looted item or currency.</summary>
public sealed class LootListEntryDocument : Element;
