namespace Game;

/// <summary>Draws marks by the hundred: another component of its object adds them straight to the picture, frame by frame.</summary>
internal sealed class MarkRenderer : WorldGraphic
{
    /// <summary>Not called where nobody watches.</summary>
    public Action<DrawList> Paint { get; set; } = static _ => { };

    public override void Draw(DrawList list, float alpha) => Paint(list);
}
