using System.Numerics;

namespace Game;

/// <summary>One cell as the ways of monsters see it. A blocked one costs infinitely much.</summary>
public readonly record struct GridCell((int X, int Y) Index, GridType Type, bool Walkable, float BaseCost, Vector2 Center, float CellSize);
