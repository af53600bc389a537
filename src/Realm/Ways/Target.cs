namespace Realm;

/// <summary>What a command or an item is aimed at, by the client's word: look it up with <see cref="Instance.Find"/>.</summary>
public readonly record struct Target(long Id);
