import type { Id, Pt_Role_equip_suit, ResData } from '#src/proto';

type OnUpgraded = (result: number, heroId: Id, stepId: number) => void;
type OnSplit = (result: number, param: ResData['param']) => void;

/** What is asked of the server about suits. A part is named by the id of its step. */
export class EquipSuitProxy {
  readonly requestMainViewInfo = (done: (result: number, list: readonly Pt_Role_equip_suit[]) => void): void =>
    m.netMgr.request(10210001, {}, ({ data }) => done(1, data.list));

  readonly requestSuitUpgrade = this.upgrade(10210002);
  readonly requestEliteSuitUpgrade = this.upgrade(10210004);
  readonly requestSuitSplit = this.split(10210003);
  readonly requestEliteSuitSplit = this.split(10210005);

  private upgrade(route: 10210002 | 10210004) {
    return (hero_id: Id, parts: number, done: OnUpgraded): void =>
      m.netMgr.request(route, { hero_id, parts }, ({ data }) => done(data.res.result, data.hero_id, data.parts));
  }

  private split(route: 10210003 | 10210005) {
    return (hero_id: Id, parts: number, done: OnSplit): void =>
      m.netMgr.request(route, { hero_id, parts }, ({ data }) => done(data.res.result, data.res.param));
  }
}
