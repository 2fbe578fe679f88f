namespace Game;

/// <summary>The rows of a list, copied from one template as they are needed. Those that the data no longer fill wait hidden.</summary>
public sealed class Rows<T>(SceneObject template, SceneObject parent)
    where T : Component
{
    private readonly List<T> m_rows = [];
    private int m_shown;

    public IEnumerable<T> Shown => m_rows.Take(m_shown);

    public void Show<TData>(IEnumerable<TData> data, Action<T, TData> fill)
    {
        Clear();
        foreach (var entry in data)
        {
            fill(Add(), entry);
        }
    }

    public void Clear()
    {
        m_rows.ForEach(static row => row.Object.SetActive(false));
        m_shown = 0;
    }

    public T Add()
    {
        if (m_shown == m_rows.Count)
        {
            var made = SceneCopy.Make(template, parent, active: true);
            PersianTmpTextInstaller.Ensure(made);
            m_rows.Add(made.Get<T>()!);
        }
        var row = m_rows[m_shown++];
        row.Object.SetActive(true);
        return row;
    }
}
