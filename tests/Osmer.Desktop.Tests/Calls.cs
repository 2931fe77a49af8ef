/*
 * Walks the metadata and IL of compiled program files, collects the methods worth asking about and
 * the names of the methods that are called, and compares the two. The constructor goes through all
 * files before either answer can be asked for, so a call in one file counts for a method in
 * another. Both sides meet only as text, such as "Space.Type.Method(2)", so definitions,
 * references and generic instances have to be spelled the same way. Read lists the methods and
 * hands each body to ReadBody, which steps through the instructions.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Osmer.Core;

namespace Osmer.Desktop.Tests;

/// <summary>Reads from the program's own files which methods call which. Overloads with as many parameters count as one, and a call by itself doesn't count.</summary>
internal sealed class Calls
{
    /// <summary>
    /// OpCode.Value is a signed 16-bit number, so two-byte codes come out negative: ceq, the bytes
    /// FE 01, has -511. The mask turns that into 0xFE01, the key that ReadBody puts together from
    /// the bytes.
    /// </summary>
    private static readonly Dictionary<int, OpCode> Codes = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value & 0xFFFF);

    private readonly HashSet<string> called = [];
    private readonly List<(string Type, string Name, bool IsOffered)> methods = [];

    public Calls(IEnumerable<string> files)
    {
        foreach (var file in files)
        {
            using var program = new PEReader(File.OpenRead(file));
            Read(program, program.GetMetadataReader());
        }
    }

    /// <summary>Methods that nobody calls though nothing says so.</summary>
    public IEnumerable<string> Forgotten => methods.Where(method => !method.IsOffered && !IsCalled(method)).Select(NameOf).Distinct();

    /// <summary>Methods of which it is said that nobody calls them, though somebody does.</summary>
    public IEnumerable<string> InVain => methods.Where(method => method.IsOffered && IsCalled(method)).Select(NameOf).Distinct();

    private static string NameOf((string Type, string Name, bool) method) => $"{method.Type}.{method.Name}";

    private bool IsCalled((string Type, string Name, bool) method) => called.Contains(NameOf(method));

    private void Read(PEReader program, MetadataReader reader)
    {
        foreach (var handle in reader.TypeDefinitions)
        {
            var type = reader.GetTypeDefinition(handle);
            var name = NameOf(reader, handle);
            // What an interface asks for is called through it.
            var bodies = type.GetMethodImplementations().Select(body => reader.GetMethodImplementation(body).MethodBody).ToHashSet();
            var isOffered = IsOffered(reader, type.GetCustomAttributes());
            foreach (var method in type.GetMethods())
            {
                var definition = reader.GetMethodDefinition(method);
                var (own, whole) = (reader.GetString(definition.Name), NameOf(reader, definition.Name, definition.Signature));
                // Names with '<' are given by the compiler, to lambdas and state machines for
                // example. They aren't listed, but their bodies are still read below, so a call
                // from inside a lambda counts.
                if (IsPlain(definition.Attributes) && !bodies.Contains(method) && !$"{name}{own}".Contains('<') && !IsRecordsOwn(own))
                    methods.Add((name, whole, isOffered || IsOffered(reader, definition.GetCustomAttributes())));
                if (definition.RelativeVirtualAddress != 0) ReadBody(program.GetMethodBody(definition.RelativeVirtualAddress).GetILReader(), reader, $"{name}.{whole}");
            }
        }
    }

    /// <summary>Overrides are called through what they override, properties and events by other words.</summary>
    private static bool IsPlain(MethodAttributes attributes) =>
        (attributes & (MethodAttributes.SpecialName | MethodAttributes.Abstract)) == 0
        && ((attributes & MethodAttributes.Virtual) == 0 || (attributes & (MethodAttributes.NewSlot | MethodAttributes.Final)) == MethodAttributes.NewSlot);

    /// <summary>
    /// Members that the compiler writes for records and delegates. The bare name decides, without
    /// type or parameters, so handwritten methods of these names are left out of the list too.
    /// </summary>
    private static bool IsRecordsOwn(string name) => name.StartsWith("get_", StringComparison.Ordinal) || name is "PrintMembers" or "Deconstruct" or "Equals" or "BeginInvoke" or "EndInvoke";

    private static bool IsOffered(MetadataReader reader, CustomAttributeHandleCollection attributes) =>
        attributes.Any(attribute => NameOf(reader, reader.GetCustomAttribute(attribute).Constructor).StartsWith(typeof(OfferedAttribute).FullName!, StringComparison.Ordinal));

    /// <summary>
    /// Every operand has to be stepped over by its exact size: with one byte too many or too few,
    /// the rest of the body would be read as other instructions.
    /// </summary>
    private void ReadBody(BlobReader body, MetadataReader reader, string caller)
    {
        while (body.RemainingBytes > 0)
        {
            int first = body.ReadByte();
            var code = Codes[first == 0xFE ? 0xFE00 | body.ReadByte() : first];
            switch (code.OperandType)
            {
                case OperandType.InlineNone:
                    break;
                case OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar:
                    body.Offset += 1;
                    break;
                case OperandType.InlineVar:
                    body.Offset += 2;
                    break;
                case OperandType.InlineI8 or OperandType.InlineR:
                    body.Offset += 8;
                    break;
                case OperandType.InlineSwitch:
                    // The operand is a count and then four bytes for each target: with 3 targets,
                    // 4 + 12 = 16 bytes.
                    var ways = body.ReadInt32();
                    body.Offset += 4 * ways;
                    break;
                case OperandType.InlineMethod or OperandType.InlineTok:
                    // Not only calls come here: newobj, ldftn and ldtoken do too, so a method
                    // handed over as a delegate counts as called. The token of a type gives a name
                    // without "(n)", which matches no listed method.
                    if (NameOf(reader, MetadataTokens.EntityHandle(body.ReadInt32())) is var name && name != caller) called.Add(name);
                    break;
                default:
                    body.Offset += 4;
                    break;
            }
        }
    }

    /// <summary>The full name of a type, or of a method behind that of its type.</summary>
    private static string NameOf(MetadataReader reader, EntityHandle handle)
    {
        switch (handle.Kind)
        {
            case HandleKind.TypeDefinition:
                var type = reader.GetTypeDefinition((TypeDefinitionHandle)handle);
                return Below(reader, type.GetDeclaringType(), type.Namespace, type.Name);
            case HandleKind.TypeReference:
                var named = reader.GetTypeReference((TypeReferenceHandle)handle);
                // The scope of a nested type is the type around it. Otherwise it is an assembly or
                // module, which is left out of the name so that references match definitions in
                // other files.
                return Below(reader, named.ResolutionScope.Kind == HandleKind.TypeReference ? named.ResolutionScope : default, named.Namespace, named.Name);
            case HandleKind.TypeSpecification:
                var signature = reader.GetBlobReader(reader.GetTypeSpecification((TypeSpecificationHandle)handle).Signature);
                if (signature.ReadSignatureTypeCode() != SignatureTypeCode.GenericTypeInstance) return "";
                // Steps over the byte that tells class from value type. What follows is the
                // generic type itself, so its instances share one name whatever their arguments
                // are.
                signature.Offset++;
                return NameOf(reader, signature.ReadTypeHandle());
            case HandleKind.MethodDefinition:
                var method = reader.GetMethodDefinition((MethodDefinitionHandle)handle);
                return $"{NameOf(reader, method.GetDeclaringType())}.{NameOf(reader, method.Name, method.Signature)}";
            case HandleKind.MemberReference:
                var member = reader.GetMemberReference((MemberReferenceHandle)handle);
                return member.GetKind() == MemberReferenceKind.Method ? $"{NameOf(reader, member.Parent)}.{NameOf(reader, member.Name, member.Signature)}" : "";
            case HandleKind.MethodSpecification:
                return NameOf(reader, reader.GetMethodSpecification((MethodSpecificationHandle)handle).Method);
            default:
                return "";
        }
    }

    /// <summary>The own name of a method, with the number of its parameters.</summary>
    private static string NameOf(MetadataReader reader, StringHandle name, BlobHandle signature)
    {
        var parameters = reader.GetBlobReader(signature);
        // A generic signature has the number of type parameters before that of parameters: for
        // Pick with one type parameter and two parameters the numbers are 1 and 2, and the name
        // has to be "Pick(2)".
        if (parameters.ReadSignatureHeader().IsGeneric) parameters.ReadCompressedInteger();
        return $"{reader.GetString(name)}({parameters.ReadCompressedInteger()})";
    }

    private static string Below(MetadataReader reader, EntityHandle around, StringHandle space, StringHandle name) =>
        $"{(around.IsNil ? reader.GetString(space) : NameOf(reader, around))}.{reader.GetString(name)}";
}
