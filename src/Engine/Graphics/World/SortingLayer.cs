namespace Engine;

/// <summary>What lies in a later layer covers all earlier ones, whatever the orders.</summary>
public enum SortingLayer { Default, Base, TextUp }
