namespace Selvane;

/// <summary>What kind of thing an object of the world is.</summary>
public enum ObjectNodeType { Prop, Npc, Item, User }
