namespace Game;

/// <summary>How an offer appears: card after card for the first one of a battle, all at once later.</summary>
public enum BuffViewShowAnimType
{
    A = 0,
    B = 1,
}
