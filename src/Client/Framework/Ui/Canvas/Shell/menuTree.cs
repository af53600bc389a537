namespace Selvane;

/// <summary>A category of the auction house, with those below it.</summary>
public sealed class menuTree
{
    public string name = "", value = "";
    public int type;
    public List<menuTree> submenu = [];
}
