namespace Brightfen;

static class SwitchedOnSearch
{
    /// <summary>
    /// The components of a kind on an object and on what is switched on below it, in tree order.
    /// The object itself may be hidden: parts and their models mostly are when they are asked.
    /// </summary>
    public static IEnumerable<T> SwitchedOn<T>(this SceneObject top) where T : class =>
        top.GetAll<T>().Concat(top.Children.Where(child => child.Active).SelectMany(SwitchedOn<T>));
}
