namespace Engine;

/// <summary>
/// A component that may refuse the presses on its object and on all below it. They end there: what lies behind does not take them either.
/// </summary>
public interface IPressGuard
{
    bool TakesPresses { get; }
}
