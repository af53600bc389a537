namespace Selvane;

/// <summary>The pieces that can be built on the land that the player stands on.</summary>
public sealed class UISelvaneBuildObjectsList
{
    const float RowHeight = 150;

    readonly ListView list;
    List<SelvaneBuildObjectTemplate> templates = [];

    public UISelvaneBuildObjectsList(ListView list)
    {
        this.list = list;
        list.RowHeight = RowHeight;
        list.Selection = ListSelection.None;
        list.MakeRow = MakeRow;
        list.BindRow = (row, index) => ((UISelvaneBuildObject)row.UserData!).UpdateBuildObjectInfo(templates[index]);
    }

    /// <param name="category">The id of a kind of buildings, or <see cref="WorldBuilder.EveryCategory"/>.</param>
    public void changeCategory(int category)
    {
        templates = ClaimDesk.Offer(category);
        list.Items = templates;
    }

    static Element MakeRow()
    {
        var row = Layout.Need("framework/build-row").CreateOne();
        var shown = new UISelvaneBuildObject();
        shown.SetElement(row);
        row.On<Click>(click =>
        {
            if (click.Target is not Button) shown.BuildObjectClicked();
        });
        row.UserData = shown;
        return row;
    }
}
