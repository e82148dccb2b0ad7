import { type Callback, type DisplayNode, Image, Label, runCallback } from '#engine';
import { LanguageId } from '#src/config/LanguageId';
import { EngineUtil } from '#src/ui/EngineUtil';
import { EffectUtil } from '#src/ui/tween/EffectUtil';
import { PopUpFrame } from './PopUpFrame';

const folder = 'uiRes/battleWin/';
const WIN = `${folder}ty_flat_win.png`;
const DRAW = `${folder}ty_flat_draw.png`;
const titles = {
  win: `${folder}img_win_01.png`,
  lose: `${folder}img_lose_01.png`,
  draw: `${folder}img_draw_01.png`,
};

/** Images by result: 1 win, 2 loss, 3 draw. */
const looks: Readonly<Record<number, { readonly bg: string; readonly title: string; readonly result?: string }>> = {
  1: { bg: WIN, title: titles.win },
  2: { bg: `${folder}ty_flat_lose.png`, title: titles.lose },
  3: { bg: WIN, title: titles.draw, result: `${folder}fclip_draw_01.png` },
};
const bannerKinds = [1, 2];

/** The frame of a battle result or a two-button dialog. The scene file sets the nodes, and all are optional. */
export class VictoryPopWinComp extends PopUpFrame {
  submitBtn: DisplayNode | null = null;
  cancelBtn: DisplayNode | null = null;
  title: Image | null = null;
  bg: Image | null = null;
  result: Image | null = null;
  /** A single button is centred in this node. */
  contentBg: DisplayNode | null = null;

  submitCb: Callback;
  cancelCb: Callback;
  protected override readonly bind = EngineUtil.bindUpEventEx;

  /** A screen may have set its own texts already. */
  override onAwake(): void {
    if (!captionOf(this.submitBtn)?.text) this.setSubmitText();
    if (!captionOf(this.cancelBtn)?.text) this.setCancelText();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.submitBtn) this.bind(this.submitBtn, this.submit, this, false, [], true);
    if (this.cancelBtn) this.bind(this.cancelBtn, this.cancel, this, false, [], true);
    this.autoFixXPosition();
  }

  setSubmitText(text = m.st.getLanguage(LanguageId.COM_CONFIRM)): void {
    const caption = captionOf(this.submitBtn);
    if (caption) caption.text = text;
  }

  setCancelText(text = m.st.getLanguage(LanguageId.COM_CANCEL)): void {
    const caption = captionOf(this.cancelBtn);
    if (caption) caption.text = text;
  }

  updateTitle(picture: string): void {
    if (this.title) this.title.skin = picture;
  }

  /** Sets the background and its matching title. */
  updateBg(picture: string): void {
    this.setBg(picture, picture === WIN ? titles.win : picture === DRAW ? titles.draw : titles.lose);
  }

  updateByType(kind: number): void {
    const look = looks[kind];
    if (!look) return;
    this.setBg(look.bg, look.title);
    this.updateTitle(look.title);
    if (this.result) {
      this.result.visible = Boolean(look.result);
      this.result.skin = look.result ?? '';
    }
    this.tweenScale(kind);
  }

  /** Positions the buttons. Call it again after hiding one. */
  autoFixXPosition(): void {
    const { contentBg, submitBtn, cancelBtn } = this;
    if (!contentBg) return;
    const shown = [submitBtn, cancelBtn].filter((button) => button?.visible);
    const [lone] = shown;
    if (shown.length === 1 && lone) lone.x = Math.floor((contentBg.width - lone.width) / 2);
  }

  playEff(kind = 1): void {
    EffectUtil.playEff(this.owner, kind);
  }

  /** Removes the result effect from the frame and its first child. */
  remoreEff(kind = 1): void {
    EffectUtil.remoreEff(this.owner, kind);
    const [child] = this.owner.children;
    if (child) EffectUtil.remoreEff(child, kind);
  }

  stopEff(kind = 1): void {
    this.remoreEff(kind);
  }

  removeAllEff(): void {
    for (const kind of bannerKinds) this.remoreEff(kind);
  }

  /** Fades the frame in with the result's banner and sound. */
  tweenScale(kind = 1): void {
    EffectUtil.tweenScale(this.owner, this.bg, kind);
  }

  private setBg(picture: string, titlePicture: string): void {
    if (!this.bg) return;
    this.bg.skin = picture;
    const title = this.bg.getChildByName('_title');
    if (title instanceof Image) title.skin = titlePicture;
  }

  private submit(): void {
    runCallback(this.submitCb);
  }

  private cancel(): void {
    runCallback(this.cancelCb);
  }
}

function captionOf(button: DisplayNode | null): Label | undefined {
  const caption = button?.getChildByName('_txt');
  return caption instanceof Label ? caption : undefined;
}
