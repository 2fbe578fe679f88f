using Xunit.Sdk;
using Xunit.v3;

// A process has one current world, which new objects join.
[assembly: Parallelization(Mode = ParallelMode.None)]
