/*
 * Plays a random card at random cells of the build area, and gives up for this turn when all tries
 * fail.
 */
using System.Numerics;
using Game;

namespace Desktop.Bots;

/// <summary>Takes the first offer, drops cards anywhere, never makes a tower stronger, and lets the hero stand.</summary>
internal sealed class CarelessBot(int seed) : Bot(seed)
{
    private const int Tries = 20;

    public override BuffBase Choose(List<BuffBase> offer) => offer[0];

    protected override void PlayCard(Hand hand)
    {
        var map = TileMapHelper.Instance;
        if (!map.TryGetBuildAreaBounds(out var min, out var max))
        {
            return;
        }
        var card = hand.Cards[Dice.Next(hand.Cards.Count)];
        for (var i = 0; i < Tries; i++)
        {
            // Next leaves out its upper bound, hence the + 1 to reach the last column and row.
            var point = map.GridIndexToWorldCenter((Dice.Next(min.X, max.X + 1), Dice.Next(min.Y, max.Y + 1)));
            if (card is TowerCard tower ? Build(hand, tower, point) : hand.TryPlay((ItemCard)card, point))
            {
                return;
            }
        }
    }

    /// <summary>
    /// Asks the place first and plays only when the drop would build, so a card that would merge
    /// with a tower is not played there.
    /// </summary>
    private static bool Build(Hand hand, TowerCard card, Vector2 point)
    {
        TowerPlace place = new(card.Type, card.Size);
        place.MoveTo(point);
        var isFree = place.Result == DropResult.Build;
        if (isFree)
        {
            hand.Play(card, place);
        }
        return isFree;
    }
}
