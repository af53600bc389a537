namespace Selvane;

/// <summary>The property of an item that a category goes by.</summary>
public enum searchType { Type, SubType, Slot }

/// <summary>A category of the auction house, with those below it.</summary>
public sealed class menuTree
{
    public string name = "", value = "";
    public searchType type;
    public List<menuTree> submenu = [];
}
