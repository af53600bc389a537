/*
 * Sorts world objects by kind; small position corrections for User include height despite
 * QelSyncXZOnly.
 */
namespace Selvane;

public enum ObjectNodeType { Prop, Npc, Item, User }
