/** Calls back for the Enter key while it is switched on. */
export class EnterKey {
  isOn = false;

  constructor(private readonly onEnter: () => void) {
    addEventListener('keydown', ({ key, isComposing, repeat }) => {
      if (this.isOn && key === 'Enter' && !isComposing && !repeat) this.onEnter();
    });
  }
}
