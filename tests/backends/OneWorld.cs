// The world is one per process, so the tests of an assembly take turns; assemblies run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
