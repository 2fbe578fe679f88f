using System.Numerics;
using Tables;

namespace Desktop.Bots;

/// <summary>Somebody who strikes from a place.</summary>
/// <param name="Power">Damage in a second.</param>
internal readonly record struct Guard(CsvTower Row, Vector2 Place, float Power);
