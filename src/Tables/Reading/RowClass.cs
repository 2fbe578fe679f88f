/*
 * Maps table names to row types and gives access to their properties without reflection on each
 * cell. Named checks the type and passes it to Of, which builds a RowClass on first use and keeps
 * it in a shared dictionary. The constructor makes one TypedColumn per public instance property,
 * and callers then use NewRow, Find and Column.Set to fill rows.
 */
using System.Reflection;

namespace Tables;

/// <summary>A row class found by the name of its table, with its columns by name.</summary>
public sealed class RowClass
{
    /// <summary>A column of this name holds notes for people. No row class has it.</summary>
    public const string NoteColumn = "Temp";

    private static readonly Dictionary<Type, RowClass> _known = [];

    private readonly Dictionary<string, Column> _columns = [];

    private RowClass(Type type)
    {
        Type = type;
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            // Closing the generic type over the row and property types lets the column hold typed
            // delegates behind the untyped Column interface.
            var column = typeof(TypedColumn<,>).MakeGenericType(type, property.PropertyType);
            _columns.Add(property.Name, (Column)Activator.CreateInstance(column, property)!);
        }
    }

    public Type Type { get; }

    public string Name => Type.Name;

    public IReadOnlyCollection<Column> Columns => _columns.Values;

    /// <summary>The classes of all tables.</summary>
    public static IEnumerable<RowClass> All =>
        typeof(CsvDataBase).Assembly.GetTypes().Where(IsRowClass).OrderBy(type => type.Name, StringComparer.Ordinal).Select(Of);

    public static RowClass? Named(string table)
    {
        // The lookup is case-sensitive and confined to this namespace and assembly.
        var type = typeof(CsvDataBase).Assembly.GetType($"{nameof(Tables)}.{table}");
        return type != null && IsRowClass(type) ? Of(type) : null;
    }

    public static RowClass Of(Type type)
    {
        // The lock covers lookup, building and adding, so concurrent callers get the same instance
        // for a type. A constructor that throws adds nothing.
        lock (_known)
        {
            if (!_known.TryGetValue(type, out var known))
            {
                known = new RowClass(type);
                _known.Add(type, known);
            }
            return known;
        }
    }

    public Column? Find(string name) => _columns.GetValueOrDefault(name);

    /// <summary>
    /// Needs a public parameterless constructor on the row class.
    /// </summary>
    public CsvDataBase NewRow() => (CsvDataBase)Activator.CreateInstance(Type)!;

    private static bool IsRowClass(Type type) => type.IsSubclassOf(typeof(CsvDataBase)) && !type.IsAbstract;

    private sealed class TypedColumn<TRow, TValue>(PropertyInfo property) : Column(property)
        where TRow : CsvDataBase
    {
        /// <summary>
        /// Both accessors must exist, or building the whole RowClass fails.
        /// </summary>
        private readonly Func<TRow, TValue> _get = property.GetMethod!.CreateDelegate<Func<TRow, TValue>>();
        private readonly Action<TRow, TValue> _set = property.SetMethod!.CreateDelegate<Action<TRow, TValue>>();

        public override object? Get(CsvDataBase row) => _get((TRow)row);

        /// <summary>
        /// Unboxing needs the matching type: a boxed int does not fit a long property and raises
        /// InvalidCastException, which TableReader logs.
        /// </summary>
        public override void Set(CsvDataBase row, object? value) => _set((TRow)row, (TValue)value!);
    }
}
