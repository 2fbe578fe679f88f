/*
 * Keeps the vertices of quads in a ring of buffers, each with a vertex array of its own, and one
 * index buffer that the vertex arrays share. Fill goes on to the next buffer, binds it, enlarges
 * it where needed and writes the vertices. Draw reads through the vertex array that Fill left
 * bound, so Fill has to come first in a frame, and nothing may bind another one before the last
 * Draw.
 */
using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Window;

/// <summary>The vertices of the last frames on the graphics card, with the indices that make quads of them.</summary>
internal sealed unsafe class QuadBuffer
{
    /// <summary>Frames take turns, so that nobody waits for one that is still being drawn.</summary>
    private const int Turns = 3;

    private readonly GL _gl;
    private readonly uint _indices;
    private readonly uint[] _layouts = new uint[Turns];
    private readonly uint[] _vertices = new uint[Turns];
    /// <summary>
    /// Room in each vertex buffer, counted in quads; zero until its first turn.
    /// </summary>
    private readonly int[] _rooms = new int[Turns];
    private int _turn;
    /// <summary>
    /// How many quads the shared index buffer covers. It only grows.
    /// </summary>
    private int _indexed;

    public QuadBuffer(GL gl)
    {
        _gl = gl;
        _indices = gl.GenBuffer();
        for (var turn = 0; turn < Turns; turn++)
        {
            _layouts[turn] = gl.GenVertexArray();
            _vertices[turn] = gl.GenBuffer();
            gl.BindVertexArray(_layouts[turn]);
            // The attribute pointers below remember the buffer that is bound here, so Fill need
            // not set them again.
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices[turn]);
            // A vertex array stores which index buffer it uses, so this has to follow its binding.
            gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
            var stride = (uint)sizeof(Vertex);
            gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, stride, (void*)0);
            gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, stride, (void*)8);
            gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, stride, (void*)16);
            // Four bytes that reach the shader as fractions: 255 becomes 1.
            gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)24);
            gl.VertexAttribPointer(4, 1, VertexAttribPointerType.Float, false, stride, (void*)28);
            for (var i = 0u; i < 5; i++)
            {
                gl.EnableVertexAttribArray(i);
            }
        }
    }

    public void Fill(ReadOnlySpan<Vertex> vertices)
    {
        _turn = (_turn + 1) % Turns;
        _gl.BindVertexArray(_layouts[_turn]);
        _gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices[_turn]);
        var quads = vertices.Length / 4;
        if (quads > _rooms[_turn])
        {
            // Powers of two keep new storage rare: 10 quads get room for 4096, 5000 get room for
            // 8192.
            _rooms[_turn] = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(quads, 4096));
            _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(_rooms[_turn] * 4 * sizeof(Vertex)), null, BufferUsageARB.StreamDraw);
            IndexUpTo(_rooms[_turn]);
        }
        fixed (Vertex* first = vertices)
        {
            _gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(vertices.Length * sizeof(Vertex)), first);
        }
    }

    /// <summary>
    /// A quad has six indices of four bytes, so quad 10 begins at byte 240.
    /// </summary>
    public void Draw(int firstQuad, int quads) =>
        _gl.DrawElements(PrimitiveType.Triangles, (uint)quads * 6, DrawElementsType.UnsignedInt, (void*)(firstQuad * 6 * sizeof(uint)));

    private void IndexUpTo(int quads)
    {
        if (quads <= _indexed)
        {
            return;
        }
        _indexed = quads;
        var indices = new uint[quads * 6];
        for (var quad = 0; quad < quads; quad++)
        {
            var corner = (uint)quad * 4;
            var at = quad * 6;
            // Two triangles share the diagonal from the first corner to the third: quad 1 becomes
            // 4, 5, 6 and 4, 6, 7.
            indices[at] = corner;
            indices[at + 1] = corner + 1;
            indices[at + 2] = corner + 2;
            indices[at + 3] = corner;
            indices[at + 4] = corner + 2;
            indices[at + 5] = corner + 3;
        }
        fixed (uint* first = indices)
        {
            // Goes to the index buffer of the bound vertex array. The buffer keeps its name with
            // the new storage, so the other vertex arrays see the longer list too.
            _gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(indices.Length * sizeof(uint)), first, BufferUsageARB.StaticDraw);
        }
    }
}
