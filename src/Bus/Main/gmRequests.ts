import { ask, askFor } from '#src/framework/network/replies';
import { type Cs_10000001, GmMsg, type Sc_10000001, type Sc_10000004 } from '#src/proto';

/** Sends a GM command to the server. */
export const SendGMOrderProto = (command: Cs_10000001): Promise<Sc_10000001> => ask(GmMsg.GMProto, command);

/** Requests the player's saved states. */
export const SendGetGMLoadInfo = (): Promise<Sc_10000004 | undefined> => askFor(GmMsg.GMLoadInfo, { id: 1 });
