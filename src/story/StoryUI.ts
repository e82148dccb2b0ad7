import type { Vector3 } from '#d3';
import { Box, type DisplayNode, Image, Label, NodeEvent, set, Tween, timer } from '#engine';
import { StoryUI as StoryScreen } from '#src/ui/scenes/Story/StoryUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { PLAYER, type StoryNodeID, type StoryProps } from './graph';
import { Typewriter } from './Typewriter';

declare global {
  interface Views {
    storyui: StoryUI;
  }
}

type Caption = StoryProps[StoryNodeID.WORD];
type Fade = StoryProps[StoryNodeID.TRANSITION];

/** The x of the speaker's portrait, for the player and for others. Wide ones fill it, so it stays on the screen. */
const PLAYERS_SIDE = 0;
const OTHERS_SIDE = 150;

/** The overlay of a running story: dialogue, captions, buttons and fades. */
export class StoryUI extends UIPanel<StoryScreen> {
  static readonly _name = 'storyui';
  static readonly ress = StoryScreen.ress;
  override labelType = LabelType.Dynamic;

  /** Called when the current line is closed. */
  private action: (() => void) | undefined;
  private readonly writer = new Typewriter((text) => {
    this.ui.txt_content.text = text;
  });
  private readonly cache_img: Image[] = [];
  private readonly boxes_word: CaptionBox[] = [];

  static hide(): void {
    m.uiMgr.hideUI(StoryUI);
  }

  override afterInit(): void {
    this.ui = new StoryScreen();
    this.ui.dialog.on(NodeEvent.CLICK, this, this.onClick_Dialog);
  }

  override onHide(): void {
    super.onHide();
    this.clear();
  }

  /** Converts a 3D scene point to this view's coordinates. */
  placeOf(point: Vector3): { x: number; y: number } | undefined {
    const place = m.yd3Mgr.getCurShowScene()?.covertD3PointToD2Point(point);
    return place && this.ui.global.globalToLocal(place);
  }

  // ── Buttons ──

  /**
   * Only the first click counts. With `onScreen`, the position is relative to the whole screen instead of its middle
   * part.
   */
  showBtn(icon: string | undefined, { x, y, w, h }: Button, action: () => void, onScreen = false): Image {
    const button = this.cache_img.pop() ?? new Image();
    button.skin = icon ? `uiRes/story/${icon}` : '';
    button.pos(x, y);
    if (w) button.width = w;
    if (h) button.height = h;
    button.once(NodeEvent.CLICK, this, action);
    return (onScreen ? this.ui.global : this.ui.mouse).addChild(button);
  }

  // ── Talk ──

  showDialog(speaker: number, text: string, action: () => void): DisplayNode {
    const { dialog, role, txt_name } = this.ui;
    const { picture, name } = speakerOf(speaker);
    dialog.visible = true;
    role.skin = picture ?? '';
    role.x = speaker === PLAYER ? PLAYERS_SIDE : OTHERS_SIDE;
    txt_name.text = name;
    this.action = action;
    this.writer.write(text);
    return dialog;
  }

  /** The first click completes the line, the next one closes it. */
  onClick_Dialog(): void {
    if (this.writer.isWriting) {
      this.writer.finish();
      return;
    }
    const { action } = this;
    this.action = undefined;
    this.ui.dialog.visible = false;
    action?.();
  }

  // ── Captions and fades ──

  transition_ui({ fadeInTime, waitTime, fadeOutTime }: Fade): Promise<void> {
    const { black } = this.ui;
    return new Promise((resolve) => {
      const clear = () => Tween.to(black, { alpha: 0 }, fadeOutTime * 1000, null, resolve, waitTime * 1000);
      Tween.to(black, { alpha: 1 }, fadeInTime * 1000, null, clear, 0, true);
    });
  }

  showWord({ text, fontSize, fontColor, texName, offset, duration, fadeInTime, fadeOutTime }: Caption): Promise<void> {
    const box = this.boxes_word.pop() ?? new CaptionBox(this.ui.width);
    set(box.font, { text, fontSize, color: `#${fontColor}` });
    box.img.skin = texName ?? '';
    this.ui.words.addChild(box).pos(...offset);
    const hold = Math.max(0, duration - fadeInTime - fadeOutTime) * 1000;
    return new Promise((resolve) => {
      const end = (): void => {
        box.removeSelf();
        this.boxes_word.push(box);
        resolve();
      };
      if (fadeOutTime > 0) {
        box.alpha = 0;
        const fade = () => Tween.to(box, { alpha: 0 }, fadeOutTime * 1000, null, end, hold);
        Tween.to(box, { alpha: 1 }, fadeInTime * 1000, null, fade);
      } else {
        box.alpha = 1;
        timer.once(hold, box, end);
      }
    });
  }

  private clear(): void {
    const { dialog, mouse, global, black, words } = this.ui;
    dialog.visible = false;
    this.action = undefined;
    this.writer.stop();
    for (const button of [...mouse.children, ...global.children] as Image[]) {
      button.removeSelf().offAll(NodeEvent.CLICK);
      button.size(Number.NaN, Number.NaN);
      this.cache_img.push(button);
    }
    Tween.clearAll(black);
    black.alpha = 0;
    for (const box of [...words.children]) {
      Tween.clearAll(box);
      timer.clearAll(box);
      box.destroy();
    }
  }
}

/** Without `w` and `h`, the button has its image's size. */
interface Button {
  readonly x: number;
  readonly y: number;
  readonly w?: number;
  readonly h?: number;
}

function speakerOf(id: number): { picture?: string; name: string } {
  const { st, role_m } = m;
  if (id !== PLAYER) return { picture: st.getMonsterBodyPic(id), name: st.getMonsterName(id) ?? '' };
  const leader = role_m.getRoleByIndex(0);
  return { picture: leader && st.getHeroBodyPic(leader.role_id), name: leader?.h_name ?? '' };
}

/** A caption box as wide as the screen, centred on its position. */
class CaptionBox extends Box {
  readonly img = this.addChild(new Image());
  readonly font = this.addChild(new Label());

  constructor(width: number) {
    super();
    this.width = width;
    set<CaptionBox>(this, { anchorX: 0.5, anchorY: 0.5 });
    set(this.img, { centerX: 0, centerY: 0 });
    set(this.font, { centerX: 0, centerY: 0, align: 'center', font: 'Microsoft YaHei', stroke: 4 });
  }
}
