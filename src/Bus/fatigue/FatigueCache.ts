import type { ResData } from '#src/proto';

export class FatigueCache {
  /** True unless the server has said that the player must register. */
  regResult = true;
  /** The reason for the server's last forced disconnect. */
  offLine: ResData | undefined;
}
