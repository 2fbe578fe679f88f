using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>The vertices of one frame on the graphics card, with the indices that make quads of them.</summary>
internal sealed unsafe class QuadBuffer
{
    private readonly GL _gl;
    private readonly uint _layout;
    private readonly uint _vertices;
    private readonly uint _indices;
    private int _room;

    public QuadBuffer(GL gl)
    {
        _gl = gl;
        _layout = gl.GenVertexArray();
        _vertices = gl.GenBuffer();
        _indices = gl.GenBuffer();
        gl.BindVertexArray(_layout);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        var stride = (uint)sizeof(Vertex);
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, stride, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, stride, (void*)8);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, stride, (void*)16);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)24);
        gl.VertexAttribPointer(4, 1, VertexAttribPointerType.Float, false, stride, (void*)28);
        for (var i = 0u; i < 5; i++)
        {
            gl.EnableVertexAttribArray(i);
        }
    }

    public void Fill(ReadOnlySpan<Vertex> vertices)
    {
        _gl.BindVertexArray(_layout);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        if (vertices.Length / 4 > _room)
        {
            Grow(vertices.Length / 4);
        }
        // A fresh buffer each time, so that nobody waits for the last frame's drawing.
        _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(_room * 4 * sizeof(Vertex)), null, BufferUsageARB.StreamDraw);
        fixed (Vertex* first = vertices)
        {
            _gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(vertices.Length * sizeof(Vertex)), first);
        }
    }

    public void Draw(int firstQuad, int quads) =>
        _gl.DrawElements(PrimitiveType.Triangles, (uint)quads * 6, DrawElementsType.UnsignedInt, (void*)(firstQuad * 6 * sizeof(uint)));

    private void Grow(int quads)
    {
        _room = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(quads, 4096));
        var indices = new uint[_room * 6];
        for (var quad = 0; quad < _room; quad++)
        {
            var corner = (uint)quad * 4;
            var at = quad * 6;
            indices[at] = corner;
            indices[at + 1] = corner + 1;
            indices[at + 2] = corner + 2;
            indices[at + 3] = corner;
            indices[at + 4] = corner + 2;
            indices[at + 5] = corner + 3;
        }
        fixed (uint* first = indices)
        {
            _gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(indices.Length * sizeof(uint)), first, BufferUsageARB.StaticDraw);
        }
    }
}
