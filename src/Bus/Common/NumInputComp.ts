import { type DisplayNode, type Label, type NodePointerEvent, Script } from '#engine';
import { EngineUtil } from '#src/ui/EngineUtil';

const LARGEST = 9999;

type ValueCallback = ((value: number) => void) | null;

/** A number input with a keypad. */
export class NumInputComp extends Script {
  /** Shows the number. */
  numLabel: Label | null = null;
  /** The keypad. */
  inputBox: DisplayNode | null = null;
  /** Holds the keys, which are named "0" to "9", "c" and "ok". */
  btnsBox: DisplayNode | null = null;
  maxNum = LARGEST;
  /** Called with a confirmed number, and on every change, respectively. */
  okCb: ValueCallback = null;
  inputCb: ValueCallback = null;

  private typed = '';
  private value = 0;

  override onEnable(): void {
    this.maxNum ||= LARGEST;
    this.setNumLabelShow(this.value);
    EngineUtil.bindUpEventEx(this.owner, this.showPanel, this, false, [], true);
    for (const key of this.btnsBox?.children ?? []) {
      EngineUtil.bindUpEventEx(key, this.onKey, this, false, [key.name], true);
    }
  }

  get inputValue(): number {
    return this.value;
  }

  /** Changes the label without changing the value. */
  setNumLabelShow(value: number | string): void {
    if (this.numLabel) this.numLabel.text = String(value);
  }

  showPanel(): void {
    if (this.inputBox) this.inputBox.visible = true;
  }

  hidePanel(): void {
    this.typed = '';
    if (this.inputBox) this.inputBox.visible = false;
  }

  /** Stops the release from propagating, or the owner would reopen the keypad. */
  private onKey(key: string, event: NodePointerEvent): void {
    event.stopPropagation();
    if (key === 'ok') {
      this.hidePanel();
      this.okCb?.(this.value);
      return;
    }
    this.type(key);
    this.setNumLabelShow(this.value);
    this.inputCb?.(this.value);
  }

  /** A digit that exceeds the maximum shows the maximum and is then discarded. */
  private type(key: string): void {
    const text = key === 'c' ? '0' : String(Number(this.typed + key));
    const value = Number(text);
    this.value = Math.min(value, this.maxNum);
    if (value < this.maxNum) this.typed = text;
  }
}
