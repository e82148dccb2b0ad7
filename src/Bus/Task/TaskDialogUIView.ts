import { NodeEvent, type NodePointerEvent, Tween, timer } from '#engine';
import { MultiPlayerShowScene } from '#src/ecs/MultiPlayerShowScene';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchStrayTaps } from '#src/ui/layers/strayTaps';
import { TaskDialogViewUI } from '#src/ui/scenes/Task/TaskDialogViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { UIPanel } from '#src/ui/view/UIPanel';
import { TypedLine } from './TypedLine';
import type { Talk } from './taskTypes';

declare global {
  interface Views {
    TaskDialogUIView: TaskDialogUIView;
  }
}

/** Marks a line spoken by the player. */
const PLAYER = '[P]';
/** Resting y position of the bobbing arrow that prompts for a tap. */
const HINT_Y = 8;
/** The dialogue advances automatically after this long without a tap. */
const PATIENCE_MS = 15_000;

/** Shows an NPC's dialogue about a task, line by line. */
export class TaskDialogUIView extends UIPanel<TaskDialogViewUI> {
  static readonly _name = 'TaskDialogUIView';
  static readonly ress = TaskDialogViewUI.ress;
  override layerType = LayerType.PopUpUILayer;

  private showData: Talk | null = null;
  /** Index of the next line. */
  private curSayIndex = 0;
  declare private line: TypedLine;

  override afterInit(): void {
    this.ui = new TaskDialogViewUI();
    const { ui } = this;
    ui.mouseThrough = false;
    ui.black.alpha = 0.5;
    ui.on(NodeEvent.CLICK, this, this.sayOne);
    ui.leaveBtn.on(NodeEvent.CLICK, this, this.leave);
    this.line = new TypedLine(ui.sayContentLabel, () => {
      ui.hint.visible = true;
    });
  }

  override afterShow(): void {
    D2TweenEffectUtil.FlyObjEffect(this.ui.hintArrow, 400, 6);
    this.whileShown(MultiPlayerShowScene.onHideSignal, this.breakOff);
    if (this.showData) this.sayOne();
  }

  /** A dialogue that something else hides waits there until it is shown again. */
  override afterHide(): void {
    timer.clear(this, this.sayOne);
    const { hintArrow } = this.ui;
    Tween.clearAll(hintArrow);
    hintArrow.y = HINT_Y;
  }

  /** Ends the dialogue of another task, which may wait here because something else has hidden it. */
  forgetOther(taskId: number): void {
    if (this.showData && this.showData.taskId !== taskId) this.breakOff();
  }

  /** A call for the task that is already shown continues its dialogue. */
  override onUpdateUI(talk?: Talk): void {
    if (!talk) return;
    if (this.showData?.taskId !== talk.taskId) {
      this.showData = talk;
      this.curSayIndex = 0;
    }
    if (this.isShow()) this.sayOne();
  }

  /** Finishes the line being typed, or starts the next one, or ends the dialogue. */
  private readonly sayOne = (): void => {
    const { showData, line } = this;
    if (line.isTyping) line.finish();
    else if (showData && this.curSayIndex < showData.dialogueStrs.length) this.say(showData);
    else if (showData) this.stopDialogue(showData);
  };

  private say({ dialogueStrs, meBodyPic = '', npcBodyPic = '', playerName, npcName }: Talk): void {
    timer.once(PATIENCE_MS, this, this.sayOne);
    const text = dialogueStrs[this.curSayIndex++]!;
    const isPlayers = text.includes(PLAYER);
    const { self_pic, tar_pic, sayerName } = this.ui;
    self_pic.skin = meBodyPic;
    tar_pic.skin = npcBodyPic;
    self_pic.visible = isPlayers;
    tar_pic.visible = !isPlayers;
    sayerName.text = isPlayers ? playerName : npcName;
    this.ui.hint.visible = false;
    this.line.type(isPlayers ? text.split(']')[1]! : text);
  }

  private leave(click: NodePointerEvent): void {
    click.stopPropagation();
    if (this.showData) this.stopDialogue(this.showData);
  }

  private stopDialogue({ endCb }: Talk): void {
    this.breakOff();
    catchStrayTaps();
    endCb?.();
  }

  /** Ends the dialogue without its consequences, because the player has left the NPC's map. */
  readonly breakOff = (): void => {
    this.curSayIndex = 0;
    this.showData = null;
    this.line.finish();
    this.onHide();
  };
}
