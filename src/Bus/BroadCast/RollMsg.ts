/** An announcement. Its records are used again. */
export class RollMsg {
  private static readonly free: RollMsg[] = [];

  str = '';
  /** What came with the text; the second one is the item that its link leads to. */
  params: readonly string[] = [];
  /** Runs over the screen; else it stays for a while. */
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
