import { type Callback, Handler } from '../Handler';

/** Clears a handler's `once` flag, since a control calls its callbacks repeatedly. */
export function lasting(callback: Callback): Callback {
  if (callback instanceof Handler) callback.once = false;
  return callback;
}
