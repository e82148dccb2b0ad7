/*
 * Shows a character's name rows, title, rank and bars, lets an NPC speak and turns presses into
 * click signals. `afterInit` builds the view, `initHud` ties it to an entity, `updateRoleInfoView`
 * copies changed info into the rows, and `onFree` undoes what that character left behind. The area
 * getters report positions without `lift`, while `lift` and `isCovered` are set from outside to
 * move or hide the rows. An NPC's info reaches the speech bubble through its `showDialog`
 * callback.
 */
import { type DisplayNode, NodeEvent, type NodePointerEvent, stage } from '#engine';
import { RoleHUDViewUI } from '#src/ui/scenes/HudViews/RoleHUDViewUI';
import { EAFCompType, type Entity, ROLE_TYPE, type RoleInfo, type RoleInfoComp } from '../core';
import { BaseRoleHud } from './BaseRoleHud';
import type { Coverable } from './nameCovers';
import { SpeechBubble } from './SpeechBubble';
import type { NameArea } from './spreadNames';
import { answersTaps, EEntityClickPos, onClickNPC, onClickPlayer } from './taps';

declare global {
  interface Views {
    RoleHUDUIView: RoleHUDUIView;
  }
}

/**
 * Colour of the `orgName` line of NPCs; other characters get `guildColor`.
 */
const functionColor = '#1ae5ee';
const guildColor = '#ffffff';
const EFFECT_SIZE = [256, 128] as const;
/** The y of the title: above the name, or above the guild line. */
const titleBottom = { overName: 68, overGuild: 42 };
/** The visible part of a title, in the middle of its picture or animation. */
const TITLE = { width: 240, height: 52 };
const RANK_GAP = 4;
const ranked = [ROLE_TYPE.PLAYER, ROLE_TYPE.NPC, ROLE_TYPE.HERO];

/** Name, guild, title and rank of players and NPCs, and the bars of common fighters. NPCs speak through it. */
export class RoleHUDUIView extends BaseRoleHud<RoleHUDViewUI> implements Coverable {
  static readonly _name = 'RoleHUDUIView';
  static readonly ress = RoleHUDViewUI.ress;

  private bubble!: SpeechBubble;
  /** Info of the NPC that speaks through this view. */
  private speaker: RoleInfo | null = null;

  override afterInit(): void {
    this.ui = new RoleHUDViewUI();
    this.openBars();
    // The bubble takes the bottom edge of `msgBox` as its fixed base and hides the box, so it is
    // created while the box still has its initial layout.
    this.bubble = new SpeechBubble(this.ui);
    this.ui.box_cont.height = 100;
  }

  /**
   * A callback that waits for the end of a text is dropped here without being called. `showDialog`
   * is removed from the info, since it would otherwise make this view speak for an NPC that has
   * left it.
   */
  override onFree(): void {
    const { title, fName, militaryRankImg, box_cont } = this.ui;
    this.bubble.clear();
    if (this.speaker) this.speaker.showDialog = undefined;
    this.speaker = null;
    this.showTitle(undefined);
    title.visible = true;
    fName.visible = true;
    militaryRankImg.visible = true;
    box_cont.offAll();
    this.lift = 0;
    this.isCovered = false;
    super.onFree();
  }

  override initHud(root: DisplayNode, entity: Entity): void {
    const role = entity[EAFCompType.RoleInfoComp];
    if (role?.roleType === ROLE_TYPE.NPC) this.letSpeak(role.info);
    this.listenTaps(entity, !!role && m.ecsCtrl.isColliderByRoleType(role.roleType) && answersTaps(entity));
    super.initHud(root, entity);
  }

  // ── Name position ──

  get nameArea(): NameArea | undefined {
    const { ui } = this;
    const { fName, militaryRankImg, box_cont } = ui;
    // A hidden or empty name takes no space. `hideCoveredNames` then treats the view as not
    // covered.
    if (!ui.visible || !fName.visible || !fName.text) return undefined;
    // The text is centred in the wider `fName` box, so the area is measured from the middle. With
    // the middle at 100, a text 60 wide and an icon 20 wide, it runs from 100 - 30 - 24 = 46 to
    // 130.
    const middle = ui.x + box_cont.x + fName.x + fName.width / 2;
    const right = middle + fName.textWidth / 2;
    const left = middle - fName.textWidth / 2 - (militaryRankImg.visible ? militaryRankImg.width + RANK_GAP : 0);
    const top = ui.y + box_cont.y + fName.y;
    return { left, right, top, bottom: top + fName.height };
  }

  get titleArea(): NameArea | undefined {
    const { ui } = this;
    const { title, fName, box_cont } = ui;
    if (!ui.visible || !fName.visible || !title.visible || title.height === 0) return undefined;
    const x = ui.x + box_cont.x + title.x;
    // `title.y` is the lower edge of the picture, so half its height leads to the centre. For an
    // animation 128 high at y 68 the centre is 4, and the area spans -22 to 30 within the box.
    const y = ui.y + box_cont.y + title.y - title.height / 2;
    const [beside, above] = [TITLE.width / 2, TITLE.height / 2];
    return { left: x - beside, right: x + beside, top: y - above, bottom: y + above };
  }

  /**
   * Kept as a pivot, which moves the drawing up but leaves `y` alone. `nameArea` therefore does
   * not include it, and whoever needs the drawn position subtracts it.
   */
  get lift(): number {
    return this.ui.box_cont.pivotY;
  }
  set lift(points: number) {
    this.ui.box_cont.pivotY = points;
    this.ui.msgBox.pivotY = points;
  }

  get isCovered(): boolean {
    return this.ui.box_cont.alpha === 0;
  }
  /**
   * Uses alpha because `nameArea` ignores it. With `visible` on the name the area would become
   * undefined, and the name would count as uncovered in the next check.
   */
  set isCovered(isCovered: boolean) {
    this.ui.box_cont.alpha = isCovered ? 0 : 1;
  }

  // ── Taps ──

  private listenTaps(entity: Entity, isTappable: boolean): void {
    const { ui } = this;
    // Removes the earlier handler first, so that a press is not also reported for the entity it
    // was bound to.
    ui.box_cont.offAll();
    if (isTappable) ui.box_cont.on(NodeEvent.DOWN, this, this.onPress, [entity]);
    ui.box_cont.mouseEnabled = isTappable;
    ui.mouseThrough = !isTappable;
  }

  /** The tap box is larger than the name. A press beside the name is left to any other character visible behind it. */
  private onPress(entity: Entity, event: NodePointerEvent): void {
    const behind = this.isPointerOnName() ? undefined : m.ecsCtrl.figureAtPointer();
    if (!behind || behind === entity) this.onClick(entity, event);
  }

  private isPointerOnName(): boolean {
    const area = this.nameArea;
    // Adding the lift brings the pointer into the coordinates of `nameArea`. With a lift of 30, a
    // press at 470 is compared as 500.
    const [x, y] = [stage.mouseX, stage.mouseY + this.lift];
    return !!area && x >= area.left && x <= area.right && y >= area.top && y <= area.bottom;
  }

  /** `event` is given when the name rows were pressed. It is stopped so that the leader does not walk there. */
  override onClick(entity: Entity, event?: NodePointerEvent): void {
    event?.stopPropagation();
    const role = entity[EAFCompType.RoleInfoComp];
    if (!role) return;
    const { info, roleType } = role;
    if (roleType === ROLE_TYPE.NPC && info.npcId) {
      onClickNPC.dispatch([entity.id, info]);
      ELog.d(`点击了：${info.npcId},eId：${entity.id}`);
    }
    if (roleType === ROLE_TYPE.PLAYER && info.heroInfo?.heroId) {
      onClickPlayer.dispatch([entity.id, info, event ? EEntityClickPos.title : EEntityClickPos.body]);
      ELog.d(`点击了：${info.heroInfo.heroId},eId：${entity.id}`);
    }
  }

  // ── Speech ──

  initDialogMsg(texts?: readonly string[] | null, seconds?: number): void {
    this.bubble.fill(texts, seconds);
  }

  readonly showDialogMsg = (onEnd?: () => void): void => this.bubble.say(onEnd);

  private letSpeak(info: RoleInfo): void {
    this.initDialogMsg(info.dialog, info.dialog_interval);
    // Passes no `onEnd`, so a caller of `showDialog` is not told when the text ends. `speaker`
    // keeps the info so that `onFree` can remove this callback.
    info.showDialog = () => this.showDialogMsg();
    this.speaker = info;
  }

  // ── Rows ──

  /** Only characters on safe maps show names. Fighters show only their bars. */
  override updateRoleInfoView(role: RoleInfoComp): void {
    if (!role.needUpdate) return;
    role.needUpdate = false;
    const { info, roleType } = role;
    const { fName, nameFocusImg, title, militaryRankImg, orgName, box_cont } = this.ui;
    super.updateRoleInfoView(role);
    // One font size per character plus a fixed 27: three characters at size 22 give 93.
    nameFocusImg.width = 27 + fName.fontSize * fName.text.length;
    nameFocusImg.x = box_cont.width / 2 - 10 - nameFocusImg.width / 2;
    // Title and rank icon are taken away before the early return below, so a character without a
    // name keeps neither. `updatePlayerInfoView` brings them back.
    title.visible = false;
    militaryRankImg.removeSelf();
    const hasName = !!info.inSafeArea || !!info.isNPC;
    fName.visible = hasName;
    orgName.visible = hasName && !!info.orgName;
    if (!hasName) return;
    this.updatePlayerInfoView(info);
    this.updateRankImgPos();
    this.updateRankShow(roleType, info.rank ?? 0);
  }

  updatePlayerInfoView(info: RoleInfo): void {
    const { orgName, title, militaryRankImg, box_cont } = this.ui;
    orgName.text = info.orgName ?? '';
    orgName.color = info.isNPC ? functionColor : guildColor;
    box_cont.addChild(militaryRankImg);
    title.visible = !!info.title;
    title.y = info.orgName ? titleBottom.overGuild : titleBottom.overName;
    this.showTitle(info.title);
  }

  /** Places the rank icon beside the name, or beside the bars if they are wider. */
  updateRankImgPos(): void {
    const { fName, fightStatBox, militaryRankImg, box_cont } = this.ui;
    const nameLeft = fName.x + (fName.width - fName.textWidth) / 2;
    // `fightStatBox` is placed beside `box_cont`, not in it, so its x is converted first. With a
    // name that starts at 40 and bars at 50 - 20 = 30, the icon goes to 26.
    const barsLeft = fightStatBox.visible ? fightStatBox.x - box_cont.x : nameLeft;
    militaryRankImg.x = Math.min(nameLeft, barsLeft) - RANK_GAP;
  }

  updateRankShow(roleType: ROLE_TYPE, rank: number): void {
    const { militaryRankImg } = this.ui;
    militaryRankImg.visible = rank !== 0 && ranked.includes(roleType);
    if (militaryRankImg.visible) militaryRankImg.skin = m.st.getRankRes(rank) ?? '';
  }

  /** Shows or hides the name and the rank. */
  displayTiltle(isShown: boolean): void {
    this.ui.fName.visible = isShown;
    this.ui.militaryRankImg.visible = isShown;
  }

  /** Some titles are an animation instead of an image. */
  private showTitle(path: string | undefined): void {
    const { title } = this.ui;
    const effect = m.st.getEpithetUeIdByPath(path);
    // Clears the previous title's animation, which would otherwise play on over the new picture or
    // over an empty title.
    m.ueMgr.removeAll(title);
    title.skin = effect ? '' : (path ?? '');
    if (!effect) {
      title.size(Number.NaN, Number.NaN);
      return;
    }
    title.size(...EFFECT_SIZE);
    m.ueMgr.show(effect, title);
  }
}
