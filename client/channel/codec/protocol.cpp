/*
 * Turns bytes into lists of values and back, led by a schema: a list with one type for each field,
 * where a type is a name such as "Int" or again a list, which stands for any number of records of
 * that shape. The bytes carry no names or types, so both sides must use the same schema in the
 * same order. Bytes that end too early give a failure, while a wrong schema is a broken promise.
 */
#include "client/channel/codec/protocol.h"

#include "base/error.h"
#include "client/channel/codec/byte_buffer.h"

#include <bit>

namespace qv
{

namespace
{

/// Of a number; of a text or of records, that of the count in front.
size_t sizeOf(const Value& type)
{
    constexpr std::pair<std::string_view, size_t> sizes[] = {{"Byte", 1},   {"Boolean", 1}, {"Short", 2},
                                                             {"String", 2}, {"Json", 2},    {"Int", 4},
                                                             {"Float", 4},  {"Long", 8},    {"Double", 8}};
    for (const auto& [name, size] : sizes)
        if (name == type.textView())
            return size;
    // An empty list is refused as well: its records would take up no bytes.
    ensure(type.isList() && !type.empty(), "a schema names an unknown type");
    return 2;
}

// Declared ahead, since records hold fields and fields can hold records.
Result<Value> readRecord(const Value& schema, ByteBuffer& buffer);

Result<Value> readRecords(const Value& schema, size_t count, ByteBuffer& buffer)
{
    Value records = Value::list();
    // A false count does little harm: the first record that is cut short ends the loop.
    while (records.size() < count) {
        const Result<Value> record = readRecord(schema, buffer);
        if (!record)
            return record;
        records.push(*record);
    }
    return records;
}

Result<Value> readField(const Value& type, ByteBuffer& buffer)
{
    const size_t size = sizeOf(type);
    // Asked before reading, because ByteBuffer treats a read beyond its end as an error of the
    // program, not of the data.
    if (size > buffer.getAvailable())
        return fail("a field is cut short");
    // The value itself or, for a text or records, the length or count in front of them.
    const uint64_t bits = buffer.readNumber(size);
    if (type.isList())
        return readRecords(type, bits, buffer);
    if (type == "String" || type == "Json") {
        if (bits > buffer.getAvailable())
            return fail("a text is cut short");
        const std::string_view text = buffer.read(bits);
        return type == "Json" ? parseJson(text) : Value(text);
    }
    if (type == "Boolean")
        return Value(bits != 0);
    if (type == "Float")
        return Value(double{std::bit_cast<float>(static_cast<uint32_t>(bits))});
    if (type == "Double")
        return Value(std::bit_cast<double>(bits));
    const size_t unused = 64 - 8 * size; // shifting back spreads the sign
    // A Short of FF FE arrives as 65534; shifted up by 48 and back down as a signed number, it
    // becomes -2. A Long is shifted by 0.
    return Value(static_cast<int64_t>(bits << unused) >> unused);
}

Result<Value> readRecord(const Value& schema, ByteBuffer& buffer)
{
    Value fields = Value::list();
    for (const Value& type : schema.items()) {
        const Result<Value> field = readField(type, buffer);
        if (!field)
            return field;
        fields.push(*field);
    }
    return fields;
}

uint64_t bitsOf(const Value& type, const Value& number)
{
    if (type == "Boolean")
        return number.toBool();
    if (type == "Float")
        return std::bit_cast<uint32_t>(static_cast<float>(number.toReal()));
    // A negative number keeps its lowest bytes in writeNumber(): -2 as a Short is written as FF
    // FE.
    return type == "Double" ? std::bit_cast<uint64_t>(number.toReal())
                            : static_cast<uint64_t>(number.toInt());
}

void writeRecord(const Value& schema, const Value& values, ByteBuffer& buffer)
{
    // The schema sets how many fields are written; values beyond it are left out.
    for (size_t field = 0; field < schema.size(); ++field) {
        const Value &type = schema[field], &value = values[field];
        if (type.isList()) {
            // The count has two bytes, and a larger one would lose its upper part without notice.
            ensure(value.items().size() <= 0xFFFF, "too many records for their count");
            buffer.writeNumber(value.items().size(), sizeOf(type));
            for (const Value& record : value.items())
                writeRecord(type, record, buffer);
        } else if (type == "String" || type == "Json") {
            buffer.writeStringUShort(type == "Json" ? writeJson(value) : value.toText());
        } else {
            buffer.writeNumber(bitsOf(type, value), sizeOf(type));
        }
    }
}

} // namespace

// Bytes left over behind the last field are not read and cause no failure.
Result<Value> Protocol::analyze(const Value& schema, std::string_view bytes)
{
    ByteBuffer buffer(bytes);
    return readRecord(schema, buffer);
}

// With the schema ["Int", ["Short", "String"]], the values [7, [[-2, "ab"]]] become 00 00 00 07,
// the count 00 01, then FF FE and 00 02 61 62.
std::string Protocol::synthesize(const Value& schema, const Value& values)
{
    ByteBuffer buffer;
    writeRecord(schema, values, buffer);
    return buffer.getBytes();
}

} // namespace qv
