import type { ResData } from '#src/proto';

export class FatigueCache {
  /** The player needs no registration, as far as the server has told. */
  regResult = true;
  /** Why the server ended the connection last. */
  offLine: ResData | undefined;
}
