using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace ContentBuilder;

/// <summary>All mistakes found in the content, so that one run shows them together.</summary>
public sealed class Problems
{
    private readonly ConcurrentBag<(Place Where, string Text)> _found = [];

    public int Count => _found.Count;

    /// <summary>The text says what is wrong and what to do about it.</summary>
    public void Add(Place where, string text) => _found.Add((where, text));

    public void Add(TemplateProblem problem) => Add(new Place(problem.Where.File, problem.Where.Line), problem.Text);

    /// <summary>Makes something of each item, on all processors and in the order of the items. What fails is noted and left out.</summary>
    public List<TResult> Collect<TItem, TResult>(IEnumerable<TItem> items, Func<TItem, TResult> make)
    {
        try
        {
            // One by one: those that take longest often stand beside each other.
            var each = Partitioner.Create(items, EnumerablePartitionerOptions.NoBuffering);
            return [.. each.AsParallel().AsOrdered().SelectMany(Try)];
        }
        catch (AggregateException failures)
        {
            // One is enough to say why, such as a full disk.
            ExceptionDispatchInfo.Throw(failures.InnerExceptions[0]);
            throw;
        }

        IEnumerable<TResult> Try(TItem item)
        {
            try
            {
                return [make(item)];
            }
            catch (ContentException mistake)
            {
                Add(mistake.Where, mistake.Message);
                return [];
            }
        }
    }

    public IEnumerable<string> Lines() => _found.Distinct()
        .OrderBy(x => x.Where.File, StringComparer.Ordinal)
        .ThenBy(x => x.Where.Line)
        .ThenBy(x => x.Text, StringComparer.Ordinal)
        .Select(x => $"{x.Where}: {x.Text}");
}
