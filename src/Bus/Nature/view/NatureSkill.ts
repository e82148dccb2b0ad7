/*
 * Shows one talent tree layout per class and puts the layout for the current hero on the page.
 * Clicking a talent selects it in the model and opens its tip, with buttons for what is possible
 * at that moment. Learning closes the tip, waits for the server, refreshes the page and then opens
 * the tip again.
 */
import { expectReply } from '#src/Bus/Common/askToOpen';
import type { DetailButton } from '#src/Bus/Tip/detailTypes';
import { NatureSkillUI } from '#src/ui/scenes/Nature/NatureSkillUI';
import type { NatureNode } from '../NatureNode';
import { holdsStone } from '../NatureNode';
import { NatureTreeLayout } from '../NatureTreeLayout';
import { NaturePage } from '../natureWindow';

/** Shows the talent tree of the current hero. */
export class NatureSkill extends NatureSkillUI {
  /** The trees by class id. */
  private trees: Map<number, NatureTreeLayout> | undefined;

  get heroTreeMap(): Map<number, NatureTreeLayout> {
    this.trees ??= new Map();
    return this.trees;
  }

  updateData(): void {
    const classId = m.role_m.getRoleIdByHid(m.nature_m.model.hid);
    // Without a class for the current hero, the page keeps what it showed before.
    if (!classId) return;
    const { show } = this;
    const tree = this.treeOf(classId);
    // Scrolls back to the start only when the layout changes, so a redraw after learning keeps the
    // player's position.
    if (tree.layer.parent !== show) {
      show.removeChildren();
      show.addChild(tree.layer);
      this.pan.scrollTo(0, 0);
    }
    show.height = tree.height;
    // Needed even for the same layout, since heroes of one class share it but have their own
    // talents.
    tree.draw();
  }

  /** Opens a talent's tip with its available actions. */
  async selectTree(node: NatureNode): Promise<void> {
    const { nature_m, tip_m } = m;
    // Set before the tip opens, because the rows of the choice window read the talent from here.
    nature_m.model.selectTree = node;
    const { talent_id } = node.nature;
    const tip = await (await tip_m.showDetail()).talent(talent_id, nature_m.getTalentTreeInfo(talent_id));
    const buttons = this.buttonsFor(node);
    if (tip && buttons.length > 0) tip.comp_BtnArray(buttons);
  }

  private treeOf(classId: number): NatureTreeLayout {
    const known = this.heroTreeMap.get(classId);
    if (known) return known;
    const tree = new NatureTreeLayout(classId, (node) => void this.selectTree(node));
    this.heroTreeMap.set(classId, tree);
    return tree;
  }

  private buttonsFor(node: NatureNode): DetailButton[] {
    const { talent_id, inlaid } = node.nature;
    const record = m.nature_m.getTalentTreeInfo(talent_id);
    const next = m.nature_m.nextLevel(talent_id);
    const buttons: DetailButton[] = [];
    const add = (label: string, run: () => void): void => {
      buttons.push([
        label,
        () => {
          m.tip_m.hideDetail();
          run();
        },
      ]);
    };
    // The value of inlaid is the level from which a choice is allowed. With 1, a talent at level 1
    // gets the button, and with 0 none does.
    if (inlaid && record && record.talent_lv >= inlaid) {
      add(holdsStone(node.nature) ? '镶嵌' : '选择', () => void m.uiMgr.showUI('NatureEqp'));
    }
    // There is no next level after the last one, and then the button is left out.
    if (next && m.nature_m.canLearn(talent_id, next)) {
      add(record ? '升级' : '学习', () => this.learn(node, record !== undefined));
    }
    return buttons;
  }

  private async learn(node: NatureNode, isUpgrade: boolean): Promise<void> {
    const { model } = m.nature_m;
    // Kept from before the wait, to detect a change of hero afterwards.
    const { hid } = model;
    const isAwaited = expectReply();
    if (!(await model.learnNature(hid, node.nature.talent_id, isUpgrade))) return;
    await m.uiMgr.getUI(NaturePage.talents)?.changePage();
    // The tip reopens with the new values, unless the player has gone on to another hero, talent or window.
    if (isAwaited() && model.hid === hid && model.selectTree === node) void this.selectTree(node);
  }
}
