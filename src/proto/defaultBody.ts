import protobuf from 'protobufjs/light';
import type { Draft } from './MessageClass';
import type { Messages, Replies } from './messages';
import { messageType } from './package';

/**
 * Returns a body with the given fields and defaults for the other required ones: 1 for `result`, otherwise 0, '' or
 * false.
 */
export function defaultBody<Name extends keyof Messages>(name: Name, fields: Draft<Messages[Name]>): Messages[Name] {
  return filled(messageType(name), fields) as Messages[Name];
}

/** Encodes a reply or push for the server, filling in the required fields that are omitted. */
export function encodeReply<Key extends keyof Replies>(
  id: Key,
  fields: Replies[Key] | Draft<Replies[Key]>,
): Uint8Array {
  const type = messageType(`Sc_${id}`);
  const body = filled(type, fields);
  const fault = type.verify(body);
  if (fault) throw new TypeError(`${type.name}: ${fault}`);
  return type.encode(body).finish();
}

function filled(type: protobuf.Type, fields: object): object {
  const body: Record<string, unknown> = { ...fields };
  for (const field of type.fieldsArray) {
    // Resolve the field first: until a class is used, it knows neither its nested types nor which fields are required.
    const { name, rule, resolvedType, defaultValue } = field.resolve();
    const required = rule === 'required';
    const value = body[name];
    if (!(resolvedType instanceof protobuf.Type)) {
      if (required) body[name] ??= type.name === 'ResData' ? 1 : defaultValue;
    } else if (Array.isArray(value)) body[name] = value.map((entry) => filled(resolvedType, entry));
    else if (value || required) body[name] = filled(resolvedType, value ?? {});
  }
  return type.create(body);
}
