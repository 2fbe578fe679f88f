using Xunit.Sdk;
using Xunit.v3;

// The system has one queue of events, whatever the number of windows.
[assembly: Parallelization(Mode = ParallelMode.None)]
