/*
 * Draws a popup that tells the player how far the next hero is. Clicks are bound once in
 * `afterInit`, while each opening asks the server for the team and the current count, and `fill`
 * derives the whole window from that reply and the unlock table. The lack of a table row for the
 * next hero marks a full team, which hides the button and shrinks the window. `go` reads the
 * unlock state anew when the button is clicked.
 */
import { showRules } from '#src/Bus/Common/showRules';
import type { Sc_10430001 } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RoleUnlockTipUI } from '#src/ui/scenes/login/RoleUnlockTipUI';
import { RichTextUtil } from '#src/ui/text/RichTextUtil';
import { ColorConst } from '#src/ui/text/textColors';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

type JobCell = CellOf<RoleUnlockTipUI['list_job']>;

const PLACES = 5;
/** Height of the window with and without the button. */
const HEIGHT = { growing: 760, full: 640 };
const RULES = { title: 54251, text: 54252 };
const picture = (name: string): string => `uiRes/login/${name}.png`;

/** Images of the heroes' ordinal numbers. */
export const RoleUnLockIndexNum = ['', ...[2, 3, 4, 5, 6].map((file) => picture(`fclip_unlock_0${file}`))];

/** A slot in the team. */
interface Place {
  /** 0 for an empty slot. */
  readonly classId: number;
  readonly index: number;
  readonly isNext: boolean;
}

/** Shows the progress towards unlocking the next hero. */
export class RoleUnlockTip extends UIPanel<RoleUnlockTipUI> {
  static readonly _name = 'RoleUnlockTip';
  static readonly ress = RoleUnlockTipUI.ress;
  override layerType = LayerType.TopUILayer;
  override labelType = LabelType.Dynamic;

  override afterInit(): void {
    this.ui = new RoleUnlockTipUI();
    const { ui } = this;
    RichTextUtil.setStyle(ui.html_contition, { width: 470, fontSize: 24, color: '#FFFFFF', family: 'MicrosoftYaHei' });
    cellsOf(ui.list_job, { draw: renderJobItem });
    for (const node of [ui.btn_close, ui.bg]) EngineUtil.bindClickEvent(node, this.onHide, this);
    EngineUtil.bindClickEvent(ui.btn_go, this.go, this);
    EngineUtil.bindClickEvent(ui.box_help, this.showRules, this);
  }

  override async afterShow(): Promise<void> {
    const reply = await m.role_m.requestRoleUnlock();
    // Without a reply the window keeps what it showed before.
    if (reply) this.fill(reply);
  }

  /** A full team has nothing more to unlock. */
  private fill({ role_info, number }: Sc_10430001): void {
    const { ui } = this;
    // With two heroes held, `next` is 3 and `need` is the `lvl_num` of row 3. No such row leaves
    // `need` undefined.
    const held = role_info.length;
    const next = held + 1;
    const need = m.st.getRoleUnlockItem(next)?.lvl_num;
    const isReached = m.role_m.canCreateNextRole;
    ui.list_job.array = Array.from(
      { length: PLACES },
      (_, index): Place => ({ classId: Number(role_info[index]?.roel_id ?? 0), index, isNext: index === held }),
    );
    ui.html_contition.innerHTML = need === undefined ? '全部角色已解锁' : conditionText(need, next);
    // With five heroes `next` is 6, one past the end of the array, so the last picture is used.
    ui.img_lockNum.skin = RoleUnLockIndexNum[next] ?? RoleUnLockIndexNum.at(-1)!;
    ui.pro_vaule.text = need === undefined ? '' : `${number}/${need}`;
    // A missing or zero `need` fills the bar instead of being divided by. Otherwise 40 of 45 gives
    // about 0.89.
    ui.pro_cur.value = isReached || !need ? 1 : number / need;
    ui.img_dot.visible = isReached;
    ui.btn_go.visible = need !== undefined;
    ui.frame.height = need === undefined ? HEIGHT.full : HEIGHT.growing;
    ui.btn_go.label = isReached ? '创建角色' : '前往挑战';
  }

  private go(): void {
    if (m.role_m.canCreateNextRole) m.role_m.createNextRole();
    else m.battle_m.goMatchDetailsUI();
    this.onHide();
  }

  private showRules(): void {
    showRules(RULES.title, RULES.text);
  }
}

function conditionText(need: number, next: number): string {
  const green = (text: string) => RichTextUtil.HtmlDivFont(text, ColorConst.COLOR_GREEN, false, 24);
  return `战役累计占领${green(`${need}块`)}领地，解锁${green(`第${next}个角色`)}`;
}

function renderJobItem(cell: JobCell, { classId, index, isNext }: Place): void {
  // An empty slot has class 0, which skips the table lookups.
  const body = classId && m.st.getModelData(m.st.GetHeroData(classId)?.model_id)?.body_icon;
  // A class without a `body_icon` falls back to a fixed picture.
  cell.icon.skin = classId ? `uiRes/login/${body || 'N_Tanke_01.png'}` : '';
  cell.lock.skin = picture(isNext ? 'img_unlock_outline_01' : 'img_unlock_outline_02');
  cell.bg_0.visible = index % 2 === 0;
  cell.bg_1.visible = index % 2 === 1;
  cell.lock.visible = !classId;
}
