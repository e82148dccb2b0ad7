import { askFor } from '#src/framework/network/replies';
import { type Id, type pt_talent_stone_info, type pt_talentData, type Sc_10560007, TalentMsg } from '#src/proto';
import { Toast } from '#src/ui/tips/Toast';
import type { NatureNode } from './NatureNode';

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
  /** Number of stones selected for decomposing, by their kind. */
  readonly dec_map = new Map<number, number>();
  /** Heroes with a red dot. */
  dotHeros: readonly Id[] = [];
  /** The talent that was tapped last. */
  selectTree: NatureNode | undefined;

  async getMsg(updatesDots = true): Promise<void> {
    const reply = await askFor(TalentMsg.list, { id: 1 });
    if (!reply) return;
    this.tree.clear();
    for (const talents of reply.talent_info) this.tree.set(talents.hero_id, talents);
    if (updatesDots) m.nature_m.onHeroDotUpdate();
    m.uiMgr.shownUI('NatureEqp')?.onUpdateUI();
  }

  async bagReq(): Promise<void> {
    const reply = await askFor(TalentMsg.stoneBag, { id: 1 });
    if (!reply) return;
    this.setStones(reply);
    m.nature_m.onHeroDotUpdate();
  }

  // ── Changes, which resolve with whether the server accepted them ──

  async learnNature(hero_id: Id, talent_id: number, isUpgrade: boolean): Promise<boolean> {
    const reply = await askFor(TalentMsg.learn, { hero_id, talent_id });
    if (reply) Toast.Show(isUpgrade ? '升级成功' : '学习成功');
    return Boolean(reply);
  }

  async resetNature(hero_id: Id): Promise<boolean> {
    return this.afterStones('重置成功', await askFor(TalentMsg.reset, { hero_id }));
  }

  async mount(hero_id: Id, talent_id: number, gemstone_id: Id, change: StoneChange): Promise<boolean> {
    const reply = await askFor(TalentMsg.insertStone, { hero_id, talent_id, gemstone_id });
    return this.afterStones(mountTexts[change], reply);
  }

  async unmount(hero_id: Id, talent_id: number, _stoneId: Id): Promise<boolean> {
    return this.afterStones('卸下成功', await askFor(TalentMsg.takeOutStone, { hero_id, talent_id }));
  }

  /** `trigger_type` is the number of the condition, counted from 1. */
  async setTriggerType(hero_id: Id, talent_id: number, trigger_type: number): Promise<boolean> {
    const reply = await askFor(TalentMsg.setTriggerCondition, { hero_id, talent_id, trigger_type });
    if (reply) Toast.Show('设置成功');
    return Boolean(reply);
  }

  async setTriggerEff(hero_id: Id, talent_id: number, trigger_effect: number): Promise<boolean> {
    const reply = await askFor(TalentMsg.setTriggerSkill, { hero_id, talent_id, trigger_effect });
    if (reply) Toast.Show('设置成功');
    return Boolean(reply);
  }

  /** Decomposes the stones that are chosen in `dec_map`. */
  async decReq(): Promise<boolean> {
    const decompose_list = Array.from(this.dec_map, ([base_id, num]) => ({ base_id, num })).filter(
      ({ num }) => num > 0,
    );
    const reply = await askFor(TalentMsg.decompose, { decompose_list });
    if (!reply) return false;
    // The player may have selected others meanwhile.
    for (const { base_id, num } of decompose_list) if (this.dec_map.get(base_id) === num) this.dec_map.delete(base_id);
    this.setStones(reply);
    return true;
  }

  private setStones({ stone_list }: Partial<Pick<Sc_10560007, 'stone_list'>>): void {
    if (stone_list) this.stone_list = stone_list;
  }

  /** Refetches the stone bag after a change, and shows `text` if given. Returns whether there is a reply. */
  private afterStones(text: string | undefined, reply: object | undefined): boolean {
    if (!reply) return false;
    if (text) Toast.Show(text);
    void this.bagReq();
    return true;
  }
}
