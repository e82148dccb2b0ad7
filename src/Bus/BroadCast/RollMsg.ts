/** An announcement. Instances are pooled. */
export class RollMsg {
  private static readonly free: RollMsg[] = [];

  str = '';
  /** Parameters sent with the text. The second is the item that its link opens. */
  params: readonly string[] = [];
  /** If true the text scrolls across the screen; otherwise it stays still for a while. */
  isSlide = true;
  private isFree = false;

  static create(str: string, params: readonly string[] = [], isSlide = true): RollMsg {
    return Object.assign(RollMsg.free.pop() ?? new RollMsg(), { str, params, isSlide, isFree: false });
  }

  recover(): void {
    if (this.isFree) return;
    this.isFree = true;
    RollMsg.free.push(this);
  }
}
