/*
 * Exercises MorphShapesManager on a small hand-made body: setting values, carrying them as text
 * from one body to another, resetting what a piece of gear brought, and letting one shape control
 * another. Make builds the meshes and the manager, and Weight reads the result from the renderer
 * itself, so the checks cover what reaches the mesh and not just the manager's own records.
 */
using Brightfen;

namespace Tests.Appearance;

public class MorphTests
{
    const string Header = "Brightfen_MorphManager_Ranges";

    static MorphShapesManager Make() => SceneObject.Build("Body", root =>
    {
        // The shapes carry no geometry, because only their names matter here: JawPlus and JawMinus
        // are twins, NosePlus has no twin, and Follow_JawPlus takes its value from the head's jaw.
        void Add(string name, params string[] shapes) => root.Child(name).Add<SkinRenderer>().Mesh =
            new() { Morphs = [.. shapes.Select(shape => new MorphShape(shape, [], []))] };
        Add("Head", "Morph_JawPlus", "Morph_JawMinus", "Morph_Brow", "Morph_NosePlus");
        Add("Beard", "Follow_JawPlus");
        // The manager is added after the meshes, since InitializeMorphShapes has to find them.
        root.Add<MorphShapesManager>(morphs => morphs.InitializeMorphShapes());
    }).Get<MorphShapesManager>()!;

    static float Weight(MorphShapesManager morphs, string mesh, string shape) => morphs.Object.Find(mesh)!.Get<SkinRenderer>()!.Morph(shape);

    [Fact]
    public void A_value_goes_on_to_the_twin_and_to_other_meshes_and_travels_as_a_text() => Play(async game =>
    {
        var (first, second) = (Make(), Make());
        first.UpdateMorphShapeValue("Jaw", 40.5f, "Head");
        // 150 lies outside the range of -100 to 100 and is ignored, not cut to 100: the text below
        // still has 0 for the nose.
        first.UpdateMorphShapeValue("Nose", 150, "Head");
        var text = first.ReturnMorphShapeDataString();
        // Each record is mesh, shape, lowest, highest and current value. The minus twin is not
        // written, because reading 40.5 for JawPlus gives it -40.5 again.
        Assert.Equal(
            Header + ",Head,Morph_JawPlus,-100,100,40.5,Head,Morph_Brow,0,100,0"
            + ",Head,Morph_NosePlus,-100,100,0,Beard,Follow_JawPlus,-100,100,40.5",
            text);
        Assert.True(second.ImportMorphFromTextAsset(text));
        Assert.Equal((-40.5f, 40.5f), (Weight(second, "Head", "Morph_JawMinus"), Weight(second, "Beard", "Follow_JawPlus")));
    });

    /// <summary>
    /// A wrong header refuses the whole text. After a good one, a record cut short, a NaN or an
    /// unknown mesh costs only that record, and the range 0 to 5 in the text does not hold back the
    /// 7.
    /// </summary>
    [Theory]
    [InlineData("Ranges,Head,Morph_Brow,0,100,7", false, 0)]
    [InlineData(Header, true, 0)]
    [InlineData(Header + ",Head,Morph_Brow,0,100,7,Head,Morph_JawPlus", true, 7)]
    [InlineData(Header + ",Head,Morph_JawPlus,0,100,NaN,Tail,Morph_Curl,0,1,1,Head,Morph_Brow,0,5,7", true, 7)]
    public void What_can_be_read_of_a_text_is_taken(string text, bool taken, float brow) => Play(async game =>
    {
        game.Expect("Invalid format for range or current amount values: 0, 100, NaN");
        var morphs = Make();
        Assert.Equal(taken, morphs.ImportMorphFromTextAsset(text));
        Assert.Equal((brow, 0), (Weight(morphs, "Head", "Morph_Brow"), Weight(morphs, "Head", "Morph_JawPlus")));
    });

    [Fact]
    public void Gear_that_is_taken_off_takes_all_its_shapes_along_and_no_others() => Play(async game =>
    {
        const string Gear = Header + ",Head,Morph_Brow,0,100,60,Head,Morph_JawPlus,-100,100,30";
        var morphs = Make();
        morphs.UpdateMorphShapeValue("Nose", 25, "Head");
        morphs.LoadRangeFile(Gear);
        morphs.ParseAndResetBlendShapes(Gear);
        // The order is JawPlus, JawMinus, Brow, NosePlus, then the beard's jaw. The gear set the
        // jaw and brow, so these and their followers return to 0 while the nose keeps its 25.
        Assert.Equal([0, 0, 0, 25, 0], morphs.morphShapeObjects.SelectMany(
            mesh => mesh.morphShapeValues, (mesh, shape) => Weight(morphs, mesh.objectName, shape.name)));
    });

    [Fact]
    public void A_controlled_shape_goes_as_far_through_its_range_as_its_controller_and_cannot_control_it_back() => Play(async game =>
    {
        var morphs = Make();
        var head = morphs.morphShapeObjects[0];
        var (jaw, brow) = (head.morphShapeValues[0], head.morphShapeValues[2]);
        morphs.SetMatchShape(jaw, morphs.matchList.Single(match => match.name == "Head Brow"));
        morphs.SetMatchShape(brow, morphs.matchList.Single(match => match.name == "Head Jaw"));
        // Jaw at 0 is halfway through -100 to 100, so Brow goes halfway through 0 to 100, which is
        // 50. The second match above would close a circle and must leave no controlled shape on
        // the brow.
        morphs.UpdateMorphShape(head, jaw, 0);
        Assert.Equal(50, Weight(morphs, "Head", "Morph_Brow"));
        Assert.Empty(brow.controlledShapes);
    });
}
