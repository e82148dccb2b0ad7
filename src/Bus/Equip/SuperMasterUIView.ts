/*
 * Turns the hero's count of superior attributes into up to two boxes, one for the level reached
 * and one for the next. Which boxes are visible is decided first, because the heading, the flag
 * and the divider depend on it. fillStep then writes the texts and rebuilds the attribute lines,
 * which changes heights. Only after that does lay stack the visible boxes.
 */
import { type Box, Label, type Label as LabelNode, set } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { SuperMasterViewUI } from '#src/ui/scenes/equip/SuperMasterViewUI';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    SuperMasterUIView: SuperMasterUIView;
  }
}

const { headicon, common2 } = ResConfig.engineUIRes.atlas;
const FIRST_Y = 155;
const GAP = 26;
const LINE = { pitch: 36, look: { font: 'Microsoft YaHei', fontSize: 22, color: '#fcf5f5' } };

const title = (level: number): string => `极品大师${level}级`;

/** Shows the level that the current hero gets from the superior attributes of all its equipment, and the next level. */
export class SuperMasterUIView extends UIPanel<SuperMasterViewUI> {
  static readonly _name = 'SuperMasterUIView';
  static readonly ress = [...SuperMasterViewUI.ress, headicon, common2];
  override layerType = LayerType.PopUpUILayer;

  override afterInit(): void {
    this.ui = new SuperMasterViewUI();
    for (const node of [this.ui.black, this.ui.btn_close]) EngineUtil.bindClickEvent(node, this.onHide, this);
  }

  override afterShow(): void {
    const count = m.role_m.getRoleEqSuperAttrNumById();
    // Undefined means that there is no count to show, so the view closes; a count of 0 is valid
    // and shows the first level as the next goal.
    if (count === undefined) this.onHide();
    else this.superMaster(count);
  }

  private superMaster(count: number): void {
    const { cur_box, next_box, lines, title: heading, cur_flag } = this.ui;
    const level = m.st.getSuperMasterItem(count)?.lvl ?? 0;
    // The lookup answers -1 when no higher level exists, which hides the next box and marks the
    // current level as the highest.
    const next = m.st.getSuperMasterNextNum(count, level + 1);
    cur_box.visible = level > 0;
    next_box.visible = next !== -1;
    lines.visible = cur_box.visible && next_box.visible;
    heading.text = level > 0 ? title(level) : '极品大师';
    if (cur_box.visible) {
      const { cur_rank, cur_num, cur_attr } = this.ui;
      cur_flag.text = next_box.visible ? '（当前）' : '（已满级）';
      fillStep(cur_rank, cur_num, cur_attr, {
        level,
        count,
        needed: m.st.getSuperMasterCurNum(count) ?? count,
        row: count,
      });
    }
    if (next_box.visible) {
      const { next_rank, next_num, next_attr } = this.ui;
      fillStep(next_rank, next_num, next_attr, { level: level + 1, count, needed: next, row: next });
    }
    // Must follow both fillStep calls, since stacking uses the final heights. A hidden box is left
    // out and takes no space.
    this.lay([cur_box, next_box].filter(({ visible }) => visible));
  }

  private lay(boxes: readonly Box[]): void {
    const { h_panel, lines } = this.ui;
    let y = FIRST_Y;
    for (const box of boxes) {
      box.y = y;
      y += box.height + GAP;
    }
    // The divider is visible only when both boxes are, so boxes[1] exists. With a first box 100
    // high, the second starts at 155 + 100 + 26 = 281 and the divider lies at 268.
    if (lines.visible) lines.y = boxes[1]!.y - GAP / 2;
    h_panel.height = y;
  }
}

interface Step {
  readonly level: number;
  readonly count: number;
  readonly needed: number;
  /** Key of the row with its attributes. */
  readonly row: number;
}

function fillStep(rank: LabelNode, num: LabelNode, group: Box, { level, count, needed, row }: Step): void {
  rank.text = title(level);
  num.text = `(${count}/${needed})`;
  for (const line of [...group.children]) line.destroy();
  for (const [id, value] of m.st.getSuperMasterItem(row)?.attribute_high ?? []) {
    const attribute = FormatUtil.returnAttrValItem(id, value);
    if (!attribute) continue;
    // Spreads short names with a space, so 攻击 becomes 攻 击; longer names stay as they are.
    const name = attribute.name.length <= 2 ? [...attribute.name].join(' ') : attribute.name;
    const line = set(new Label(), { ...LINE.look, text: `${name}：+${attribute.val}` });
    // Counts the lines already added, giving 0, 36, 72. An attribute skipped above therefore
    // leaves no gap.
    line.y = group.numChildren * LINE.pitch;
    group.addChild(line);
  }
  const { parent } = group;
  group.height = group.numChildren * LINE.pitch;
  // Lets the parent end where its last line ends: three lines make the group 108 high, added to
  // its offset.
  if (parent) parent.height = group.y + group.height;
}
