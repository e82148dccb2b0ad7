import { type DisplayNode, timer } from '#engine';

const GAP = 24;

/** Shows the faint sign at the bottom of a page only while the list ends above it. */
export function fitPageMark(mark: DisplayNode, list: DisplayNode): void {
  mark.alpha = 0;
  // The first layout of a page takes a frame.
  timer.frameOnce(2, mark, () => {
    const end = list.localToGlobal({ x: 0, y: list.height }).y;
    const top = mark.localToGlobal({ x: 0, y: 0 }).y;
    mark.alpha = end - GAP <= top ? 1 : 0;
  });
}
