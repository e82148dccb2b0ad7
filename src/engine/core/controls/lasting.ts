import { type Callback, Handler } from '../Handler';

/** A callback that a control keeps runs every time, however it was made. */
export function lasting(callback: Callback): Callback {
  if (callback instanceof Handler) callback.once = false;
  return callback;
}
