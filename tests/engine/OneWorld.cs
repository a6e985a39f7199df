// The world is one per process, so the tests of an assembly take turns; assemblies run side by side.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
