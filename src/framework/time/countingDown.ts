import { Deadline } from './Deadline';

const endOf = (seconds: number): { readonly secondsLeft: number } =>
  seconds < 0 ? { secondsLeft: seconds } : new Deadline(seconds);

/**
 * Makes a field of remaining seconds count down by itself, whether or not a page shows it, and returns the record. Assigning
 * the field starts it anew; calling this again changes nothing. A negative number means that there is no end, and stays.
 */
export function countingDown<Field extends string, Message extends { readonly [Key in Field]?: number }>(
  message: Message,
  field: Field,
): Message {
  if (Object.getOwnPropertyDescriptor(message, field)?.get) return message;
  let end = endOf(message[field] ?? 0);
  return Object.defineProperty(message, field, {
    get: () => end.secondsLeft,
    set: (seconds: number) => {
      end = endOf(seconds);
    },
  });
}
