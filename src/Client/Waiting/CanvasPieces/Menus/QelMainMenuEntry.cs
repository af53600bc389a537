namespace Qel;

/// <summary>The effect of a click on this button upon its canvas menu. What the button opens, its own listeners know.</summary>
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
