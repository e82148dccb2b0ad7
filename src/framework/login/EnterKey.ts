/** Calls back on the Enter key while `isOn` is true. */
export class EnterKey {
  isOn = false;

  constructor(private readonly onEnter: () => void) {
    addEventListener('keydown', ({ key, isComposing, repeat }) => {
      if (this.isOn && key === 'Enter' && !isComposing && !repeat) this.onEnter();
    });
  }
}
