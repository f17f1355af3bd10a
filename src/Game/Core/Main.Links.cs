namespace Vostrel.Game;

// What other subsystems add to the manager's own steps. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class Main
{
    partial void StartSocial();
}
