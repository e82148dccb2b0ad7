import { type Id, type Pt_Role_equip_suit, type ResData, SuitMsg } from '#src/proto';

type OnUpgraded = (result: number, heroId: Id, stepId: number) => void;
type OnSplit = (result: number, param: ResData['param']) => void;

/** The server requests about suits. A part is identified by the id of its step. */
export class EquipSuitProxy {
  readonly requestMainViewInfo = (done: (result: number, list: readonly Pt_Role_equip_suit[]) => void): void =>
    m.netMgr.request(SuitMsg.CS_EQUIP_SUIT_MAIN_INFO, {}, ({ data }) => done(1, data.list));

  readonly requestSuitUpgrade = this.upgrade(SuitMsg.CS_EQUIP_SUIT_UPGRADE);
  readonly requestEliteSuitUpgrade = this.upgrade(SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE);
  readonly requestSuitSplit = this.split(SuitMsg.CS_EQUIP_SUIT_SPLIT);
  readonly requestEliteSuitSplit = this.split(SuitMsg.CS_EQUIP_ELITE_SUIT_SPLIT);

  private upgrade(route: SuitMsg.CS_EQUIP_SUIT_UPGRADE | SuitMsg.CS_EQUIP_ELITE_SUIT_UPGRADE) {
    return (hero_id: Id, parts: number, done: OnUpgraded): void =>
      m.netMgr.request(route, { hero_id, parts }, ({ data }) => done(data.res.result, data.hero_id, data.parts));
  }

  private split(route: SuitMsg.CS_EQUIP_SUIT_SPLIT | SuitMsg.CS_EQUIP_ELITE_SUIT_SPLIT) {
    return (hero_id: Id, parts: number, done: OnSplit): void =>
      m.netMgr.request(route, { hero_id, parts }, ({ data }) => done(data.res.result, data.res.param));
  }
}
