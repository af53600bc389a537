/*
 * Checks that faulty game assemblies end the start with a message that names the culprit. Each
 * test emits types into a dynamic assembly, which FailureOf passes to Play as the game's only
 * assembly, returning the text of the StartFailure. The duplicates are thus seen by that one start
 * alone.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Tests.Core;

public class MarkTests
{
    [Theory]
    [InlineData(typeof(SceneAttribute), typeof(Scene), "There is more than one scene \"Harbour\": First.Build and Second.Build.")]
    [InlineData(typeof(TemplateAttribute), typeof(SceneObject), "There is more than one template \"Harbour\": First.Build and Second.Build.")]
    public void Two_builders_of_one_name_stop_the_start(Type mark, Type built, string said) => Assert.Equal(said, FailureOf(module =>
    {
        // The names differ in case and still clash; the message quotes the first spelling.
        foreach (var (owner, name) in new[] { ("First", "Harbour"), ("Second", "harbour") })
        {
            var type = module.DefineType(owner);
            var build = type.DefineMethod("Build", MethodAttributes.Static, null, [built]);
            // A bare return is body enough, since the start fails before the builder matters.
            build.GetILGenerator().Emit(OpCodes.Ret);
            build.SetCustomAttribute(new(mark.GetConstructors()[0], [name]));
            type.CreateType();
        }
    }));

    /// <summary>
    /// The full names differ, but elements are told apart by their short name, so a game's Label
    /// clashes with the engine's.
    /// </summary>
    [Fact]
    public void Two_types_of_element_of_one_name_stop_the_start() => Assert.Equal(
        "There is more than one type of element \"Label\": Diya.Label and Shop.Label.",
        FailureOf(module => module.DefineType("Shop.Label", TypeAttributes.Public, typeof(Element)).CreateType()));

    [Fact]
    public void A_first_scene_that_cannot_be_built_ends_the_start() => Assert.StartsWith("The game cannot show its first screen. ", FailureOf(module =>
    {
        var type = module.DefineType("First");
        var build = type.DefineMethod("Build", MethodAttributes.Static, null, [typeof(Scene)]);
        // The builder is sound in form and is found; it fails when it is called for the first
        // scene.
        build.GetILGenerator().ThrowException(typeof(InvalidOperationException));
        build.SetCustomAttribute(new(typeof(SceneAttribute).GetConstructors()[0], ["Harbour"]));
        type.CreateType();
    }));

    // Written into this assembly, the twins would stop every test that loads it.
    static string FailureOf(Action<ModuleBuilder> fill)
    {
        var game = AssemblyBuilder.DefineDynamicAssembly(new("Twins"), AssemblyBuilderAccess.Run);
        fill(game.DefineDynamicModule("Twins"));
        return Assert.Throws<StartFailure>(() => Play(_ => Task.CompletedTask, new() { Screen = ScreenKind.None, Assemblies = [game], FirstScene = "Harbour" })).Message;
    }
}
