import type { TaggedCallback } from '#src/framework/network/NetModule';
import type { ReplyTo, RequestId } from '#src/framework/network/RequestRecord';
import { BagMsg, EquipMsg, HeroMsg, type Id, type Pt_Buff_NoFight, type Requests, type ResData } from '#src/proto';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { EquipPartId } from './equipParts';

type Done<Route extends RequestId> = ((reply: ReplyTo<Route>) => void) | null;
type DoneOrNot<Route extends RequestId> = ((reply: ReplyTo<Route> | null) => void) | null;

/** Emitted on `gEventMgr` when the kill experience ratio changes. */
export const KILL_EXP_EVENT = 'KILL_EXP_RATIO_CHANGE';

declare global {
  interface GameEvents {
    [KILL_EXP_EVENT]: [];
  }
}

/** The equipment requests. All callbacks are optional. */
export class EquipProxy {
  /** 1 for each piece that is time-limited. */
  readonly mPetActivityMap = new Map<Id, number>();
  readonly mBuffActiveMap = new Map<Id, readonly Pt_Buff_NoFight[]>();

  readonly getRoleEquipProto = (hid: Id, done?: Done<HeroMsg.RoleEquipProto>): void =>
    this.getRoleEquipProto2(hid, (reply) => {
      done?.(reply);
      m.mecha.onCheckMeachWearStatus();
    });

  /** Fetches a hero's equipment without notifying the mecha page. */
  readonly getRoleEquipProto2 = (hid: Id, done?: Done<HeroMsg.RoleEquipProto>): void =>
    ask(HeroMsg.RoleEquipProto, { hid }, '请求装备界面数据:', done);

  readonly getRolesScoreProto = (done?: Done<HeroMsg.RolesScoreProto>): void =>
    ask(HeroMsg.RolesScoreProto, { equip: 1 }, '所有角色的装备信息评分:', done);

  /** Equips a piece, replacing whatever is worn in its part. */
  readonly wearEquipProto = (eid: Id, hid: Id, done?: Done<EquipMsg.WearEquipProto>): void =>
    ask(EquipMsg.WearEquipProto, { hid, eid }, '穿戴或替换:', (reply) => {
      D2TweenEffectUtil.showTipsDownToUp('操作成功');
      m.equip_m.onWornChange(hid);
      done?.(reply);
    });

  readonly unWearEquipProto = (pos: number, hid: Id, done?: Done<EquipMsg.UnWearEquipProto>): void =>
    ask(EquipMsg.UnWearEquipProto, { pos, hid }, '卸载装备:', (reply) => {
      D2TweenEffectUtil.showTipsDownToUp('操作成功');
      m.equip_m.onWornChange(hid);
      if (pos === EquipPartId.MECHA_PARTID) m.mecha.refreshMainView();
      done?.(reply);
    });

  readonly wearAllEquipsProto = (hid: Id, done?: Done<EquipMsg.WearAllEquipsProto>): void =>
    ask(EquipMsg.WearAllEquipsProto, { hid }, '一键穿戴:', (reply) => {
      m.equip_m.onWornChange(hid);
      done?.(reply);
    });

  readonly getEquipsPetProto = (id: Id, done?: Done<EquipMsg.CS_GET_PET_OVERTIME>, failed?: () => void): void =>
    ask(
      EquipMsg.CS_GET_PET_OVERTIME,
      { id },
      '获取宠物过期时间:',
      (reply) => {
        this.mPetActivityMap.set(id, reply.is_activity);
        done?.(reply);
      },
      failed,
    );

  /** The server derives the shop row, price and wearer from the piece. */
  readonly renewPetProto = (
    onlyId: Id,
    _shopId?: number,
    _count?: number,
    _heroId?: Id,
    _part?: number,
    done?: Done<EquipMsg.CS_RENEW_PET>,
  ): void =>
    ask(EquipMsg.CS_RENEW_PET, { only_id: onlyId }, '宠物续费:', (reply) => {
      if (m.uiMgr.isShowing('EquipUIView')) m.equip_m.updateEquipUI();
      done?.(reply);
    });

  readonly useBuffsProto = (id: Id, heroId: Id, done?: Done<BagMsg.CS_USE_BUFF_ITEM>): void =>
    ask(BagMsg.CS_USE_BUFF_ITEM, { id, hero_id: heroId }, '使用buff道具:', done);

  /** If the server refuses, `done` is called without a reply. */
  readonly getBuffsList = (done?: DoneOrNot<BagMsg.CS_GET_BUFF_LIST>): void =>
    ask(
      BagMsg.CS_GET_BUFF_LIST,
      { id: 1 },
      '获取buff类:',
      (reply) => {
        for (const { hero_id, fight_list } of reply.buff_list) this.mBuffActiveMap.set(hero_id, fight_list);
        done?.(reply);
      },
      () => done?.(null),
    );

  /** If the server refuses, `done` is called without a reply and no error is shown. */
  readonly getWorldLv = (done?: DoneOrNot<BagMsg.CS_GET_WORD_LIST>): void => {
    m.netMgr.tagLogReq(
      BagMsg.CS_GET_WORD_LIST,
      { id: 1 },
      (isOk, reply) => {
        if (isOk) {
          m.equip_m.killMonsterExpPer = m.equip_m.getKillExpPerCent(reply.ratio);
          m.gEventMgr.event(KILL_EXP_EVENT);
        }
        done?.(isOk ? reply : null);
      },
      '获取世界等级信息:',
    );
  };
}

/** Sends a request and shows the reason if the server refuses. */
function ask<Route extends RequestId>(
  route: Route,
  body: Requests[Route],
  tag: string,
  done?: Done<Route>,
  failed?: () => void,
): void {
  const judge: TaggedCallback<ReplyTo<Route>> = (isOk, reply, code) => {
    if (isOk) {
      done?.(reply);
      return;
    }
    failed?.();
    const { res } = reply as { readonly res?: ResData };
    m.netMgr.showNetError(code, res?.param, route);
  };
  m.netMgr.tagLogReq(route, body, judge, tag);
}
