using Xunit.Sdk;
using Xunit.v3;

// The game keeps its services in static fields.
[assembly: Parallelization(Mode = ParallelMode.None)]
