namespace Game;

/// <summary>A captured piece of equipment as a cell shows it.</summary>
/// <param name="callBack">Called with the server's id of the piece when its cell is tapped.</param>
public record struct CaptureStruct(InventoryItem item, Action<int>? callBack);
