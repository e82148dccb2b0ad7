import { type DisplayNode, NodeEvent, timer } from '#engine';
import type { Talk } from '#src/Bus/Task/taskTypes';
import { DateUtil } from '#src/framework/time/DateUtil';
import { catchStrayTaps } from '#src/ui/layers/strayTaps';
import { StoryNoNPCUI as TalkScreen } from '#src/ui/scenes/Story/StoryNoNPCUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { LETTER_MS, Typewriter } from './Typewriter';

const PLAYERS_LINE = /\[p\]/i;

/** A short dialogue between the player and someone who is not on the map. */
export class StoryNoNPCUI extends UIPanel<TalkScreen> {
  static readonly _name = 'storynonpcui';
  static readonly ress = TalkScreen.ress;
  override labelType = LabelType.Dynamic;

  private showData: Talk | undefined;
  /** Index of the next line. */
  private curSayIndex = 0;
  /** Seconds for each line. */
  private sayOneWaitTime = 5;
  /** Owner token for the countdown. */
  private readonly waiting = {};
  private readonly writer = new Typewriter(
    (text) => {
      this.ui._sayContentLabel.text = text;
    },
    (step) => {
      const start = timer.currTimer;
      const owner = {};
      timer.loop(LETTER_MS, owner, () => step(timer.currTimer - start));
      return () => timer.clearAll(owner);
    },
  );

  static show(): Promise<StoryNoNPCUI | undefined> {
    return m.uiMgr.showUI(StoryNoNPCUI);
  }

  static hide(): void {
    m.uiMgr.hideUI(StoryNoNPCUI);
  }

  override afterInit(): void {
    this.ui = new TalkScreen();
    // The box is invisible. Callers may click it in code.
    for (const node of [this.ui, this.ui.dialog]) node.on(NodeEvent.CLICK, this, this.sayOne);
  }

  /** Ends the dialogue, whatever hides it: its caller waits for that. */
  override afterHide(): void {
    DateUtil.countdownClearAll(this.waiting);
    this.writer.stop();
    this.ui.dialog.visible = false;
    this.tellEnd();
  }

  get isTalking(): boolean {
    return this.showData !== undefined;
  }

  /** Ends the dialogue that it replaces, if any. Returns the box that receives clicks. */
  showDialog(seconds: number, talk: Talk): DisplayNode {
    this.tellEnd();
    this.showData = talk;
    this.sayOneWaitTime = seconds;
    this.writer.stop();
    this.sayOne();
    return this.ui.dialog;
  }

  /** Completes the current line, or else shows the next one, or else ends the dialogue. */
  private sayOne(): void {
    if (this.writer.isWriting) {
      this.writer.finish();
      return;
    }
    const line = this.showData?.dialogueStrs[this.curSayIndex];
    if (line === undefined) {
      this.end();
      return;
    }
    this.curSayIndex++;
    this.say(line);
    this.countDown();
  }

  private say(line: string): void {
    const { meBodyPic, npcBodyPic, playerName, npcName } = this.showData!;
    const isPlayer = PLAYERS_LINE.test(line);
    const { _self_pic, _tar_pic, _sayerName } = this.ui;
    _self_pic.skin = meBodyPic ?? '';
    _tar_pic.skin = npcBodyPic ?? '';
    _self_pic.visible = isPlayer;
    _tar_pic.visible = !isPlayer;
    _sayerName.text = isPlayer ? playerName : npcName;
    this.writer.write(isPlayer ? (line.split(']')[1] ?? '') : line);
  }

  /** With a wait time of 0, only clicks advance the dialogue. */
  private countDown(): void {
    const { _sayWaitLabel } = this.ui;
    DateUtil.countdownClearAll(this.waiting);
    _sayWaitLabel.visible = this.sayOneWaitTime > 0;
    if (this.sayOneWaitTime <= 0) return;
    DateUtil.countdown(this.waiting, this.sayOneWaitTime, (left) => {
      _sayWaitLabel.text = `${left}`;
      _sayWaitLabel.visible = left > 0;
      if (left === 0) this.sayOne();
    });
  }

  private end(): void {
    StoryNoNPCUI.hide();
    catchStrayTaps();
    this.tellEnd();
  }

  private tellEnd(): void {
    const { endCb } = this.showData ?? {};
    this.showData = undefined;
    this.curSayIndex = 0;
    endCb?.();
  }
}
