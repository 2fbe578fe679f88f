namespace Engine;

/// <summary>What becomes of left and right where one reads from right to left.</summary>
public enum Sides
{
    /// <summary>The same as around it; outermost they stay.</summary>
    AsAround,

    /// <summary>What was written for the left stands at the right.</summary>
    Swap,

    /// <summary>For pictures that are made of several parts.</summary>
    Keep,
}
