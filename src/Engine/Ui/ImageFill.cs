namespace Engine;

/// <summary>From where a picture appears while its fill grows from 0 to 1.</summary>
public enum ImageFill { Left, Right, Bottom, Top, Clockwise, CounterClockwise }
