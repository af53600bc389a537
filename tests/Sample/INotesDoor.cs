using Qel;

namespace Sample;

/// <summary>The way to the notes for whoever cannot name their window.</summary>
public interface INotesDoor : IDoor;
