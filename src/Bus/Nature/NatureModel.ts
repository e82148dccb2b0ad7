import {
  type Id,
  type pt_talent_stone_info,
  type pt_talentData,
  type Replies,
  type Sc_10560007,
  type Sc_10560013,
  TalentMsg,
} from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import type { NatureNode } from './NatureNode';

type Done<Id extends keyof Replies> = (reply: Replies[Id]) => void;

/** The operations that `mount` can perform with a stone. */
export const StoneChange = { inlay: 1, replace: 3 } as const;
export type StoneChange = (typeof StoneChange)[keyof typeof StoneChange];

const mountTexts: Readonly<Record<number, string>> = {
  [StoneChange.inlay]: '镶嵌成功',
  [StoneChange.replace]: '替换成功',
};

/** The server's state of the heroes' talents, and the requests that change it. */
export class NatureModel {
  /** The hero on the talent page. */
  hid: Id = 0;
  readonly tree = new Map<Id, pt_talentData>();
  /** The bag of talent stones, with one slot for each kind. */
  stone_list: readonly pt_talent_stone_info[] = [];
  /** Number of stones selected for decomposing, by bag slot. */
  readonly dec_map = new Map<number, number>();
  /** Heroes with a red dot. */
  dotHeros: readonly Id[] = [];
  /** The talent that was tapped last. */
  selectTree: NatureNode | undefined;

  getMsg(done?: Done<TalentMsg.list>, updatesDots = true): void {
    m.netMgr.request2(TalentMsg.list, { id: 1 }, (reply) => {
      this.tree.clear();
      for (const talents of reply.talent_info) this.tree.set(talents.hero_id, talents);
      done?.(reply);
      if (updatesDots) m.nature_m.onHeroDotUpdate();
      if (m.uiMgr.isShowing('NatureEqp')) m.uiMgr.updateUI('NatureEqp');
    });
  }

  learnNature(hero_id: Id, talent_id: number, isUpgrade: boolean, done?: Done<TalentMsg.learn>): void {
    m.netMgr.request2(TalentMsg.learn, { hero_id, talent_id }, (reply) => {
      Toast.Show(isUpgrade ? '升级成功' : '学习成功');
      done?.(reply);
    });
  }

  resetNature(hero_id: Id, done?: Done<TalentMsg.reset>): void {
    m.netMgr.request2(TalentMsg.reset, { hero_id }, (reply) => this.afterStones('重置成功', () => done?.(reply)));
  }

  mount(
    hero_id: Id,
    talent_id: number,
    gemstone_id: Id,
    change: StoneChange,
    done?: Done<TalentMsg.insertStone>,
  ): void {
    m.netMgr.request2(TalentMsg.insertStone, { hero_id, talent_id, gemstone_id }, (reply) =>
      this.afterStones(mountTexts[change], () => done?.(reply)),
    );
  }

  unmount(hero_id: Id, talent_id: number, _stoneId: Id, done?: Done<TalentMsg.takeOutStone>): void {
    m.netMgr.request2(TalentMsg.takeOutStone, { hero_id, talent_id }, (reply) =>
      this.afterStones('卸下成功', () => done?.(reply)),
    );
  }

  bagReq(done?: Done<TalentMsg.stoneBag>): void {
    m.netMgr.request2(TalentMsg.stoneBag, { id: 1 }, (reply) => {
      this.setStones(reply);
      done?.(reply);
      m.nature_m.onHeroDotUpdate();
    });
  }

  /** `trigger_type` is the number of the condition, counted from 1. */
  setTriggerType(
    hero_id: Id,
    talent_id: number,
    trigger_type: number,
    done?: Done<TalentMsg.setTriggerCondition>,
  ): void {
    m.netMgr.request2(TalentMsg.setTriggerCondition, { hero_id, talent_id, trigger_type }, (reply) => {
      Toast.Show('设置成功');
      done?.(reply);
    });
  }

  setTriggerEff(hero_id: Id, talent_id: number, trigger_effect: number, done?: Done<TalentMsg.setTriggerSkill>): void {
    m.netMgr.request2(TalentMsg.setTriggerSkill, { hero_id, talent_id, trigger_effect }, (reply) => {
      Toast.Show('设置成功');
      done?.(reply);
    });
  }

  /** Decomposes the stones that are chosen in `dec_map`. */
  decReq(done?: Done<TalentMsg.decompose>): void {
    const decompose_list = Array.from(this.dec_map, ([place, num]) => ({
      base_id: this.stone_list[place]?.base_id ?? 0,
      num,
    })).filter(({ base_id, num }) => base_id && num > 0);
    const apply = (reply: Sc_10560013): void => {
      this.setStones(reply);
      done?.(reply);
    };
    m.netMgr.request2(TalentMsg.decompose, { decompose_list }, apply);
  }

  private setStones({ stone_list }: Partial<Pick<Sc_10560007, 'stone_list'>>): void {
    if (stone_list) this.stone_list = stone_list;
  }

  /** Refetches the stone bag after a change, and shows `text` if given. */
  private afterStones(text: string | undefined, done: () => void): void {
    if (text) Toast.Show(text);
    this.bagReq();
    done();
  }
}
