namespace Selvane;

// What is built on the claim: the list to choose from, and what is done with a piece that stands.
public sealed partial class ClaimDesk
{
    int wantedCategory = WorldBuilder.EveryCategory;

    /// <summary>All of them first, then those that the claim has room for; without limits, whatever there is.</summary>
    public static OptionChoice[] Categories
    {
        get
        {
            var kinds = Claim is { limits: { Count: > 0 } limits }
                ? limits.Keys.Select(id => new OptionChoice(Builder.GetBuildingCategory(id), id))
                : Builder.buildingCategory.Values;
            return [new("All", WorldBuilder.EveryCategory), .. kinds];
        }
    }

    /// <summary>A place among the <see cref="Categories"/>. One that this claim does not have gives way to all.</summary>
    public int ChosenCategory => Math.Max(0, Array.FindIndex(Categories, choice => choice.id == wantedCategory));

    /// <summary>The category that the list is cut down to, by its id, or <see cref="WorldBuilder.EveryCategory"/>.</summary>
    public int Category => Categories[ChosenCategory].id;

    bool editsUnfinished;

    public static ClaimObject? Piece => WorldBuilder.Instance?.SelectedObject;

    public static string PieceName => Translations.Say(Piece?.TemplateName ?? "");

    public static string PieceStatus
    {
        get
        {
            if (Piece is not { } piece) return "";
            if (piece.complete && piece.health >= piece.maxHealth) return QuestTerms.Complete;
            return $"{Translations.Say(piece.complete ? "Damaged" : "In Construction")}: {piece.health}/{piece.maxHealth}";
        }
    }

    /// <summary>The effect of the wheel on a piece that hangs on the pointer.</summary>
    public static string WheelMode =>
        Translations.Say(WorldBuilderInterface.Instance?.mouseWheelBuildMode == MouseWheelBuildMode.MoveVertical ? "Vertical" : "Rotate");

    public static List<SelvaneBuildObjectTemplate> Offer(int category) => Builder.GetBuildObjectsOfObjectCategory(category, nonItemsOnly: true);

    public void ChangeCategory(int choice)
    {
        wantedCategory = Categories.ElementAtOrDefault(choice) is { name: not null } chosen ? chosen.id : WorldBuilder.EveryCategory;
        window.Paint();
    }

    /// <summary>Lets the player point at the piece to work at.</summary>
    public void StartSelectObject()
    {
        Builder.SelectedObject = null;
        Builder.buildingState = WorldBuildingState.SelectItem;
    }

    public static void StartMoveItem()
    {
        if (Piece is not { } piece)
        {
            Log.Error("WorldBuilder: SelectedObject is null");
            return;
        }
        if (!piece.canBeMoved) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, $"{piece.TemplateName} {Translations.Say("cannot be moved.")}");
        else if (Builder.buildingState != WorldBuildingState.MoveItem) WorldBuilderInterface.Instance!.StartMove(piece);
    }

    /// <summary>Also an unfinished piece can be moved, or taken apart.</summary>
    public void ShowEditObjectPanel()
    {
        editsUnfinished = true;
        Turn(ClaimPage.Edit);
    }

    public void ChangeEditMode()
    {
        if (WorldBuilderInterface.Instance is not { } hand) return;
        hand.mouseWheelBuildMode = hand.mouseWheelBuildMode == MouseWheelBuildMode.MoveVertical
            ? MouseWheelBuildMode.Rotate
            : MouseWheelBuildMode.MoveVertical;
        window.Paint();
    }

    /// <summary>Takes the selected piece apart.</summary>
    public void RemoveItem()
    {
        Builder.PickupClaimObject();
        Builder.buildingState = WorldBuildingState.SelectItem;
        Turn(FirstPage);
    }

    /// <summary>The selected piece is where it should be. The next one can be chosen.</summary>
    public void SaveObjectChanges()
    {
        Builder.SelectedObject = null;
        Builder.buildingState = WorldBuildingState.SelectItem;
        Turn(FirstPage);
    }

    /// <summary>For each frame: the player may have walked away from the piece.</summary>
    public void Follow()
    {
        if (Page is ClaimPage.Edit or ClaimPage.Construct && Piece is null) Turn(FirstPage);
    }

    void PieceSelected()
    {
        if (!window.IsOpen || Piece is not { } piece) return;
        editsUnfinished = false;
        ShowPiece(isDone: piece.finalStage || Builder.GetBuildObjectTemplate(piece) is not { upgradeItemsReq.Count: > 0 });
    }

    void PieceUpdated()
    {
        if (!window.IsOpen) return;
        if (Piece is { } piece) ShowPiece(isDone: piece.finalStage || piece.itemReqs.Count == 0);
        // Something else was built meanwhile. That does not take a half-written form away.
        else Turn(Page is ClaimPage.Edit or ClaimPage.Construct or ClaimPage.None ? FirstPage : Page);
    }

    void ShowPiece(bool isDone)
    {
        if (isDone) editsUnfinished = false;
        Turn(isDone || editsUnfinished ? ClaimPage.Edit : ClaimPage.Construct);
        window.ReturnMaterials();
    }
}
