namespace Qel;

/// <summary>What a click on this button of a canvas menu does to the menu itself. What it opens, its own listeners know.</summary>
public sealed class QelMainMenuEntry : Component
{
    public enum Role
    {
        OpenWindow,
        /// <summary>The HUD stays hidden behind it.</summary>
        OpenOverlay,
        CloseMenu,
        StayOpen,
        /// <summary>Nothing, not even a sound.</summary>
        Untouched,
    }

    public Role role;
}
