using Brightfen.Selvane;

namespace Tests.Appearance;

/// <summary>The least body that has something to choose from: two bones, and three parts A, B and C for a few regions.</summary>
static class Doll
{
    public static readonly ByteColour Red = new(200, 10, 20), Blue = new(10, 20, 200);

    public static ModularCustomizationManager Make(Action<ModularCustomizationManager>? set = null) => SceneObject.Build("Doll", root =>
    {
        root.Child("b_Hips").Child("b_Spine");
        root.Add<ModularCustomizationManager>(body =>
        {
            body.bodyMat = Material("MatSkin");
            body.hairMat = Material("MatHair");
            body.bodyMatList = [body.bodyMat, Material("MatAsh"), Material("MatBronze")];
            body.hairMatList = [body.hairMat];
            body.enableMultipleCharacterColors = body.internalHairModels = body.internalBeardModels = true;
            List<SceneObject> Three(string region, Material material) => [.. "ABC".Select(cut => Part(root, region + cut, material))];
            body.torsoModels = Three("Torso", body.bodyMat);
            body.handModels = Three("Hands", body.bodyMat);
            body.feetModels = Three("Feet", body.bodyMat);
            body.faceModels = Three("Face", body.bodyMat);
            body.hairModels = Three("Hair", body.hairMat);
            body.beardModels = Three("Beard", body.hairMat);
            body.defaultTorsoName = ["TorsoA"];
            body.defaultHandName = ["HandsA"];
            body.defaultFeetName = ["FeetA"];
            body.defaultFaceName = ["FaceA"];
            body.defaultHairName = "HairA";
            set?.Invoke(body);
        });
    }).Get<ModularCustomizationManager>()!;

    public static Material Material(string name)
    {
        var material = new Material("Lit") { Name = name };
        material.Set("_Color_Secondary", Colour.Black);
        material.Set("_Color_Metal_Dark", new Colour(0.5f, 1.2f, -0.1f));
        return material;
    }

    /// <summary>A skinned part below a model that has the doll's bones. Only those whose name ends in A are shown.</summary>
    public static SceneObject Part(SceneObject model, string name, Material? material = null) =>
        new SceneObject(name, model) { Active = name.EndsWith('A') }.Add<SkinRenderer>(skin =>
        {
            skin.Mesh = new(name);
            skin.Material = material;
            skin.Bones = [model.Child("b_Hips"), model.Child("b_Hips").Child("b_Spine")];
            skin.RootBone = skin.Bones[0];
        }).Object;

    /// <summary>The meshes that are drawn, of those whose name holds a word.</summary>
    public static string[] Shows(this ModularCustomizationManager body, string word) =>
        [.. body.Object.GetAllInChildren<SkinRenderer>().Select(skin => skin.Mesh!.Name).Where(name => name.Contains(word))];

    public static Material MaterialOf(this ModularCustomizationManager body, string part) =>
        body.FindDeepChild(part)!.Get<SkinRenderer>()!.Material!;
}
