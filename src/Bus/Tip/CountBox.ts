/*
 * Keeps a chosen quantity between 1 and a maximum and writes it into a choice object shared with
 * the panel. The two buttons and the keypad all go through `set`, which stores the number, redraws
 * the label and then notifies the caller. `reset` prepares the box for a new tip but draws
 * nothing, so `show` has to follow it.
 */
import { NumInputComp } from '#src/Bus/Common/NumInputComp';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { DetailsViewUI } from '#src/ui/scenes/Tip/DetailsViewUI';
import type { DetailChoice } from './detailTypes';

/** Lets the player choose a quantity with two buttons or a keypad. */
export class CountBox {
  private readonly keypad: NumInputComp | undefined;
  private most = 1;
  private onChange: ((count: number) => void) | undefined;

  constructor(
    { btn_minus, btn_plus, numInputBox }: DetailsViewUI,
    private readonly choice: DetailChoice,
  ) {
    this.keypad = numInputBox.getComponent(NumInputComp);
    if (this.keypad) {
      this.keypad.okCb = () => this.keypad?.hidePanel();
      // Typed numbers are clamped, so 25 with a maximum of 10 gives 10. A button step past either
      // end is dropped by `set` instead.
      this.keypad.inputCb = (count) => this.set(Math.min(Math.max(count, 1), this.most));
    }
    EngineUtil.bindClickEvent(btn_minus, () => this.set(choice.count - 1));
    EngineUtil.bindClickEvent(btn_plus, () => this.set(choice.count + 1));
  }

  reset(count = 1, most = 1, onChange?: (count: number) => void): void {
    this.choice.count = count;
    this.most = most;
    this.onChange = onChange;
    this.keypad?.hidePanel();
  }

  show(): void {
    this.keypad?.setNumLabelShow(this.choice.count);
  }

  private set(count: number): void {
    if (count < 1 || count > this.most) return;
    this.choice.count = count;
    this.show();
    this.onChange?.(count);
  }
}
