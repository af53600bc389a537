namespace Realm;

/// <summary>The target of a command or an item, by the client's word: look it up with <see cref="Instance.Find"/>.</summary>
public readonly record struct Target(long Id);
