namespace Game;

/// <summary>The root shows the sum of everything.</summary>
internal sealed class RootRedPointChecker : BranchRedPointChecker;
