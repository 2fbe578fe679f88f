using System.Numerics;

namespace Game;

/// <summary>A tower as the interface shows it, with one look for each of its levels.</summary>
public sealed class ComItemTower : Component
{
    [Authored] private SceneObject[] m_bodys = [];
    [Authored] private Box m_bodyRoot;

    [Authored] private int m_index = -1;

    /// <param name="index">The tower's level less one; past the last look it stays with that one. -1 shows nothing.</param>
    public void SetVisible(int index)
    {
        m_index = index;
        for (var i = 0; i < m_bodys.Length; i++)
        {
            m_bodys[i].SetActive(i == Math.Min(index, m_bodys.Length - 1));
        }
    }

    public void SetBodyRootPostion(Vector2 vector) => m_bodyRoot.Offset = vector;

    public Vector2 GetBodyRootPostion() => m_bodyRoot.Offset;

    // A tower may be chosen while its screen is still hidden.
    protected override void Created() => SetVisible(m_index);
}
