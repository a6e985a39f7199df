using System.Collections.Concurrent;
using System.CommandLine;
using System.Diagnostics.Tracing;
using System.Reflection;
using System.Reflection.Emit;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>
/// Lists the generic methods that the game calls. The ahead-of-time compiler doesn't find all of them by itself, and each one that it
/// misses is compiled while somebody plays.
/// </summary>
static class MethodsCommand
{
    /// <summary>The wait for the runtime's events, which come with a delay, in milliseconds.</summary>
    const int Delay = 1000;

    /// <summary>The time limit for playing the game, in seconds of game time.</summary>
    const double MaxSessionSeconds = 300;

    const BindingFlags Hidden = BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;

    public static Command Create(RootCommand tools)
    {
        var target = new Argument<string>("target") { Description = "The file for the compiler (.mibc)." };
        var command = new Command("methods",
            "Lists the methods that have to be compiled when the game is published, which calls this by itself.") { target };
        command.SetAction(parsed =>
        {
            var folder = Directory.CreateTempSubdirectory("zephra");
            try
            {
                using var calls = new Calls();
                tools.Parse(["picture", "all", folder.FullName, "--size", "90", "160"]).Invoke();
                Play(folder.FullName);
                Thread.Sleep(Delay);
                Write(calls.Methods, parsed.GetRequiredValue(target));
            }
            finally
            {
                folder.Delete(recursive: true);
            }
        });
        return command;
    }

    static void Play(string folder)
    {
        var services = Task.Run(() => Backend.Start(folder, port: 0)).Result;
        Server.Home = Task.FromResult<Uri?>(services.Address);
        Stage.IsOthersTurn = static () => WebRequestHelper.IsBusy;
        Preferences.Open(Folders.Data);
        var stage = new Stage();
        // Long work is interrupted as often as possible, as in a busy window. The list then also has the methods that continue such work.
        Loop.FrameBudget = 0;
        SampleSession.BeKnown();
        SampleSession.BePlayer();
        Startup.Start();
        stage.Until(SampleSession.Play(static _ => { }), MaxSessionSeconds);
        services.End();
    }

    /// <summary>
    /// Writes the list in the compiler's format: a library in which the method "List" refers to all methods that are to be compiled, and
    /// "AssemblyDictionary" refers to "List".
    /// </summary>
    static void Write(IEnumerable<MethodBase> methods, string target)
    {
        var library = new PersistedAssemblyBuilder(new("methods"), typeof(object).Assembly);
        var module = library.DefineDynamicModule("methods");
        var list = Define("List", il =>
        {
            foreach (var method in methods)
                Name(il, method is ConstructorInfo constructor
                    ? module.GetMethodMetadataToken(constructor) : module.GetMethodMetadataToken((MethodInfo)method));
        });
        Define("AssemblyDictionary", il =>
        {
            il.Emit(OpCodes.Ldstr, typeof(object).Assembly.GetName().Name!);
            Name(il, module.GetMethodMetadataToken(list));
        });
        module.CreateGlobalFunctions();
        library.Save(target);

        MethodInfo Define(string name, Action<ILGenerator> write)
        {
            var method = module.DefineGlobalMethod(name, MethodAttributes.Public | MethodAttributes.Static, null, null);
            write(method.GetILGenerator());
            method.GetILGenerator().Emit(OpCodes.Ret);
            return method;
        }

        static void Name(ILGenerator il, int token)
        {
            il.Emit(OpCodes.Ldtoken, token);
            il.Emit(OpCodes.Pop);
        }
    }

    /// <summary>Collects the generic methods that the runtime loads.</summary>
    sealed class Calls : EventListener
    {
        const EventKeywords Compiling = (EventKeywords)0x10;
        const uint Dynamic = 1, Generic = 2;

        static readonly MethodInfo
            infoOf = typeof(RuntimeMethodHandle).GetMethod("GetMethodInfo", Hidden)!,
            methodOf = typeof(object).Assembly.GetType("System.RuntimeType")!.GetMethod("GetMethodBase", Hidden, [infoOf.ReturnType])!;

        readonly ConcurrentQueue<nint> handles = new();

        /// <summary>
        /// The collected methods. To find a method by its handle, the runtime's public API also needs the method's type, so private methods
        /// of the runtime are called.
        /// </summary>
        public IEnumerable<MethodBase> Methods => handles.Distinct().Select(static handle =>
            (MethodBase)methodOf.Invoke(null, [infoOf.Invoke(RuntimeMethodHandle.FromIntPtr(handle), null)])!);

        protected override void OnEventSourceCreated(EventSource source)
        {
            if (source.Name == "Microsoft-Windows-DotNETRuntime") EnableEvents(source, EventLevel.Verbose, Compiling);
        }

        protected override void OnEventWritten(EventWrittenEventArgs e)
        {
            if (e is { EventName: "MethodLoadVerbose_V2", Payload: [ulong handle, _, _, _, _, uint flags, ..] }
                && (flags & (Dynamic | Generic)) == Generic) handles.Enqueue((nint)handle);
        }
    }
}
