/*
 * Turns calls from SuitControl into messages, with separate upgrade and split messages for the
 * general and the elite ladder. The replies go back unprocessed, apart from the main info, which
 * is unwrapped to its list with one entry per hero.
 */
import { ask, askFor } from '#src/framework/network/replies';
import { type Id, type Pt_Role_equip_suit, SuitMsg } from '#src/proto';

/** The server requests about suits. A part is identified by the id of its step. */
export class EquipSuitProxy {
  readonly requestMainViewInfo = async (): Promise<readonly Pt_Role_equip_suit[]> =>
    (await ask(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {})).list;

  /**
   * SuitControl ignores an undefined reply, and otherwise reads the step id in `parts` to look for
   * activated bonuses.
   */
  readonly requestSuitUpgrade = (hero_id: Id, parts: number) =>
    askFor(SuitMsg.CS_EQUIP_SUIT_UPGRADE, { hero_id, parts });
  readonly requestEliteSuitUpgrade = (hero_id: Id, parts: number) =>
    askFor(SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE, { hero_id, parts });
  readonly requestSuitSplit = (hero_id: Id, parts: number) => askFor(SuitMsg.CS_EQUIP_SUIT_SPLIT, { hero_id, parts });
  readonly requestEliteSuitSplit = (hero_id: Id, parts: number) =>
    askFor(SuitMsg.CS_EQUIP_ELITE_SUIT_SPLIT, { hero_id, parts });
}
