import { sample } from 'es-toolkit';
import { type DisplayNode, Ease, NodeEvent, Tween } from '#engine';
import { classHead } from '#src/Bus/Common/classHead';
import { ResConfig } from '#src/config/ResConfig';
import { SingleRun } from '#src/framework/util/SingleRun';
import { cellsOf, showRecords } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { CreateRolesViewUI } from '#src/ui/scenes/login/CreateRolesViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { ClassStage } from './ClassStage';
import { isOpenClass, offeredClasses } from './classChoice';
import { checkName } from './nameRules';

declare global {
  interface Views {
    CreateRoleUIView: CreateRoleUIView;
  }
}

type RoleCell = CellOf<CreateRolesViewUI['role_list']>;

type Done = (isFine: boolean) => void;

/** A class in the list. */
interface ClassItem {
  readonly h_id: number;
  readonly h_name: string;
  readonly skin: string;
  readonly frame: string;
  readonly name_bg: string;
  readonly if_canSel: boolean;
}

const { headicon, frame } = ResConfig.engineUIRes.atlas;
const picture = (name: string): string => `uiRes/createRole/${name}.png`;
const NAME_GROUND = picture('lab_create_head_02');
const SMALL = 0.9;
const SNAP_MS = 160;
/** Share of a row that leads on to the next one. In some browsers, one turn of the wheel moves only a third of a row. */
const LEAST_MOVE = 0.25;
/** Alpha of an arrow when the list can't scroll further that way. */
const FAINT = 0.2;
/** The list scrolls to the picked class only if its index is at least this. */
const FIRST_ONES = 5;

/** Hint beside the class, by whether it can be chosen and whether the screen creates a hero or only browses. */
const hints = { yes: { create: '', browse: '下个角色可选' }, no: { create: '当前不可选', browse: '下个角色不可选' } };

/** Lets the player choose a hero's class, and name the first hero. */
export class CreateRoleUIView extends UIPanel<CreateRolesViewUI> {
  static readonly _name = 'CreateRoleUIView';
  static readonly ress = [...CreateRolesViewUI.ress, headicon, frame, 'uiRes/createRoleBg.jpg'];
  override layerType = LayerType.UseCommonTabViewLayer;
  override labelType = LabelType.Dynamic;

  /** Ordinal number of the hero being created. */
  private order = 0;
  private isCreateView = true;
  private curShowId: number | undefined;
  private isCurSelectCanCreate = false;
  /** The first row in view when the list last came to rest. */
  private topRow = 0;
  private readonly creation = new SingleRun();
  private callBack: Done | undefined;
  declare private stage: ClassStage;

  override afterInit(): void {
    this.ui = new CreateRolesViewUI();
    const { ui } = this;
    this.stage = new ClassStage(ui);
    EngineUtil.bindClickEvent(ui.name_sure, this.drawName, this);
    EngineUtil.bindClickEvent(ui.create_sure, this.create, this);
    EngineUtil.bindClickEvent(ui.goback, this.goBack, this);
    cellsOf(ui.role_list, { draw: (cell, item: ClassItem) => this.drawClass(cell, item) });
    ui.role_list.selectHandler = this.onSelect;
    ui.role_list.scrollBar?.on(NodeEvent.CHANGE, this, this.drawArrows).on(NodeEvent.SCROLL_END, this, this.showWhole);
    cellsOf(ui.skill_list, {
      tap: ({ id }: { readonly id: number }) =>
        m.tip_m.showDetail().then(({ skill }) => skill(id, true, { descParams: [1, 1] })),
    });
  }

  override afterShow(): void {
    const { role_m } = m;
    this.isCreateView = role_m.getIfCreate();
    if (this.isCreateView) this.order = role_m.createRoleTime;
    this.creation.cancel();
    const { create_sure, goback, group_name, role_list } = this.ui;
    create_sure.visible = this.isCreateView;
    create_sure.label = this.isFirst ? '进入游戏' : '创 建';
    goback.visible = !this.isCreateView;
    group_name.visible = this.isFirst;
    this.stage.open();
    this.clearClass();
    role_list.selectedIndex = -1;
    role_list.array = this.classItems();
    this.drawArrows();
    this.randomCanSelId();
    this.topRow = this.scrolledRows;
    this.drawName();
  }

  override onUpdateUI(done?: Done): void {
    this.callBack = done;
  }

  override afterHide(): void {
    this.stage.close();
  }

  private get isFirst(): boolean {
    return this.isCreateView && this.order === 1;
  }

  // ── Classes ──

  /** Returns the classes, selectable ones first. */
  private classItems(): readonly ClassItem[] {
    const items = offeredClasses().map(
      ({ id, name }): ClassItem => ({
        h_id: id,
        h_name: name,
        skin: classHead(id),
        frame: picture('lab_create_head'),
        name_bg: '',
        if_canSel: isOpenClass(id),
      }),
    );
    return [...items.filter(({ if_canSel }) => if_canSel), ...items.filter(({ if_canSel }) => !if_canSel)];
  }

  private randomCanSelId(): void {
    const { role_list } = this.ui;
    const items = role_list.array as readonly ClassItem[];
    const picked = sample(items.filter(({ if_canSel }) => if_canSel));
    if (!picked) return;
    const index = items.indexOf(picked);
    if (index >= FIRST_ONES) role_list.scrollTo(index);
    role_list.selectedIndex = index;
  }

  private readonly onSelect = (index: number): void => {
    const { role_list } = this.ui;
    const item = role_list.getItem(index) as ClassItem | undefined;
    if (!item) return;
    this.isCurSelectCanCreate = item.if_canSel;
    this.changeShowHero(item.h_id);
    role_list.refresh();
  };

  private changeShowHero(classId: number): void {
    this.curShowId = classId;
    const row = m.st.GetHeroData(classId);
    if (!row) return;
    const { ifCanSel, create_sure, goback, light, last_light } = this.ui;
    const hint = hints[this.isCurSelectCanCreate ? 'yes' : 'no'];
    ifCanSel.text = hint[this.isCreateView ? 'create' : 'browse'];
    create_sure.visible = this.isCurSelectCanCreate && this.isCreateView;
    goback.visible = !create_sure.visible;
    last_light.skin = light.skin;
    this.stage.show(row, () => this.greet());
    this.describe(row);
    this.changeOver();
  }

  private describe({ role_feature = '', style = '', skill_initi = [], skill_passive = [] }: Tables['cfg_hero']): void {
    const { ui } = this;
    ui.role_feature.text = role_feature;
    ui.role_style.text = style;
    showRecords(
      ui.skill_list,
      ['icon', 'name'],
      [...skill_initi, ...skill_passive].flatMap((id) => {
        const skill = m.st.getSkillItem(id);
        return skill ? [{ id, icon: skill.icon ?? '', name: skill.name }] : [];
      }),
    );
  }

  /** Clears the previous selection, so that it is neither shown nor created before a class is picked. */
  private clearClass(): void {
    const { ifCanSel, light, last_light, heading, description, skills } = this.ui;
    this.curShowId = undefined;
    ifCanSel.text = '';
    light.skin = '';
    for (const node of [last_light, heading, description, skills]) {
      Tween.clearAll(node);
      node.alpha = 0;
    }
  }

  /** Cross-fades from the old light to the new light and texts. */
  private changeOver(): void {
    const { light, last_light, heading, description, skills } = this.ui;
    fade(last_light, 1, 0);
    fade(light, 0, 1);
    for (const node of [heading, description, skills]) fade(node, 0, 1);
  }

  /** Flashes a light around the model that has just appeared. */
  private greet(): void {
    const { arrival } = this.ui;
    arrival.scale(0.7, 1.1);
    arrival.alpha = 0.95;
    Tween.to(arrival, { alpha: 0, scaleX: 1.5, scaleY: 0.9 }, 700, Ease.cubicOut, null, 0, true);
  }

  // ── The list ──

  private drawClass(cell: RoleCell, item: ClassItem): void {
    const { head } = cell;
    const isShown = item.h_id === this.curShowId;
    const { skin, frame, h_name, name_bg } = childrenOf(head);
    skin.skin = item.skin;
    frame.skin = item.frame;
    h_name.text = isShown ? item.h_name : '';
    name_bg.skin = isShown ? NAME_GROUND : item.name_bg;
    head.scale(isShown ? 1 : SMALL);
    skin.gray = !item.if_canSel;
  }

  private get scrolledRows(): number {
    const { cellHeight, spaceY, scrollBar } = this.ui.role_list;
    return (scrollBar?.value ?? 0) / (cellHeight + spaceY);
  }

  /** Snaps the list to a whole row, in the direction in which it was moved. */
  private showWhole(): void {
    const rows = this.scrolledRows;
    this.topRow = rows > this.topRow ? Math.ceil(rows - LEAST_MOVE) : Math.floor(rows + LEAST_MOVE);
    this.ui.role_list.tweenTo(this.topRow, SNAP_MS);
  }

  private drawArrows(): void {
    const { role_list, arrow_top, arrow_bottom } = this.ui;
    const { array, cellHeight, spaceY, height } = role_list;
    const list_real_h = array.length * (cellHeight + spaceY) - spaceY;
    const value = role_list.scrollBar?.value ?? 0;
    arrow_top.alpha = value > 0 ? 1 : FAINT;
    arrow_bottom.alpha = value < list_real_h - height ? 1 : FAINT;
  }

  // ── Creating the hero ──

  private drawName(): void {
    this.ui.name_input.text = m.st.getName() ?? '';
  }

  /** Does nothing while a request is in flight. */
  private async create(): Promise<void> {
    const { curShowId } = this;
    if (!curShowId || !this.isCurSelectCanCreate) return;
    await this.creation.run(() => (this.isFirst ? this.createFirst(curShowId) : this.createNext(curShowId)));
  }

  private async createFirst(classId: number): Promise<void> {
    const name = await checkName(this.ui.name_input.text);
    if (!name) return;
    const isMade = await new Promise<boolean>((resolve) => m.YMain.createPlayer(name, classId, resolve));
    if (!isMade) return;
    const isFine = await new Promise<boolean>((resolve) => m.YMain.loginSvr(true, resolve));
    this.callBack?.(isFine);
    this.close();
  }

  private async createNext(classId: number): Promise<void> {
    await m.role_m.createRole(classId);
    m.YMain.resetHp();
    this.close();
  }

  /** A player without a hero can't leave, so this picks a selectable class instead. */
  private goBack(): void {
    if (this.isFirst) this.randomCanSelId();
    else this.close();
  }

  private close(): void {
    if (!this.isShow()) return;
    this.onHide();
    m.common_tab.hideETabView();
  }
}

function fade(node: DisplayNode, from: number, to: number): void {
  node.alpha = from;
  Tween.to(node, { alpha: to }, 450, Ease.quadOut, null, 0, true);
}
