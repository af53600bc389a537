namespace Selvane;

/// <summary>Selects its object whenever that comes up, so that typing goes to its field at once. No played scene has it.</summary>
public sealed class SetFocus : CanvasPart
{
    protected override void OnEnabled() => CanvasFocus.Selected = Object;
    protected override void OnStarted() => CanvasFocus.Selected = Object;
}
