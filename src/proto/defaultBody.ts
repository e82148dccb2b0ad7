import protobuf from 'protobufjs/light';
import type { Draft } from './MessageClass';
import type { Messages, Replies } from './messages';
import { messageType } from './package';

/** A body with the given fields and whatever else its classes require: `result` 1, other fields 0, '' or false. */
export function defaultBody<Name extends keyof Messages>(name: Name, fields: Draft<Messages[Name]>): Messages[Name] {
  return filled(messageType(name), fields) as Messages[Name];
}

/** For the server: the bytes of a reply or push of which only the fields that matter are given. */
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
    // Before its first use a class doesn't know which fields are records, nor what `required` says.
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
