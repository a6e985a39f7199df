// There's one world per process, so the tests of an assembly run one after the other. Assemblies run in parallel.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]
